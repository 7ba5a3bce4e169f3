/*
 * Opens a box in the village when the player taps it and hands out its contents. A tap is checked
 * first, then the Open routine runs the animation and the action side by side. A refused action
 * closes the box again. Otherwise the box leaves the map at once, and its object lives on only to
 * finish the animation and shrink away.
 */
#include "client/village/bushes/BushItemBox.hpp"

#include "client/actions/village/Bushes.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "client/village/bushes/BushKeeper.hpp"
#include "client/village/bushes/VillageBush.hpp"
#include "client/village/map/Map.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

void BushItemBox::Init(const BushState::BushItemBox& record) {
  ObjectType = Type::BushItemBox;
  uniqueId_ = record.UniqueId;
  cell_ = {record.X, record.Y};
  object().setPosition(Village::Map::Instance().Grid().GetCellPosition(cell_));
}

void BushItemBox::OnClickMyVillage(Vec2) {
  if (isOpen_) return;
  // The check also needs to know which bush is being cleared at the moment; 0 means none.
  const Ref<VillageBush> clearing = Village::BushKeeper::Instance().UnlockBush;
  if (const Verdict verdict = Actions::CanOpenBox(uniqueId_, clearing ? clearing->UniqueId() : 0))
    start(*this, Open());
  else
    Shortages::Instance().Tell(verdict);
}

Routine BushItemBox::Open() {
  isOpen_ = true;
  // Both waits begin before the trigger is set, so they can't miss the start of the animation.
  const Future<> isAjar = Village::WaitForTime(animatorMain_.get(), "open", MoveTime);
  const Future<> hasEnded = Village::WaitForTime(animatorMain_.get(), "open", 1);
  if (animatorMain_) animatorMain_->setTrigger(Village::AnimatorHashes::TriggerTouch);
  const auto reply = Actions::OpenBox(uniqueId_);
  const auto gains = co_await reply;
  if (!gains) {
    // Lets the player tap the box again after a failure.
    isOpen_ = false;
    if (animatorMain_) animatorMain_->play("Regen");  // closes the box again
    co_return;
  }

  // Remove the box from the village before its animation ends, because a bush that is cleared in the meantime may
  // create a box with the same unique id.
  Village::Map& map = Village::Map::Instance();
  map.Grid().UnmarkBushItemBox(cell_);
  map.RemoveVillageObject(*this);
  // If the reply took longer than this part of the animation, the wait is already over and the
  // rewards fly at once.
  co_await isAjar;
  RewardFlights::Instance().FlyFromWorld(*gains, RewardPosition->position());
  co_await hasEnded;
  const TweenHandle shrinking =
      world().service<Tweens>().play(object(), Tween::scaleTo(object(), Vec3(0.01f), 0.25f).with(Ease::InBack));
  co_await shrinking;
  object().destroy();
}

}  // namespace talvora
