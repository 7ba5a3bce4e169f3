#pragma once

#include <cstdint>
#include <string>

namespace talvora {

// Draws a square portrait of a piggy or a bird. The same number always gives the same portrait. 0 gives a grey
// silhouette.
std::string PortraitPng(std::uint64_t look, int size);

}  // namespace talvora
