#include "peers/platform/LocalPlatform.hpp"

#include <chrono>
#include <ctime>

#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/sdk/platform/KIVOCore.hpp"
#include "client/sdk/platform/KIVOServiceProperties.hpp"
#include "client/sdk/platform/NativePluginUtil.hpp"
#include "engine/app/App.hpp"
#include "peers/platform/LocalFacebook.hpp"
#include "peers/platform/Ticket.hpp"

namespace talvora {
namespace {

using NativePluginUtil::MakeMessage;
using NativePluginUtil::MessageReader;

constexpr const char *SessionKey = "session", *AdPushKey = "ad push";
constexpr const char* TransferPurpose = " transfer";
constexpr std::int32_t InvalidParameter = 4099, NotLoggedIn = 4105;
constexpr std::int32_t MaxRankingSize = 100;

constexpr std::pair<KIVOOAuthProviderType, KIVOLoginType> Providers[]{
    {KIVOOAuthProviderType::Guest, KIVOLoginType::Guest},
    {KIVOOAuthProviderType::Google, KIVOLoginType::Google},
    {KIVOOAuthProviderType::Facebook, KIVOLoginType::Facebook},
    {KIVOOAuthProviderType::Vendro, KIVOLoginType::Vendro}};

template <class Kind>
std::int32_t Number(Kind kind) {
  return static_cast<std::int32_t>(kind);
}

std::string UtcText(WallClock::Time time) {
  const std::time_t seconds = std::chrono::system_clock::to_time_t(time);
  std::tm parts{};
  gmtime_r(&seconds, &parts);
  char text[32];
  return {text, std::strftime(text, sizeof text, "%Y%m%d%H%M%S", &parts)};
}

std::int32_t ProviderOf(std::int32_t mappingType) {
  const bool isVendro = mappingType == Number(KIVOMappingType::Vendro);
  return isVendro ? Number(KIVOOAuthProviderType::Vendro) : mappingType;
}

bool NeedsAccount(CoreFunction function) {
  switch (function) {
    case CoreFunction::ResetAccount:
    case CoreFunction::WithdrawAccount:
    case CoreFunction::MapChosenAccount:
    case CoreFunction::MapFreeAccount:
    case CoreFunction::MapAccount:
    case CoreFunction::MapAccountWithData:
    case CoreFunction::ChangeGuestMemberNo:
    case CoreFunction::LoadShortTermTicket:
    case CoreFunction::LoadTransferKey:
      return true;
    default:
      return false;
  }
}

// "KR" of "ko-KR".
std::string CountryOf(const std::string& language) {
  const std::size_t separator = language.find_last_of("-_");
  return separator == std::string::npos ? "" : language.substr(separator + 1);
}

}  // namespace

struct LocalPlatform::Request {
  int handle;
  MessageReader message;
  Outcome outcome;

