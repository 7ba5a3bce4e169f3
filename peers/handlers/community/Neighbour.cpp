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

// The error codes that tell the client which limit of a gift was reached.
struct LimitCodes {
  NetworkResultCode DoneAlready, NoneLeft, HasEnough;
};

LimitCodes CodesOf(Favour gift) {
  if (gift == Favour::Gem) return {DUPLICATE_REQUEST, TOO_MANY_REQUEST, MAX_REACHED};
  if (gift == Favour::FriendPoint) return {METHOD_NOT_ALLOWED, MAX_REACHED, TOO_MANY_REQUEST};
  return {REQUEST_OUT_OF_SEQUENCE, REQUEST_OUT_OF_SEQUENCE, REQUEST_OUT_OF_SEQUENCE};
}

struct FavourRewards {
  Rewards::Reward Own, Other;
};

FavourRewards RewardsOf(const PlayerTables::SocialAction& row, const Neighbour& neighbour) {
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
  Friendships& friendships = player.In.SharedState<Friendships>();
  if (friendships.Welcome(player.In.MemberId))
    for (const auto& [id, row] : DungeonRows().NpcFriends()) friendships.Add(player.In.MemberId, id);
  return friendships;
}

RowPtr<PlayerTables::SocialAction> RulesOf(Favour gift) {
  const PlayerTables::SocialAction::ActionType type{static_cast<std::int32_t>(gift)};
  return OrRefuse(PlayerRows().GetSocialActionData(type), "no such social action");
}

std::int32_t FavoursLeft(ActingPlayer& player, Favour gift) {
  return std::max(RulesOf(gift)->GiveLimitDaily - SocialLog::Of(player.In).CountGiven(gift, player.In.MemberId), 0);
}

void SendPresent(ActingPlayer& sender, std::int64_t receiver, const Rewards::Reward& present) {
  if (present.RewardType == RewardType::None) return;
  Session& session = sender.In;
  auto kind = present.RewardType == RewardType::FriendPoint ? Mailbox::Kind::FriendPoint : Mailbox::Kind::Gift;
  if (receiver == session.MemberId) kind = Mailbox::Kind::Bonus;
  session.StateOf<Mailbox>(receiver).Deliver(kind, present, session.Now, session.State<Account>().Nickname);
}

void ForgetNeighbour(Session& session) {
  session.SharedState<Friendships>().Forget(session.MemberId);
  SocialLog::Of(session).Forget(session.MemberId);
  for (const std::int64_t owner : session.MembersWith<Board>()) {
    std::erase_if(session.StateOf<Board>(owner).Data.BoardList,
                  [&](const Proto_Board& post) { return post.UserID == session.MemberId; });
  }
}

Neighbour::Neighbour(ActingPlayer& player, std::int64_t id)
    : player_(&player), friendships_(&FriendshipsOf(player)), log_(&SocialLog::Of(player.In)) {
  profile_.UserID = id;
  if (const auto character = DungeonRows().GetNpcFriend(id)) {
    profile_.Name = character->Name;
    profile_.Level = character->Level;
    profile_.LastLogin = player.In.Now;
    return;
  }
  const auto* account = player.In.FindStateOf<Account>(id);
  if (!account) throw Refusal(NOT_A_MEMBER, "no such player");
  record_ = player.In.FindStateOf<PlayerRecord>(id);
  if (!record_ || record_->IsNew()) throw Refusal(OBJECT_LOCKED, "the player has left the game");
  profile_.Name = account->Nickname;
  profile_.Level = record_->User.Level;
  profile_.LastLogin = account->LastLogin;
  profile_.PlayerIcon = record_->User.PlayerIcon;
}

std::vector<Neighbour> Neighbour::Among(ActingPlayer& player, std::span<const std::int64_t> ids) {
  std::vector<Neighbour> neighbours;
  for (const std::int64_t id : ids) {
    const auto* record = player.In.FindStateOf<PlayerRecord>(id);
    if ((record && !record->IsNew()) || DungeonRows().IsNpcFriend(id)) neighbours.emplace_back(player, id);
  }
  return neighbours;
}

std::vector<Neighbour> Neighbour::OtherPlayers(ActingPlayer& player) {
  std::vector<std::int64_t> members = player.In.MembersWith<PlayerRecord>();
  std::erase(members, player.In.MemberId);
  return Among(player, members);
}

std::vector<Neighbour> Neighbour::Characters(ActingPlayer& player) {
  std::vector<Neighbour> characters;
  for (const auto& [id, row] : DungeonRows().NpcFriends()) characters.emplace_back(player, id);
  return characters;
}

std::string Neighbour::GuildName() const {
  const Guild* guild = player_->In.SharedState<GuildRegister>().FindOf(Id());
  return guild ? guild->Name : "";
}

PlayerRecord Neighbour::Belongings(const SampleWorld& content) const {
  if (record_) return *record_;
  if (const auto& home = player_->In.StateOf<CharacterRecord>(Id()); !home.IsNew()) return home;
  PlayerRecord record;
  ActingPlayer character(player_->In, record, player_->Dice);
  StartNewPlayer(character, content);
  for (Proto_Building& building : record.Village.BuildingList)
    building.Status = Number(ActingPlayer::BuildingStatus::Normal);
  return record;
}

std::int32_t Neighbour::CountReceived(Favour gift) const {
  return IsCharacter() ? HasGot(gift) : static_cast<std::int32_t>(log_->Received(gift, Id()).size());
}

std::optional<NetworkResultCode> Neighbour::Obstacle(Favour gift) const {
  if (!IsFriend() && gift != Favour::Piggy) return NOT_A_FRIEND;
  if (HasGot(gift)) return CodesOf(gift).DoneAlready;
  if (FavoursLeft(*player_, gift) == 0) return CodesOf(gift).NoneLeft;
  if (CountReceived(gift) >= RulesOf(gift)->ReceiveLimitDaily) return CodesOf(gift).HasEnough;
  return {};
}

Rewards::Reward Neighbour::Give(Favour gift) const {
  if (const auto code = Obstacle(gift)) throw Refusal(*code);
  const std::int64_t giver = player_->In.MemberId;
  log_->Note(gift, giver, Id());
  const auto settings = PlayerRows().PlayerSettings();
  if (gift == Favour::Gem)
    friendships_->Grow(giver, Id(), settings->FriendshipGemSendSelf, settings->FriendshipGemSendFriend);
  if (gift == Favour::FriendPoint)
    friendships_->Grow(giver, Id(), settings->FriendshipFPSendSelf, settings->FriendshipFPSendFriend);

  const FavourRewards rewards = RewardsOf(*RulesOf(gift), *this);
  // A gem isn't sent by mail, since it waits in the neighbour's nest.
  if (gift != Favour::Gem && !IsCharacter()) SendPresent(*player_, Id(), rewards.Other);
  return rewards.Own;
}

}  // namespace talvora
