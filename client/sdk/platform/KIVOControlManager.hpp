#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/FacebookSession.hpp"
#include "client/sdk/platform/KIVOResult.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

enum class KIVOMappingType : std::int32_t;
struct KIVOItemDelivery;

// Who vouches for the player.
enum class KIVOOAuthProviderType : std::int32_t { Facebook = 2, Google = 4, Guest = 14, Vendro = 21 };

// The game's one way to the publisher's platform: sign-in, accounts and service properties. Answers come on a later
// frame, each to the call that asked for it.
class KIVOControlManager : public SceneSingleton<KIVOControlManager> {
 public:
  // Starts the platform. It may be tried again after a failure.
  bool Init();
  void LoadServiceProperties();

  std::string GetCountryCode() const;  // "KR"; empty when unknown
  std::string GetGameNo() const;
  std::int64_t GetMemberNo() const;      // -1 unless signed in
  std::string GetTicket() const;         // proves the member number to the game server; empty unless signed in
  std::string GetServerAddress() const;  // of the game server; empty when the platform doesn't tell
  std::string GetDownloadUrl() const;    // the game's page in the store

  // The provider of the last sign-in, stored by its name such as "GUEST".
  bool HasKivoAuthProviderType() const;
  KIVOOAuthProviderType GetKivoOAuthProviderType() const;  // the guest where none can be read
  static std::string ProviderName(KIVOOAuthProviderType provider);
  void SetKIVOAuthProviderType(KIVOOAuthProviderType provider);
  void DeleteKIVOOAuthProviderType();

  bool IsLoggedIn() const;
  using OnLogin = std::function<void(bool success)>;
  void Login(OnLogin onLogin);  // with the session that the platform remembers
  void Login(KIVOOAuthProviderType provider, OnLogin onLogin);
  void LoginFacebook(const std::string& accessToken, OnLogin onLogin);
  // Null unless whoever started the game has brought it.
  FacebookSession* Facebook() const { return facebook_.get(); }
  void ConnectFacebook(std::unique_ptr<FacebookSession> facebook) { facebook_ = std::move(facebook); }
  // Also at Facebook, if that is the provider.
  void Logout(KIVOOAuthProviderType provider, std::function<void(bool)> onLogout = {});
  // What has to be done while the player is still signed in; a logout waits for its end.
  std::function<Routine()> BeforeLogout;
  // After a time-out, before the next attempt.
  void Resume(std::function<void(const KIVOResult&, bool isPlayable)> onResume);
  // Deletes the player's account at the platform, signs out and forgets the provider.
  void WithdrawAccount();
  // Ties the account to a provider. `prevMemberNo` is the member to whom that one belonged, or still belongs. There
  // is no result if the player did not sign in at Facebook.
  using OnMapping = std::function<void(const std::optional<KIVOResult>&, std::int64_t prevMemberNo)>;
  void RequestMappingToAccount(KIVOMappingType mappingType, bool overWrite, OnMapping onMapping);
  // His picture, if he has one of his own, arrives in the WebTextureCache afterwards.
  void LoadMyProfile(std::function<void(bool)> onLoad = {});

  // Purchases that are paid for and not delivered.
  using OnItemDelivery = std::function<void(const KIVOResult&, const KIVOItemDelivery&)>;
  void RequestItemDelivery(OnItemDelivery onRequestItemDelivery);

  // Of the last failed call.
  std::int32_t LastErrorCode = 0, LastDetailCode = 0;
  std::string LastErrorMessage;
  void SetErrorCode(const KIVOResult& result);

  // The platform's own views and the device's permissions.
  void ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback);
  void RequestPermissions(std::vector<std::string> permissions, std::function<void(const KIVOResult&)> callback);

  void onCreated() override;

 private:
  using OnAnswer = std::function<void(const KIVOResult&)>;
  OnAnswer ReportTo(OnLogin onLogin);
  Routine LogoutWhenReady(OnAnswer answer);
  Routine MapToFacebook(bool overWrite, OnMapping onMapping);

  std::unique_ptr<FacebookSession> facebook_;
  Connection pause_;
};

}  // namespace talvora
