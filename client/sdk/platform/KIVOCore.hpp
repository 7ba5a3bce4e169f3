#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/platform/KIVOResult.hpp"

namespace talvora {

enum class KIVOOAuthProviderType : std::int32_t;

enum class KIVOState : std::int32_t { Init, Online, Offline, Unavailable };

// Of what kind the platform says that the account is.
enum class KIVOLoginType : std::int32_t { Unknown = 0, Guest = 1, Facebook = 3, Google = 8, Vendro = 13 };

// To what an account is tied.
enum class KIVOMappingType : std::int32_t { Facebook = 2, Google = 4, Vendro = 7 };

// The platform's account of the player.
class KIVOCore : public Singleton<KIVOCore> {
 public:
  using ResultDelegate = std::function<void(const KIVOResult&)>;
  using DataDelegate = std::function<void(const KIVOResult&, std::string data)>;
  using MappingDelegate = std::function<void(const KIVOResult&, std::int64_t prevMemberNo)>;
  using ServerTimeDelegate = std::function<void(const KIVOResult&, std::int64_t secondsSince1970)>;

  // Starts the platform as KIVOEnginePlugin says, in the given zone if there is one. After a failure it may be tried
  // again.
  bool CreateInstance(std::string_view launchingZone = {});
  bool IsCreated() const { return isCreated_; }
  KIVOState GetState() const;
  std::string GetOAuthAccessToken() const;  // of the provider, if it gave one

  void Login(ResultDelegate callback);  // with the session that the platform remembers
  void Login(KIVOOAuthProviderType provider, ResultDelegate callback);
  // With what another sign-in has given, such as "facebook" and its "accessToken".
  void Login(const std::string& loginType, const std::map<std::string, std::string>& datas, ResultDelegate callback);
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
  void RequestMappingToAccount(const std::string& mappingType, bool overwrite,
                               const std::map<std::string, std::string>& datas, MappingDelegate callback);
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
  };
  bool IsLoggedIn = false;
  Account account;
  void SetLoggedOut();

 private:
  bool isCreated_ = false;
};

}  // namespace talvora
