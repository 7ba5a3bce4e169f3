#pragma once

#include <cstdint>
#include <vector>

namespace talvora {

class WorldBush;

// Functions for the clouds of the current map, including cleared ones.
namespace MapBushes {

std::vector<WorldBush*> All();

// These do nothing if the id is unknown.
void FocusBush(std::int32_t bushId);
void HighlightBush(std::int32_t bushId);
void NormalizeBush(std::int32_t bushId);
void ClearBush(std::int32_t bushId);

}  // namespace MapBushes
}  // namespace talvora
