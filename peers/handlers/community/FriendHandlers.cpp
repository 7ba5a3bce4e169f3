/*
 * Manages friend lists, requests for mutual friendship, and the exchange of friend points. A
 * friendship has a status for each direction, so the order of the two members in a call matters.
 * Add creates the player's side; Ask then marks it as a request, which the player can withdraw and
 * the other player can accept or decline. The handlers check everything they can refuse before
 * they change a friendship. Removals are also logged as deeds, from which the number still allowed
 * is worked out.
 */
#include <algorithm>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/community/FriendCarts.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/state/rules/checks/Social.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"

namespace talvora {
namespace {

using enum NetworkResultCode;
using Status = Friendships::Status;

// The limits on friends, followers and removals all come from this row, so each of them depends on
// a level.
RowPtr<PlayerTables::PlayerLevel> GetPlayerLevelRow(std::int32_t level) {
  return RequireRow(PlayerRows().GetPlayerLevel(level), "no such level");
}

// Subtracts the Parting deeds, which Remove logs, from the limit for the player's level. With a
// limit of 5, two deeds leave 3. Six deeds leave 0, not -1, which matters because Remove compares
// the result with 0.
std::int32_t CountFriendRemovalsLeft(ActingPlayer& player) {
  const std::int32_t done =
      SocialLog::GetCurrent(player.Session).CountGiven(SocialLog::Kind::Parting, player.Session.MemberId);
  return std::max(GetPlayerLevelRow(player.Level())->FriendDeleteLimitDaily - done, 0);
}

void CheckFriend(ActingPlayer& player, std::int64_t other) {
  if (!FriendshipsOf(player).IsFriend(player.Session.MemberId, other)) throw Refusal(NOT_A_FRIEND);
}

// Refuses if the member's friend list is full. `level` is the member's level, which determines the limit.
void CheckRoomForFriend(const Friendships& friendships, std::int64_t member, std::int32_t level, std::int64_t other) {
  // Somebody who is already on the list takes up no new place, so a full list doesn't matter then.
  // Otherwise, with FriendMax = 50, a member with 49 friends passes and one with 50 is refused.
  if (!friendships.IsFriend(member, other) &&
      std::ssize(friendships.FriendsOf(member)) >= GetPlayerLevelRow(level)->FriendMax)
    throw Refusal(MAX_REACHED, "the friend list is full");
}

std::vector<Proto_Friend> MakeFriendEntries(ActingPlayer& player, const std::vector<std::int64_t>& ids) {
  std::vector<Proto_Friend> entries;
  for (const Neighbour& neighbour : Neighbour::FindByIds(player, ids)) entries.push_back(neighbour.MakeListEntry());
  return entries;
}

void ListFriends(ActingPlayer& player, const QueryFriendListRequest& request, QueryFriendListResponse& answer) {
  const Friendships& friendships = FriendshipsOf(player);
  const std::int64_t self = player.Session.MemberId;
  // A UserID of 0 means the player's own list, as does the player's own ID. For somebody else,
  // only `Friends` is filled in, because requests and remaining gifts are the player's own
  // business.
  if (request.UserID != 0 && request.UserID != self) {
    // Only the lists of friends can be viewed.
    CheckFriend(player, request.UserID);
    answer.Friends = MakeFriendEntries(player, friendships.FriendsOf(request.UserID));
    return;
  }
  answer.Friends = MakeFriendEntries(player, friendships.FriendsOf(self));
  std::vector<std::int64_t> waiting = friendships.FollowersOf(self);
  // Followers include players who haven't asked for anything. Only those whose own side has the
  // status Asked are waiting for a reply.
  std::erase_if(waiting, [&](std::int64_t follower) { return friendships.StatusOf(follower, self) != Status::Asked; });
  answer.WaitFriends = MakeFriendEntries(player, waiting);
  answer.TodayGemCount = CountGiftsLeft(player, Gift::Gem);
  answer.TodayPiggyCount = CountGiftsLeft(player, Gift::Piggy);
  answer.TodayFPCount = CountGiftsLeft(player, Gift::FriendPoint);
  answer.TodayDelFriendCount = CountFriendRemovalsLeft(player);
}

void Add(ActingPlayer& player, const AddFriendRequest& request, AddFriendResponse& answer) {
  if (request.UserID == player.Session.MemberId) throw Refusal(INVALID_PARAMETER, "players can't befriend themselves");
  const Neighbour other(player, request.UserID);
  // Refuses before the limits are checked, so a repeated request is reported as a duplicate even
  // if a limit has been reached too.
  if (other.IsFriend()) throw Refusal(DUPLICATE_REQUEST);
  Friendships& friendships = FriendshipsOf(player);
  Require(Actions::CanAddFriend());
  // The limit comes from the other player's level, not from this player's. Characters can have
  // followers without limit. With FollowerMax = 100, the hundredth follower is still accepted and
  // the next one is refused.
  if (!other.IsCharacter() &&
      std::ssize(friendships.FollowersOf(other.Id())) >= GetPlayerLevelRow(other.Profile().Level)->FollowerMax) {
    throw Refusal(MAX_REACHED, "the other player has too many followers");
  }
  friendships.Add(player.Session.MemberId, other.Id());
  player.Count(ActingPlayer::ActionTypes::FriendCount_All, -1);
  answer.Friend = other.MakeListEntry();
}

void Remove(ActingPlayer& player, const RemoveFriendRequest& request, RemoveFriendResponse& answer) {
  CheckFriend(player, request.UserID);
  if (CountFriendRemovalsLeft(player) == 0) throw Refusal(MAX_REACHED);
  // This entry is what CountFriendRemovalsLeft counts. Without it, removals would be unlimited.
  SocialLog::GetCurrent(player.Session).AddDeed(SocialLog::Kind::Parting, player.Session.MemberId, request.UserID);
  FriendshipsOf(player).Remove(player.Session.MemberId, request.UserID);
  answer.UserID = request.UserID;
}

void Ask(ActingPlayer& player, const EachOtherFriendRequest& request, EachOtherFriendResponse& answer) {
  CheckFriend(player, request.UserID);
  const Neighbour other(player, request.UserID);
  if (other.IsCharacter()) throw Refusal(INVALID_OBJECT_TYPE, "characters can't become mutual friends");
  Friendships& friendships = FriendshipsOf(player);
  const std::int64_t self = player.Session.MemberId;
  // Both directions must be OneSided. This rules out a second request, a request to somebody who
  // is already waiting for this player's reply, and one between mutual friends.
  if (other.Status() != Status::OneSided || friendships.StatusOf(other.Id(), self) != Status::OneSided)
    throw Refusal(DUPLICATE_REQUEST, "one of the players has already asked");
  // Checks the other player's list, with the limit for that player's level, because agreement
  // would need a place there. Accept checks the list of the player who agrees again, because it
  // can fill up in the meantime.
  CheckRoomForFriend(friendships, other.Id(), other.Profile().Level, self);
  // Withdraw and Decline take this mark back with `false`.
  friendships.SetMutualRequest(self, other.Id(), true);
  answer.UserID = other.Id();
}

void Withdraw(ActingPlayer& player, const EachOtherFriendCancelRequest& request,
              EachOtherFriendCancelResponse& answer) {
  Friendships& friendships = FriendshipsOf(player);
  const Status status = friendships.StatusOf(player.Session.MemberId, request.UserID);
  // Tested separately so that the client can tell an accepted request from one that never existed.
  if (status == Status::Mutual) throw Refusal(INVALID_PARAMETER, "the other player has already agreed");
  if (status != Status::Asked) throw Refusal(INVALID_OBJECT_STATE, "the player hasn't asked");
  friendships.SetMutualRequest(player.Session.MemberId, request.UserID, false);
  answer.UserID = request.UserID;
}

void Accept(ActingPlayer& player, const EachOtherFriendAcceptRequest& request, EachOtherFriendAcceptResponse& answer) {
  Friendships& friendships = FriendshipsOf(player);
  const std::int64_t self = player.Session.MemberId;
  // Looks at the asker's side of the friendship, so the asker comes first. Decline does the same,
  // while Withdraw starts from the player's own side.
  if (friendships.StatusOf(request.UserID, self) != Status::Asked)
    throw Refusal(INVALID_PARAMETER, "the other player hasn't asked");
  CheckRoomForFriend(friendships, self, player.Level(), request.UserID);
  friendships.MakeMutual(self, request.UserID);
  // Created after the change, so that the entry is made from the new state.
  answer.Friend = Neighbour(player, request.UserID).MakeListEntry();
}

// Leaves `answer.Friend` empty. It could contain the next friend request, but the client already has all of them.
void Decline(ActingPlayer& player, const EachOtherFriendDenyRequest& request, EachOtherFriendDenyResponse& answer) {
  Friendships& friendships = FriendshipsOf(player);
  if (friendships.StatusOf(request.UserID, player.Session.MemberId) != Status::Asked)
    throw Refusal(INVALID_OBJECT_STATE, "the other player hasn't asked");
  // Clears the request on the asker's side. This affects only the request and doesn't call Remove,
  // so it uses up none of the daily removals.
  friendships.SetMutualRequest(request.UserID, player.Session.MemberId, false);
  answer.UserID = request.UserID;
}

// Sends the reward by mail, because the client ignores this answer.
void ExchangeFriendPoint(ActingPlayer& player, const GetFriendPointRequest& request, GetFriendPointResponse& answer) {
  MailReward(player, player.Session.MemberId, Neighbour(player, request.UserID).Give(Gift::FriendPoint));
  answer.UserID = request.UserID;
  answer.FriendPoint = player.Record.User.FriendPoint;
}

// Credits friend points immediately, because the client takes the new total from this answer.
void ExchangeFriendPointAtCart(ActingPlayer& player, const RandomFriendGetFriendPointRequest& request,
                               RandomFriendGetFriendPointResponse& answer) {
  // Give determines the kind of reward, which needn't be friend points. The branches below
  // therefore test it.
  const Rewards::Reward earned = Neighbour(player, request.UserID).Give(Gift::FriendPoint);
  if (earned.RewardType == RewardType::FriendPoint)
    player.Reward(earned);
  else
    MailReward(player, player.Session.MemberId, earned);
  answer.UserID = request.UserID;
  // Must be read after the reward has been credited, or the client would show the old total.
  answer.FriendPoint = player.Record.User.FriendPoint;
}

}  // namespace

void AddFriendHandlers(PlayerHandlers& handlers) {
  handlers.On<QueryFriendListRequest>(ListFriends);
  handlers.On<AddFriendRequest>(Add);
  handlers.On<RemoveFriendRequest>(Remove);
  // These four requests are the steps towards a mutual friendship. The first two come from the
  // player who asks, the last two from the one who is asked.
  handlers.On<EachOtherFriendRequest>(Ask);
  handlers.On<EachOtherFriendCancelRequest>(Withdraw);
  handlers.On<EachOtherFriendAcceptRequest>(Accept);
  handlers.On<EachOtherFriendDenyRequest>(Decline);
  handlers.On<GetFriendPointRequest>(ExchangeFriendPoint);
  handlers.On<RandomFriendGetFriendPointRequest>(ExchangeFriendPointAtCart);
}

}  // namespace talvora
