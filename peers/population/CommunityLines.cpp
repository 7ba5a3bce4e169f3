/*
 * Carries out the lines that tie a player to others: friends, requests, gifts, posts and guilds.
 * Other players are named by nickname, so they must have their account and name before such a line
 * runs. Where the other player is the one who acts, RunAs performs the action with that player's
 * own session and record.
 */
#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/population/Lines.hpp"

namespace talvora {
namespace {

// Skips the player, so that a line cannot name its own player as the other side. If several
// members share the nickname, the first one found is taken.
std::int64_t FindMemberByName(ActingPlayer& player, Words& words) {
  const std::string name = words.Text();
  for (const std::int64_t member : player.Session.FindMembersWithState<Account>())
    if (member != player.Session.MemberId && player.Session.StateOf<Account>(member).Nickname == name) return member;
  throw std::invalid_argument("there is no other player " + name);
}

// The session and the acting player exist only during the call, so `act` must not keep a reference
// to them. The dice are shared with the original player.
void RunAs(ActingPlayer& player, std::int64_t member, const std::function<void(ActingPlayer&)>& act) {
  Session session = player.Session.ForMember(member);
  ActingPlayer other(session, session.State<PlayerRecord>(), player.Dice);
  act(other);
}

void AddFriends(ActingPlayer& player, Words& words) {
  Friendships& friendships = FriendshipsOf(player);
  while (!words.AtEnd()) friendships.MakeMutual(player.Session.MemberId, FindMemberByName(player, words));
  const auto limits = PlayerRows().GetPlayerLevel(player.Level());
  // Checked after adding, so that friends from earlier lines count towards the limit too.
  Require(std::ssize(friendships.FriendsOf(player.Session.MemberId)) <= limits->FriendMax,
          "the player's level allows fewer friends");
}

void AddBestFriendRequests(ActingPlayer& player, Words& words) {
  Friendships& friendships = FriendshipsOf(player);
  while (!words.AtEnd()) {
    const std::int64_t asker = FindMemberByName(player, words);
    Require(!friendships.IsFriend(asker, player.Session.MemberId), "the players are already friends");
    // Only the direction from the asker to the player is added; the request is then set on that
    // entry.
    friendships.Add(asker, player.Session.MemberId);
    friendships.SetMutualRequest(asker, player.Session.MemberId, true);
  }
}

void AddGifts(ActingPlayer& player, Words& words) {
  while (!words.AtEnd()) {
    RunAs(player, FindMemberByName(player, words), [&](ActingPlayer& giver) {
      // The giver may already have reached today's limit with gifts to other players.
      if (CountGiftsLeft(giver, Gift::Gem) > 0) Neighbour(giver, player.Session.MemberId).Give(Gift::Gem);
    });
  }
}

void AddPost(ActingPlayer& player, Words& words) {
  RunAs(player, FindMemberByName(player, words), [&](ActingPlayer& writer) {
    // The name has already been read as an argument of RunAs, so the next words are the text.
    player.Session.State<Board>().Post(writer, Board::PostType::Normal, words.Text());
  });
}

void JoinGuild(ActingPlayer& player, Words& words) {
  GuildRegister& guilds = player.Session.SharedState<GuildRegister>();
  // Leaves the old guild before anything else. This is all that "none" needs, and it also frees
  // the player's own place if the same guild is joined again.
  guilds.RemovePlayer(player.Session.MemberId);
  if (words.SkipIf("none")) return;
  const std::string name = words.Text();
  const auto ranked = guilds.GetGuildsByRank();
  const auto found = std::ranges::find(ranked, name, &Guild::Name);
  if (found == ranked.end()) throw std::invalid_argument("there is no such guild");
  // The ranking serves only to find the id by name; the changes are made to the guild in the
  // register.
  Guild& guild = guilds.Get((*found)->Id);
  // If the guild is full, removes the member who joined first, but not the master.
  if (guild.IsFull()) guild.Remove(*std::ranges::find_if(guild.Members, [&](auto id) { return id != guild.Master; }));
  guilds.AddMember(guild, player.Session.MemberId);
}

}  // namespace

const Lines& CommunityCommands() {
  static const Lines lines{{"friend", AddFriends},
                           {"asker", AddBestFriendRequests},
                           {"gift", AddGifts},
                           {"post", AddPost},
                           {"guild", JoinGuild}};
  return lines;
}

}  // namespace talvora
