/*
 * Sends guild requests and applies successful answers to the stored guild data and the player's
 * membership. Most requests pass through AskWithoutAlert, which hides refusals from the player but
 * still reacts to two of them: a forced logout is reported, and a lost membership clears the local
 * guild. Small helpers on top of it cover the common cases of filling a list, fetching one guild
 * and changing the player's own guild. Callbacks look up the own guild again when the answer
 * arrives, because it may have gone since the request was sent.
 */
#include "client/actions/social/Guild.hpp"

#include <algorithm>
#include <limits>

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/GuildWar.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/protocol/transport/ServerStatus.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/social/GuildMembership.hpp"

namespace talvora::Actions {
namespace {

using GuildList = GuildState::GuildManager::GuildInfoSort;

// Handles the refusal `sign`, which means that the player was expelled or the guild dissolved. The server sends no
// other message about this.
template <class T>
Reply<T> HandleLostGuild(const Reply<T>& reply, NetworkResultCode sign = NetworkResultCode::NOT_A_MEMBER) {
  // HasJoinedGuild is tested because players without a guild also send requests through here, for
  // example to search or to join, and have nothing to clear.
  return reply.then(Game(), [sign](const Outcome<T>& outcome) {
    if (outcome.Is(sign) && Self().HasJoinedGuild) GuildMembership::Instance().ClearGuild();
  });
}

// Shows no message if the request is refused, unless the player was logged out.
template <class Request, class Apply>
auto AskWithoutAlert(Request request, Apply apply) {
  const auto tellTheEnd = [](const auto& outcome) {
    // With ShowAlert off, Ask stays silent about every refusal, so these two codes are passed on
    // by hand. Without this the player wouldn't learn why the session has ended.
    if (outcome.Code == ServerStatus::LoggedInElsewhere || outcome.Code == ServerStatus::Kicked)
      NetworkManager::Instance().OnError(Error::ResponseError, outcome.Code);
  };
  const AskOptions options{.ShowWaiting = true, .ShowAlert = false};
  return HandleLostGuild(Ask(std::move(request), options, std::move(apply)).then(Game(), tellTheEnd));
}

// For requests whose answer contains nothing to store.
template <class Request>
Reply<> AskWithoutAlert(Request request) {
  return AskWithoutAlert(std::move(request), [](const auto&) {});
}

// Applies `change` to the stored guild only after the server has agreed. If no guild is stored by
// then, the change is skipped, but the reply still reports success.
template <class Request, class Change>
Reply<> ChangeOwnGuild(Request request, Change change) {
  return AskWithoutAlert(std::move(request), [change](const auto&) {
    if (const auto& guild = Guilds().GetMyGuildInfo()) change(*guild);
  });
}

// Each kind of query fills its own list, so a search doesn't replace the ranking or the
// recommendations.
template <class Request>
Reply<> FetchGuildList(Request request, GuildList list) {
  return AskWithoutAlert(std::move(request),
                         [list](const auto& answer) { Guilds().SetGuildInfos(list, answer.Guilds); });
}

// Leaves it to `keep` where the record goes: FetchListedGuild updates an entry of a list,
// FetchOwnGuild replaces the player's own guild.
template <class Keep>
Reply<> FetchGuild(std::string guid, Keep keep) {
  QueryGuildInfoRequest request;
  request.GUID = std::move(guid);
  return AskWithoutAlert(request, [keep](const QueryGuildInfoResponse& answer) { keep(answer.GuildInfo); });
}

// OnProfilesNeeded takes a list of friends, so temporary ones are made that contain only the user
// id. They aren't added to the player's friends.
void LoadPortraits(const std::vector<Proto_UserBrief>& players) {
  FriendState::FriendList list;
  for (const Proto_UserBrief& player : players)
    list.emplace_back(std::make_shared<FriendState::Friend>())->UserId = player.UserID;
  Friends().OnProfilesNeeded(list);
}

template <class Request>
Request MakeRequestForPlayer(std::int64_t userId) {
  Request request;
  request.UserID = userId;
  return request;
}

// Null if no guild is stored or its level has no row. A result that isn't null therefore proves
// that GetMyGuildInfo is set, which GetDonationRange relies on.
RowPtr<GuildTables::GuildLevel> OwnGuildRules() {
  const auto& guild = Guilds().GetMyGuildInfo();
  return guild ? GuildRows().GetGuildLevel(guild->GetLevel()) : nullptr;
}

}  // namespace

Reply<> FetchRankedGuilds(std::int32_t from, std::int32_t to) {
  QueryGuildsInRankingRangeRequest request;
  request.From = from;
  request.To = to;
  return FetchGuildList(request, GuildList::RankingOrder);
}

Reply<> FetchRecommendedGuilds() { return FetchGuildList(QueryJoinableGuildRequest(), GuildList::Recommended); }

Reply<> SearchGuilds(std::string keyword) {
  QueryGuildKeywordSearchRequest request;
  request.Keyword = std::move(keyword);
  return FetchGuildList(request, GuildList::Searched);
}

Reply<> FetchListedGuild(GuildList list, std::string guid) {
  return FetchGuild(std::move(guid), [list](const Proto_GuildInfo& record) {
    if (const auto guild = Guilds().GetGuildInfo(list, record.GUID)) guild->SetDetailInfo(record);
  });
}

Reply<bool> JoinGuild(std::string guid) {
  JoinGuildRequest request;
  request.GuildGUID = std::move(guid);
  return AskWithoutAlert(request, [](const JoinGuildResponse& answer) {
    // An empty id means that the application now waits for the guild master. HasRequestedGuildJoin
    // then makes IsGuildApplicationCheckDue ask for regular checks.
    const bool hasJoined = !answer.JoinedGuildGUID.empty();
    if (hasJoined)
      GuildMembership::Instance().Join(answer.JoinedGuildGUID, false);
    else
      Self().HasRequestedGuildJoin = true;
    return hasJoined;
  });
}

bool IsGuildApplicationCheckDue() {
  // The application is checked again only when the last check is stale, which keeps the client
  // from asking the server constantly.
  return !Self().HasJoinedGuild && Self().HasRequestedGuildJoin && GuildState::IsStale(Self().LastGuildJoinCheckTime);
}

// Sends the same request as CheckGuildApplication but only handles the loss of a guild. It calls
// Ask directly, because AskWithoutAlert would show the wait sign.
Reply<> CheckGuildMembership() {
  return Ask(QueryJoinedGuildRequest(), {.OfferRetry = false, .ShowAlert = false},
             [](const QueryJoinedGuildResponse& answer) {
               if (answer.GuildID.empty() && Self().HasJoinedGuild) GuildMembership::Instance().ClearGuild();
             });
}

Reply<> CheckGuildApplication() {
  return AskWithoutAlert(QueryJoinedGuildRequest(), [](const QueryJoinedGuildResponse& answer) {
    // Still no guild, so the time of this check is noted and the next one is put off. Otherwise
    // the master has accepted the player, who joins as an ordinary member; only CreateGuild passes
    // true to Join.
    if (answer.GuildID.empty())
      Self().LastGuildJoinCheckTime = Timer::GetUnixTime();
    else
      GuildMembership::Instance().Join(answer.GuildID, false);
  });
}

Reply<bool> IsGuildNameFree(std::string name) {
  QueryGuildNameSearchRequest request;
  request.Name = std::move(name);
  // The name is free if the search finds no guild with it.
  return AskWithoutAlert(request, [](const QueryGuildNameSearchResponse& answer) { return answer.Guilds.empty(); });
}

Reply<> CreateGuild(std::string name, std::string description, bool isOpen) {
  if (const Verdict verdict = CanCreateGuild(); !verdict) return LogAndRefuse(verdict);
  CreateGuildRequest request;
  request.Name = std::move(name);
  request.Description = std::move(description);
  request.Open = isOpen;
  return AskWithoutAlert(request, [](const CreateGuildResponse& answer) {
    // The gold is taken only once the guild exists, so a refusal costs nothing.
    Self().DecreaseGoods(Currency::Gold, GuildRows().GetGuildCreation()->GetPrice());
    GuildMembership::Instance().Join(answer.CreatedGuildGUID, true);
  });
}

bool IsGuildAtWar() {
  const auto& guild = Guilds().GetMyGuildInfo();
  // Season 0 stands for no war. Without a stored guild the answer is false too.
  return guild && guild->GetGuildWarSeasonId() != 0;
}

Reply<> LeaveGuild() {
  if (IsGuildAtWar()) return LogAndRefuse();
  return AskWithoutAlert(LeaveGuildRequest(), [](const auto&) { GuildMembership::Instance().Leave(); });
}

Reply<> FetchOwnGuild() {
  if (!Self().HasJoinedGuild) return LogAndRefuse();
  const auto keep = [](const Proto_GuildInfo& record) {
    // The player may have left or changed guilds while the request was under way. A late answer
    // about the former guild must not overwrite the current one.
    if (!Self().HasJoinedGuild || record.GUID != Self().GuildGUID) return;
    Guilds().SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(record));
    // The server's record decides who is master, so this also corrects the flag after the
    // leadership has changed hands.
    Self().IsGuildMaster = record.GuildMaster == Self().MemberId;
    GuildMembership::Instance().RememberGuildName(record.Name);
  };
  // This query names the guild by its id, so a dissolved guild shows up as NOT_FOUND.
  // AskWithoutAlert already handles NOT_A_MEMBER.
  return HandleLostGuild(FetchGuild(Self().GuildGUID, keep), NetworkResultCode::NOT_FOUND);
}

