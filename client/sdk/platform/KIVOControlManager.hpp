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

// The game's one way to the publisher's platform: sign-in, accounts, profiles and the store. Answers come on a
// later frame, each to the call that asked for it.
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
  void Logout(KIVOOAuthProviderType provider, Action<bool> onLogout = {});
  // What has to be done while the player is still signed in; a logout waits for its end.
  std::function<Routine()> BeforeLogout;
  // After a time-out, before the next attempt.
  void Resume(std::function<void(const KIVOResult&, bool isPlayable)> onResume);
  // Deletes the player's account at the platform, signs out and forgets the provider.
  void WithdrawAccount(Action<bool> onWithdraw = {});
  // Ties the account to a provider. `prevMemberNo` is the member to whom that one belonged, or still belongs. There
  // is no result if the player did not sign in at Facebook.
  using OnMapping = Action<const std::optional<KIVOResult>&, std::int64_t /*prevMemberNo*/>;
  void RequestMappingToAccount(KIVOMappingType mappingType, bool overWrite, OnMapping onMapping);

  // The pictures of those who have one of their own arrive in the WebTextureCache afterwards.
  void LoadMyProfile(Action<bool> onLoad = {});
  void LoadProfile(const std::vector<std::int64_t>& memberNos);
  const KIVOMyProfile* MyProfile() const { return myProfile_.get(); }  // of the last load that succeeded
  // The members among them, by their ids at Facebook. An empty list is answered at once.
  using OnMemberNos = Action<bool /*success*/, const std::map<std::string, std::int64_t>&>;
  void QueryFacebookFriendsKIVOMemberNos(const std::vector<std::string>& idpIds, OnMemberNos onComplete);

  // Fills InAppItems, which a failure leaves as it is. An empty list is never answered.
  void LoadStoreProductInfos(const std::vector<std::string>& productIds, Action<bool> onComplete = {});
  // Asks for the platform's own catalogue, which has no prices for the shop: InAppItems is empty afterwards.
  void LoadProductInfos(Action<bool> onComplete);
  // Only pays; the goods come by a delivery. An empty id is never answered.
  void Purchase(const std::string& productId, Action<bool> onPurchase);
  // Purchases that are paid for and not delivered.
  using OnItemDelivery = Action<const KIVOResult&, const KIVOItemDelivery&>;
  void RequestItemDelivery(OnItemDelivery onRequestItemDelivery);
  // Once the game has handed them over. After a failure the platform offers them again.
  bool FinishItemDelivery(std::int64_t transactionId, const std::vector<std::int64_t>& itemSeqList);

  // Of the last failed call.
  std::int32_t LastErrorCode = 0, LastDetailCode = 0;
  std::string LastErrorMessage;
  void SetErrorCode(const KIVOResult& result);

  // The platform's own views and the device's permissions. False where it has no terms to show.
  bool ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback);
  void RequestPermissions(std::vector<std::string> permissions, std::function<void(const KIVOResult&)> callback);

  void onCreated() override;

 private:
  using OnAnswer = std::function<void(const KIVOResult&)>;
  OnAnswer ReportTo(OnLogin onLogin);
  Routine LogoutWhenReady(OnAnswer answer);
  Routine MapToFacebook(bool overWrite, OnMapping onMapping);

  std::unique_ptr<FacebookSession> facebook_;
  std::shared_ptr<KIVOMyProfile> myProfile_;
  Connection pause_;
};

}  // namespace talvora
