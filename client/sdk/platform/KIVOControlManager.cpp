/*
 * Puts the game's requests for login, accounts, profiles and payments to the platform, and starts
 * the platform on demand. A typical request wraps the caller's callback in a delegate, passes it
 * to EnsureStarted, and calls the platform only if that returns true. If the start fails, the same
 * delegate gets the error, so callers handle one kind of answer. Login state is read from
 * KIVOCore, while the last provider is kept by name in the preferences. Logins and logouts also
 * leave their result in the LastError fields before the caller is told.
 */
#include "client/sdk/platform/KIVOControlManager.hpp"

#include "client/foundation/assets/WebTextureCache.hpp"
#include "client/foundation/helpers/Utils.hpp"
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "client/sdk/platform/members/KIVOSocial.hpp"
#include "client/sdk/platform/store/InAppItems.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "engine/app/App.hpp"
#include "engine/flow/Future.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

constexpr const char* KeyKivoOAuthProviderType = "KIVOOAuthProviderType";
constexpr const char* LaunchingZone = "REAL-QUENDA";
constexpr const char* DefaultPictureMark = "kivo";  // appears in the URLs of default pictures
constexpr float SecondsAfterFacebook = 0.5f;

std::string StoredProviderName() { return App::current().preferences().getText(KeyKivoOAuthProviderType).value_or(""); }

// Asks IsCreated first, so CreateInstance only runs while the platform isn't created. After a
// failed start, the next request tries again.
bool EnsureStarted() { return KIVOCore::Instance().IsCreated() || KIVOCore::Instance().CreateInstance(LaunchingZone); }

// If the platform can't start, returns false and calls back with an error on the next frame.
bool EnsureStarted(const KIVOCore::ResultDelegate& callback) {
  if (EnsureStarted()) return true;
  // Posted instead of called directly, so the caller's code finishes before its callback runs. The
  // lambda holds its own copy of the callback, which lets callers move theirs afterwards.
  App::current().mainQueue().sender().post([callback] {
    runGuarded("platform answer", [&] {
      if (callback) callback(KIVOResult(KIVO_RESULT_CODE_NOT_INITIALIZED, "The platform did not start"));
    });
  });
  return false;
}

// Reduces an answer to success or failure. The error code is lost here, so callers that need it
// must store it first.
KIVOCore::ResultDelegate ToResultDelegate(Action<bool> callback) {
  return [callback = std::move(callback)](const KIVOResult& result) { callback(result.IsSuccess()); };
}

// Skips pictures whose URL contains "kivo" anywhere. Others are loaded under the member number,
// which is the key for finding them in the cache.
void LoadPictureOf(const KIVOProfile& profile) {
  const std::string url = profile.GetProfileImageURL(false);
  if (url.find(DefaultPictureMark) == std::string::npos)
    WebTextureCache::Instance().LoadTexture(profile.GetMemberNo(), url);
}

// Connected to the app's pause signal. Returning to the game resumes the platform whether or not
// the player is signed in, but leaving it suspends the platform only during a login. A pause never
// starts the platform.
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
  // Must be set before the start, because the platform is given the game's version when it is
  // created.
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

// Checks the login first, so that a number left in the account isn't mistaken for a signed-in
// member.
std::int64_t KIVOControlManager::GetMemberNo() const {
  return IsLoggedIn() ? KIVOCore::Instance().account.memberNo : -1;
}

std::string KIVOControlManager::GetTicket() const { return IsLoggedIn() ? KIVOCore::Instance().account.ticket : ""; }

std::string KIVOControlManager::GetServerAddress() const {
  using namespace KIVOServiceProperties;
  // Needs the full qualification: the unqualified name would find this method itself, which takes
  // no arguments.
  return KIVOCore::Instance().IsCreated() ? KIVOServiceProperties::GetServerAddress(KIVOServerName::GameServer) : "";
}

std::string KIVOControlManager::GetDownloadUrl() const {
  using namespace KIVOServiceProperties;
  return KIVOCore::Instance().IsCreated() ? GetWebURL(KIVOWebName::DownloadUrl) : "";
}

