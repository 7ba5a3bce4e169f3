/*
 * Adds the player of a row as a friend, unless no more friends can be added, which brings up an
 * alert instead. On success it runs the callback and flies an icon to the friend tab.
 */
#include "client/ui/community/people/UIButtonAddFriend.hpp"

#include "client/actions/social/Friends.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/RewardFlights.hpp"

namespace talvora {
namespace {

void FlyIconToFriendTab(Vec3 from) {
  const Object* screen = UIManager::Instance().FindUI("UIFriend");
  auto* friends = screen && screen->isActive() ? screen->get<IFriendScreen>() : nullptr;
  // The friend screen may have closed before the answer arrived; then nothing flies.
  if (!friends) return;
  RewardFlights::Instance().ItemUIAction("Map_Icon_Friend", "", from, RewardFlights::IconSize,
                                         RewardFlights::To(friends->GameFriendTab()), {});
}

}  // namespace

void UIButtonAddFriend::OnClickAdd() {
  PlayClick();
  if (!Actions::CanAddFriend())
    return Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("SOCIAL_FRIEND_POPUP_ERRORMESSAGE_MAX"));
  // By the time of the answer the row may show another player, so the callback and the start
  // position are copied now.
  Actions::AddFriend(UserId()).then(UIManager::Instance(),
                                    [onComplete = OnComplete, from = object().position()](const Outcome<>& added) {
                                      if (!added) return;
                                      onComplete();
                                      FlyIconToFriendTab(from);
                                    });
}

}  // namespace talvora
