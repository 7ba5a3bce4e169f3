// Helper functions for kinds of piggies, used by the piggy camp's screens.
#pragma once

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

namespace PiggyKinds {

inline constexpr std::int32_t BabyId = 1;

// Returns the kinds of this type that the player has or can unlock at some level.
IdList GetListed(PiggyType type);
// True if the player has such a piggy, or the required player level.
bool IsUnlockedOrOwned(const PiggyTables::Piggy& kind);
// True if the player has no such piggy, and the level of the player or of the camp is too low.
bool IsLocked(const PiggyTables::Piggy& kind);
std::int32_t LevelOf(const PiggyTables::Piggy& kind);
// Returns how many piggies of a kind are on carts or working on a map.
std::int64_t CountAway(std::int32_t piggyId);

// Shows the piggy in the frame of its type. Locked kinds have a padlock on their picture, and share a grey frame.
void ShowInFrame(const PiggyTables::Piggy& kind, Image& frame, Image& picture);
void InitToolTip(const PiggyTables::Piggy& kind, UIToolTipController& toolTip);

}  // namespace PiggyKinds

}  // namespace talvora
