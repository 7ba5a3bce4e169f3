#include "client/world/scene/MapBushes.hpp"

namespace talvora::MapBushes {

void FocusBush(std::int32_t) {}
void HighlightBush(std::int32_t) {}
void NormalizeBush(std::int32_t) {}
void ClearBush(std::int32_t) {}

}  // namespace talvora::MapBushes
