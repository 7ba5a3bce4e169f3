/*
 * Presents another player or a game character to the acting player, and decides whether a gift to
 * that neighbour is allowed and what both sides get. The Neighbour constructor resolves the id,
 * and a null record_ marks a character from then on. Give() first asks Obstacle(), then logs the
 * gift, raises the friendship experience, mails the neighbour's reward and returns the giver's.
 * Friendships and the social log are session-wide state, so a gift by one player affects the
 * limits that others see.
 */
#include "peers/handlers/community/Neighbour.hpp"

#include <algorithm>

#include "client/masterdata/tables/DungeonTables.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/Mailbox.hpp"
#include "peers/player/NewPlayer.hpp"

namespace talvora {
namespace {

using enum NetworkResultCode;

// The error codes that tell the client why a gift is refused.
struct LimitCodes {
  // DoneAlready: the giver has already given this to the neighbour today. NoneLeft: the giver's
  // own daily limit is used up. HasEnough: the neighbour's daily limit is reached.
  NetworkResultCode DoneAlready, NoneLeft, HasEnough;
};

// The same code has different meanings for different gifts. MAX_REACHED means HasEnough for a gem,
// but NoneLeft for friend points. Don't merge the rows.
LimitCodes LimitCodesOf(Gift gift) {
  if (gift == Gift::Gem) return {DUPLICATE_REQUEST, TOO_MANY_REQUEST, MAX_REACHED};
  if (gift == Gift::FriendPoint) return {METHOD_NOT_ALLOWED, MAX_REACHED, TOO_MANY_REQUEST};
  return {REQUEST_OUT_OF_SEQUENCE, REQUEST_OUT_OF_SEQUENCE, REQUEST_OUT_OF_SEQUENCE};
}

struct GiftRewards {
  // Own goes to the giver, Other to the neighbour.
  Rewards::Reward Own, Other;
};

// Picks one of three column sets: BF if the status is Mutual, F for other friends, NF for
// neighbours who aren't friends. In Give(), the NF set is reached only for a piggy, because
// Obstacle() refuses the other gifts to non-friends.
GiftRewards RewardsOf(const PlayerTables::SocialAction& row, const Neighbour& neighbour) {
  if (neighbour.Status() == Friendships::Status::Mutual) {
    return {{RewardType{row.RewardSelfTypeBF}, row.RewardSelfIdBF, row.RewardSelfCountBF},
            {RewardType{row.RewardOtherTypeBF}, row.RewardOtherIdBF, row.RewardOtherCountBF}};
  }
  if (neighbour.IsFriend()) {
    return {{RewardType{row.RewardSelfTypeF}, row.RewardSelfIdF, row.RewardSelfCountF},
            {RewardType{row.RewardOtherTypeF}, row.RewardOtherIdF, row.RewardOtherCountF}};
  }
  return {{RewardType{row.RewardSelfTypeNF}, row.RewardSelfIdNF, row.RewardSelfCountNF},
          {RewardType{row.RewardOtherTypeNF}, row.RewardOtherIdNF, row.RewardOtherCountNF}};
}

}  // namespace

Friendships& FriendshipsOf(ActingPlayer& player) {
  Friendships& friendships = player.Session.SharedState<Friendships>();
  // The check also sets the mark, so the characters aren't added again on later calls. Neighbour's
  // constructor gets its friendships here, which means that the characters are in place before a
  // gift is checked.
  if (friendships.MarkWelcomed(player.Session.MemberId))
    for (const auto& [id, row] : DungeonRows().NpcFriends()) friendships.Add(player.Session.MemberId, id);
  return friendships;
}

// Converts by number, so the values of Gift and ActionType must stay aligned.
RowPtr<PlayerTables::SocialAction> RulesOf(Gift gift) {
  const PlayerTables::SocialAction::ActionType type{static_cast<std::int32_t>(gift)};
  return RequireRow(PlayerRows().GetSocialActionData(type), "no such social action");
}

std::int32_t CountGiftsLeft(ActingPlayer& player, Gift gift) {
  // The lower bound matters because Obstacle() compares the result with exactly 0. With a limit of
  // 5 and 7 gifts given, the difference is -2, which would otherwise pass as gifts left.
  return std::max(
      RulesOf(gift)->GiveLimitDaily - SocialLog::GetCurrent(player.Session).CountGiven(gift, player.Session.MemberId),
      0);
}

void MailReward(ActingPlayer& sender, std::int64_t receiver, const Rewards::Reward& present) {
  // Table rows can have no reward for one side. No empty mail is sent then.
  if (present.RewardType == RewardType::None) return;
  Session& session = sender.Session;
  auto kind = present.RewardType == RewardType::FriendPoint ? Mailbox::Kind::FriendPoint : Mailbox::Kind::Gift;
  // Comes last because it overrides the kind chosen above: mail to oneself is a Bonus, even if it
  // contains friend points.
  if (receiver == session.MemberId) kind = Mailbox::Kind::Bonus;
  session.StateOf<Mailbox>(receiver).Deliver(kind, present, session.Now, session.State<Account>().Nickname);
}

void DeleteSocialData(Session& session) {
  session.SharedState<Friendships>().RemovePlayer(session.MemberId);
  SocialLog::GetCurrent(session).RemovePlayer(session.MemberId);
  // The player's posts are stored on the boards of their recipients, so each stored board has to
  // be searched.
  for (const std::int64_t owner : session.FindMembersWithState<Board>()) {
    std::erase_if(session.StateOf<Board>(owner).Data.BoardList,
                  [&](const Proto_Board& post) { return post.UserID == session.MemberId; });
  }
}

Neighbour::Neighbour(ActingPlayer& player, std::int64_t id)
    : player_(&player), friendships_(&FriendshipsOf(player)), log_(&SocialLog::GetCurrent(player.Session)) {
  profile_.UserID = id;
  // Characters are looked up first, since they need no account. Returning here leaves record_
  // null, which is what IsCharacter() tests. Their last login is the current time, so they appear
  // to have just been online.
  if (const auto character = DungeonRows().GetNpcFriend(id)) {
    profile_.Name = character->Name;
    profile_.Level = character->Level;
    profile_.LastLogin = player.Session.Now;
    return;
  }
  const auto* account = player.Session.FindStateOf<Account>(id);
  if (!account) throw Refusal(NOT_A_MEMBER, "no such player");
  record_ = player.Session.FindStateOf<PlayerRecord>(id);
  // After this check, record_ is set for the rest of the object's life, and it points to the
  // stored record, not to a copy.
  if (!record_ || record_->IsNew()) throw Refusal(OBJECT_LOCKED, "the player has left the game");
  profile_.Name = account->Nickname;
  profile_.Level = record_->User.Level;
  profile_.LastLogin = account->LastLogin;
  profile_.PlayerIcon = record_->User.PlayerIcon;
}

// Tests the record in the same way as the constructor, which would throw and so lose the whole
// list because of one deleted player. Unknown ids are skipped too.
std::vector<Neighbour> Neighbour::FindByIds(ActingPlayer& player, std::span<const std::int64_t> ids) {
  std::vector<Neighbour> neighbours;
  for (const std::int64_t id : ids) {
    const auto* record = player.Session.FindStateOf<PlayerRecord>(id);
    if ((record && !record->IsNew()) || DungeonRows().IsNpcFriend(id)) neighbours.emplace_back(player, id);
  }
  return neighbours;
}

std::vector<Neighbour> Neighbour::OtherPlayers(ActingPlayer& player) {
  std::vector<std::int64_t> members = player.Session.FindMembersWithState<PlayerRecord>();
  std::erase(members, player.Session.MemberId);
  return FindByIds(player, members);
}

std::vector<Neighbour> Neighbour::Characters(ActingPlayer& player) {
  std::vector<Neighbour> characters;
  for (const auto& [id, row] : DungeonRows().NpcFriends()) characters.emplace_back(player, id);
  return characters;
}

std::string Neighbour::GuildName() const {
  const Guild* guild = player_->Session.SharedState<GuildRegister>().FindByMember(Id());
  return guild ? guild->Name : "";
}

// Tries three sources in order: the player's record, the stored record of a character, and a newly
// built one. The last isn't stored here, so it is built again on the next call.
PlayerRecord Neighbour::CopyRecord(const SampleWorld& content) const {
  if (record_) return *record_;
  if (const auto& home = player_->Session.StateOf<CharacterRecord>(Id()); !home.IsNew()) return home;
  PlayerRecord record;
  // SetUpNewPlayer() needs an ActingPlayer. This one wraps the local record, so that the setup
  // fills the copy and not the acting player's own record.
  ActingPlayer character(player_->Session, record, player_->Dice);
  SetUpNewPlayer(character, content);
  for (Proto_Building& building : record.Village.BuildingList)
    building.Status = ToNumber(ActingPlayer::BuildingStatus::Normal);
  return record;
}

std::int32_t Neighbour::CountReceived(Gift gift) const {
  // For a character this is 0 or 1, so gifts from other players don't use up its limit.
  return IsCharacter() ? HasReceivedToday(gift) : log_->CountReceived(gift, Id());
}

// Returns the code for the first rule that fails, or nothing if the gift is allowed. The order
// decides which code the client gets: a gift that was already given reports DoneAlready even if
// the giver also has none left.
std::optional<NetworkResultCode> Neighbour::Obstacle(Gift gift) const {
  if (!IsFriend() && gift != Gift::Piggy) return NOT_A_FRIEND;
  if (HasReceivedToday(gift)) return LimitCodesOf(gift).DoneAlready;
  if (CountGiftsLeft(*player_, gift) == 0) return LimitCodesOf(gift).NoneLeft;
  if (CountReceived(gift) >= RulesOf(gift)->ReceiveLimitDaily) return LimitCodesOf(gift).HasEnough;
  return {};
}

Rewards::Reward Neighbour::Give(Gift gift) const {
  if (const auto code = Obstacle(gift)) throw Refusal(*code);
  const std::int64_t giver = player_->Session.MemberId;
  // From here on, HasReceivedToday() is true for this pair, so a second gift of the same kind is
  // refused. The entry also counts towards the daily limits of the giver and the neighbour.
  log_->AddDeed(gift, giver, Id());
  const auto settings = PlayerRows().PlayerSettings();
  // The giver's and the neighbour's amounts come from separate settings. A piggy adds no
  // friendship experience.
  if (gift == Gift::Gem)
    friendships_->AddExp(giver, Id(), settings->FriendshipGemSendSelf, settings->FriendshipGemSendFriend);
  if (gift == Gift::FriendPoint)
    friendships_->AddExp(giver, Id(), settings->FriendshipFPSendSelf, settings->FriendshipFPSendFriend);

  const GiftRewards rewards = RewardsOf(*RulesOf(gift), *this);
  // Don't mail gems, because the neighbour collects them from a nest in the village.
  if (gift != Gift::Gem && !IsCharacter()) MailReward(*player_, Id(), rewards.Other);
  return rewards.Own;
}

}  // namespace talvora
