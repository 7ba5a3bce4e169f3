#include "client/ui/account/UINickname.hpp"

#include "client/foundation/text/Nickname.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

void UINickname::onEnabled() {
  if (InputNickname) InputNickname->setText("");
}

void UINickname::OnClickOK() {
  if (Input::current().touchCount() > 1) return;
  const std::string name = InputNickname->text();
  if (!IsNickname(name)) return ShowPopup(TextOf("NICKNAME_MESSAGE"));
  if (!MasterData::Instance().CheckNickName(name)) return ShowPopup(TextOf("NICKNAME_BLACKLISTWORD"));
  NicknameSetUpRequest request;
  request.Nickname = name;
  UIManager::Instance().SetActiveUINetwork(true);
  NetworkManager::Instance().Request(
      std::move(request),
      {*this, [this](std::int32_t code, XDR::IMessage* answer) { OnReceiveNicknameSetUpRequest(code, answer); }}, false,
      true, [] { UIManager::Instance().SetActiveUINetwork(false); });
}

void UINickname::OnReceiveNicknameSetUpRequest(std::int32_t resultCode, XDR::IMessage* message) {
  if (resultCode == 0) {
    GameData::Instance().PlayerData().Nickname = XDR::As<NicknameSetUpResponse>(*message)->Nickname;
    object().setActive(false);
    return;
  }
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
  Popups::ShowCommonPopup(Popups::ButtonType::Confirm, message);
}

void UINickname::Describe(TypeInfo<UINickname>& type) {
  type.field("InputNickname", &UINickname::InputNickname)
      .field("ButtonOK", &UINickname::ButtonOK)
      .operation("OnClickOK", &UINickname::OnClickOK);
}

}  // namespace talvora
