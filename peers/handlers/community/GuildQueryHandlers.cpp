/*
 * Answers questions about guilds without changing them. Lists are made by FindGuilds, which goes
 * through the register by rank and keeps the guilds that fit the caller's condition; Summarize
 * then fills in each entry. Ranks are counted from the order of the register at each request.
 * Descriptions of people are put together from their own account, player record and guild. Lists
 * of members and applicants are restricted to the guild's members and its master.
 */
#include <algorithm>

#include "client/protocol/messages/community/GuildQueries.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

// Limits each list that FindGuilds makes, but not lists of members or applicants.
constexpr std::size_t LongestList = 100;

// Fills in the fields that list entries and the detailed information have in common.
template <class Summary>
void Summarize(const Guild& guild, std::int32_t rank, Summary& summary) {
  summary.GUID = guild.Id;
  summary.Name = summary.ExactName = guild.Name;
  summary.Level = guild.Level;
  summary.MemberCount = static_cast<std::int32_t>(guild.Members.size());
  // Comes from the caller, because the rank is a position among all guilds.
  summary.Rank = rank;
  summary.Open = guild.IsOpen;
}

// Returns the matching guilds, sorted by rank.
std::vector<Proto_GuildBrief> FindGuilds(ActingPlayer& player,
                                         const std::function<bool(const Guild&, std::int32_t rank)>& fits) {
  std::vector<Proto_GuildBrief> list;
  // The rank grows with each guild, whether it fits or not. If only the second and the fifth guild
  // fit, they are listed with ranks 2 and 5, not 1 and 2.
  for (std::int32_t rank = 0; const Guild* guild : player.Session.SharedState<GuildRegister>().GetGuildsByRank()) {
    if (fits(*guild, ++rank) && list.size() < LongestList) Summarize(*guild, rank, list.emplace_back());
  }
  return list;
}

// Keeps the order of `members`. It serves both members and applicants.
std::vector<Proto_UserBrief> MakeUserBriefs(Session& session, const std::vector<std::int64_t>& members) {
  std::vector<Proto_UserBrief> briefs;
  for (const std::int64_t member : members) {
    const Account& account = session.StateOf<Account>(member);
    Proto_UserBrief& brief = briefs.emplace_back();
    brief.UserID = member;
    brief.Name = brief.ExactName = account.Nickname;
    brief.Level = session.StateOf<PlayerRecord>(member).User.Level;
    brief.LastLogin = static_cast<std::int32_t>(account.LastLogin);
    // Looked up for each person, because applicants needn't be in a guild. Their GuildID then
    // keeps its default value.
    if (const Guild* guild = session.SharedState<GuildRegister>().FindByMember(member)) brief.GuildID = guild->Id;
  }
  return briefs;
}

void GetGuildInfo(ActingPlayer& player, const QueryGuildInfoRequest& request, QueryGuildInfoResponse& answer) {
  GuildRegister& guilds = player.Session.SharedState<GuildRegister>();
  // Any guild can be looked up here, not just the player's own.
  const Guild& guild = guilds.Get(request.GUID);
  // Kept in a variable, because the search and the subtraction below need iterators of the same
  // list.
  const auto ranked = guilds.GetGuildsByRank();
  Proto_GuildInfo& info = answer.GuildInfo;
  // Finds the guild by its address, so the register must return pointers to the same objects in
  // both calls. The position counts from 0 and the rank from 1: the third guild has position 2 and
  // rank 3.
  Summarize(guild, static_cast<std::int32_t>(std::ranges::find(ranked, &guild) - ranked.begin()) + 1, info);
  info.Description = guild.Description;
  info.Message = guild.Notice;
  info.GuildMaster = guild.Master;
  info.GuildMasterLevel = player.Session.StateOf<PlayerRecord>(guild.Master).User.Level;
  info.GuildMasterName = player.Session.StateOf<Account>(guild.Master).Nickname;
  // The client's `Gold` is the guild's stars, which donations and missions increase.
  info.Gold = guild.Stars;
  // The client expects no more than the next level requires. The rest counts after the level-up.
  info.Exp = std::min(guild.Exp, static_cast<std::int64_t>(guild.GetLevelRow()->GetLevelUpExp()));
}

