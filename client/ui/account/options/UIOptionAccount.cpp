/*
 * Links the village to a login provider, switches to another village, and logs out. A link goes
 * from a question to the platform's request and to OnMappingResult. If the login already belongs
 * to another village, the player chooses one in UISelectAccount, and both ways meet in OnMapping,
 * which saves the provider or logs out and restarts the game. The steps are callbacks, so they
 * share mappingType_, the provider being linked, and stopCount_, which reveals a restart in
 * between.
 */
#include "client/ui/account/options/UIOptionAccount.hpp"

#include "client/actions/social/Claims.hpp"
#include "client/foundation/helpers/DeviceClipboard.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/bridge/KIVOResultCode.hpp"
#include "client/sdk/platform/core/KIVOExtension.hpp"
#include "client/state/Ask.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/telemetry/milestones/EventReceiver.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"
#include "client/ui/account/Urls.hpp"
#include "client/ui/account/options/AccountDialogs.hpp"
#include "client/ui/account/options/UIOptionConfirmWithdraw.hpp"
#include "client/ui/account/options/UIOptionLogout.hpp"
#include "client/ui/account/options/UISelectAccount.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/core/WebViews.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

KIVOOAuthProviderType SavedProvider() { return KIVOControlManager::Instance().GetKivoOAuthProviderType(); }
bool IsSignedInWith(KIVOMappingType identity) {
  return SavedProvider() == KIVOExtension::ConvertKIVOOAuthProviderType(identity);
}
void SaveProviderOf(KIVOMappingType identity) {
  KIVOControlManager::Instance().SetKIVOAuthProviderType(KIVOExtension::ConvertKIVOOAuthProviderType(identity));
}

}  // namespace

void UIOptionAccount::UpdateUiAccount() {
  const KIVOControlManager& platform = KIVOControlManager::Instance();
  TextVersion->setText(Utils::GetVersion());
  TextUserId->setText(std::to_string(platform.GetMemberNo()));
  ButtonVendro->setActive(platform.GetCountryCode() == "KR");
  const auto label = [](const Object& button, KIVOMappingType identity, const char* offer) {
    // The label must agree with OnClickButtonIdp, which makes the same check: a tap on the
    // provider in use logs out, and a tap on another one links it.
    UIExtension::SetText(*button.child("Text"), TextOf(IsSignedInWith(identity) ? "OPTION_GAME_DISCONNECT" : offer));
  };
  label(*ButtonGoogle, KIVOMappingType::Google, "GOOGLE_LOGIN");
  label(*ButtonFacebook, KIVOMappingType::Facebook, "OPTION_GAME_CONNECT");
  label(*ButtonVendro, KIVOMappingType::Vendro, "OPTION_GAME_CONNECT");
}

void UIOptionAccount::OnClickCopyUserId() {
  PlayButtonSound();
  DeviceClipboard::SetValue(std::to_string(Self().MemberId));
  Popups::ShowCommonMessage03(TextOf("COPY_CLIPBOARD"), {0, 100, 0});
}

void UIOptionAccount::OnClickButtonIdp(KIVOMappingType mappingType) {
  PlayButtonSound();
  // Must be taken anew at each tap that leads to callbacks. With an old value, any earlier restart
  // would make all responses look late.
  stopCount_ = GameControl::Instance().StopCount();
  if (IsSignedInWith(mappingType))
    ShowLogoutConfirm();
  else
    MappingAccount(mappingType);
}

void UIOptionAccount::OnClickTerms() {
  PlayButtonSound();
  Utils::ShowWebView(Urls::GetUrl(Urls::UrlType::TermsofUse));
}

void UIOptionAccount::OnClickPrivacy() {
  PlayButtonSound();
  Utils::ShowWebView(Urls::GetUrl(Urls::UrlType::PrivacyPolicy));
}

void UIOptionAccount::OnClickSupport() {
  PlayButtonSound();
  Utils::LaunchWebView("supports.cscenter");
}

void UIOptionAccount::OnClickLogout() {
  PlayButtonSound();
  stopCount_ = GameControl::Instance().StopCount();
  if (SavedProvider() != KIVOOAuthProviderType::Guest) return ShowLogoutConfirm();
  // With the test login, the platform isn't asked to log out: OnLogout(true) goes straight on to
  // the restart.
  UIOptionLogout::Open().Init({this, [this] { GameSettings::Instance().UsesTestLogin() ? OnLogout(true) : Logout(); }});
}

void UIOptionAccount::OnClickSecession() {
  PlayButtonSound();
  UIOptionConfirmWithdraw::Open();
}

void UIOptionAccount::MappingAccount(KIVOMappingType mappingType) {
  mappingType_ = mappingType;
  const auto ask = [this] {
    waitSign_ = UIManager::Instance().ShowWaitSign();
    KIVOControlManager::Instance().RequestMappingToAccount(mappingType_, false,
                                                           {this, &UIOptionAccount::OnMappingResult});
  };
  AccountDialogs::AskToConfirm(
      formatText(TextOf("OPTION_ACCOUNT_MESSAGE_MAPPING"), KIVOExtension::GetString(mappingType)), {this, ask});
}

