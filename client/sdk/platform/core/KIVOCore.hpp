#pragma once

#include <string>
#include <string_view>

#include "client/sdk/platform/bridge/PlatformFunctions.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

namespace talvora {

enum class KIVOState : std::int32_t { Init, Online, Offline, Unavailable };

// The player's platform account: login, logout, and links to social accounts.
class KIVOCore : public Singleton<KIVOCore> {
 public:
  using ResultDelegate = kivo::ResultDelegate;
  using DataDelegate = std::function<void(const KIVOResult&, std::string data)>;
  using MappingDelegate = std::function<void(const KIVOResult&, std::int64_t prevMemberNo)>;
  using ServerTimeDelegate = std::function<void(const KIVOResult&, DateTime serverTime)>;

  // Starts the platform with the settings of KIVOEnginePlugin. `launchingZone` overrides its zone. Can be called again
  // after a failure.
  bool CreateInstance(std::string_view launchingZone = {});
  bool CreateInstance(std::int32_t gameNo, std::string gameId, std::string gameVersion,
                      std::string_view launchingZone = {});
  bool IsCreated() const { return isCreated_; }
  std::int32_t GetGameNo() const;
  std::string GetGameID() const;
  std::string GetGameVersion() const;
  KIVOState GetState() const;
  std::string GetOAuthAccessToken() const;  // empty if the provider issued none

  // Continues the last session. If there is none and `useManualLogin` is true, the platform shows its login screen.
  void Login(bool useManualLogin, ResultDelegate callback);
  void Login(KIVOOAuthProviderType provider, ResultDelegate callback);  // never calls back for the provider `_91`
  // Accepts "facebook", "google", "naver" and "peldor" in upper or lower case. Signs in as a guest for any other name.
  void LoginByName(std::string loginType, ResultDelegate callback);
  // Signs in with data from another SDK, such as the "accessToken" of "facebook".
  void Login(const std::string& loginType, const kivo::Dictionary& datas, ResultDelegate callback);
  // These functions have no effect on Android.
  void TestLogin() {}
  void LoginWithAccessToken() {}
  static constexpr std::string_view GameInfoString{};
  void Resume(ResultDelegate callback);
  void Suspend();
  void Logout(ResultDelegate callback);
  void ResetAccount(ResultDelegate callback);
  void WithdrawAccount(ResultDelegate callback);
  // Links the account to a provider. Without `mappingType`, the platform asks the player to choose one.
  void RequestMappingToAccount(ResultDelegate callback);
  void RequestMappingToAccount(KIVOMappingType mappingType, ResultDelegate callback);
  // If `overwrite` is true, links the account even if it is already linked to another member. The callback receives
  // that member's number.
  void RequestMappingToAccount(KIVOMappingType mappingType, bool overwrite, MappingDelegate callback);
  void RequestMappingToAccount(const std::string& mappingType, bool overwrite, const kivo::Dictionary& datas,
                               MappingDelegate callback);
  void RequestServerUTC(ServerTimeDelegate callback);
  void ChangeGuestMemberNo(ResultDelegate callback);
  // Load a ticket or a key that lets the player sign in on another device. Treat both like passwords.
  void LoadShortTermTicket(DataDelegate callback);
  void LoadTransferKey(DataDelegate callback);
  void TransferAccount(const std::string& transferKey, ResultDelegate callback);

  // The account, as last reported by the platform.
  struct Account {
    KIVOLoginType loginType = KIVOLoginType::Unknown;
    std::int64_t memberNo = 0;  // -1 after a logout
    std::string ticket;
    KIVO_FIELDS(loginType, memberNo, ticket)
  };
  bool IsLoggedIn = false;
  Account account;

