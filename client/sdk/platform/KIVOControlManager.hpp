#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/SceneSingleton.hpp"
#include "client/sdk/platform/FacebookSession.hpp"
#include "client/sdk/platform/bridge/KIVOResult.hpp"
#include "client/sdk/platform/core/KIVOAccountTypes.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class KIVOMyProfile;
struct KIVOItemDelivery;

// The game's interface to the publisher's platform: login, accounts, profiles and the store. Callbacks run on a later
// frame.
class KIVOControlManager : public SceneSingleton<KIVOControlManager> {
 public:
  // Starts the platform. Can be called again after a failure.
  bool Init();
  void LoadServiceProperties();

  std::string GetCountryCode() const;  // for example "KR"; empty if unknown
  std::string GetGameNo() const;
  std::int64_t GetMemberNo() const;      // -1 unless signed in
  std::string GetTicket() const;         // proves the member number to the game server; empty unless signed in
  std::string GetServerAddress() const;  // of the game server; empty if unknown
  std::string GetDownloadUrl() const;    // the game's page in the store

  // The service that the player last signed in with, such as Google. Stored in the preferences by name, such as
  // "GOOGLE".
  bool HasKivoAuthProviderType() const;
  KIVOOAuthProviderType GetKivoOAuthProviderType() const;  // Guest if none is stored
  static std::string ProviderName(KIVOOAuthProviderType provider);
  void SetKIVOAuthProviderType(KIVOOAuthProviderType provider);
  void DeleteKIVOOAuthProviderType();

  bool IsLoggedIn() const;
  using OnLogin = std::function<void(bool success)>;
  void Login(OnLogin onLogin);  // continues the last session
  void Login(KIVOOAuthProviderType provider, OnLogin onLogin);
  void LoginFacebook(const std::string& accessToken, OnLogin onLogin);
  // Null if no Facebook SDK is connected.
  FacebookSession* Facebook() const { return facebook_.get(); }
  void ConnectFacebook(std::unique_ptr<FacebookSession> facebook) { facebook_ = std::move(facebook); }
  // Also signs out of Facebook if `provider` is Facebook.
  void Logout(KIVOOAuthProviderType provider, Action<bool> onLogout = {});
  // Called before each logout. The logout waits until the routine has finished.
  std::function<Routine()> BeforeLogout;
  // Resumes the platform, as when the player returns to the game. If a login has timed out, call this before trying
  // again.
  void Resume(std::function<void(const KIVOResult&, bool isPlayable)> onResume);
  // Deletes the player's platform account, signs out and forgets the provider of the last login.
  void WithdrawAccount(Action<bool> onWithdraw = {});
  // Links the player to an account at a provider, such as Facebook. If that account is already linked to another
  // member, `prevMemberNo` is that member, and the link only changes if `overWrite` is true. The result is nullopt if
  // the player didn't sign in to Facebook.
  using OnMapping = Action<const std::optional<KIVOResult>&, std::int64_t /*prevMemberNo*/>;
  void RequestMappingToAccount(KIVOMappingType mappingType, bool overWrite, OnMapping onMapping);

  // Load profiles, and store the members' pictures in the WebTextureCache. Default pictures aren't stored.
  void LoadMyProfile(Action<bool> onLoad = {});
  void LoadProfile(const std::vector<std::int64_t>& memberNos);
  const KIVOMyProfile* MyProfile() const { return myProfile_.get(); }  // null until LoadMyProfile succeeds
  // Finds out which Facebook friends are members of the platform. The result maps Facebook ids to member numbers. Calls
  // back immediately if `idpIds` is empty.
  using OnMemberNos = Action<bool /*success*/, const std::map<std::string, std::int64_t>&>;
  void QueryFacebookFriendsKIVOMemberNos(const std::vector<std::string>& idpIds, OnMemberNos onComplete);

  // Loads the store's prices into InAppItems. Keeps the old prices after a failure. Never calls back if `productIds` is
  // empty.
  void LoadStoreProductInfos(const std::vector<std::string>& productIds, Action<bool> onComplete = {});
  // Checks whether the platform can load its product list. Doesn't store the list, and clears InAppItems.
  void LoadProductInfos(Action<bool> onComplete);
  // Starts the payment. Call RequestItemDelivery afterwards to receive the goods. Never calls back if `productId` is
  // empty.
  void Purchase(const std::string& productId, Action<bool> onPurchase);
  // Fetches purchases that are paid for, but not delivered yet.
  using OnItemDelivery = Action<const KIVOResult&, const KIVOItemDelivery&>;
  void RequestItemDelivery(OnItemDelivery onRequestItemDelivery);
  // Call after adding the purchased goods. If this fails, the platform will offer the same delivery again.
  bool FinishItemDelivery(std::int64_t transactionId, const std::vector<std::int64_t>& itemSeqList);

  // The result of the last login or logout. Successful logins don't change it, except for Facebook logins.
  std::int32_t LastErrorCode = 0, LastDetailCode = 0;
  std::string LastErrorMessage;
  void SetErrorCode(const KIVOResult& result);

  // Shows the platform's terms of use. Returns false if the platform can't show them.
  bool ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback);
  void RequestPermissions(std::vector<std::string> permissions, std::function<void(const KIVOResult&)> callback);

  void onCreated() override;

 private:
  using OnAnswer = std::function<void(const KIVOResult&)>;
  OnAnswer MakeLoginDelegate(OnLogin onLogin);
  Routine LogoutWhenReady(OnAnswer answer);
  Routine MapToFacebook(bool overWrite, OnMapping onMapping);

  std::unique_ptr<FacebookSession> facebook_;
  std::shared_ptr<KIVOMyProfile> myProfile_;
  Connection pause_;
};

}  // namespace talvora
