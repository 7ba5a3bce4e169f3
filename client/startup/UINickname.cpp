/*
 * Lets the player choose a nickname. A click on OK checks the length and characters, then the word
 * list, and only then sends the name to the server. A name that fails these checks stays in the
 * field for editing. The server's answer either stores the name in the player data and hides this
 * object, or clears the field and shows a popup.
 */
#include "client/startup/UINickname.hpp"

#include <hb.h>

#include "client/foundation/TextManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/framework/UIManager.hpp"
#include "client/ui/framework/UINetworkError.hpp"
#include "engine/base/Format.hpp"
#include "engine/input/Input.hpp"
#include "engine/visual/Font.hpp"

namespace talvora {
namespace {

std::string TextOf(std::string_view key) { return TextManager::Instance().GetText(key); }

// Spaces, punctuation, symbols and emoji are refused. So are combining marks: "é" as one code
// point passes, but "e" followed by U+0301 does not.
bool IsLetterOrNumber(char32_t codePoint) {
  switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), codePoint)) {
    case HB_UNICODE_GENERAL_CATEGORY_LOWERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_MODIFIER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_TITLECASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_UPPERCASE_LETTER:
    case HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER:
    case HB_UNICODE_GENERAL_CATEGORY_LETTER_NUMBER:
    case HB_UNICODE_GENERAL_CATEGORY_OTHER_NUMBER:
      return true;
    default:
      return false;
  }
}

}  // namespace

void UINickname::onEnabled() {
  if (InputNickname) InputNickname->setText("");
}

// Counts UTF-16 units, not bytes or visible characters. "abc" counts as 3, and "ab" followed by
// U+20000 as 4, because a code point above U+FFFF takes two units. An empty name has 0 units.
bool UINickname::IsWellFormed(const std::string& name) {
  int units = 0;
  std::string_view rest = name;
  while (!rest.empty()) {
    std::size_t length = 0;
    // `length` receives the bytes of this code point in UTF-8, which is how far `rest` must
    // advance. "é" takes two bytes but counts as one unit.
    const char32_t codePoint = firstCodePoint(rest, length);
    if (!IsLetterOrNumber(codePoint)) return false;
    units += codePoint > 0xffff ? 2 : 1;
    rest.remove_prefix(length);
  }
  return units >= LengthMin && units <= LengthMax;
}

void UINickname::OnClickOK() {
  // Ignores the click while more than one finger is on the screen.
  if (Input::current().touchCount() > 1) return;
  const std::string name = InputNickname->text();
  if (!IsWellFormed(name)) return ShowPopup(TextOf("NICKNAME_MESSAGE"));
  if (!MasterData::Instance().CheckNickName(name)) return ShowPopup(TextOf("NICKNAME_BLACKLISTWORD"));
  NicknameSetUpRequest request;
  request.Nickname = name;
  // Blocks out the wait with the network display. The last callback given to Request turns it off
  // again.
  UIManager::Instance().SetActiveUINetwork(true);
  NetworkManager::Instance().Request(
      std::move(request),
      {*this, [this](std::int32_t code, XDR::IMessage* answer) { OnReceiveNicknameSetUpRequest(code, answer); }}, false,
      true, [] { UIManager::Instance().SetActiveUINetwork(false); });
}

// The message is read only if the code is 0, so a failure may come without one.
void UINickname::OnReceiveNicknameSetUpRequest(std::int32_t resultCode, XDR::IMessage* message) {
  if (resultCode == 0) {
    GameData::Instance().PlayerData().Nickname = XDR::As<NicknameSetUpResponse>(*message)->Nickname;
    object().setActive(false);
    return;
  }
  // Every failure clears the field, even one that has nothing to do with the name.
  InputNickname->setText("");
  switch (static_cast<NetworkResultCode>(resultCode)) {
    case NetworkResultCode::PARAMETER_OUT_OF_RANGE:
      return ShowPopup(TextOf("NICKNAME_MESSAGE"));
    case NetworkResultCode::DUPLICATE_REQUEST:
      return ShowPopup(TextOf("NICKNAME_DUPLICATE"));
    default:
      return ShowPopup(formatText("{0} (code:{1}) ", TextOf("POPUP_MESSAGE_NETWORK_ERROR"), resultCode));
  }
}

void UINickname::ShowPopup(const std::string& message) {
  auto* popup = UIManager::Instance().ActivateUI<UINetworkError>(
      {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2, .sound = SoundClip::EffectUiAlertPopupOpen});
  // If the popup cannot be activated, the message is dropped.
  if (popup) popup->Init(message, false);
}

void UINickname::Describe(TypeInfo<UINickname>& type) {
  type.field("InputNickname", &UINickname::InputNickname)
      .field("ButtonOK", &UINickname::ButtonOK)
      .operation("OnClickOK", &UINickname::OnClickOK);
}

}  // namespace talvora
