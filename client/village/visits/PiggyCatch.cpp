/*
 * Init picks a random idle animation for the piggy, and a tap starts Catch. That routine asks the
 * server for the catch, plays the leap, commits the gains, opens the reward popup and destroys the
 * piggy. If the catch fails, the piggy stays and can be tapped again.
 */
#include "client/village/visits/PiggyCatch.hpp"

#include "client/actions/social/Visits.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/village/objects/AnimatorHashes.hpp"
#include "client/village/objects/Staging.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

std::string CaughtMessage(std::int32_t todayCaptureCount) {
  const auto& town = Friends().FriendTownDecoData();
  if (!Friends().IsFriendEachOther(town.UserId))
    return formatText(TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_CATCH_PIGGY"), todayCaptureCount);
  // Only this text names the owner. Tags are escaped so that the name can't change the popup's
  // formatting.
  return formatText(TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_CATCH_PIGGY_EACHOTHER"), todayCaptureCount,
                    UIExtension::EscapeTags(town.GetName()));
}

// Does nothing while there is room. Otherwise it names the first reward, so the rewards must not
// be empty.
void ShowMessageIfFull(const Rewards& rewards) {
  if (Actions::HasRoomFor(rewards)) return;
  Popups::ShowAlertPopup(Popups::ButtonType::Confirm,
                         formatText(TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_CATCH_PIGGY_MAX_CURRENCY"),
                                    ExpandMethods::GetString(rewards.begin()->RewardType, 0)));
}

}  // namespace

void PiggyCatch::Init() {
  ObjectType = Type::PiggyCatch;
  const std::int64_t ways = animatorMain_ ? animatorMain_->getInteger(Village::AnimatorHashes::IntIdleCount) : 0;
  if (ways < 1) return;
  // The animator's idle variants are chosen by an index that starts at 1, hence the + 1.
  const auto way = App::current().random().range(std::int64_t{0}, ways) + 1;
  animatorMain_->setInteger(Village::AnimatorHashes::IntIdleIndex, static_cast<int>(way));
}

void PiggyCatch::OnClickFriendVillage(Vec2) {
  if (!catching_.running()) catching_ = start(*this, Catch());
}

Routine PiggyCatch::Catch() {
  const auto reply = Actions::CatchPiggy();
  const auto caught = co_await reply;
  if (!caught) co_return;
  {
    // The inner block ends the touch blocking before the reward popup opens, which needs touches
    // to be closed.
    const auto blocked = UIManager::Instance().BlockTouches();
    // The wait is set up before the trigger, so that the end of the state can't be missed.
    const Future<> hasLeapt = Village::WaitForStateEnd(animatorMain_.get());
    if (animatorMain_) animatorMain_->setTrigger(Village::AnimatorHashes::TriggerTouch);
    co_await hasLeapt;
  }
  for (const Gain& gain : caught->Gained) gain.Token.Commit();
  // The callback has no owner and holds its own copy of the rewards, because this object is
  // destroyed before the popup closes.
  Popups::ShowCommonRewardPopup(caught->Reward, CaughtMessage(caught->TodayCaptureCount), true, true,
                                {NoOwner, [rewards = caught->Reward] { ShowMessageIfFull(rewards); }});
  object().destroy();
}

}  // namespace talvora
