/*
 * Shows how full the star bottle is and exchanges a full one for a reward. UpdateBottle turns the
 * experience and the upgrade price into stars. A tap starts Shoot if the action is allowed, and
 * otherwise opens a bar that follows the bottle. Shoot waits for the reply and then for the
 * animation before it shows the new level and the reward.
 */
#include "client/village/kinds/BuildingStarBottle.hpp"

#include <algorithm>

#include "client/actions/village/Buildings.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/overlays/UIStarBottleBar.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "client/village/objects/Staging.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

int BuildingStarBottle::StarsFor(std::int64_t bottleExp, std::int64_t price) {
  if (price <= 0) return 0;
  // Experience beyond the price counts as full, and a negative value as empty. Fractions are cut
  // off: if MaxStars were 5, 99 of 100 would give 4.95 and so 4 stars.
  const float share = static_cast<float>(std::clamp<std::int64_t>(bottleExp, 0, price)) / static_cast<float>(price);
  return static_cast<int>(share * MaxStars);
}

void BuildingStarBottle::OnChangeState(Building::State state) {
  VillageBuilding::OnChangeState(state);
  UpdateBottle();
}

// Shows a star for each filled part of the bottle. star_00 is the glow, which is visible even if the bottle is empty.
void BuildingStarBottle::UpdateBottle() {
  const bool isAwake = GameDataBuilding->Status == Building::State::Normal;
  const auto& row = GameDataBuilding->MasterDataBuildingUpgrade();
  const std::int64_t dust = Game().IsMyVillage() ? Self().BottleExp() : Friends().FriendTownDecoData().BottleExp;
  const int stars = row ? StarsFor(dust, row->UpgradePrice) : 0;
  // With 2 stars, star_00 to star_02 are visible. Outside the normal state all of them are hidden,
  // including the glow.
  for (int i = 0; i <= MaxStars; ++i)
    if (Object* star = object().descendant(formatText("star_{0:00}", i))) star->setActive(isAwake && i <= stars);
  SetActiveExclamation(isAwake && Game().IsMyVillage() && stars == MaxStars);
}

void BuildingStarBottle::OnClickMyVillage(Vec2 position) {
  // A shot is still in progress, so a second tap must not request another one.
  if (shot_.running()) return;
  VillageBuilding::OnClickMyVillage(position);
  if (GameDataBuilding->Status != Building::State::Normal) return;
  if (Actions::CanShootStar(*GameDataBuilding)) {
    shot_ = start(*this, Shoot());
    return;
  }
  UIStarBottleBar& bar = UIStarBottleBar::Open();
  bar.Init(*GameDataBuilding);
  bar.FollowObject().SetFollowObject(&object(), {0, 18, 0}, false);
}

Routine BuildingStarBottle::Shoot() {
  const auto reply = Actions::ShootStar(*GameDataBuilding);
  const auto shot = co_await reply;
  if (!shot) co_return;
  {
    // Touches stay blocked until the end of this block, so they work again before the reward popup
    // opens.
    const auto blocked = UIManager::Instance().BlockTouches();
    SetActiveExclamation(false);
    // The wait is set up before the trigger, so that the end of the animation can't be missed.
    const Future<> hasFlown = Village::WaitForExit(animatorMain_.get(), "active");
    if (animatorMain_) animatorMain_->setTrigger(Village::AnimatorHashes::TriggerActive);
    co_await hasFlown;
    co_await forSeconds(0.3f);
  }
  for (const Gain& gain : shot->Gained) gain.Token.Commit();
  // The level comes first, because UpdateBottle then measures the experience against the new
  // level's price.
  SetLevel(GameDataBuilding->Level);
  UpdateBottle();
  // Emit the change event, so that the main display updates its percentage. The bottle's next level needs a different
  // amount of experience.
  PlayerState::Player& player = Self();
  player.SetBottleExp(player.BottleExp());
  Popups::ShowCommonRewardPopup(shot->Reward, {}, true, true, {}, SoundClip::EffectUiLevelUp);
}

}  // namespace talvora