void ListGuildMembers(ActingPlayer& player, const QueryGuildMembersRequest& request,
                      QueryGuildMembersResponse& answer) {
  const Guild& guild = RequireGuild(player.Session);
  // The client names the guild, but only the player's own one is accepted. Others are refused, not
  // answered with an empty list.
  if (guild.Id != request.GUID) throw Refusal(NetworkResultCode::NOT_A_MEMBER, "the player isn't in this guild");
  answer.GUID = guild.Id;
  answer.GuildMembers = MakeUserBriefs(player.Session, guild.Members);
}

// Recommends guilds that aren't full, starting with those that the player can join without applying.
void RecommendGuilds(ActingPlayer& player, const QueryJoinableGuildRequest&, QueryJoinableGuildResponse& answer) {
  answer.Guilds = FindGuilds(player, [&](const Guild& guild, std::int32_t) {
    // A player who is already in a guild still gets recommendations, just without that guild.
    return !guild.IsFull() && !guild.HasMember(player.Session.MemberId);
  });
  // Moves the open guilds to the front. Both groups stay sorted by rank, because the partition is
  // stable.
  std::ranges::stable_partition(answer.Guilds, &Proto_GuildBrief::Open);
}

void ListGuildsByRank(ActingPlayer& player, const QueryGuildsInRankingRangeRequest& request,
                      QueryGuildsInRankingRangeResponse& answer) {
  answer.From = request.From;
  answer.To = request.To;
  // Both ends are included, so From = 11 and To = 20 give up to ten guilds. From a range of 1 to
  // 500, only the first 100 are returned.
  answer.Guilds =
      FindGuilds(player, [&](const Guild&, std::int32_t rank) { return rank >= request.From && rank <= request.To; });
}

void SearchGuilds(ActingPlayer& player, const QueryGuildKeywordSearchRequest& request,
                  QueryGuildKeywordSearchResponse& answer) {
  answer.Keyword = request.Keyword;
  // Matches parts of names, while FindGuildsByName needs the whole name.
  answer.Guilds =
      FindGuilds(player, [&](const Guild& guild, std::int32_t) { return NameContains(guild.Name, request.Keyword); });
}

void FindGuildsByName(ActingPlayer& player, const QueryGuildNameSearchRequest& request,
                      QueryGuildNameSearchResponse& answer) {
  answer.Guilds =
      FindGuilds(player, [&](const Guild& guild, std::int32_t) { return IsSameName(guild.Name, request.Name); });
}

}  // namespace

void AddGuildQueryHandlers(PlayerHandlers& handlers) {
  handlers.On<QueryGuildInfoRequest>(GetGuildInfo);
  handlers.On<QueryGuildMembersRequest>(ListGuildMembers);
  handlers.On<QueryJoinableGuildRequest>(RecommendGuilds);
  handlers.On<QueryGuildsInRankingRangeRequest>(ListGuildsByRank);
  handlers.On<QueryGuildKeywordSearchRequest>(SearchGuilds);
  handlers.On<QueryGuildNameSearchRequest>(FindGuildsByName);
  handlers.On<QueryGuildAppliedMembersRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    // The role is checked before any applicant is looked up, so other members get a refusal.
    answer.AppliedUsers = MakeUserBriefs(player.Session, RequireGuildAsMaster(player.Session).Applicants);
  });
  handlers.On<QueryJoinedGuildRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    // A player without a guild gets an answer with the default GuildID, not a refusal.
    if (const Guild* guild = player.Session.SharedState<GuildRegister>().FindByMember(player.Session.MemberId))
      answer.GuildID = guild->Id;
  });
  handlers.On<QueryExistenceOfPendingGuildApplicationRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    answer.Exist = player.Session.SharedState<GuildRegister>().HasApplied(player.Session.MemberId);
  });
}

}  // namespace talvora
