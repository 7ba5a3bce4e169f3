#pragma once

#include <string>
#include <string_view>

#include "client/sdk/platform/bridge/PlatformRows.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"

namespace talvora {

enum class KIVOState : std::int32_t { Init, Online, Offline, Unavailable };

// The platform's account of the player.
class KIVOCore : public Singleton<KIVOCore> {
 public:
  using ResultDelegate = kivo::ResultDelegate;
  using DataDelegate = std::function<void(const KIVOResult&, std::string data)>;
  using MappingDelegate = std::function<void(const KIVOResult&, std::int64_t prevMemberNo)>;
  using ServerTimeDelegate = std::function<void(const KIVOResult&, DateTime serverTime)>;

  // Starts the platform as KIVOEnginePlugin says, in the given zone if there is one. After a failure it may be tried
  // again.
  bool CreateInstance(std::string_view launchingZone = {});
  bool CreateInstance(std::int32_t gameNo, std::string gameId, std::string gameVersion,
                      std::string_view launchingZone = {});
  bool IsCreated() const { return isCreated_; }
  std::int32_t GetGameNo() const;
  std::string GetGameID() const;
  std::string GetGameVersion() const;
  KIVOState GetState() const;
  std::string GetOAuthAccessToken() const;  // of the provider, if it gave one

  // With the session that the platform remembers; `useManualLogin` lets it ask the player where there is none.
  void Login(bool useManualLogin, ResultDelegate callback);
  void Login(KIVOOAuthProviderType provider, ResultDelegate callback);  // `_91` is never answered
  // "facebook", "google", "naver" or "peldor" in any case; any other name is the guest.
  void LoginByName(std::string loginType, ResultDelegate callback);
  // With what another sign-in has given, such as "facebook" and its "accessToken".
  void Login(const std::string& loginType, const kivo::Dictionary& datas, ResultDelegate callback);
  // These two do nothing on this system, and it has no text about the game to give.
  void TestLogin() {}
  void LoginWithAccessToken() {}
  static constexpr std::string_view GameInfoString{};
  void Resume(ResultDelegate callback);
  void Suspend();
  void Logout(ResultDelegate callback);
  void ResetAccount(ResultDelegate callback);
  void WithdrawAccount(ResultDelegate callback);
  // Ties the account to a provider, which the player chooses at the platform if none is given.
  void RequestMappingToAccount(ResultDelegate callback);
  void RequestMappingToAccount(KIVOMappingType mappingType, ResultDelegate callback);
  // With `overwrite` also if that one belongs to another member, whom the answer names.
  void RequestMappingToAccount(KIVOMappingType mappingType, bool overwrite, MappingDelegate callback);
  void RequestMappingToAccount(const std::string& mappingType, bool overwrite, const kivo::Dictionary& datas,
                               MappingDelegate callback);
  void RequestServerUTC(ServerTimeDelegate callback);
  void ChangeGuestMemberNo(ResultDelegate callback);
  // A ticket and a key that the player may carry to another device. Both are as good as a password.
  void LoadShortTermTicket(DataDelegate callback);
  void LoadTransferKey(DataDelegate callback);
  void TransferAccount(const std::string& transferKey, ResultDelegate callback);

  // As the platform's answers told last.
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

// What KIVOCore sends.
namespace CoreFunction {
using kivo::Answer, kivo::Dictionary, kivo::Frame, kivo::Function, kivo::Module, kivo::Query, kivo::onCompleted;
using Account = KIVOCore::Account;

// What a success does to the account.
void TakeLogin(const bool&, const Account& account);
void TakeMapping(const Account& account);
void TakeRemapping(const std::int64_t&, const Account& account);
void TakeGuestMemberNo(const std::int64_t& memberNo, const std::string& ticket);
void TakeLogout();

// Its callback is a ResultDelegate all the same: it also answers calls that could end in `onCompleted`.
using LoginAnswer = Answer<bool, Account>;
inline constexpr LoginAnswer onLogin{"onLogin", "ResultDelegate", "Login success", "login", Frame::Usual, TakeLogin};
inline constexpr Answer<Account> onAccountMapping{
    "onAccountMapping", "KIVORequestMappingToAccountCB", "Mapping to account success", "map to account", Frame::Usual,
    TakeMapping};
using RemappingAnswer = Answer<std::int64_t, Account>;
inline constexpr RemappingAnswer onAccountRemapping{
    "onAccountRemapping", "KIVOReMappingAndMemberNoCB", "Mapping to account success", "map to account", Frame::Usual,
    TakeRemapping};

inline constexpr Function<LoginAnswer(bool useManualLogin)> LoginAutomatically{{Module::Core, 0}, onLogin};
inline constexpr Function<LoginAnswer(KIVOOAuthProviderType)> Login{{Module::Core, 1}, onLogin};
inline constexpr Function<Answer<>()> Logout{
    {Module::Core, 2}, {"onLogout", "ResultDelegate", "Logout success", "logout", Frame::Usual, TakeLogout}};
inline constexpr Function<Answer<>()> Suspend{{Module::Core, 3},
                                              {"onSuspend", "KIVOSuspendCB", "Suspend success", "suspend"}};
inline constexpr Function<Answer<>()> ResetAccount{
    {Module::Core, 4},
    {"onAccountReset", "KIVOResetAccountCB", "Reset account success", "reset account", Frame::Usual, TakeLogout}};
inline constexpr Function<Answer<>()> WithdrawAccount{
    {Module::Core, 5},
    {"onAccountWithdraw", "KIVOWithdrawAccountCB", "Withdraw account success", "withdraw account", Frame::Usual,
     TakeLogout}};
inline constexpr Function<Answer<Account>()> MapChosenAccount{{Module::Core, 6}, onAccountMapping};
inline constexpr Function<Answer<Account>(KIVOMappingType)> MapFreeAccount{{Module::Core, 7}, onAccountMapping};
inline constexpr Function<RemappingAnswer(KIVOMappingType, bool overwrite)> MapAccount{{Module::Core, 8},
                                                                                       onAccountRemapping};
inline constexpr Function<Answer<DateTime>()> RequestServerUTC{
    {Module::Core, 9},
    {"onServerUtcReceive", "KIVORequestServerUTCCB", "Request server time success", "request server time",
     Frame::ResultFirst}};
inline constexpr Function<Answer<std::int64_t, std::string>()> ChangeGuestMemberNo{
    {Module::Core, 10},
    {"onGuestMemberNoChange", "KIVORequestChangeGuestMemberNoCB", "Change Guest member no success",
     "change Guest member no", Frame::Usual, TakeGuestMemberNo}};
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
