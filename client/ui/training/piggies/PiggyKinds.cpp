/*
 * Answers whether a kind of piggy is listed, unlocked or locked, and turns the answers into
 * frames, pictures and tooltips. The rules combine three sources: the pigs the player owns, the
 * player's level and the level of the piggy camp. Owning a pig outweighs both levels. Nothing is
 * cached, so each call reflects the current state.
 */
#include "client/ui/training/piggies/PiggyKinds.hpp"

#include "client/state/map/CartState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {
namespace {

bool IsOwned(const PiggyTables::Piggy& kind) { return Piggies().GetPiggyCount(kind.Id) > 0; }

bool HasPlayerLevelFor(const PiggyTables::Piggy& kind) {
  const std::int32_t level = PlayerLevelForPiggy(kind.Id);
  // A required level of 0 means that no player level unlocks the kind, so it must not pass as
  // reached.
  return level > 0 && Self().Level() >= level;
}

const char* FrameSpriteOf(PiggyType type) {
  if (type == PiggyType::BABY) return "PigTraining_PigSlot_Baby";
  return type == PiggyType::COLLECT ? "PigTraining_PigSlot_Collect" : "PigTraining_PigSlot_Making";
}

}  // namespace

IdList PiggyKinds::GetListed(PiggyType type) {
  IdList ids = PiggyRows().GetPiggyIdListByPiggyType(type);
  std::erase_if(ids, [](std::int32_t id) {
    const auto kind = PiggyRows().GetPiggy(id);
    return PlayerLevelForPiggy(id) == 0 && !IsOwned(*kind);
  });
  return ids;
}

bool PiggyKinds::IsUnlockedOrOwned(const PiggyTables::Piggy& kind) { return IsOwned(kind) || HasPlayerLevelFor(kind); }

// A missing camp counts as too low. If a kind needs player level 10 and camp level 3, a player at
// level 12 with a camp at level 2 finds it locked, although IsUnlockedOrOwned is true.
bool PiggyKinds::IsLocked(const PiggyTables::Piggy& kind) {
  const auto* camp = Buildings().GetOwnBuilding(BuildingType::PiggyCamp);
  return !IsOwned(kind) && !(HasPlayerLevelFor(kind) && camp && camp->Level >= kind.BuildingLevel);
}

std::int32_t PiggyKinds::LevelOf(const PiggyTables::Piggy& kind) {
  const auto* piggy = Piggies().GetPiggy(kind.Id);
  // Kinds that the player doesn't have count as level 1.
  return piggy ? piggy->GetLevel() : 1;
}

std::int64_t PiggyKinds::CountAway(std::int32_t piggyId) {
  return Carts().GetCrewCountOnCarts(CartState::Cart::LoadedType::Piggy, piggyId) +
         Resources().GetMapPiggyInfoManager().GetWorkingPiggyCount(piggyId);
}

void PiggyKinds::ShowInFrame(const PiggyTables::Piggy& kind, Image& frame, Image& picture) {
  const bool isLocked = IsLocked(kind);
  SetSprite(frame, isLocked ? "PigTraining_PigSlot_Lock" : FrameSpriteOf(kind.PiggyType));
  SetSprite(picture, kind.AssetPath + (isLocked ? "_Lock" : ""));
}

void PiggyKinds::InitToolTip(const PiggyTables::Piggy& kind, UIToolTipController& toolTip) {
  std::string line = TextOf(kind.TextPopUp);
  if (IsLocked(kind)) {
    // Names one missing condition at a time: the player's level first, and the camp's level once
    // that is reached. This text replaces the kind's description.
    line = HasPlayerLevelFor(kind) ? formatText(TextOf("NEED_PIGGY_UNLOCK"), kind.BuildingLevel)
                                   : formatText(TextOf("BUTTON_LOCK_LEVEL"), PlayerLevelForPiggy(kind.Id));
  }
  if (const auto away = CountAway(kind.Id); away > 0) line += "\n" + formatText(TextOf("CAMP_AWAY"), away);
  toolTip.Init(kind.Name(), line, 0, BesideFinger, 0);
}

}  // namespace talvora
