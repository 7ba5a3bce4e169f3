#include "client/sdk/platform/KIVOControlManager.hpp"

#include <array>
#include <string_view>

#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/sdk/platform/KIVOCore.hpp"
#include "client/sdk/platform/KIVOEnginePlugin.hpp"
#include "client/sdk/platform/KIVOItemDelivery.hpp"
#include "client/sdk/platform/KIVOMyProfile.hpp"
#include "client/sdk/platform/KIVOServiceProperties.hpp"
#include "client/sdk/platform/KIVOUtil.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* KeyKivoOAuthProviderType = "KIVOOAuthProviderType";
constexpr const char* LaunchingZone = "REAL-QUENDA";
constexpr const char* DefaultPictureMark = "kivo";  // in the address of those who have none
constexpr float SecondsAfterFacebook = 0.5f;

struct Provider {
  KIVOOAuthProviderType type;
  const char* name;
};
constexpr std::array<Provider, 4> Providers{{{KIVOOAuthProviderType::Google, "GOOGLE"},
                                             {KIVOOAuthProviderType::Facebook, "FACEBOOK"},
                                             {KIVOOAuthProviderType::Vendro, "VENDRO"},
                                             {KIVOOAuthProviderType::Guest, "GUEST"}}};

std::string StoredProviderName() { return App::current().preferences().getText(KeyKivoOAuthProviderType).value_or(""); }

std::optional<KIVOOAuthProviderType> StoredProvider() {
  const std::string stored = StoredProviderName();
  for (const auto& [type, name] : Providers) {
    if (stored == name) return type;
  }
  return std::nullopt;
}

// Starts the platform where it isn't yet.
bool EnsureStarted() { return KIVOCore::Instance().IsCreated() || KIVOCore::Instance().CreateInstance(LaunchingZone); }

// Whoever asked a platform that doesn't start is told so as by any other answer, on a later frame.
bool EnsureStarted(const KIVOCore::ResultDelegate& callback) {
  if (EnsureStarted()) return true;
  App::current().mainQueue().sender().post([callback] {
    guarded("platform answer", [&] {
      if (callback) callback(KIVOResult(KIVOResult::NotInitialized, "The platform did not start"));
    });
  });
  return false;
}

void OnPause(bool isPaused) {
  KIVOCore& core = KIVOCore::Instance();
  if (!core.IsCreated()) return;
  if (!isPaused)
    core.Resume({});
  else if (core.IsLoggedIn)
    core.Suspend();
}

}  // namespace

void KIVOControlManager::onCreated() {
  SceneSingleton::onCreated();
  pause_ = App::current().pauseChanged.connect(OnPause);
}

bool KIVOControlManager::Init() {
  KIVOEnginePlugin::Instance().GameVersion = Utils::GetVersion();
  return EnsureStarted();
}

void KIVOControlManager::LoadServiceProperties() {
  if (EnsureStarted()) KIVOServiceProperties::LoadServiceProperties({});
}

std::string KIVOControlManager::GetCountryCode() const {
  return KIVOCore::Instance().IsCreated() ? KIVOUtil::GetCountryCode() : "";
}

std::string KIVOControlManager::GetGameNo() const { return std::to_string(KIVOEnginePlugin::Instance().GameNo); }

std::int64_t KIVOControlManager::GetMemberNo() const {
  return IsLoggedIn() ? KIVOCore::Instance().account.memberNo : -1;
}

std::string KIVOControlManager::GetTicket() const { return IsLoggedIn() ? KIVOCore::Instance().account.ticket : ""; }

std::string KIVOControlManager::GetServerAddress() const {
  using namespace KIVOServiceProperties;
  return KIVOCore::Instance().IsCreated() ? KIVOServiceProperties::GetServerAddress(KIVOServerName::GameServer) : "";
}

std::string KIVOControlManager::GetDownloadUrl() const {
  using namespace KIVOServiceProperties;
  return KIVOCore::Instance().IsCreated() ? GetWebURL(KIVOWebName::DownloadUrl) : "";
}

bool KIVOControlManager::HasKivoAuthProviderType() const {
  return StoredProvider() || StoredProviderName() == "GAMECENTER";
}

KIVOOAuthProviderType KIVOControlManager::GetKivoOAuthProviderType() const {
  return StoredProvider().value_or(KIVOOAuthProviderType::Guest);
}

std::string KIVOControlManager::ProviderName(KIVOOAuthProviderType provider) {
  for (const auto& [type, name] : Providers) {
    if (type == provider) return name;
  }
  return "";
}

void KIVOControlManager::SetKIVOAuthProviderType(KIVOOAuthProviderType provider) {
  Preferences& preferences = App::current().preferences();
  preferences.setText(KeyKivoOAuthProviderType, ProviderName(provider));
  preferences.save();
}

void KIVOControlManager::DeleteKIVOOAuthProviderType() {
  Preferences& preferences = App::current().preferences();
  preferences.remove(KeyKivoOAuthProviderType);
  preferences.save();
}

bool KIVOControlManager::IsLoggedIn() const { return KIVOCore::Instance().IsLoggedIn; }

KIVOControlManager::OnAnswer KIVOControlManager::ReportTo(OnLogin onLogin) {
  return [this, onLogin = std::move(onLogin)](const KIVOResult& result) {
    if (!result.IsSuccess()) SetErrorCode(result);
    if (onLogin) onLogin(result.IsSuccess());
  };
}

