/*
 * Takes a name from the input field, checks it locally, and asks the server to accept it.
 * Submitting the field and tapping the button both lead to OnClickOK, which shows a message for
 * each refusal and closes the screen on success. The player's state changes only in the response
 * handler of SetUpNickname, never from the typed text.
 */
#include "client/ui/account/UINickname.hpp"

#include "client/foundation/text/Nickname.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Stores the name when the response arrives, even if the screen is closed by then.
Reply<> SetUpNickname(const std::string& name) {
  NicknameSetUpRequest request;
  request.Nickname = name;
  // The alert is turned off because OnClickOK words the refusals itself through RefusalText.
  return Ask(request, {.ShowWaiting = true, .ShowAlert = false})
      .map([](const Outcome<NicknameSetUpResponse>& answer) -> Outcome<> {
        if (!answer) return {answer.Code};
        // Treat an empty name as an error, or the launcher would wait for a name forever.
        if (answer->Nickname.empty()) return {static_cast<std::int32_t>(Error::ResponseError)};
        // Store the name that the server returned, which is the one it has accepted.
        Self().Nickname = answer->Nickname;
        EventReceiver::Instance().OnSubmitNickname();
        return {answer.Code};
      });
}

// Codes without a text of their own get the general network error with the number attached, so
// code 57 ends in "(code:57) ".
std::string RefusalText(const Outcome<>& outcome) {
  if (outcome.Is(NetworkResultCode::PARAMETER_OUT_OF_RANGE)) return TextOf("NICKNAME_MESSAGE");
  if (outcome.Is(NetworkResultCode::DUPLICATE_REQUEST)) return TextOf("NICKNAME_DUPLICATE");
  return formatText("{0} (code:{1}) ", TextOf("POPUP_MESSAGE_NETWORK_ERROR"), outcome.Code);
}

}  // namespace

// Starts editing immediately. The input rejects characters that aren't allowed in names, such as spaces.
void UINickname::OnShown() {
  InputNickname->setText("");
  // The validator sees names that are still being typed, so it tests for a possible beginning of a
  // name. OnClickOK tests the complete name.
  InputNickname->validators = {[](auto&, const std::string& name) { return IsNicknamePrefix(name); }};
  Listen(InputNickname->submitted, &UINickname::OnSubmit);
  InputNickname->beginEdit();
}

void UINickname::OnSubmit(const std::string&) { start(*this, OnClickOK()); }

Routine UINickname::OnClickOK() {
  const std::string name = InputNickname->text();
  if (!IsNickname(name)) co_return ShowPopup(TextOf("NICKNAME_MESSAGE"));
  if (!CommunityRows().CheckNickName(name)) co_return ShowPopup(TextOf("NICKNAME_BLACKLISTWORD"));

  // Held in a local variable, so that taps stay blocked until the routine ends, whichever way it
  // ends.
  const auto busy = BlockTaps();
  const Outcome<> outcome = co_await SetUpNickname(name);
  if (outcome) co_return Close();
  // Without an answer there is no refusal to explain. The typed name stays in the field, so the
  // player can submit it again.
  if (!outcome.IsAnswered()) co_return;
  InputNickname->setText("");
  ShowPopup(RefusalText(outcome));
}

void UINickname::ShowPopup(const std::string& message) {
  UIManager& ui = UIManager::Instance();
  Object* box = ui.PopFromPool(TypeTable::add<UICommonPopup>());
  if (!box) return;
  auto* popup = box->get<UICommonPopup>();
  // A pooled object without the popup component is of no use here, so it is destroyed instead of
  // being left without a parent.
  if (!popup) return box->destroy();
  Object& top = ui.LayerRect(Layer::Debug).object();
  box->layer = top.layer;
  box->setParent(&top, false);
  popup->Init(UICommonPopup::ButtonType::Confirm, "", message, {});
}

}  // namespace talvora