Reply<> FetchGuildMembers() {
  QueryGuildMembersRequest request;
  request.GUID = Self().GuildGUID;
  return AskWithoutAlert(request, [](const QueryGuildMembersResponse& answer) {
    LoadPortraits(answer.GuildMembers);
    Guilds().SetMyGuildMembers(answer.GuildMembers);
  });
}

Reply<> FetchGuildMissions() {
  return AskWithoutAlert(RefreshGuildMissionProgressRequest(), [](const RefreshGuildMissionProgressResponse& answer) {
    Guilds().SetGuildQuests(answer.MissionsInProgress);
  });
}

// Works out what the player may donate now from the guild's level, its free room and the player's
// gold. Without rules the default range of 0 to 0 allows nothing.
DonationRange GetDonationRange() {
  const auto rules = OwnGuildRules();
  if (!rules) return {};
  // Limits the value before the cast, which could otherwise make it negative: 3,000,000,000
  // becomes 2,147,483,647, not -1,294,967,296.
  const auto narrow = [](std::uint64_t amount) {
    return static_cast<std::int32_t>(std::min<std::uint64_t>(amount, std::numeric_limits<std::int32_t>::max()));
  };
  const std::uint64_t stars = Guilds().GetMyGuildInfo()->GetGuildStar();
  // The numbers are unsigned, so a plain subtraction would wrap round if the guild had more stars
  // than its level allows. With a maximum of 1000 and 1200 stars, this gives 1200 - 1200 = 0.
  const std::uint64_t room = std::max(rules->GetGuildStarMax(), stars) - stars;
  const auto gold = static_cast<std::uint64_t>(Self().Gold());
  // Room is compared directly with gold, so one gold counts as one star. With room for 500, 300
  // gold and a limit of 1000, the most is 300.
  const std::int32_t most = narrow(std::min({room, gold, std::uint64_t{rules->GetGoldDonationMax()}}));
  const std::int32_t unit = narrow(rules->GetGoldDonationToContributionPointUnit());
  // Min is lowered to Max where needed, so the range is never reversed: a minimum of 400 with at
  // most 300 gives 300 to 300. Unit is at least 1, so that it can be used as a divisor.
  return {.Min = std::min(narrow(rules->GetGoldDonationMin()), most), .Max = most, .Unit = std::max(unit, 1)};
}

