#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// Draws a square portrait of a piggy or a bird. The same `look` always results in the same portrait. 0 draws a grey
// silhouette.
std::string DrawPortrait(std::uint64_t look, int size);

}  // namespace talvora
