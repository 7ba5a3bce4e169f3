#include "client/sdk/platform/KIVOCallbackManager.hpp"

#include <openssl/evp.h>

#include "client/sdk/platform/bridge/HandlerTable.hpp"
#include "client/sdk/platform/bridge/KIVOLog.hpp"
#include "client/sdk/platform/core/KIVOCore.hpp"
#include "client/sdk/platform/core/KIVOEventListener.hpp"
#include "client/sdk/platform/core/KIVOServiceProperties.hpp"
#include "client/sdk/platform/games/KIVOAchievement.hpp"
#include "client/sdk/platform/games/KIVOGame.hpp"
#include "client/sdk/platform/games/KIVOGameLog.hpp"
#include "client/sdk/platform/games/KIVORanking.hpp"
#include "client/sdk/platform/members/KIVOFacebook.hpp"
#include "client/sdk/platform/members/KIVOGameMail.hpp"
#include "client/sdk/platform/members/KIVOMessage.hpp"
#include "client/sdk/platform/members/KIVOMyProfile.hpp"
#include "client/sdk/platform/members/KIVOOstrel.hpp"
#include "client/sdk/platform/members/KIVOProfile.hpp"
#include "client/sdk/platform/members/KIVOSocial.hpp"
#include "client/sdk/platform/members/KIVOTwitter.hpp"
#include "client/sdk/platform/store/KIVOPayment.hpp"
#include "client/sdk/platform/util/KIVOBip.hpp"
#include "client/sdk/platform/util/KIVOUtil.hpp"
#include "client/sdk/platform/util/KIVOWebClient.hpp"
#include "engine/app/App.hpp"

namespace talvora::KIVOCallbackManager {
namespace {

using NativePluginUtil::MessageReader;

// The only answer that counts even if nobody waits for it.
void OnLogin(MessageReader& message) {
  const int handle = message.GetIntValue();
  const auto [payload, result] = HandlerTable::Take(CoreFunction::onLogin, message);
  const auto finish = [handle, result = result] {
    if (result.IsSuccess()) KivoNativeBridge::Instance().CallWaitingCallbacks();
    if (const auto callback = HandlerTable::Claim(kivo::onCompleted, handle)) callback(result);
  };
  // The platform may need a moment to come online. One frame is all that it gets.
  if (!result.IsSuccess() || KIVOCore::Instance().GetState() == KIVOState::Online) return finish();
  App::current().mainQueue().sender().post([finish] { guarded("platform answer", finish); });
}

template <bool IsLastCall>
void OnCall(MessageReader& message) {
  const int handle = message.GetIntValue();
  KIVOCallbackHandler& callbacks = KIVOCallbackHandler::Instance();
  const auto bare = callbacks.GetCallback<kivo::VoidDelegate>(kivo::onCompletedBare.Kind, handle);
  const auto detailed = callbacks.GetCallback<kivo::ResultDelegate>(kivo::onCompleted.Kind, handle);
  if (IsLastCall) callbacks.UnregisterCallback(handle);
  if (message.IsEmpty()) return bare ? bare() : void();
  if (detailed) detailed(HandlerTable::Take(kivo::onCompleted, message).second);
}

// Without listeners too, so that the platform's record is released.
void OnMessageReceive(MessageReader& message) {
  KIVOEventListener::Instance().MessageReceive(message.Get<KIVOMessage>());
}

std::optional<std::vector<std::uint8_t>> BytesOfBase64(const std::string& text) {
  std::vector<std::uint8_t> bytes(text.size());
  const int size =
      EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()), static_cast<int>(text.size()));
  const int padding = text.ends_with("==") ? 2 : text.ends_with('=');
  if (size < padding) return std::nullopt;
  bytes.resize(static_cast<std::size_t>(size - padding));
  return bytes;
}

void OnPacketReceive(MessageReader& message) {
  const auto& listeners = KIVOEventListener::Instance().PacketReceive;
  if (listeners.empty()) return;
  const auto [gameNo, type, sender, text] =
      message.Get<std::tuple<std::int32_t, std::int32_t, std::int64_t, std::string>>();
  if (const auto data = BytesOfBase64(text)) return listeners(gameNo, type, sender, *data);
  KIVOLog::Error("A packet that is no Base64 was dropped");
}

