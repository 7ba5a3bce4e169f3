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

// Returns all friendships. Adds the game's characters as friends if this is the player's first call.
Friendships& FriendshipsOf(ActingPlayer& player);

// How many of the player's friends from a social network play the game. Updated when the client lists them. Rewards for
// invitations depend on it.
struct Acquaintances final : StoredFields<Acquaintances> {
  static constexpr const char* Name = "acquaintances";
  std::int32_t Count = 0;
  auto Fields() { return std::tie(Count); }
};

// What a player can do once a day for each neighbour: send a gem or friend points, or catch a piggy in the neighbour's
// village. The player and the neighbour can both get a reward.
using Gift = SocialLog::Kind;
RowPtr<PlayerTables::SocialAction> RulesOf(Gift gift);
std::int32_t CountGiftsLeft(ActingPlayer& player, Gift gift);  // today, for all neighbours together

// Sends a reward by mail. Use it if the receiver's client can't credit the reward immediately.
void MailReward(ActingPlayer& sender, std::int64_t receiver, const Rewards::Reward& present);

// Removes the player's friendships, gifts and posts. Call when a player deletes their progress.
void DeleteSocialData(Session& session);

// A player or one of the game's characters, as seen by the acting player.
class Neighbour {
 public:
  // Refuses unknown ids, and players who have deleted their progress.
  Neighbour(ActingPlayer& player, std::int64_t id);
  // Returns the neighbours with these ids, in the same order. Leaves out players who have deleted their progress.
  static std::vector<Neighbour> FindByIds(ActingPlayer& player, std::span<const std::int64_t> ids);
  static std::vector<Neighbour> OtherPlayers(ActingPlayer& player);
  static std::vector<Neighbour> Characters(ActingPlayer& player);

  std::int64_t Id() const { return profile_.UserID; }
  const Proto_FriendBase& Profile() const { return profile_; }
  bool IsCharacter() const { return record_ == nullptr; }
  bool IsFriend() const { return friendships_->IsFriend(player_->Session.MemberId, Id()); }
  Friendships::Status Status() const { return friendships_->StatusOf(player_->Session.MemberId, Id()); }
  std::int32_t FriendshipExp() const { return friendships_->ExpOf(player_->Session.MemberId, Id()); }
  std::string GuildName() const;  // empty if the neighbour has no guild
  // Returns a copy of the neighbour's data. For a game character without stored data, returns a new player's data, with
  // all buildings unlocked.
  PlayerRecord CopyRecord(const SampleWorld& content) const;

  // Returns an entry for lists of Proto_Friend or Proto_ThanksFriend.
  template <class Entry = Proto_Friend>
  Entry MakeListEntry() const {
    Entry entry;
    entry.UserID = Id();
    entry.Name = profile_.Name;
    entry.LastLogin = profile_.LastLogin;
    entry.Level = profile_.Level;
    entry.PlayerIcon = profile_.PlayerIcon;
    entry.FriendShipExp = FriendshipExp();
    entry.IsCanReceiveFP = !HasReceivedToday(Gift::FriendPoint);
    entry.IsCanSendGem = CanReceive(Gift::Gem);
    entry.EachOtherStatus = static_cast<std::int32_t>(Status());
    return entry;
  }

  bool HasReceivedToday(Gift gift) const { return log_->HasDone(gift, player_->Session.MemberId, Id()); }
  bool CanReceive(Gift gift) const { return !Obstacle(gift); }
  // Returns how often the neighbour has received this gift today. If the neighbour is one of the game's characters,
  // only gifts from this player count.
  std::int32_t CountReceived(Gift gift) const;
  // Refuses if CanReceive is false. Returns the giver's reward, which the caller must grant.
  Rewards::Reward Give(Gift gift) const;

 private:
  std::optional<NetworkResultCode> Obstacle(Gift gift) const;

  ActingPlayer* player_;
  Friendships* friendships_;
  SocialLog* log_;
  const PlayerRecord* record_ = nullptr;
  Proto_FriendBase profile_;
};

}  // namespace talvora