  bool IsGranted() const { return outcome.code == 0; }
  void Refuse(std::int32_t code, std::string reason) {
    if (!IsGranted()) return;
    outcome.code = code;
    outcome.message = std::move(reason);
  }
};

LocalPlatform::LocalPlatform(App& app, LocalPlatformSettings settings)
    : Phone(std::make_shared<LocalPhone>(app)),
      app_(app),
      settings_(std::move(settings)),
      accounts_(app.files(), app.folders().data / "platform-accounts") {}

void LocalPlatform::Expect(CoreFunction function, Outcome outcome) {
  outcomes_[{PlatformModule::Core, Number(function)}].push_back(std::move(outcome));
}
void LocalPlatform::Expect(UtilFunction function, Outcome outcome) {
  outcomes_[{PlatformModule::Util, Number(function)}].push_back(std::move(outcome));
}

void LocalPlatform::Expect(PaymentFunction function, Outcome outcome) {
  outcomes_[{PlatformModule::Payment, Number(function)}].push_back(std::move(outcome));
}

LocalPlatform::Outcome LocalPlatform::TakeOutcome(PlatformModule module, std::int32_t function) {
  const auto found = outcomes_.find({module, function});
  if (found == outcomes_.end() || found->second.empty()) return {};
  Outcome outcome = std::move(found->second.front());
  found->second.pop_front();
  return outcome;
}

void LocalPlatform::Call(PlatformModule module, std::int32_t function, int handle, const std::string& message) {
  Request request{handle, MessageReader(message), TakeOutcome(module, function)};
  switch (module) {
    case PlatformModule::Core:
      return CallCore(request, static_cast<CoreFunction>(function));
    case PlatformModule::Util:
      return function == Number(UtilFunction::RequestPermissions) ? RequestPermissions(request)
                                                                  : ShowTermsView(request);
    case PlatformModule::Profile:
      return LoadMyProfile(request);
    case PlatformModule::Payment:
      if (identity_.empty()) request.Refuse(NotLoggedIn, "Nobody is signed in");
      return Answer(request, "onItemDeliveryRequest", UndeliveredValues());
    case PlatformModule::Ui:
      return SetPageParameter(request);
    case PlatformModule::Configuration:
      if (function == Number(ConfigurationFunction::MarketCode)) marketCode_ = request.message.GetStringValue();
      return;
  }
}

void LocalPlatform::CallCore(Request& request, CoreFunction function) {
  if (identity_.empty() && NeedsAccount(function)) request.Refuse(NotLoggedIn, "Nobody is signed in");
  switch (function) {
    case CoreFunction::LoginAutomatically:
      return SignIn(request, accounts_.getText(SessionKey).value_or(""));
    case CoreFunction::Login:
      return SignIn(request, IdentityOf(request.message.GetIntValue()));
    case CoreFunction::LoginWithData: {
      const std::string provider = request.message.GetStringValue();
      return SignIn(request, IdentityOf(provider, request.message.GetDictionary()));
    }
    case CoreFunction::Resume:
      return Answer(request, "onCompleted");
    case CoreFunction::Suspend:
      return Answer(request, "onSuspend");
    case CoreFunction::LoadServiceProperties:
      hasServiceProperties_ |= request.IsGranted();
      return Answer(request, "onServicePropertiesLoad");
    case CoreFunction::Logout:
      Event("onBeforeLogout");
      if (request.IsGranted()) SignOut();
      Answer(request, "onLogout");
      return Event("onAfterLogout");
    case CoreFunction::ResetAccount:
    case CoreFunction::WithdrawAccount: {
      const bool resets = function == CoreFunction::ResetAccount;
      if (resets) Event("onBeforeResetAccount");
      if (request.IsGranted()) {
        ForgetMember(MemberOf(identity_));
        SignOut();
      }
      Answer(request, resets ? "onAccountReset" : "onAccountWithdraw");
      if (resets) Event("onAfterResetAccount");
      return;
    }
    case CoreFunction::MapChosenAccount:
    case CoreFunction::MapFreeAccount:
    case CoreFunction::MapAccount:
    case CoreFunction::MapAccountWithData:
      return MapAccount(request, function);
    case CoreFunction::RequestServerUTC:
      return Answer(request, "onServerUtcReceive", {}, MakeMessage(UtcText(app_.clock().now())));
    case CoreFunction::ChangeGuestMemberNo:
      if (request.IsGranted()) SetMember(identity_, NewMember());
      return Answer(request, "onGuestMemberNoChange", MakeMessage(MemberOf(identity_), Ticket()));
    case CoreFunction::LoadShortTermTicket:
      return Answer(request, "onShortTermTicketLoad", MakeMessage(Ticket(" short")));
    case CoreFunction::LoadTransferKey:
      return Answer(request, "onTransferKey",
                    MakeMessage(std::to_string(MemberOf(identity_)) + "-" + Ticket(TransferPurpose)));
    case CoreFunction::TransferAccount:
      return TransferAccount(request);
  }
  request.Refuse(KIVOResult::UnknownError, "Unknown function");
  Answer(request, "onCompleted");
}

void LocalPlatform::RequestPermissions(Request& request) {
  if (!request.IsGranted()) return Answer(request, "onCompleted");
  Phone->RequestPermission([this, alive = std::weak_ptr(alive_), request]() mutable {
    if (alive.expired()) return;
    if (!Phone->IsGranted()) request.Refuse(KIVOResult::UserCanceled, "The permission was refused");
    Answer(request, "onCompleted");
  });
}

void LocalPlatform::LoadMyProfile(Request& request) {
  if (identity_.empty()) request.Refuse(NotLoggedIn, "Nobody is signed in");
  const std::int32_t index = request.IsGranted() ? nextIndex_++ : -1;
  if (request.IsGranted()) profiles_[index] = MemberOf(identity_);
  Answer(request, "onMyProfileLoad", MakeMessage(index));
}

void LocalPlatform::ShowTermsView(Request& request) {
  const auto close = [this, alive = std::weak_ptr(alive_), handle = request.handle,
                      frames = request.outcome.frames](Consent consent) {
    if (alive.expired()) return;
    if (consent.agreed) {
      accounts_.setInteger(AdPushKey, consent.allowsAdPush);
      accounts_.save();
    }
    Send(frames, {"onShowTermsView", MakeMessage(handle, consent.agreed)});
  };
  if (request.IsGranted() && OnTermsView) return OnTermsView(request.message.GetBoolValue(), close);
  close({.agreed = request.IsGranted()});
}

void LocalPlatform::SignIn(Request& request, const std::string& identity) {
  Event("onBeforeLogin");
  if (identity.empty()) request.Refuse(KIVOResult::LoginFail, "No account to sign in with");
  if (request.IsGranted()) {
    if (MemberOf(identity) == 0) SetMember(identity, NewMember());
    Remember(identity);
  }
  const std::string account = request.IsGranted() ? AccountValues() : MakeMessage(0, std::int64_t{0}, "");
  Answer(request, "onLogin", MakeMessage(request.IsGranted()) + account);
  Event("onAfterLogin");
}

void LocalPlatform::Remember(const std::string& identity) {
  identity_ = identity;
  accounts_.setText(SessionKey, identity);
  accounts_.save();
}

void LocalPlatform::SignOut() {
  identity_.clear();
  accounts_.remove(SessionKey);
  accounts_.save();
}

void LocalPlatform::MapAccount(Request& request, CoreFunction function) {
  Event("onBeforeMappingToAccount");
  MessageReader& values = request.message;
  const bool hasData = function == CoreFunction::MapAccountWithData;
  const std::string name = hasData ? values.GetStringValue() : "";
  const std::int32_t type = hasData || values.IsEmpty() ? Number(KIVOMappingType::Google) : values.GetIntValue();
  const bool overwrites = values.GetBoolValue();
  const std::string identity = hasData ? IdentityOf(name, values.GetDictionary()) : IdentityOf(ProviderOf(type));
  if (identity.empty()) request.Refuse(InvalidParameter, "No such account");
  const std::int64_t memberNo = MemberOf(identity_), owner = MemberOf(identity);
  if (owner != 0 && owner != memberNo && !overwrites) {
    request.Refuse(KIVOResult::AlreadyMappedAccountToSno, "The account belongs to another member");
  }
  if (request.IsGranted()) {
    SetMember(identity, memberNo);
    Remember(identity);
  }
  if (hasData || function == CoreFunction::MapAccount)
    Answer(request, "onAccountRemapping", MakeMessage(owner) + AccountValues());
  else
    Answer(request, "onAccountMapping", AccountValues());
  Event("onAfterMappingToAccount");
}

void LocalPlatform::TransferAccount(Request& request) {
  const std::string key = request.message.GetStringValue();
  const std::size_t separator = key.find('-');
  const std::int64_t memberNo = std::strtoll(key.c_str(), nullptr, 10);
  if (separator == std::string::npos ||
      !CheckTicket(settings_.TicketSecret + TransferPurpose, memberNo, std::string_view(key).substr(separator + 1))) {
    request.Refuse(KIVOResult::LoginFail, "Unknown transfer key");
  }
  if (request.IsGranted()) SetMember(IdentityOf(Number(KIVOOAuthProviderType::Guest)), memberNo);
  Answer(request, "onCompleted");
}

std::string LocalPlatform::Get(PlatformModule module, std::int32_t query, const std::string& message) {
  switch (module) {
    case PlatformModule::Core:
      return GetCore(static_cast<CoreQuery>(query), MessageReader(message).GetIntValue());
    case PlatformModule::Util:
      return GetUtil(static_cast<UtilQuery>(query));
    case PlatformModule::Profile:
      return GetProfile(static_cast<ProfileQuery>(query), MessageReader(message).GetIntValue());
    case PlatformModule::Ui:
      return GetUi(static_cast<UiQuery>(query), message);
    case PlatformModule::Configuration:
      return marketCode_;
    case PlatformModule::Payment:
      break;
  }
  return "";
}

std::string LocalPlatform::GetCore(CoreQuery query, std::int32_t argument) const {
  using namespace KIVOServiceProperties;
  switch (query) {
    case CoreQuery::Initialize:
      return Starts ? "true" : "false";
    case CoreQuery::State:
      return std::to_string(Number(identity_.empty() ? KIVOState::Offline : KIVOState::Online));
    case CoreQuery::OAuthAccessToken:
      return identity_ == IdentityOf(Number(KIVOOAuthProviderType::Facebook))
                 ? LocalFacebook::TokenOf(settings_.AccountName)
                 : "";
    case CoreQuery::WebUrl:
      return argument == Number(KIVOWebName::DownloadUrl) ? settings_.DownloadUrl : "";
    case CoreQuery::ServerAddress:
      return hasServiceProperties_ && argument == Number(KIVOServerName::GameServer) ? settings_.GameServerUrl : "";
    case CoreQuery::LaunchingState:
      return std::to_string(Number(KIVOLaunchingState::Ok));
    case CoreQuery::MaxRankingSize:
      return std::to_string(MaxRankingSize);
    case CoreQuery::HasServiceProperties:
      return hasServiceProperties_ ? "true" : "false";
  }
  return "";
}

std::string LocalPlatform::GetUtil(UtilQuery query) const {
  switch (query) {
    case UtilQuery::SdkVersion:
      return "local";
    case UtilQuery::CountryCode:
      return CountryOf(app_.device().language);
    case UtilQuery::CheckPermissions:
      return Phone->IsGranted() ? "true" : "false";
  }
  return "";
}

std::string LocalPlatform::GetProfile(ProfileQuery query, std::int32_t index) const {
  const auto profile = profiles_.find(index);
  if (profile == profiles_.end()) return "";
  return query == ProfileQuery::MemberNo ? std::to_string(profile->second) : settings_.ProfileImageUrl;
}

std::string LocalPlatform::GetUi(UiQuery query, const std::string& message) {
  if (query == UiQuery::MakeAddress) {
    if (identity_.empty() && !hasServiceProperties_) return "-1";
    pages_[nextIndex_].action = MessageReader(message).GetStringValue();
    return std::to_string(nextIndex_++);
  }
  const auto page = pages_.find(MessageReader(message).GetIntValue());
  if (page == pages_.end() || !OnWebView) return "false";
  OnWebView(page->second);
  return "true";
}

void LocalPlatform::SetPageParameter(Request& request) {
  const auto page = pages_.find(request.message.GetIntValue());
  const std::string key = request.message.GetStringValue();
  if (page != pages_.end()) page->second.parameters[key] = request.message.GetStringValue();
}

void LocalPlatform::ReleaseObject(std::int32_t index) {
  profiles_.erase(index);
  pages_.erase(index);
}

std::string LocalPlatform::IdentityOf(std::int32_t provider) const {
  const std::string name = KIVOControlManager::ProviderName(static_cast<KIVOOAuthProviderType>(provider));
  if (name.empty()) return "";
  const bool isGuest = provider == Number(KIVOOAuthProviderType::Guest);
  return name + " " + (isGuest ? app_.device().id : settings_.AccountName);
}

// Facebook is the only provider that proves an identity by a token.
std::string LocalPlatform::IdentityOf(const std::string& provider, std::map<std::string, std::string> datas) const {
  const bool isKnown = provider == "facebook" && datas["accessToken"] == LocalFacebook::TokenOf(settings_.AccountName);
  return isKnown ? IdentityOf(Number(KIVOOAuthProviderType::Facebook)) : "";
}

std::int64_t LocalPlatform::MemberOf(const std::string& identity) const {
  return accounts_.getInteger(identity).value_or(0);
}

void LocalPlatform::SetMember(const std::string& identity, std::int64_t memberNo) {
  accounts_.setInteger(identity, memberNo);
  accounts_.save();
}

void LocalPlatform::ForgetMember(std::int64_t memberNo) {
  for (const auto& [provider, loginType] : Providers) {
    const std::string identity = IdentityOf(Number(provider));
    if (MemberOf(identity) == memberNo) accounts_.remove(identity);
  }
}

// Other devices draw theirs without knowing of this one, so there are many.
std::int64_t LocalPlatform::NewMember() {
  return app_.random().range(std::int64_t{1'000'000'000}, std::int64_t{1'000'000'000'000'000});
}

std::string LocalPlatform::Ticket(std::string_view purpose) const {
  const std::int64_t memberNo = MemberOf(identity_);
  return memberNo == 0 ? "" : IssueTicket(settings_.TicketSecret + std::string(purpose), memberNo);
}

std::string LocalPlatform::AccountValues() const {
  KIVOLoginType loginType = KIVOLoginType::Unknown;
  for (const auto& [provider, type] : Providers) {
    if (identity_ == IdentityOf(Number(provider))) loginType = type;
  }
  return MakeMessage(Number(loginType), MemberOf(identity_), Ticket());
}

std::string LocalPlatform::UndeliveredValues() const {
  std::string items;
  for (const auto& item : Undelivered.Items) {
    items += MakeMessage(item.ItemId, item.ItemSequence, item.Quantity, item.StoreId, item.SentMemberNo);
  }
  return MakeMessage(Undelivered.TransactionId, static_cast<std::int32_t>(Undelivered.Items.size())) + items +
         MakeMessage(Undelivered.Receipt);
}

void LocalPlatform::Answer(const Request& request, std::string handler, const std::string& values,
                           const std::string& valuesBehindResult) {
  const Outcome& outcome = request.outcome;
  const bool signsIn = handler == "onLogin" && request.IsGranted();
  Send(outcome.frames, {std::move(handler),
                        MakeMessage(request.handle) + values +
                            MakeMessage("KIVOSERVICE", outcome.code, 0, outcome.message) + valuesBehindResult,
                        signsIn});
}

void LocalPlatform::Send(int frames, Message message) {
  app_.mainQueue().sender().post(alive_, [this, frames, message = std::move(message)] {
    if (frames > 1) return Send(frames - 1, message);
    if (holdsBack_) return waiting_.push_back(message);
    holdsBack_ = message.signsIn;
    Receive(message.handler, message.text);
  });
}

void LocalPlatform::CallWaitingCallbacks() {
  holdsBack_ = false;
  for (Message& message : std::exchange(waiting_, {})) Send(1, std::move(message));
}

}  // namespace talvora
