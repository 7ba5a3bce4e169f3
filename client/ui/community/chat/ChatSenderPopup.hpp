#pragma once

#include "client/ui/community/chat/ChatLine.hpp"
#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonGetFriendPoint.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows what the player can do with the sender of a chat line: visit them, add them as a friend, exchange friend
// points, or report them.
class ChatSenderPopup : public ScreenPart {
 public:
  void Show(const ChatLine& line, Action<> onVisit);
  void Hide() { object().setActive(false); }

 private:
  void Refresh();
  void OnClickCloseUserInfo() { Hide(); }
  void OnClickBanReport();

  Ref<Text> TextName;
  Ref<UIButtonHome> ButtonHome;
  Ref<UIButtonAddFriend> ButtonAddFriend;
  Ref<UIButtonGetFriendPoint> ButtonFriendPoint;
  Ref<Object> ReportDim;
  ChatLine line_;

  DESCRIBE(FIELDS(TextName, ButtonHome, ButtonAddFriend, ButtonFriendPoint, ReportDim),
           OPERATIONS(OnClickCloseUserInfo, OnClickBanReport))
};

}  // namespace talvora