void AddAnswers(HandlerTable& table) {
  table.Add("onCompleted", OnCall<true>);
  table.Add("OnEventCall", OnCall<false>);
  table.Add("onLogin", OnLogin);
  table.Add("onLoadGameCenterProfileImage", [](MessageReader&) {});
  {
    using namespace CoreFunction;
    table.Answers(onAccountMapping, onAccountRemapping, Logout, Suspend, ResetAccount, WithdrawAccount,
                  RequestServerUTC, ChangeGuestMemberNo, LoadShortTermTicket, LoadTransferKey);
  }
  table.Answers(KIVOServiceProperties::LoadServiceProperties);
  {
    using namespace KIVOPayment;
    table.Answers(onPurchase, LoadProductInfos, LoadGoogleIabProductInfos, RequestItemDelivery,
                  LoadGoogleSubscriptionInfo, RequestAvailableAmount, onAppleProductInfosLoad,
                  onSubscriptionTransactions, onSubscriptionNotification, onMemberNOsForSubscription,
                  onMemberNOsForSubscriptionTransactionIDs);
  }
  {
    using namespace ProfileFunction;
    table.Answers(LoadProfiles, RequestProfileImageUrls, QueryCurrentGameNos, LoadDetailedProfile);
  }
  {
    using namespace MyProfileFunction;
    table.Answers(LoadMyProfile, ReportNickname, ReportTodayWords, ReportBirthDate, ReportGender, UploadProfileImage,
                  DeleteProfileImage, ConfirmToExposeOnline, ConfirmToExposeAge, ConfirmToExposeGender,
                  ConfirmToUseAddressbook, RequestCertificationNo, ReportPhoneNo, ReportGameUserData, onMyIdpIdReport,
                  onExposeIdpIdConfirm);
  }
  {
    using namespace MessageFunction;
    table.Answers(onAdPushAgreement, SendPushNotification, SetPushNotification, LoadMessagesFromMessageNo,
                  QueryNewMessageCount, QueryNewNoticeCount, SendTextMessage, SendPacket);
  }
  {
    using namespace MailFunction;
    table.Answers(LoadGameMails, QueryNewGameMailCount, SendGameMail, RemoveGameMail, ModifyGameMail);
  }
  {
    using namespace KIVOSocial;
    table.Answers(QueryKIVOMemberNos, QueryIdpIds, LoadFriends, FollowMembers, BlockMembers, UnfollowMembers,
                  UnblockMembers, QueryFollowingMemberCount, QueryBlockingMemberCount, QueryFollowingMembers,
                  QueryBlockingMembers, QueryFollowers, QueryMembersRecommended, QueryMembersWithNickname,
                  QueryMembersPlayedGame, QueryFollowingMembersPlayedGame, SendRecommendingSMS, SendRecommendingEmail,
                  onFollowingMemberIdsLoad);
  }
  {
    using namespace KIVOOstrel;
    table.Answers(ProposeMates, AcceptMates, RejectMates, DismissMates, DeleteMatesProposal, BlockMates,
                  QueryProposedMatesCount, QueryProposedMates, QueryOstrelMatesCount, QueryOstrelMates,
                  QueryOstrelBlockingMembersCount, QueryOstrelBlockingMembers, QueryRelations, RequestSetSocialPoint,
                  QuerySocialPoint, RequestSetExtraData, QueryExtraData, QueryRelationsAll, RequestSetFollowers,
                  DismissFollowers, QueryFollowingCount, QueryFollowingList, QueryMatesLimitCount, BlockProposalMates,
                  CancelBlockMates, RequestAutoAddMates);
  }
  {
    using namespace KIVOFacebook;
    table.Answers(Login, Logout, VerifyAuthentication, Feed, UploadScreenShot.Row, UploadImage, FeedByUI,
                  UploadScreenShotByUI.Row, UploadImageByUI, RequestUserName, QueryKIVOMemberNos, SendAppRequestTo);
  }
  {
    using namespace KIVOTwitter;
    table.Answers(Login, Logout, VerifyAuthentication, Feed, FeedScreenShot.Row, FeedImage, FeedByUI,
                  FeedScreenShotByUI.Row, FeedImageByUI, RequestUserName, RequestFriendList, RequestFriendInfos);
  }
  {
    using namespace RankingFunction;
    table.Answers(onRankingScoresOfUsersLoad, onRankingScoresOfAroundLoad, LoadRankings, LoadRanking, QueryScores,
                  ReportRankingScore);
  }
  table.Answers(KIVOAchievement::LoadAchievements, KIVOAchievement::LoadAchievedInfo,
                KIVOAchievement::ReportAchievement);
  table.Answers(KIVOGame::LoadGames);
  table.Answers(KIVOGameLog::LoadGameLogs);
  {
    using namespace KIVOUtil;
    table.Answers(AlertViewWithAgeRequirement, DodaWebView, AlertViewWithQuendaTerms, GetAddressBookInfos,
                  CheckPeldorUserAuthValid, CheckQuendaUserAuthValid, GetMyPhoneNumber, GetAddressBookInfosCount,
                  GetRegisteredPhoneNumberByMemberNo, ShowTermsView);
  }
  table.Answers(KIVOBip::ReportGameMetaInfo, KIVOBip::ReportInflowStep, KIVOBip::ReportConnectedInfo);
  table.Answers(KIVOWebClient::Process);
}

