// How all lists of the piggy camp treat a kind.
#pragma once

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

namespace PiggyKinds {

inline constexpr std::int32_t BabyId = 1;

// Of one type, without guests that he hasn't met: those whose trade no level opens.
IdList Listed(PiggyType type);
// He has one, or the player level for it.
bool IsKnown(const PiggyTables::Piggy& kind);
// He has none, and his level or the camp's is too low.
bool IsLocked(const PiggyTables::Piggy& kind);
std::int32_t LevelOf(const PiggyTables::Piggy& kind);

// In the frame of its type, or as a shadow in that of the locked.
void ShowFramed(const PiggyTables::Piggy& kind, Image& frame, Image& picture);
void Explain(const PiggyTables::Piggy& kind, UIToolTipController& toolTip);

}  // namespace PiggyKinds

}  // namespace talvora