// Only these five exact names count; other stored text is treated like none. Ask this before
// GetKivoOAuthProviderType to tell a stored "GUEST" from a missing entry, since both give Guest
// there.
bool KIVOControlManager::HasKivoAuthProviderType() const {
  const std::string name = StoredProviderName();
  return name == "GOOGLE" || name == "FACEBOOK" || name == "GAMECENTER" || name == "VENDRO" || name == "GUEST";
}

KIVOOAuthProviderType KIVOControlManager::GetKivoOAuthProviderType() const {
  const KIVOOAuthProviderType stored = FindProvider(StoredProviderName());
  return stored == KIVOOAuthProviderType::None ? KIVOOAuthProviderType::Guest : stored;
}

std::string KIVOControlManager::ProviderName(KIVOOAuthProviderType provider) { return NameOf(provider); }

void KIVOControlManager::SetKIVOAuthProviderType(KIVOOAuthProviderType provider) {
  App::current().preferences().setTextAndSave(KeyKivoOAuthProviderType, ProviderName(provider));
}

void KIVOControlManager::DeleteKIVOOAuthProviderType() {
  Preferences& preferences = App::current().preferences();
  preferences.remove(KeyKivoOAuthProviderType);
  preferences.save();
}

bool KIVOControlManager::IsLoggedIn() const { return KIVOCore::Instance().IsLoggedIn; }

// Stores a failure before calling onLogin, so that onLogin can already read LastErrorCode and
// LastErrorMessage. An empty onLogin is allowed.
KIVOControlManager::OnAnswer KIVOControlManager::MakeLoginDelegate(OnLogin onLogin) {
  return [this, onLogin = std::move(onLogin)](const KIVOResult& result) {
    if (!result.IsSuccess()) SetErrorCode(result);
    if (onLogin) onLogin(result.IsSuccess());
  };
}

void KIVOControlManager::Login(OnLogin onLogin) {
  OnAnswer answer = MakeLoginDelegate(std::move(onLogin));
  // EnsureStarted takes the delegate by reference and copies it if it has to report a failure, so
  // moving it afterwards is fine.
  if (EnsureStarted(answer)) KIVOCore::Instance().Login(/*useManualLogin=*/false, std::move(answer));
}

void KIVOControlManager::Login(KIVOOAuthProviderType provider, OnLogin onLogin) {
  OnAnswer answer = MakeLoginDelegate(std::move(onLogin));
  if (EnsureStarted(answer)) KIVOCore::Instance().Login(provider, std::move(answer));
}

void KIVOControlManager::LoginFacebook(const std::string& accessToken, OnLogin onLogin) {
  OnAnswer answer = [this, report = MakeLoginDelegate(std::move(onLogin))](const KIVOResult& result) {
    SetErrorCode(result);  // on success, this clears the last error; other logins keep it
    report(result);
  };
  if (EnsureStarted(answer))
    KIVOCore::Instance().Login(AuthTypes::Facebook, {{LoginParams::AccessToken, accessToken}}, std::move(answer));
}

void KIVOControlManager::Logout(KIVOOAuthProviderType provider, Action<bool> onLogout) {
  OnAnswer answer = [this, provider, onLogout = std::move(onLogout)](const KIVOResult& result) {
    // Evaluated when the answer arrives, not when the logout is requested, so it sees the Facebook
    // session as it is then. If the platform's logout fails, the player stays signed in to
    // Facebook too.
    const bool isAtFacebook = provider == KIVOOAuthProviderType::Facebook && facebook_ && facebook_->IsLoggedIn();
    if (result.IsSuccess() && isAtFacebook) facebook_->LogOut();
    SetErrorCode(result);
    onLogout(result.IsSuccess());
  };
  if (EnsureStarted(answer)) start(*this, LogoutWhenReady(std::move(answer)));
}

