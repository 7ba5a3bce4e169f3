#include "client/ui/community/people/UIButtonGetFriendPoint.hpp"

#include "client/actions/social/Friends.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIButtonGetFriendPoint::ShowExchangeResult(const Outcome<std::int32_t>& points, const std::string& name) {
  using enum NetworkResultCode;
  constexpr auto Confirm = Popups::ButtonType::Confirm;
  if (points) {
    Popups::ShowCurrencyUseConfirmPopup(Confirm, TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_SEND_FRIENDPOINT"),
                                        Currency::FriendPoint, *points);
  } else if (points.Is(TOO_MANY_REQUEST)) {
    Popups::ShowAlertPopup(Confirm, TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_TOO_MANY_REQUEST"));
  } else if (points.Is(METHOD_NOT_ALLOWED)) {
    Popups::ShowAlertPopup(Confirm, formatText(TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_ALREADY_SEND_FRIENDPOINT"),
                                               UIExtension::EscapeTags(name)));
  } else if (points.Is(MAX_REACHED)) {
    Popups::ShowAlertPopup(Confirm, TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_MAX_REACHED"));
  } else if (points.Is(OBJECT_LOCKED)) {
    Popups::ShowAlertPopup(Confirm, TextOf("ACCOUNT_MESSAGE_WITHDRAW"));
  } else if (points.IsAnswered()) {
    NetworkManager& network = NetworkManager::Instance();
    network.OnError(network.PostQueueError(), points.Code);
  }
}

void UIButtonGetFriendPoint::OnClickGetFriendPoint() {
  const auto other = Friends().GetFriend(UserId());
  if (!other) return;
  Actions::ExchangeFriendPoint(UserId())
      .then(*this, [this] { Refresh(); })
      .then(UIManager::Instance(),
            [name = other->Name](const Outcome<std::int32_t>& points) { ShowExchangeResult(points, name); });
}

void UIButtonGetFriendPoint::Refresh() {
  if (Friends().IsFriend(UserId())) Dim->setActive(!Actions::CanExchangeFriendPoint(UserId()));
}

}  // namespace talvora