 private:
  bool isCreated_ = false;
};

// The platform functions that KIVOCore calls.
namespace CoreFunction {
using kivo::Answer, kivo::Dictionary, kivo::AnswerFormat, kivo::Function, kivo::Module, kivo::Query, kivo::onCompleted;
using Account = KIVOCore::Account;

// Update KIVOCore's account after a successful call.
void ApplyLogin(const bool&, const Account& account);
void ApplyAccount(const Account& account);
void ApplyMapping(const std::int64_t&, const Account& account);
void ApplyGuestMemberNo(const std::int64_t& memberNo, const std::string& ticket);
void ApplyLogout();

// The platform answers a login with onLogin or onCompleted. Both must have the same `Kind`, or the callback wouldn't be
// found.
using LoginAnswer = Answer<bool, Account>;
inline constexpr LoginAnswer onLogin{"onLogin", "ResultDelegate",    "Login success",
                                     "login",   AnswerFormat::Usual, ApplyLogin};
inline constexpr Answer<Account> onAccountMapping{"onAccountMapping",           "KIVORequestMappingToAccountCB",
                                                  "Mapping to account success", "map to account",
                                                  AnswerFormat::Usual,          ApplyAccount};
using RemappingAnswer = Answer<std::int64_t, Account>;
inline constexpr RemappingAnswer onAccountRemapping{"onAccountRemapping",         "KIVOReMappingAndMemberNoCB",
                                                    "Mapping to account success", "map to account",
                                                    AnswerFormat::Usual,          ApplyMapping};

inline constexpr Function<LoginAnswer(bool useManualLogin)> LoginAutomatically{{Module::Core, 0}, onLogin};
inline constexpr Function<LoginAnswer(KIVOOAuthProviderType)> Login{{Module::Core, 1}, onLogin};
inline constexpr Function<Answer<>()> Logout{
    {Module::Core, 2}, {"onLogout", "ResultDelegate", "Logout success", "logout", AnswerFormat::Usual, ApplyLogout}};
inline constexpr Function<Answer<>()> Suspend{{Module::Core, 3},
                                              {"onSuspend", "KIVOSuspendCB", "Suspend success", "suspend"}};
inline constexpr Function<Answer<>()> ResetAccount{{Module::Core, 4},
                                                   {"onAccountReset", "KIVOResetAccountCB", "Reset account success",
                                                    "reset account", AnswerFormat::Usual, ApplyLogout}};
inline constexpr Function<Answer<>()> WithdrawAccount{
    {Module::Core, 5},
    {"onAccountWithdraw", "KIVOWithdrawAccountCB", "Withdraw account success", "withdraw account", AnswerFormat::Usual,
     ApplyLogout}};
inline constexpr Function<Answer<Account>()> MapChosenAccount{{Module::Core, 6}, onAccountMapping};
inline constexpr Function<Answer<Account>(KIVOMappingType)> MapFreeAccount{{Module::Core, 7}, onAccountMapping};
inline constexpr Function<RemappingAnswer(KIVOMappingType, bool overwrite)> MapAccount{{Module::Core, 8},
                                                                                       onAccountRemapping};
inline constexpr Function<Answer<DateTime>()> RequestServerUTC{
    {Module::Core, 9},
    {"onServerUtcReceive", "KIVORequestServerUTCCB", "Request server time success", "request server time",
     AnswerFormat::ResultFirst}};
inline constexpr Function<Answer<std::int64_t, std::string>()> ChangeGuestMemberNo{
    {Module::Core, 10},
    {"onGuestMemberNoChange", "KIVORequestChangeGuestMemberNoCB", "Change Guest member no success",
     "change Guest member no", AnswerFormat::Usual, ApplyGuestMemberNo}};
inline constexpr Function<Answer<std::string>()> LoadShortTermTicket{
    {Module::Core, 11},
    {"onShortTermTicketLoad", "DataDelegate", "Load short-term ticket success", "load short-term ticket"}};
inline constexpr Function<Answer<std::string>()> LoadTransferKey{
    {Module::Core, 12}, {"onTransferKey", "DataDelegate", "Transfer key success", "transfer key"}};
inline constexpr Function<Answer<>(std::string transferKey)> TransferAccount{{Module::Core, 13}, onCompleted};
inline constexpr Function<LoginAnswer(std::string loginType, Dictionary datas)> LoginWithData{{Module::Core, 15},
                                                                                              onLogin};
inline constexpr Function<RemappingAnswer(std::string mappingType, bool overwrite, Dictionary datas)>
    MapAccountWithData{{Module::Core, 16}, onAccountRemapping};
inline constexpr Function<Answer<>()> Resume{{Module::Core, 17}, onCompleted};

inline constexpr Query<bool(std::int32_t gameNo, std::string gameId, std::string gameVersion, std::string objectName)>
    Initialize{{Module::Core, 0}};
inline constexpr Query<KIVOState()> GetState{{Module::Core, 1}};
inline constexpr Query<std::string()> GetOAuthAccessToken{{Module::Core, 2}};

}  // namespace CoreFunction

}  // namespace talvora