// Takes the delegate by value because the routine can outlive the call that started it; a
// reference would dangle after the first wait.
Routine KIVOControlManager::LogoutWhenReady(OnAnswer answer) {
  if (BeforeLogout) co_await BeforeLogout();
  KIVOCore::Instance().Logout(std::move(answer));
}

void KIVOControlManager::Resume(std::function<void(const KIVOResult&, bool isPlayable)> onResume) {
  OnAnswer answer = [onResume = std::move(onResume)](const KIVOResult& result) {
    // The platform gives no separate answer for isPlayable; it is simply whether resuming
    // succeeded.
    if (onResume) onResume(result, result.IsSuccess());
  };
  if (EnsureStarted(answer)) KIVOCore::Instance().Resume(std::move(answer));
}

void KIVOControlManager::WithdrawAccount(Action<bool> onWithdraw) {
  OnAnswer answer = [this, report = ToResultDelegate(std::move(onWithdraw))](const KIVOResult& result) {
    if (result.IsSuccess()) {
      // The provider must be read before it is deleted on the next line. Otherwise it would come
      // back as Guest, and a Facebook player would stay signed in to Facebook. Logout keeps its
      // own copy, so the deletion doesn't affect it.
      Logout(GetKivoOAuthProviderType());
      DeleteKIVOOAuthProviderType();
    }
    // Doesn't wait for the answer to the logout started above. After a failed withdrawal, the
    // login and the stored provider are unchanged.
    report(result);
  };
  if (EnsureStarted(answer)) KIVOCore::Instance().WithdrawAccount(std::move(answer));
}

void KIVOControlManager::RequestMappingToAccount(KIVOMappingType mappingType, bool overWrite, OnMapping onMapping) {
  const OnAnswer failure = [onMapping](const KIVOResult& result) { onMapping(result, 0); };
  if (!EnsureStarted(failure)) return;
  // With a connected Facebook session, the game obtains the token itself. Without one, even a
  // Facebook mapping goes to the platform by its type.
  if (mappingType == KIVOMappingType::Facebook && facebook_)
    start(*this, MapToFacebook(overWrite, std::move(onMapping)));
  else
    KIVOCore::Instance().RequestMappingToAccount(mappingType, overWrite, std::move(onMapping));
}

// Activates Facebook, waits frame by frame until it is initialized, asks for a token and then maps
// the account with it. The caller has checked that facebook_ isn't null.
Routine KIVOControlManager::MapToFacebook(bool overWrite, OnMapping onMapping) {
  facebook_->Activate();
  while (!facebook_->IsInitialized()) co_await nextFrame();
  const Future<FacebookSession::Answer> signIn;
  facebook_->RequestAccessToken(signIn.resolver());
  const std::string token = (co_await signIn).AccessToken;
  // Comes before the test for an empty token, so an abandoned sign-in is also reported half a
  // second later.
  co_await forSeconds(SecondsAfterFacebook);
  if (token.empty()) co_return onMapping(std::nullopt, 0);
  KIVOCore::Instance().RequestMappingToAccount(AuthTypes::Facebook, overWrite, {{LoginParams::AccessToken, token}},
                                               std::move(onMapping));
}

void KIVOControlManager::LoadMyProfile(Action<bool> onLoad) {
  const OnAnswer answer = ToResultDelegate(std::move(onLoad));
  if (!EnsureStarted(answer)) return;
  // Takes the profile by value so that it can be moved into myProfile_.
  KIVOMyProfile::LoadMyProfile([this, answer](const KIVOResult& result, KIVOMyProfile profile) {
    if (result.IsSuccess()) {
      // Must come before the move below, which empties the profile.
      LoadPictureOf(profile);
      // Replaces the previous profile, so don't keep a pointer from MyProfile() across a reload. A
      // failed load keeps the old profile.
      myProfile_ = std::make_shared<KIVOMyProfile>(std::move(profile));
    }
    answer(result);
  });
}

