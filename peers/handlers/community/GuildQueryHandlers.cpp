#include <algorithm>

#include "client/protocol/messages/community/GuildQueries.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

constexpr std::size_t LongestList = 100;

// Fills in the fields that list entries and the detailed information have in common.
template <class Summary>
void Summarize(const Guild& guild, std::int32_t rank, Summary& summary) {
  summary.GUID = guild.Id;
  summary.Name = summary.ExactName = guild.Name;
  summary.Level = guild.Level;
  summary.MemberCount = static_cast<std::int32_t>(guild.Members.size());
  summary.Rank = rank;
  summary.Open = guild.IsOpen;
}

// Returns the matching guilds, sorted by rank.
std::vector<Proto_GuildBrief> GuildsWhere(ActingPlayer& player,
                                          const std::function<bool(const Guild&, std::int32_t rank)>& fits) {
  std::vector<Proto_GuildBrief> list;
  for (std::int32_t rank = 0; const Guild* guild : player.In.SharedState<GuildRegister>().ByRank()) {
    if (fits(*guild, ++rank) && list.size() < LongestList) Summarize(*guild, rank, list.emplace_back());
  }
  return list;
}

std::vector<Proto_UserBrief> Briefs(Session& session, const std::vector<std::int64_t>& members) {
  std::vector<Proto_UserBrief> briefs;
  for (const std::int64_t member : members) {
    const Account& account = session.StateOf<Account>(member);
    Proto_UserBrief& brief = briefs.emplace_back();
    brief.UserID = member;
    brief.Name = brief.ExactName = account.Nickname;
    brief.Level = session.StateOf<PlayerRecord>(member).User.Level;
    brief.LastLogin = static_cast<std::int32_t>(account.LastLogin);
    if (const Guild* guild = session.SharedState<GuildRegister>().FindOf(member)) brief.GuildID = guild->Id;
  }
  return briefs;
}

void AnswerInfo(ActingPlayer& player, const QueryGuildInfoRequest& request, QueryGuildInfoResponse& answer) {
  GuildRegister& guilds = player.In.SharedState<GuildRegister>();
  const Guild& guild = guilds.Get(request.GUID);
  const auto ranked = guilds.ByRank();
  Proto_GuildInfo& info = answer.GuildInfo;
  Summarize(guild, static_cast<std::int32_t>(std::ranges::find(ranked, &guild) - ranked.begin()) + 1, info);
  info.Description = guild.Description;
  info.Message = guild.Notice;
  info.GuildMaster = guild.Master;
  info.GuildMasterLevel = player.In.StateOf<PlayerRecord>(guild.Master).User.Level;
  info.GuildMasterName = player.In.StateOf<Account>(guild.Master).Nickname;
  info.Gold = guild.Stars;
  info.Exp = guild.Exp;
}

void AnswerMembers(ActingPlayer& player, const QueryGuildMembersRequest& request, QueryGuildMembersResponse& answer) {
  const Guild& guild = GuildOfMember(player.In);
  if (guild.Id != request.GUID) throw Refusal(NetworkResultCode::NOT_A_MEMBER, "the player isn't in this guild");
  answer.GUID = guild.Id;
  answer.GuildMembers = Briefs(player.In, guild.Members);
}

// Recommends guilds that aren't full, starting with those that the player can join without applying.
void RecommendGuilds(ActingPlayer& player, const QueryJoinableGuildRequest&, QueryJoinableGuildResponse& answer) {
  answer.Guilds = GuildsWhere(player, [&](const Guild& guild, std::int32_t) {
    return !guild.IsFull() && !guild.HasMember(player.In.MemberId);
  });
  std::ranges::stable_partition(answer.Guilds, &Proto_GuildBrief::Open);
}

void AnswerRanks(ActingPlayer& player, const QueryGuildsInRankingRangeRequest& request,
                 QueryGuildsInRankingRangeResponse& answer) {
  answer.From = request.From;
  answer.To = request.To;
  answer.Guilds =
      GuildsWhere(player, [&](const Guild&, std::int32_t rank) { return rank >= request.From && rank <= request.To; });
}

void SearchGuilds(ActingPlayer& player, const QueryGuildKeywordSearchRequest& request,
                  QueryGuildKeywordSearchResponse& answer) {
  answer.Keyword = request.Keyword;
  answer.Guilds =
      GuildsWhere(player, [&](const Guild& guild, std::int32_t) { return NameContains(guild.Name, request.Keyword); });
}

void CheckName(ActingPlayer& player, const QueryGuildNameSearchRequest& request, QueryGuildNameSearchResponse& answer) {
  answer.Guilds =
      GuildsWhere(player, [&](const Guild& guild, std::int32_t) { return IsSameName(guild.Name, request.Name); });
}

}  // namespace

void AddGuildQueryHandlers(PlayerHandlers& handlers) {
  handlers.On<QueryGuildInfoRequest>(AnswerInfo);
  handlers.On<QueryGuildMembersRequest>(AnswerMembers);
  handlers.On<QueryJoinableGuildRequest>(RecommendGuilds);
  handlers.On<QueryGuildsInRankingRangeRequest>(AnswerRanks);
  handlers.On<QueryGuildKeywordSearchRequest>(SearchGuilds);
  handlers.On<QueryGuildNameSearchRequest>(CheckName);
  handlers.On<QueryGuildAppliedMembersRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    answer.AppliedUsers = Briefs(player.In, GuildOfMaster(player.In).Applicants);
  });
  handlers.On<QueryJoinedGuildRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    if (const Guild* guild = player.In.SharedState<GuildRegister>().FindOf(player.In.MemberId))
      answer.GuildID = guild->Id;
  });
  handlers.On<QueryExistenceOfPendingGuildApplicationRequest>([](ActingPlayer& player, const auto&, auto& answer) {
    answer.Exist = player.In.SharedState<GuildRegister>().HasApplied(player.In.MemberId);
  });
}

}  // namespace talvora