template <class... Values>
void AddEvent(HandlerTable& table, std::string_view handler, Signal<Values...> KIVOEventListener::* event) {
  table.Add(handler, [event](MessageReader& message) {
    const Signal<Values...>& listeners = KIVOEventListener::Instance().*event;
    if (!listeners.empty()) std::apply(listeners, message.Get<std::tuple<std::remove_cvref_t<Values>...>>());
  });
}

void AddEvents(HandlerTable& table) {
  table.Add("onMessageReceive", OnMessageReceive);
  table.Add("onPacketReceive", OnPacketReceive);
  AddEvent(table, "onBeforeLogin", &KIVOEventListener::BeforeLogin);
  AddEvent(table, "onAfterLogin", &KIVOEventListener::AfterLogin);
  AddEvent(table, "onBeforeLogout", &KIVOEventListener::BeforeLogout);
  AddEvent(table, "onAfterLogout", &KIVOEventListener::AfterLogout);
  AddEvent(table, "onBeforeResetAccount", &KIVOEventListener::BeforeResetAccount);
  AddEvent(table, "onAfterResetAccount", &KIVOEventListener::AfterResetAccount);
  AddEvent(table, "onBeforeMappingToAccount", &KIVOEventListener::BeforeMappingToAccount);
  AddEvent(table, "onAfterMappingToAccount", &KIVOEventListener::AfterMappingToAccount);
  AddEvent(table, "onUiShow", &KIVOEventListener::UiShow);
  AddEvent(table, "onUiHide", &KIVOEventListener::UiHide);
  AddEvent(table, "onUiClose", &KIVOEventListener::UiClose);
  AddEvent(table, "onPushNotificationReceive", &KIVOEventListener::PushNotificationReceive);
  AddEvent(table, "onMyProfileAllPropertiesChange", &KIVOEventListener::MyProfileAllPropertiesChange);
  AddEvent(table, "onMyProfileNicknameChange", &KIVOEventListener::MyProfileNicknameChange);
  AddEvent(table, "onMyProfileTodayWordsChange", &KIVOEventListener::MyProfileTodayWordsChange);
  AddEvent(table, "onMyProfileImageChange", &KIVOEventListener::MyProfileImageChange);
  AddEvent(table, "onMyProfilePhoneNoChange", &KIVOEventListener::MyProfilePhoneNoChange);
  AddEvent(table, "onMyProfileBirthDateChange", &KIVOEventListener::MyProfileBirthDateChange);
  AddEvent(table, "onMyProfileGenderChange", &KIVOEventListener::MyProfileGenderChange);
  AddEvent(table, "onMyProfileIdpIdChange", &KIVOEventListener::MyProfileIdpIDChange);
  AddEvent(table, "onMyProfileGameUserDataChange", &KIVOEventListener::MyProfileGameUserDataChange);
  AddEvent(table, "onMyProfileExposeOnlineChange", &KIVOEventListener::MyProfileExposeOnlineChange);
  AddEvent(table, "onMyProfileExposeAgeChange", &KIVOEventListener::MyProfileExposeAgeChange);
  AddEvent(table, "onMyProfileExposeGenderChange", &KIVOEventListener::MyProfileExposeGenderChange);
  AddEvent(table, "onMyProfileExposeIdpIdChange", &KIVOEventListener::MyProfileExposeIdpIDChange);
  AddEvent(table, "onMyProfileUseAddressBookChange", &KIVOEventListener::MyProfileUseAddressBookChange);
}

}  // namespace

void Receive(const std::string& handler, const std::string& message) {
  static const HandlerTable handlers = [] {
    HandlerTable table;
    AddAnswers(table);
    AddEvents(table);
    return table;
  }();
  handlers.Receive(handler, message);
}

}  // namespace talvora::KIVOCallbackManager
