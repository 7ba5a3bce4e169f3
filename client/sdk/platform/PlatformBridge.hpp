#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace talvora {

enum class PlatformModule { Core, Configuration, Util, Profile, Payment, Ui };

// What the game asks the platform's modules, by the numbers that cross the bridge. Functions are answered on a later
// frame, queries at once.
enum class CoreFunction : std::int32_t {
  LoginAutomatically = 0,
  Login = 1,
  Logout = 2,
  Suspend = 3,
  ResetAccount = 4,
  WithdrawAccount = 5,
  MapChosenAccount = 6,  // the platform asks to which provider
  MapFreeAccount = 7,
  MapAccount = 8,
  RequestServerUTC = 9,
  ChangeGuestMemberNo = 10,
  LoadShortTermTicket = 11,
  LoadTransferKey = 12,
  TransferAccount = 13,
  LoadServiceProperties = 14,
  LoginWithData = 15,
  MapAccountWithData = 16,
  Resume = 17,
};
enum class CoreQuery : std::int32_t {
  Initialize = 0,
  State = 1,
  OAuthAccessToken = 2,
  WebUrl = 3,
  ServerAddress = 4,
  LaunchingState = 5,
  MaxRankingSize = 6,
  HasServiceProperties = 7,
};
enum class ConfigurationFunction : std::int32_t { LaunchingZone = 0, LogLevel = 1, MarketCode = 2, Information = 10 };
enum class ConfigurationQuery : std::int32_t { MarketCode = 2 };
enum class UtilFunction : std::int32_t { RequestPermissions = 29, ShowTermsView = 30 };
enum class UtilQuery : std::int32_t { SdkVersion = 0, CountryCode = 3, CheckPermissions = 21 };
enum class ProfileFunction : std::int32_t { LoadMyProfile = 0 };
enum class ProfileQuery : std::int32_t { MemberNo, ImageUrl };  // of the record whose index comes first
enum class PaymentFunction : std::int32_t { RequestItemDelivery = 6 };
enum class UiFunction : std::int32_t { SetParameter = 1 };
enum class UiQuery : std::int32_t { Launch = 0, MakeAddress = 6 };

// The publisher's half of the platform. Messages are those of NativePluginUtil.
class PlatformBridge {
 public:
  virtual ~PlatformBridge() = default;

  // The answer names `handle` first; nobody waits for it if that is -1.
  virtual void Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) = 0;
  virtual std::string Get(PlatformModule module, std::int32_t query, const std::string& message) = 0;
  // The platform keeps the records of its answers, such as profiles, under an index until they are released.
  virtual void ReleaseObject(std::int32_t index) = 0;
  // After a sign-in the platform holds its other answers back until the game has taken it in.
  virtual void CallWaitingCallbacks() = 0;

  // Takes answers and events, on the main thread and never inside one of the calls above.
  std::function<void(const std::string& handler, const std::string& message)> Receive;
};

}  // namespace talvora