void KIVOControlManager::LoadProfile(const std::vector<std::int64_t>& memberNos) {
  // Unlike LoadMyProfile, this doesn't start the platform, and it returns silently if there is
  // nothing to do.
  if (memberNos.empty() || !KIVOCore::Instance().IsCreated()) return;
  KIVOProfile::LoadProfiles(memberNos, [](const KIVOResult& result, const std::vector<KIVOProfile>& profiles) {
    if (!result.IsSuccess()) return;
    for (const KIVOProfile& profile : profiles) LoadPictureOf(profile);
  });
}

void KIVOControlManager::QueryFacebookFriendsKIVOMemberNos(const std::vector<std::string>& idpIds,
                                                           OnMemberNos onComplete) {
  // Answers with success and an empty map, without starting the platform.
  if (idpIds.empty()) return onComplete(true, {});
  if (!EnsureStarted([onComplete](const KIVOResult&) { onComplete(false, {}); })) return;
  KIVOSocial::QueryKIVOMemberNos(idpIds, [onComplete](const KIVOResult& result, const auto& memberNos) {
    onComplete(result.IsSuccess(), memberNos);
  });
}

void KIVOControlManager::LoadStoreProductInfos(const std::vector<std::string>& productIds, Action<bool> onComplete) {
  // The list is tested first, so an empty one doesn't start the platform either.
  if (productIds.empty() || !EnsureStarted(ToResultDelegate(onComplete))) return;
  KIVOPayment::LoadGoogleIabProductInfos(productIds, [onComplete](const std::vector<GoogleProductInfo>& products) {
    // Success here means whatever Replace returns for the loaded products.
    onComplete(InAppItems::Instance().Replace(products));
  });
}

void KIVOControlManager::LoadProductInfos(Action<bool> onComplete) {
  const OnAnswer answer = ToResultDelegate(std::move(onComplete));
  if (!EnsureStarted(answer)) return;
  KIVOPayment::LoadProductInfos([answer](const KIVOResult& result, const auto&) {
    // Runs after a failed load as well. If the platform didn't start, this isn't reached and
    // InAppItems keeps its contents.
    InAppItems::Instance().Clear();
    answer(result);
  });
}

void KIVOControlManager::Purchase(const std::string& productId, Action<bool> onPurchase) {
  const OnAnswer answer = ToResultDelegate(std::move(onPurchase));
  if (!productId.empty() && EnsureStarted(answer)) KIVOPayment::Purchase(productId, answer);
}

void KIVOControlManager::RequestItemDelivery(OnItemDelivery onRequestItemDelivery) {
  // Reports a failed start with an empty delivery, so receivers must check the result before using
  // it.
  const OnAnswer failure = [onRequestItemDelivery](const KIVOResult& result) { onRequestItemDelivery(result, {}); };
  if (EnsureStarted(failure)) KIVOPayment::RequestItemDelivery(std::move(onRequestItemDelivery));
}

bool KIVOControlManager::FinishItemDelivery(std::int64_t transactionId, const std::vector<std::int64_t>& itemSeqList) {
  // Answers directly instead of through a callback; false also covers a platform that didn't
  // start.
  return EnsureStarted() && KIVOPayment::FinishItemDelivery(transactionId, itemSeqList);
}

void KIVOControlManager::SetErrorCode(const KIVOResult& result) {
  LastErrorCode = result.GetCode();
  LastDetailCode = result.GetDetailCode();
  LastErrorMessage = result.GetMessage();
}

// If the start fails, the caller gets both the return value false and, on a later frame,
// callback(false). Handle only one of them as the refusal.
bool KIVOControlManager::ShowTermsView(bool showAdPush, std::function<void(bool agreed)> callback) {
  const OnAnswer failure = [callback](const KIVOResult&) { callback(false); };
  return EnsureStarted(failure) && KIVOUtil::ShowTermsView(showAdPush, std::move(callback));
}

void KIVOControlManager::RequestPermissions(std::vector<std::string> permissions,
                                            std::function<void(const KIVOResult&)> callback) {
  if (EnsureStarted(callback)) KIVOUtil::RequestPermissions(permissions, std::move(callback));
}

}  // namespace talvora
