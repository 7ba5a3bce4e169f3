/*
 * Starts the platform, forwards account requests to it and keeps a local copy of the account. Each
 * request registers a callback and sends a call through a CoreFunction entry, and the answer
 * arrives later. Answers declared with an Apply function update the account and the login flag in
 * the KIVOCore singleton after a success. The callbacks for mapping and guest number changes are
 * wrapped, so that callers get the result without the account data. CreateInstance has to send the
 * configuration before it calls Initialize.
 */
#include "client/sdk/platform/core/KIVOCore.hpp"

#include <cctype>

#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "client/sdk/platform/core/KIVOConfiguration.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Logins register under onCompleted, whose callback takes just a result, and then use Send with
// the handle. Calling the Function directly would require a callback that also takes the bool and
// the account of LoginAnswer.
int RegisterLoginCallback(KIVOCore::ResultDelegate callback) { return kivo::onCompleted.Register(std::move(callback)); }

// Removes the account from the callback's parameters, because KIVOCore has already stored it.
auto WrapResultCallback(KIVOCore::ResultDelegate callback) {
  return [callback = std::move(callback)](const KIVOResult& result, const auto&...) {
    if (callback) callback(result);
  };
}
auto WrapMappingCallback(KIVOCore::MappingDelegate callback) {
  return [callback = std::move(callback)](const KIVOResult& result, std::int64_t prevMemberNo, KIVOCore::Account) {
    if (callback) callback(result, prevMemberNo);
  };
}

// Only None and Debug have their own counterparts. Any other level becomes Low, and Middle is
// never chosen here.
KIVOLogLevelType ToNativeLogLevel(LogLevelType level) {
  if (level == LogLevelType::None) return KIVOLogLevelType::None;
  return level == LogLevelType::Debug ? KIVOLogLevelType::High : KIVOLogLevelType::Low;
}

}  // namespace

bool KIVOCore::CreateInstance(std::int32_t gameNo, std::string gameId, std::string gameVersion,
                              std::string_view launchingZone) {
  // The settings are stored first, because the other overload reads them from the plugin. Once the
  // platform runs they are left alone, so the getters keep returning the values it was started
  // with.
  if (!isCreated_) {
    KIVOEnginePlugin& plugin = KIVOEnginePlugin::Instance();
    plugin.GameNo = gameNo;
    plugin.GameId = std::move(gameId);
    plugin.GameVersion = std::move(gameVersion);
  }
  return CreateInstance(launchingZone);
}

bool KIVOCore::CreateInstance(std::string_view launchingZone) {
  if (isCreated_) {
    KIVOLog::Warn("Already initialized");
    return true;
  }
  const KIVOEnginePlugin& plugin = KIVOEnginePlugin::Instance();
  // Checked before anything is sent. isCreated_ stays false, so the caller can fix the cause and
  // try again.
  if (!KivoNativeBridge::Instance().IsConnected() || plugin.ObjectName.empty()) {
    KIVOLog::Error("The platform can't start: it isn't connected, or ObjectName is empty");
    return false;
  }
  // The log level, zone and market go out before Initialize, because the platform must have them
  // when it starts. isCreated_ becomes true only if Initialize answers true, so the check after
  // this block also covers a block that ended early.
  runGuarded("platform start", [&] {
    KIVOConfiguration& configuration = KIVOConfiguration::Instance();
    configuration.SetLogLevel(ToNativeLogLevel(plugin.LogLevel));
    // Only an empty zone selects ServiceZone. A misspelled one becomes AlphaKr, whatever
    // ServiceZone says.
    configuration.SetLaunchingZone(
        launchingZone.empty() ? plugin.ServiceZone : KIVOConfiguration::ConvertEngineLaunchingZone(launchingZone));
    KIVOConfiguration::SetMarket(plugin.AndroidMarket);
    isCreated_ = CoreFunction::Initialize(plugin.GameNo, plugin.GameId, plugin.GameVersion, plugin.ObjectName);
  });
  if (!isCreated_) {
    KIVOLog::Error("The platform did not start");
    return false;
  }
  KIVOLog::Info(formatText(
      "Game No : {0} | ID : {1} | Version : {2}\nKIVO Native SDK Version : {3}\nKIVO Engine SDK Version : {4}\n",
      plugin.GameNo, plugin.GameId, plugin.GameVersion, KIVOUtil::KIVONativeSdkVersion(), KIVOEnginePlugin::Version));
  return true;
}

// The game's number, id and version come from the plugin's settings without a call to the
// platform. The state and the access token are asked for on each call.
std::int32_t KIVOCore::GetGameNo() const { return KIVOEnginePlugin::Instance().GameNo; }
std::string KIVOCore::GetGameID() const { return KIVOEnginePlugin::Instance().GameId; }
std::string KIVOCore::GetGameVersion() const { return KIVOEnginePlugin::Instance().GameVersion; }
KIVOState KIVOCore::GetState() const { return CoreFunction::GetState(); }
std::string KIVOCore::GetOAuthAccessToken() const { return CoreFunction::GetOAuthAccessToken(); }

