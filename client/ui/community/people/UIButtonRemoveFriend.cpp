#include "client/ui/community/people/UIButtonRemoveFriend.hpp"

#include "client/actions/social/Friends.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIButtonRemoveFriend::OnClickDelete() {
  PlayClick();
  if (!Actions::CanRemoveFriend())
    return Popups::ShowAlertPopup(Popups::ButtonType::Confirm, TextOf("SOCIAL_FRIEND_POPUP_ERRORMESSAGE_DELETE_MAX"));
  const auto remove = [userId = UserId()] { Actions::RemoveFriend(userId); };
  Popups::ShowAlertPopup(Popups::ButtonType::ConfirmCancel,
                         formatText(TextOf("SOCIAL_FRIEND_POPUP_MESSAGE_REMOVE"), UIExtension::EscapeTags(FriendName)),
                         Popups::IfConfirmed(NoOwner, remove));
}

}  // namespace talvora