void KIVOControlManager::Login(OnLogin onLogin) {
  OnAnswer answer = ReportTo(std::move(onLogin));
  if (EnsureStarted(answer)) KIVOCore::Instance().Login(std::move(answer));
}

void KIVOControlManager::Login(KIVOOAuthProviderType provider, OnLogin onLogin) {
  OnAnswer answer = ReportTo(std::move(onLogin));
  if (EnsureStarted(answer)) KIVOCore::Instance().Login(provider, std::move(answer));
}

void KIVOControlManager::LoginFacebook(const std::string& accessToken, OnLogin onLogin) {
  OnAnswer answer = ReportTo(std::move(onLogin));
  if (EnsureStarted(answer)) KIVOCore::Instance().Login("facebook", {{"accessToken", accessToken}}, std::move(answer));
}

void KIVOControlManager::Logout(KIVOOAuthProviderType provider, std::function<void(bool)> onLogout) {
  OnAnswer answer = [this, provider, onLogout = std::move(onLogout)](const KIVOResult& result) {
    if (result.IsSuccess() && provider == KIVOOAuthProviderType::Facebook && facebook_) facebook_->LogOut();
    SetErrorCode(result);
    if (onLogout) onLogout(result.IsSuccess());
  };
  if (EnsureStarted(answer)) start(*this, LogoutWhenReady(std::move(answer)));
}

Routine KIVOControlManager::LogoutWhenReady(OnAnswer answer) {
  if (BeforeLogout) co_await BeforeLogout();
  KIVOCore::Instance().Logout(std::move(answer));
}

void KIVOControlManager::Resume(std::function<void(const KIVOResult&, bool isPlayable)> onResume) {
  OnAnswer answer = [onResume = std::move(onResume)](const KIVOResult& result) {
    if (onResume) onResume(result, result.IsSuccess());
  };
  if (EnsureStarted(answer)) KIVOCore::Instance().Resume(std::move(answer));
}

void KIVOControlManager::WithdrawAccount() {
  OnAnswer answer = [this](const KIVOResult& result) {
    if (!result.IsSuccess()) return;
    Logout(GetKivoOAuthProviderType());
    DeleteKIVOOAuthProviderType();
  };
  if (EnsureStarted(answer)) KIVOCore::Instance().WithdrawAccount(std::move(answer));
}

void KIVOControlManager::RequestMappingToAccount(KIVOMappingType mappingType, bool overWrite, OnMapping onMapping) {
  const OnAnswer failure = [onMapping](const KIVOResult& result) { onMapping(result, 0); };
  if (!EnsureStarted(failure)) return;
  if (mappingType == KIVOMappingType::Facebook && facebook_)
    start(*this, MapToFacebook(overWrite, std::move(onMapping)));
  else
    KIVOCore::Instance().RequestMappingToAccount(mappingType, overWrite, std::move(onMapping));
}

Routine KIVOControlManager::MapToFacebook(bool overWrite, OnMapping onMapping) {
  const auto token = std::make_shared<std::optional<std::string>>();
  facebook_->RequestAccessToken([token](const FacebookSession::Answer& answer) { *token = answer.AccessToken; });
  while (!*token) co_await nextFrame();
  co_await forSeconds(SecondsAfterFacebook);
  if ((*token)->empty()) co_return onMapping(std::nullopt, 0);
  KIVOCore::Instance().RequestMappingToAccount("facebook", overWrite, {{"accessToken", **token}}, std::move(onMapping));
}

void KIVOControlManager::LoadMyProfile(std::function<void(bool)> onLoad) {
  const OnAnswer answer = [onLoad = std::move(onLoad)](const KIVOResult& result) {
    if (onLoad) onLoad(result.IsSuccess());
  };
  if (!EnsureStarted(answer)) return;
  KIVOMyProfile::LoadMyProfile([answer](const KIVOResult& result, const KIVOMyProfile* profile) {
    const std::string url = profile ? profile->GetProfileImageURL(false) : "";
    if (profile && url.find(DefaultPictureMark) == std::string::npos)
      WebTextureCache::Instance().LoadTexture(profile->GetMemberNo(), url);
    answer(result);
  });
}

void KIVOControlManager::RequestItemDelivery(OnItemDelivery onRequestItemDelivery) {
  const OnAnswer failure = [onRequestItemDelivery](const KIVOResult& result) { onRequestItemDelivery(result, {}); };
  if (!EnsureStarted(failure)) return;
  KivoNativeBridge::Instance().PurchaseCall(PaymentFunction::RequestItemDelivery, std::move(onRequestItemDelivery));
}

void KIVOControlManager::SetErrorCode(const KIVOResult& result) {
  LastErrorCode = result.GetCode();
  LastDetailCode = result.GetDetailCode();
  LastErrorMessage = result.GetMessage();
}

void KIVOControlManager::ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback) {
  const OnAnswer failure = [callback](const KIVOResult&) { callback(false); };
  if (EnsureStarted(failure)) KIVOUtil::ShowTermsView(showAdPush, std::move(callback));
}

void KIVOControlManager::RequestPermissions(std::vector<std::string> permissions,
                                            std::function<void(const KIVOResult&)> callback) {
  if (EnsureStarted(callback)) KIVOUtil::RequestPermissions(permissions, std::move(callback));
}

}  // namespace talvora
