#pragma once

#include "client/protocol/messages/community/Mail.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A mail in the mailbox.
class UIMailElement : public ScreenPart, public ReusedRow {
 public:
  void Init(const Proto_Mail& mail, Action<std::int32_t> onReceive);
  std::int64_t contentKey() const override { return mail_.MailId; }

  // True if the player has room for the attachment. Otherwise tells the player what is full.
  static bool CheckInventorySpace(const Proto_Mail& mail);
  // True if the mail has expired, or would expire before a request reaches the server.
  static bool IsExpiring(const Proto_Mail& mail);

  void onUpdate() override { ShowRemainingTime(); }

 private:
  void ShowRemainingTime();
  void OnClickReceive();

  Ref<Text> titleText, contentsText, remainTimeText, itemCountText;
  Ref<Image> playerIconImage, ItemIconImage;
  Ref<Object> Dim;  // shown if the mail is claimed or expired
  Proto_Mail mail_;
  Action<std::int32_t> onReceive_;

  DESCRIBE(FIELDS(titleText, contentsText, remainTimeText, itemCountText, playerIconImage, ItemIconImage, Dim),
           OPERATIONS(OnClickReceive))
};

}  // namespace talvora
