/*
 * Starts the platform and forwards account requests to KivoNativeBridge. Each request names a
 * CoreFunction and hands over its callback and values; the result comes back through the callback,
 * while queries return theirs directly. CreateInstance comes first: it configures the platform,
 * initializes it and records the success in isCreated_. The requests don't check that flag
 * themselves, so callers must. IsLoggedIn and account are not changed by sending a request.
 */
#include "client/sdk/platform/KIVOCore.hpp"

#include "client/sdk/platform/KIVOConfiguration.hpp"
#include "client/sdk/platform/KIVOLog.hpp"
#include "client/sdk/platform/KIVOUtil.hpp"
#include "client/sdk/platform/KivoNativeBridge.hpp"

namespace talvora {
namespace {

// The callback's type differs by request: some receive only a result, others also a text, a time
// or a member number. The values follow in the order in which they are passed here.
template <class Callback, class... Values>
void Call(CoreFunction function, Callback callback, const Values&... values) {
  KivoNativeBridge::Instance().CoreCall(function, std::move(callback), values...);
}

bool Initialize(const KIVOEnginePlugin& plugin) {
  return KivoNativeBridge::Instance().CoreGet<bool>(CoreQuery::Initialize, plugin.GameNo, plugin.GameId,
                                                    plugin.GameVersion, plugin.ObjectName);
}

}  // namespace

bool KIVOCore::CreateInstance(std::string_view launchingZone) {
  if (isCreated_) {
    KIVOLog::Warn("Already initialized");
    return true;
  }
  const KIVOEnginePlugin& plugin = KIVOEnginePlugin::Instance();
  // Tested before any setting is sent, so a failure here leaves the platform untouched.
  if (!KivoNativeBridge::Instance().IsConnected() || plugin.ObjectName.empty()) {
    KIVOLog::Error("The platform can't start: it isn't connected, or has nobody to answer");
    return false;
  }
  guarded("start of the platform", [&] {
    KIVOConfiguration::SetLogLevel(plugin.LogLevel);
    // Only an empty zone falls back to the plugin's ServiceZone. "REAL-QUENDA" becomes the
    // enumerator with value 5, but a misspelled text becomes AlphaKr, not ServiceZone.
    KIVOConfiguration::SetLaunchingZone(
        launchingZone.empty() ? plugin.ServiceZone : KIVOConfiguration::ConvertEngineLaunchingZone(launchingZone));
    KIVOConfiguration::SetMarket(plugin.AndroidMarket);
    // Set as the last step, after log level, zone and market have been sent. If an earlier step
    // doesn't complete, the flag stays false and CreateInstance can be called again.
    isCreated_ = Initialize(plugin);
  });
  if (!isCreated_) {
    KIVOLog::Error("The platform did not start");
    return false;
  }
  KIVOLog::Info("Game No : " + std::to_string(plugin.GameNo) + " | ID : " + plugin.GameId + " | Version : " +
                plugin.GameVersion + "\nKIVO Native SDK Version : " + KIVOUtil::KIVONativeSdkVersion() +
                "\nKIVO Engine SDK Version : " + KIVOEnginePlugin::Version);
  return true;
}

KIVOState KIVOCore::GetState() const {
  // The platform's number is cast unchecked, so the order of KIVOState must match it: 1, for
  // example, is Online.
  return static_cast<KIVOState>(KivoNativeBridge::Instance().CoreGet<std::int32_t>(CoreQuery::State));
}

std::string KIVOCore::GetOAuthAccessToken() const {
  return KivoNativeBridge::Instance().CoreGet<std::string>(CoreQuery::OAuthAccessToken);
}

void KIVOCore::Login(ResultDelegate callback) {
  constexpr bool useManualLogin = false;
  Call(CoreFunction::LoginAutomatically, std::move(callback), useManualLogin);
}

void KIVOCore::Login(KIVOOAuthProviderType provider, ResultDelegate callback) {
  // Sends the provider as its number, so the enum's values are part of the agreement with the
  // platform. The overload below sends a name instead.
  Call(CoreFunction::Login, std::move(callback), static_cast<std::int32_t>(provider));
}

void KIVOCore::Login(const std::string& loginType, const std::map<std::string, std::string>& datas,
                     ResultDelegate callback) {
  Call(CoreFunction::LoginWithData, std::move(callback), loginType, datas);
}

void KIVOCore::Resume(ResultDelegate callback) { Call(CoreFunction::Resume, std::move(callback)); }
// The empty delegate means that nobody learns whether suspending succeeded.
void KIVOCore::Suspend() { Call(CoreFunction::Suspend, ResultDelegate()); }
void KIVOCore::Logout(ResultDelegate callback) { Call(CoreFunction::Logout, std::move(callback)); }
void KIVOCore::ResetAccount(ResultDelegate callback) { Call(CoreFunction::ResetAccount, std::move(callback)); }
void KIVOCore::WithdrawAccount(ResultDelegate callback) { Call(CoreFunction::WithdrawAccount, std::move(callback)); }

void KIVOCore::RequestMappingToAccount(ResultDelegate callback) {
  Call(CoreFunction::MapChosenAccount, std::move(callback));
}

void KIVOCore::RequestMappingToAccount(KIVOMappingType mappingType, ResultDelegate callback) {
  Call(CoreFunction::MapFreeAccount, std::move(callback), static_cast<std::int32_t>(mappingType));
}

// The overloads with `overwrite` use a MappingDelegate, because their answer also carries the
// account's previous member. The two above report only the result.
void KIVOCore::RequestMappingToAccount(KIVOMappingType mappingType, bool overwrite, MappingDelegate callback) {
  Call(CoreFunction::MapAccount, std::move(callback), static_cast<std::int32_t>(mappingType), overwrite);
}

void KIVOCore::RequestMappingToAccount(const std::string& mappingType, bool overwrite,
                                       const std::map<std::string, std::string>& datas, MappingDelegate callback) {
  Call(CoreFunction::MapAccountWithData, std::move(callback), mappingType, overwrite, datas);
}

void KIVOCore::RequestServerUTC(ServerTimeDelegate callback) {
  Call(CoreFunction::RequestServerUTC, std::move(callback));
}
void KIVOCore::ChangeGuestMemberNo(ResultDelegate callback) {
  Call(CoreFunction::ChangeGuestMemberNo, std::move(callback));
}
void KIVOCore::LoadShortTermTicket(DataDelegate callback) {
  Call(CoreFunction::LoadShortTermTicket, std::move(callback));
}
void KIVOCore::LoadTransferKey(DataDelegate callback) { Call(CoreFunction::LoadTransferKey, std::move(callback)); }
void KIVOCore::TransferAccount(const std::string& transferKey, ResultDelegate callback) {
  Call(CoreFunction::TransferAccount, std::move(callback), transferKey);
}

// Resets only the local copy and sends nothing to the platform; Logout, in turn, leaves these
// fields alone. The login type returns to Unknown and the ticket becomes empty, while -1 tells a
// logout from the initial member number 0.
void KIVOCore::SetLoggedOut() {
  IsLoggedIn = false;
  account = {.memberNo = -1};
}

}  // namespace talvora