Reply<> Donate(std::int32_t gold) {
  if (const Verdict verdict = CanDonate(gold); !verdict) return LogAndRefuse(verdict);
  GuildDonationRequest request;
  request.Amount = gold;
  return AskWithoutAlert(request, [gold](const GuildDonationResponse& answer) {
    // The amount is captured from the call, because it is the sum that was asked for. A negative
    // Total in the answer leaves the stored stars as they are.
    Self().DecreaseGoods(Currency::Gold, gold);
    // Store the guild's new number of stars, because it limits the next donation.
    if (const auto& guild = Guilds().GetMyGuildInfo(); guild && answer.Total >= 0)
      guild->SetGuildStar(static_cast<std::uint64_t>(answer.Total));
  });
}

Reply<> CompleteGuildMission(std::int32_t missionId) {
  if (const Verdict verdict = CanCompleteGuildMission(missionId); !verdict) return LogAndRefuse(verdict);
  CompleteGuildMissionRequest request;
  request.MissionId = missionId;
  request.Time = Timer::Now();
  return AskWithoutAlert(request, [](const CompleteGuildMissionResponse& answer) {
    // Uses the id from the answer, so the mission marked as completed is the one the server has
    // confirmed.
    Guilds().CompleteGuildQuest(answer.MissionId);
    PlayerRecords().OnMailArrived();  // the server may also send boxes of earlier missions
  });
}

