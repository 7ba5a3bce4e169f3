#pragma once

#include <optional>
#include <span>
#include <vector>

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/records/Players.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "peers/player/Friendships.hpp"
#include "peers/player/SocialLog.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {

class SampleWorld;

// The friendships, in which the player has begun with the game's characters as his friends.
Friendships& FriendshipsOf(ActingPlayer& player);

// How many of those whom a player knows from a social network played when he last asked.
struct Acquaintances final : StoredFields<Acquaintances> {
  static constexpr const char* Name = "acquaintances";
  std::int32_t Count = 0;
  auto Fields() { return std::tie(Count); }
};

// A gem, a caught piggy or friend points: each can be given to one neighbour once a day.
using Favour = SocialLog::Kind;
Record<PlayerTables::SocialAction> RulesOf(Favour favour);
std::int32_t FavoursLeft(ActingPlayer& player, Favour favour);  // for today

// A mail for somebody whose client doesn't hear of the reward in the answer under way.
void SendPresent(ActingPlayer& sender, std::int64_t receiver, const Rewards::Reward& present);

// For a player who leaves the game: he is nobody's friend any more, and his gifts and posts go with him.
void ForgetNeighbour(Session& session);

// A player or a character of the game, as the acting player sees him.
class Neighbour {
 public:
  // Refuses somebody whom nobody knows, and who has left the game.
  Neighbour(ActingPlayer& player, std::int64_t id);
  // Those of them who are there, in their order.
  static std::vector<Neighbour> Among(ActingPlayer& player, std::span<const std::int64_t> ids);
  static std::vector<Neighbour> OtherPlayers(ActingPlayer& player);
  static std::vector<Neighbour> Characters(ActingPlayer& player);

  std::int64_t Id() const { return profile_.UserID; }
  const Proto_FriendBase& Profile() const { return profile_; }
  bool IsCharacter() const { return record_ == nullptr; }
  bool IsFriend() const { return friendships_->IsFriend(player_->In.MemberId, Id()); }
  Friendships::Status Status() const { return friendships_->StatusOf(player_->In.MemberId, Id()); }
  std::int32_t FriendshipExp() const { return friendships_->ExpOf(player_->In.MemberId, Id()); }
  std::string GuildName() const;  // empty for none
  // A copy of all that he has. A character for whom nobody has built lives as a new player does, with everything awake.
  PlayerRecord Belongings(const SampleWorld& content) const;

  // For lists with Proto_Friend or Proto_ThanksFriend.
  template <class Entry = Proto_Friend>
  Entry Describe() const {
    Entry entry;
    entry.UserID = Id();
    entry.Name = profile_.Name;
    entry.LastLogin = profile_.LastLogin;
    entry.Level = profile_.Level;
    entry.PlayerIcon = profile_.PlayerIcon;
    entry.FriendShipExp = FriendshipExp();
    entry.IsCanReceiveFP = !HasGot(Favour::FriendPoint);
    entry.IsCanSendGem = MayGet(Favour::Gem);
    entry.EachOtherStatus = static_cast<std::int32_t>(Status());
    return entry;
  }

  bool HasGot(Favour favour) const { return log_->HasDone(favour, player_->In.MemberId, Id()); }  // today
  bool MayGet(Favour favour) const { return !Obstacle(favour); }
  // What he has got today, from anybody. Each player has the characters to himself.
  std::int32_t CountReceived(Favour favour) const;
  // Refuses what may not be. Returns what the player has earned by it, which is for the caller to hand over.
  Rewards::Reward Give(Favour favour) const;

 private:
  std::optional<NetworkResultCode> Obstacle(Favour favour) const;

  ActingPlayer* player_;
  Friendships* friendships_;
  SocialLog* log_;
  const PlayerRecord* record_ = nullptr;
  Proto_FriendBase profile_;
};

}  // namespace talvora
