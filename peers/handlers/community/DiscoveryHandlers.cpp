/*
 * Answers requests that help a player to find others: recommendations, a search by name, friends
 * from a social network, and players to thank for gifts. Each handler goes through neighbours or
 * logged deeds, keeps those that fit, and copies their profiles or list entries to the answer. The
 * first two sort before they cut the list, so that the cut removes the least suitable entries. The
 * social network list also leaves its size in the player's saved state.
 */
#include <algorithm>
#include <map>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendDiscovery.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

// Limits the recommendations and the search by name, but not the other two lists.
constexpr std::size_t MaxListed = 20;

// Recommends the game's characters and players near this player's level, except for those who are friends already. The
// latest login comes first.
void RecommendFriends(ActingPlayer& player, const QueryRecommendFriendListRequest&,
                      QueryRecommendFriendListResponse& answer) {
  const auto settings = PlayerRows().PlayerSettings();
  // Characters are recommended whatever their level is.
  for (const Neighbour& character : Neighbour::Characters(player))
    if (!character.IsFriend()) answer.Friends.push_back(character.Profile());
  for (const Neighbour& other : Neighbour::OtherPlayers(player)) {
    // Negative if the other player's level is lower. With a player at level 20,
    // RecomUserLevelMinus = 5 and RecomUserLevelPlus = 10, levels 15 to 30 are near, both ends
    // included.
    const std::int32_t ahead = other.Profile().Level - player.Level();
    const bool isNear = ahead >= -settings->RecomUserLevelMinus && ahead <= settings->RecomUserLevelPlus;
    if (isNear && !other.IsFriend()) answer.Friends.push_back(other.Profile());
  }
  // Equal login times keep their order, so characters stay ahead of players.
  std::ranges::stable_sort(answer.Friends, std::greater{}, &Proto_FriendBase::LastLogin);
  // The minimum keeps resize() from filling up a short list with empty entries.
  answer.Friends.resize(std::min(answer.Friends.size(), MaxListed));
}

// Lists the shortest names first, so that an exact match isn't cut off at the end of the list.
void FindPlayersByName(ActingPlayer& player, const QueryFriendKeywordSearchRequest& request,
                       QueryFriendKeywordSearchResponse& answer) {
  answer.Keyword = request.Keyword;
  for (const Neighbour& other : Neighbour::OtherPlayers(player))
    if (NameContains(other.Profile().Name, request.Keyword)) answer.Friends.push_back(other.Profile());
  // If "Ann" and "Annabel" both match, "Ann" comes first. Names of equal length keep the order in
  // which they were found.
  std::ranges::stable_sort(answer.Friends, {}, [](const Proto_FriendBase& found) { return found.Name.size(); });
  answer.Friends.resize(std::min(answer.Friends.size(), MaxListed));
}

// Leaves out guests, because they have no account at a social network.
void ListSocialNetworkFriends(ActingPlayer& player, const QueryIDPRecommendFriendListRequest& request,
                              QueryIDPRecommendFriendListResponse& answer,
                              const std::function<bool(std::int64_t)>& hasLinkedAccount) {
  for (const Neighbour& other : Neighbour::OtherPlayers(player)) {
    // Checked first, so that the account lookup runs only for players whom the client has named.
    const bool isNamed = std::ranges::count(request.UserIDs, other.Id()) > 0;
    if (isNamed && hasLinkedAccount(other.Id())) answer.Friends.push_back(other.Profile());
  }
  // Replaces the earlier count, even with zero, instead of adding to it.
  player.Session.State<Acquaintances>().Count = static_cast<std::int32_t>(answer.Friends.size());
}

void ListFriendsToThank(ActingPlayer& player, const QueryThanksFriendListRequest&,
                        QueryThanksFriendListResponse& answer) {
  // Each kind of gift has its own bit, so that one number can tell the client about several kinds.
  // A gem and friend points from the same giver make 1 | 4 = 5, and a second gem changes nothing.
  static const std::map<Gift, std::int32_t> bits{{Gift::Gem, 1}, {Gift::Piggy, 2}, {Gift::FriendPoint, 4}};
  // Has one entry for each giver, so nobody is listed twice however many gifts they sent.
  std::map<std::int64_t, std::int32_t> actions;
  for (const SocialLog::Deed& deed : SocialLog::GetCurrent(player.Session).GetRecentDeeds())
    if (deed.To == player.Session.MemberId && bits.contains(deed.What)) actions[deed.From] |= bits.at(deed.What);
  for (const auto& [giver, action] : actions)
    answer.Friends.emplace_back(Neighbour(player, giver).MakeListEntry<Proto_ThanksFriend>()).Action = action;
}

}  // namespace

void AddDiscoveryHandlers(PlayerHandlers& handlers, const std::function<bool(std::int64_t)>& hasLinkedAccount) {
  handlers.On<QueryRecommendFriendListRequest>(RecommendFriends);
  handlers.On<QueryFriendKeywordSearchRequest>(FindPlayersByName);
  // Keeps its own copy of `hasLinkedAccount`, because the handler runs after this function has
  // returned.
  handlers.On<QueryIDPRecommendFriendListRequest>([=](ActingPlayer& player, const auto& request, auto& answer) {
    ListSocialNetworkFriends(player, request, answer, hasLinkedAccount);
  });
  handlers.On<QueryThanksFriendListRequest>(ListFriendsToThank);
}

}  // namespace talvora
