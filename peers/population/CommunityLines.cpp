#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/population/Lines.hpp"

namespace talvora {
namespace {

std::int64_t MemberNamed(ActingPlayer& player, Words& words) {
  const std::string name = words.Text();
  for (const std::int64_t member : player.In.MembersWith<Account>())
    if (member != player.In.MemberId && player.In.StateOf<Account>(member).Nickname == name) return member;
  throw std::invalid_argument("there is no other player " + name);
}

void As(ActingPlayer& player, std::int64_t member, const std::function<void(ActingPlayer&)>& act) {
  Session session = player.In.Of(member);
  ActingPlayer other(session, session.State<PlayerRecord>(), player.Dice);
  act(other);
}

void AddFriends(ActingPlayer& player, Words& words) {
  Friendships& friendships = FriendshipsOf(player);
  while (!words.AtEnd()) friendships.MakeMutual(player.In.MemberId, MemberNamed(player, words));
  const auto limits = PlayerRows().GetPlayerLevel(player.Level());
  Require(std::ssize(friendships.FriendsOf(player.In.MemberId)) <= limits->FriendMax,
          "the player's level allows fewer friends");
}

void AddAskers(ActingPlayer& player, Words& words) {
  Friendships& friendships = FriendshipsOf(player);
  while (!words.AtEnd()) {
    const std::int64_t asker = MemberNamed(player, words);
    Require(!friendships.IsFriend(asker, player.In.MemberId), "the players are already friends");
    friendships.Add(asker, player.In.MemberId);
    friendships.SetAsked(asker, player.In.MemberId, true);
  }
}

void AddGifts(ActingPlayer& player, Words& words) {
  while (!words.AtEnd()) {
    As(player, MemberNamed(player, words), [&](ActingPlayer& giver) {
      // This giver may have reached the daily limit with gifts to other prepared players.
      if (FavoursLeft(giver, Favour::Gem) > 0) Neighbour(giver, player.In.MemberId).Give(Favour::Gem);
    });
  }
}

void AddPost(ActingPlayer& player, Words& words) {
  As(player, MemberNamed(player, words),
     [&](ActingPlayer& writer) { player.In.State<Board>().Post(writer, Board::PostType::Normal, words.Text()); });
}

void JoinGuild(ActingPlayer& player, Words& words) {
  GuildRegister& guilds = player.In.SharedState<GuildRegister>();
  guilds.Forget(player.In.MemberId);
  if (words.Takes("none")) return;
  const std::string name = words.Text();
  const auto ranked = guilds.ByRank();
  const auto found = std::ranges::find(ranked, name, &Guild::Name);
  if (found == ranked.end()) throw std::invalid_argument("there is no such guild");
  Guild& guild = guilds.Get((*found)->Id);
  // If the guild is full, removes the member who joined first, but not the master.
  if (guild.IsFull()) guild.Remove(*std::ranges::find_if(guild.Members, [&](auto id) { return id != guild.Master; }));
  guilds.Admit(guild, player.In.MemberId);
}

}  // namespace

const Lines& CommunityLines() {
  static const Lines lines{
      {"friend", AddFriends}, {"asker", AddAskers}, {"gift", AddGifts}, {"post", AddPost}, {"guild", JoinGuild}};
  return lines;
}

}  // namespace talvora
