#pragma once

#include <cstdint>
#include <vector>

namespace talvora {

class WorldBush;

// The clouds of the map that is shown, open ones too.
namespace MapBushes {

std::vector<WorldBush*> All();

// Each does nothing for an id that no cloud has.
void FocusBush(std::int32_t bushId);
void HighlightBush(std::int32_t bushId);
void NormalizeBush(std::int32_t bushId);
void ClearBush(std::int32_t bushId);

}  // namespace MapBushes
}  // namespace talvora
