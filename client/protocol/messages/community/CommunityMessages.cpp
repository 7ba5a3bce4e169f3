#include "client/protocol/Registration.hpp"
#include "client/protocol/messages/community/Boards.hpp"
#include "client/protocol/messages/community/Chat.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/GuildWar.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/Rankings.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"

namespace talvora::XDR {

MessageTypes CommunityMessages() {
  return Register<
      BoardEachOtherFriendSetResponse, BoardEachOtherFriendSetRequest, BoardNoticeSetResponse, BoardNoticeSetRequest,
      DeleteBoardResponse, DeleteBoardRequest, QueryBoardLastTimeResponse, QueryBoardLastTimeRequest,
      QueryBoardListResponse, QueryBoardListRequest, WriteBoardResponse, WriteBoardRequest, ChatBanResponse,
      ChatBanRequest, ChatLoginResponse, ChatLoginRequest, ChatMessage, ChatReportListResponse, ChatReportListRequest,
      ChatReportResponse, ChatReportRequest, ChatServerInfoResponse, ChatServerInfoRequest, ChatSubscribeResponse,
      ChatSubscribeRequest, SendChatMessage, RandomFriendCreateResponse, RandomFriendCreateRequest,
      RandomFriendGetFriendPointResponse, RandomFriendGetFriendPointRequest, GetFriendRankingInfoResponse,
      GetFriendRankingInfoRequest, QueryFriendKeywordSearchResponse, QueryFriendKeywordSearchRequest,
      QueryIDPRecommendFriendListResponse, QueryIDPRecommendFriendListRequest, QueryRecommendFriendListResponse,
      QueryRecommendFriendListRequest, QueryThanksFriendListResponse, QueryThanksFriendListRequest, AddFriendResponse,
      AddFriendRequest, EachOtherFriendAcceptResponse, EachOtherFriendAcceptRequest, EachOtherFriendCancelResponse,
      EachOtherFriendCancelRequest, EachOtherFriendDenyResponse, EachOtherFriendDenyRequest, EachOtherFriendResponse,
      EachOtherFriendRequest, GetFriendPointResponse, GetFriendPointRequest, QueryFriendListResponse,
      QueryFriendListRequest, RemoveFriendResponse, RemoveFriendRequest, AcceptGuildMemberResponse,
      AcceptGuildMemberRequest, ChangeGuildDescriptionResponse, ChangeGuildDescriptionRequest,
      ChangeGuildMasterResponse, ChangeGuildMasterRequest, ChangeGuildMessageResponse, ChangeGuildMessageRequest,
      CloseGuildResponse, CloseGuildRequest, CreateGuildResponse, CreateGuildRequest, DenyGuildApplicationResponse,
      DenyGuildApplicationRequest, DismissGuildResponse, DismissGuildRequest, ExpelGuildMemberResponse,
      ExpelGuildMemberRequest, JoinGuildResponse, JoinGuildRequest, LeaveGuildResponse, LeaveGuildRequest,
      LevelUpGuildResponse, LevelUpGuildRequest, OpenGuildResponse, OpenGuildRequest, CompleteGuildMissionResponse,
      CompleteGuildMissionRequest, GuildDonationResponse, GuildDonationRequest, RefreshGuildMissionProgressResponse,
      RefreshGuildMissionProgressRequest, QueryExistenceOfPendingGuildApplicationResponse,
      QueryExistenceOfPendingGuildApplicationRequest, QueryGuildAppliedMembersResponse, QueryGuildAppliedMembersRequest,
      QueryGuildInfoResponse, QueryGuildInfoRequest, QueryGuildKeywordSearchResponse, QueryGuildKeywordSearchRequest,
      QueryGuildMembersResponse, QueryGuildMembersRequest, QueryGuildNameSearchResponse, QueryGuildNameSearchRequest,
      QueryGuildsInRankingRangeResponse, QueryGuildsInRankingRangeRequest, QueryJoinableGuildResponse,
      QueryJoinableGuildRequest, QueryJoinedGuildResponse, QueryJoinedGuildRequest, AssignUserToOutpostResponse,
      AssignUserToOutpostRequest, AttackGuildResponse, AttackGuildRequest, AttackOutpostResponse, AttackOutpostRequest,
      DeployUnitsToOutpostResponse, DeployUnitsToOutpostRequest, ParticipateGuildWarResponse,
      ParticipateGuildWarRequest, PurchaseOutpostResponse, PurchaseOutpostRequest, QueryAttackableGuildResponse,
      QueryAttackableGuildRequest, RetractUserFromOutpostResponse, RetractUserFromOutpostRequest,
      RetreatFromAssignedOutpostResponse, RetreatFromAssignedOutpostRequest, MailAllReceiveResponse,
      MailAllReceiveRequest, MailDataResponse, MailDataRequest, MailReceiveResponse, MailReceiveRequest,
      QueryMailCountResponse, QueryMailCountRequest, GetNewbieQuestCompleteResponse, GetNewbieQuestCompleteRequest,
      GetNewbieQuestListResponse, GetNewbieQuestListRequest, GetNewbieRewardResponse, GetNewbieRewardRequest,
      AttendanceResponse, AttendanceRequest, InGameNoticeListResponse, InGameNoticeListRequest, RewardAddResponse,
      RewardAddRequest, RewardListResponse, RewardListRequest, GetDailyRewardResponse, GetDailyRewardRequest,
      GetEventRankListResponse, GetEventRankListRequest, GetEventRewardResponse, GetEventRewardRequest,
      GetMasterRankListResponse, GetMasterRankListRequest, GetMasterRewardResponse, GetMasterRewardRequest,
      GetMyEventRankResponse, GetMyEventRankRequest, GetMyMasterRankResponse, GetMyMasterRankRequest,
      GetMyWeeklyRankResponse, GetMyWeeklyRankRequest, GetWeeklyRankListResponse, GetWeeklyRankListRequest,
      GetWeeklyRewardResponse, GetWeeklyRewardRequest, FriendTownDecoDataResponse, FriendTownDecoDataRequest,
      QueryTownRecvGemListResponse, QueryTownRecvGemListRequest, TownPiggyCaptureResponse, TownPiggyCaptureRequest,
      TownRecvGemResponse, TownRecvGemRequest, TownSendGemResponse, TownSendGemRequest>();
}

}  // namespace talvora::XDR
