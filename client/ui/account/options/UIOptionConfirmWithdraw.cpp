/*
 * Deletes the village and then the platform account, once the player has typed a random number.
 * The server is asked first, and only its response starts the platform's part. That part is a free
 * function whose callback has no owner, because this popup is closed before the request is sent.
 */
#include "client/ui/account/options/UIOptionConfirmWithdraw.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/state/Ask.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {
namespace {

// The server has already deleted the village, so the game must restart even if the platform reports an error.
void DeletePlatformAccount(const UserLeaveResponse&) {
  // Stops the game already here, and not only in RestartAfterMessage, or it would run on without
  // its village until the platform answers.
  GameControl::Instance().Stop();
  auto leave = [waitSign = UIManager::Instance().ShowWaitSign()](bool isSuccess) mutable {
    waitSign.reset();
    if (isSuccess) EventReceiver::Instance().OnWithdraw();
    AccountDialogs::RestartAfterMessage(
        TextOf(isSuccess ? "OPTION_ACCOUNT_MESSAGE_WITHDRAW" : "OPTION_ACCOUNT_MESSAGE_WITHDRAW_FAIL"));
  };
  KIVOControlManager::Instance().WithdrawAccount({NoOwner, std::move(leave)});
}

}  // namespace

void UIOptionConfirmWithdraw::OnShown() {
  TextNumber->setText(formatText(TextOf("OPTION_ACCOUNT_MESSAGE_CONFIRM_WITHDRAW_NUMBER"),
                                 randomNumber_.DrawRandomNumber(*InputNumber)));
}

void UIOptionConfirmWithdraw::OnClickConfirm() {
  if (!randomNumber_.IsTypedInto(*InputNumber)) return Refusal::log(object(), "the number isn't typed");
  OnClose();
  Ask(UserLeaveRequest(), {.ShowWaiting = true}, &DeletePlatformAccount);
}

}  // namespace talvora