Reply<std::vector<GuildState::GuildMemberInfo>> FetchGuildApplicants() {
  using Applicant = GuildState::GuildMemberInfo;
  return AskWithoutAlert(QueryGuildAppliedMembersRequest(), [](const QueryGuildAppliedMembersResponse& answer) {
    LoadPortraits(answer.AppliedUsers);
    std::vector<Applicant> applicants;
    // Keeps the first record of each player: ids 7, 9, 7 give 7, 9. Each record is compared with
    // all those kept so far, which suits short lists only.
    for (const Proto_UserBrief& record : answer.AppliedUsers)
      if (std::ranges::count(applicants, record.UserID, &Applicant::GetId) == 0) applicants.emplace_back(record);
    return applicants;
  });
}

Reply<> AcceptGuildApplicant(std::int64_t userId) {
  return AskWithoutAlert(MakeRequestForPlayer<AcceptGuildMemberRequest>(userId),
                         [](const auto&) { Guilds().SetMyGuildUpdateTime(0); });  // the stored member list is outdated
}

Reply<> RefuseGuildApplicant(std::int64_t userId) {
  return AskWithoutAlert(MakeRequestForPlayer<DenyGuildApplicationRequest>(userId));
}

Reply<> SetGuildFreeJoin(bool isFreeJoin) {
  const auto note = [isFreeJoin](GuildState::GuildInfo& guild) { guild.SetFreeJoin(isFreeJoin); };
  // Opening and closing are separate requests without a parameter, so the new value is known only
  // from the captured `isFreeJoin`.
  return isFreeJoin ? ChangeOwnGuild(OpenGuildRequest(), note) : ChangeOwnGuild(CloseGuildRequest(), note);
}

Reply<> ChangeGuildNotice(std::string notice) {
  ChangeGuildMessageRequest request;
  // Copied rather than moved, because the callback below needs the text again once the server has
  // accepted it.
  request.Message = notice;
  return ChangeOwnGuild(request, [notice](GuildState::GuildInfo& guild) { guild.SetNotice(notice); });
}

Reply<> ChangeGuildExplanation(std::string explanation) {
  ChangeGuildDescriptionRequest request;
  request.Description = explanation;
  return ChangeOwnGuild(request, [explanation](GuildState::GuildInfo& guild) { guild.SetExplanation(explanation); });
}

Reply<> LevelUpGuild() {
  if (const Verdict verdict = CanLevelUpGuild(); !verdict) return LogAndRefuse(verdict);
  // The new level isn't read from the answer but worked out here: level 4 becomes 5, with its
  // experience starting from 0. OwnGuildRules uses the new level from then on, which changes the
  // donation range.
  return ChangeOwnGuild(LevelUpGuildRequest(), [](GuildState::GuildInfo& guild) {
    guild.SetLevel(guild.GetLevel() + 1);
    guild.SetGuildExp(0);
  });
}

Reply<> ExpelGuildMember(std::int64_t userId) {
  // Refused locally during a war season, just as in LeaveGuild.
  if (IsGuildAtWar()) return LogAndRefuse();
  // The member is removed from the stored list, so the list needn't be fetched again.
  return AskWithoutAlert(MakeRequestForPlayer<ExpelGuildMemberRequest>(userId),
                         [userId](const auto&) { Guilds().RemoveMember(userId); });
}

Reply<> ChangeGuildMaster(std::int64_t userId) {
  // Takes the master's rights from the player at once; FetchOwnGuild later sets the same flag from
  // the guild's record.
  return AskWithoutAlert(MakeRequestForPlayer<ChangeGuildMasterRequest>(userId),
                         [](const auto&) { Self().IsGuildMaster = false; });
}

Reply<> DismissGuild() {
  // Ends with Leave, as LeaveGuild does, because the player gives up the guild on purpose.
  // ClearGuild is for a guild that was lost without the player's doing.
  return AskWithoutAlert(DismissGuildRequest(), [](const auto&) { GuildMembership::Instance().Leave(); });
}

Reply<> PurchaseOutpost() { return AskWithoutAlert(PurchaseOutpostRequest()); }

// Sector and location together identify the post, which is why RemoveFromOutpost needs no user id.
Reply<> AssignToOutpost(std::int32_t sector, std::int32_t location, std::int64_t userId) {
  auto request = MakeRequestForPlayer<AssignUserToOutpostRequest>(userId);
  request.SectorID = sector;
  request.LocationID = location;
  return AskWithoutAlert(request);
}

Reply<> RemoveFromOutpost(std::int32_t sector, std::int32_t location) {
  RetractUserFromOutpostRequest request;
  request.SectorID = sector;
  request.LocationID = location;
  return AskWithoutAlert(request);
}

// Sends neither a post nor a user id, so the server must know where the player is assigned.
Reply<> LeaveOutpost() { return AskWithoutAlert(RetreatFromAssignedOutpostRequest()); }

}  // namespace talvora::Actions