void UIOptionAccount::OnMappingResult(const std::optional<KIVOResult>& result, std::int64_t prevMemberNo) {
  // Comes before all returns, or the wait sign would stay on the screen.
  waitSign_.reset();
  // The name can stay empty, because after a restart OnMapping only saves the provider and shows
  // nothing.
  if (WasRestarted()) return OnMapping(result && result->IsSuccess(), true, "");
  if (!result) return OnMapping(false, false, "");
  if (result->IsSuccess()) return OnMapping(true, true, Self().Nickname);
  if (result->GetCode() == KIVO_RESULT_CODE_ALREADY_MAPPED_ACCOUNT_TO_SNO) return PromptVillageChoice(prevMemberNo);
  // Only a cancellation with exactly this message gets the toast below. Any other cancellation is
  // reported as a failed link.
  if (result->GetCode() != KIVO_RESULT_CODE_USER_CANCELED || result->GetMessage() != "ERROR_CODE_GOOGLE_PERMISSION")
    return OnMapping(false, false, "");
  NotificationManager::ShowToastNotification(TextOf("LOGIN_ERROR_GOOGLE_PERMISSION"), NotificationManager::LengthShort);
}

// The player's choice comes back through OnMapping, just like the result of a direct link. If the
// request fails, no popup opens and the current account stays in use.
void UIOptionAccount::PromptVillageChoice(std::int64_t prevMemberNo) {
  AccountInfoRequest request;
  request.MemberNo = prevMemberNo;
  Ask(request, {.ShowWaiting = true}).then(*this, [this](const Outcome<AccountInfoResponse>& other) {
    if (other) UISelectAccount::Open().Init(*other, mappingType_, {this, &UIOptionAccount::OnMapping});
  });
}

// True if the game has restarted since the player tapped a button here. Late responses are then ignored, except that a
// newly linked account is still saved.
bool UIOptionAccount::WasRestarted() const { return GameControl::Instance().StopCount() != stopCount_; }

void UIOptionAccount::OnMapping(bool isSuccess, bool isMapping, std::string selectName) {
  if (WasRestarted()) {
    // The platform has already made this link, so the saved provider must follow it. A switch to
    // the other village is dropped instead, because its logout hasn't started yet.
    if (isSuccess && isMapping) SaveProviderOf(mappingType_);
    return;
  }
  if (!isSuccess)
    AccountDialogs::Tell(TextOf("OPTION_ACCOUNT_MESSAGE_MAPPING_FAIL"));
  else if (isMapping)
    MappingSuccess(selectName);
  else
    ChangeAccount(selectName);
}

void UIOptionAccount::MappingSuccess(const std::string& selectName) {
  // Must be read before SaveProviderOf overwrites it. Only a former guest claims the reward, so
  // changing from one provider to another doesn't claim it again.
  const bool wasGuest = SavedProvider() == KIVOOAuthProviderType::Guest;
  SaveProviderOf(mappingType_);
  KIVOControlManager::Instance().LoadMyProfile();
  if (wasGuest && Actions::ClaimAccountReward(false)) EventReceiver::Instance().OnMappingAccount();
  AccountDialogs::Tell(ResultText("OPTION_ACCOUNT_MESSAGE_MAPPING_SUCCESS", selectName));
  UpdateUiAccount();
}

// Logs out first, or the restarted game would still use the current account.
void UIOptionAccount::ChangeAccount(const std::string& selectName) {
  const auto goOn = [this, selectName](bool isLoggedOut) {
    waitSign_.reset();
    if (WasRestarted()) return;
    // The old provider is still saved at this point, so after a failed logout the player simply
    // stays with the current account.
    if (!isLoggedOut) return OnMapping(false, false, "");
    // Can't be done earlier, because the logout below needs the provider that is still in use.
    SaveProviderOf(mappingType_);
    AccountDialogs::RestartAfterMessage(ResultText("OPTION_ACCOUNT_MESSAGE_MAPPING_SUCCESS_RESTART", selectName));
  };
  waitSign_ = UIManager::Instance().ShowWaitSign();
  KIVOControlManager::Instance().Logout(SavedProvider(), {this, goOn});
}

std::string UIOptionAccount::ResultText(std::string_view key, const std::string& selectName) const {
  // The name may contain characters that look like tags. Escaped, a name such as "<b>Pig" is shown
  // as it was typed.
  return formatText(TextOf(key), UIExtension::EscapeTags(selectName), KIVOExtension::GetString(mappingType_));
}

void UIOptionAccount::ShowLogoutConfirm() {
  AccountDialogs::AskToConfirm(TextOf("OPTION_ACCOUNT_MESSAGE_LOGOUT"), {this, &UIOptionAccount::Logout});
}

void UIOptionAccount::Logout() {
  // The question may have been open during a restart. Its late answer must not log out the new
  // session.
  if (WasRestarted()) return;
  waitSign_ = UIManager::Instance().ShowWaitSign();
  KIVOControlManager::Instance().Logout(SavedProvider(), {this, &UIOptionAccount::OnLogout});
}

void UIOptionAccount::OnLogout(bool isSuccess) {
  waitSign_.reset();
  if (WasRestarted()) return;
  if (!isSuccess) return AccountDialogs::Tell(TextOf("OPTION_ACCOUNT_MESSAGE_LOGOUT_FAIL"));
  // The provider is deleted only when the player closes the message, just before the restart. The
  // action captures nothing, so it doesn't need this tab to exist by then.
  AccountDialogs::RestartAfterMessage(TextOf("OPTION_ACCOUNT_MESSAGE_LOGOUT_SUCCESS"),
                                      [] { KIVOControlManager::Instance().DeleteKIVOOAuthProviderType(); });
}

}  // namespace talvora