void KIVOCore::Login(bool useManualLogin, ResultDelegate callback) {
  CoreFunction::LoginAutomatically.Send(RegisterLoginCallback(std::move(callback)), useManualLogin);
}

void KIVOCore::Login(KIVOOAuthProviderType provider, ResultDelegate callback) {
  // Returns before the callback is registered, so no handle is taken for a call that is never
  // sent.
  if (provider == KIVOOAuthProviderType::_91) return KIVOLog::Warn("Only supports iOS");
  CoreFunction::Login.Send(RegisterLoginCallback(std::move(callback)), provider);
}

void KIVOCore::LoginByName(std::string loginType, ResultDelegate callback) {
  using enum KIVOOAuthProviderType;
  // FindProvider compares with upper-case names, so "facebook" has to become "FACEBOOK" first.
  for (char& letter : loginType) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  const KIVOOAuthProviderType named = FindProvider(loginType);
  // Being a known provider isn't enough: "line" is found as Line, but it isn't one of these four,
  // so the player signs in as a guest.
  Login(named == Facebook || named == Google || named == Naver || named == Peldor ? named : Guest, std::move(callback));
}

void KIVOCore::Login(const std::string& loginType, const kivo::Dictionary& datas, ResultDelegate callback) {
  CoreFunction::LoginWithData.Send(RegisterLoginCallback(std::move(callback)), loginType, datas);
}

void KIVOCore::Resume(ResultDelegate callback) { CoreFunction::Resume(std::move(callback)); }
void KIVOCore::Suspend() { CoreFunction::Suspend({}); }
void KIVOCore::Logout(ResultDelegate callback) { CoreFunction::Logout(std::move(callback)); }
void KIVOCore::ResetAccount(ResultDelegate callback) { CoreFunction::ResetAccount(std::move(callback)); }
void KIVOCore::WithdrawAccount(ResultDelegate callback) { CoreFunction::WithdrawAccount(std::move(callback)); }

void KIVOCore::RequestMappingToAccount(ResultDelegate callback) {
  CoreFunction::MapChosenAccount(WrapResultCallback(std::move(callback)));
}

void KIVOCore::RequestMappingToAccount(KIVOMappingType mappingType, ResultDelegate callback) {
  CoreFunction::MapFreeAccount(mappingType, WrapResultCallback(std::move(callback)));
}

// The answer carries a member number and an account. The wrapper passes on the number and drops
// the account, which ApplyMapping stores.
void KIVOCore::RequestMappingToAccount(KIVOMappingType mappingType, bool overwrite, MappingDelegate callback) {
  CoreFunction::MapAccount(mappingType, overwrite, WrapMappingCallback(std::move(callback)));
}

void KIVOCore::RequestMappingToAccount(const std::string& mappingType, bool overwrite, const kivo::Dictionary& datas,
                                       MappingDelegate callback) {
  CoreFunction::MapAccountWithData(mappingType, overwrite, datas, WrapMappingCallback(std::move(callback)));
}

void KIVOCore::RequestServerUTC(ServerTimeDelegate callback) { CoreFunction::RequestServerUTC(std::move(callback)); }

// The new number and ticket don't reach the callback. Read them from `account`, where
// ApplyGuestMemberNo puts them.
void KIVOCore::ChangeGuestMemberNo(ResultDelegate callback) {
  CoreFunction::ChangeGuestMemberNo(WrapResultCallback(std::move(callback)));
}

void KIVOCore::LoadShortTermTicket(DataDelegate callback) { CoreFunction::LoadShortTermTicket(std::move(callback)); }
void KIVOCore::LoadTransferKey(DataDelegate callback) { CoreFunction::LoadTransferKey(std::move(callback)); }

void KIVOCore::TransferAccount(const std::string& transferKey, ResultDelegate callback) {
  CoreFunction::TransferAccount(transferKey, std::move(callback));
}

// Replaces the whole account, not just the fields that changed. The bool is part of the answer's
// signature and is ignored here.
void CoreFunction::ApplyLogin(const bool&, const Account& account) {
  KIVOCore::Instance().IsLoggedIn = true;
  ApplyAccount(account);
}

void CoreFunction::ApplyAccount(const Account& account) { KIVOCore::Instance().account = account; }
void CoreFunction::ApplyMapping(const std::int64_t&, const Account& account) { ApplyAccount(account); }

// The answer has no login type, so the current one is carried over. The braces fill Account by
// position, so this line depends on the order of its fields.
void CoreFunction::ApplyGuestMemberNo(const std::int64_t& memberNo, const std::string& ticket) {
  ApplyAccount({KIVOCore::Instance().account.loginType, memberNo, ticket});
}

// Shared by logout, account reset and withdrawal. The fields not named take their defaults, so the
// login type becomes Unknown and the ticket empty. The member number -1 differs from the initial
// 0, which means that no account has been stored yet.
void CoreFunction::ApplyLogout() {
  KIVOCore::Instance().IsLoggedIn = false;
  ApplyAccount({.memberNo = -1});
}

}  // namespace talvora
