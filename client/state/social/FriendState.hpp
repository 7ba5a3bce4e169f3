#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "engine/base/Masked.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct FriendTownDecoDataResponse;
struct Proto_Friend;
struct Proto_FriendBase;
struct Proto_ThanksFriend;
struct QueryFriendListResponse;
struct QueryTownRecvGemListResponse;
struct RandomFriendCreateResponse;

// The player's friends, the gifts that they exchange, and the village of the friend whom the player is visiting.
class FriendState {
 public:
  class Friend {
   public:
    enum class EachOtherStatus : std::int32_t { NotEachOther = 0, EachOtherFriend = 1, FriendRequest = 2 };
    // What the friend has done for the player. Values can be combined.
    enum class ActionType : std::int32_t { None = 0, SendGem = 1, Piggy = 2, FP = 4, Stamp = 8 };

    Friend() = default;
    explicit Friend(const Proto_Friend& record);
    explicit Friend(const Proto_FriendBase& record);
    explicit Friend(const Proto_ThanksFriend& record);

    std::int64_t UserId = 0;
    std::string IdpNo, IdpName;  // account and name on a social network; empty for friends from the game
    std::string Name;
    std::int64_t LastLogin = 0;  // Unix seconds
    std::int32_t Level = 1;
    std::int32_t PlayerIcon = 0;
    std::int32_t FriendShipExp = 0;
    bool IsCanSendGem = false;
    EachOtherStatus EachOther = EachOtherStatus::NotEachOther;
    ActionType Action = ActionType::None;
    bool IsWaitFriend = false;  // has sent a request that the player hasn't answered

    std::string GetName() const;  // the name to display
    bool HasFlagAction(ActionType actionType) const;
    // True if the player can still give this friend points today.
    bool IsCanReceive() const;
    void OnReceiveFriendPoint();

   private:
    std::optional<std::chrono::sys_days> receivedOn_;  // the day on which the friend last received points
  };
  using FriendPtr = std::shared_ptr<Friend>;
  using FriendList = std::vector<FriendPtr>;

  // Another player's cart that is crossing the world map.
  struct FriendCart {
    Masked<std::int32_t> CartId;          // row id; 0 if there is no cart
    Masked<std::int64_t> CartCreateTime;  // when it appears, in Unix seconds
    Masked<std::int32_t> DriverUnitId, DriverUnitLevel;
    Masked<std::int64_t> UserId;
    Masked<std::int32_t> UserLevel;
    std::string UserName, UserGuildName, UserPortraitUrl;
    bool IsFriend = false;
    bool IsFriendPointReceived = false;  // the player has given friend points today
    static constexpr std::int32_t FriendShipLevel = 1;

    // The progress of the cart's visit, which continues when the player returns to the map.
    bool IsCreated = false, IsDisappeared = false;
    Masked<std::int32_t> AppearWorldBushId, DisappearWorldBushId;
    Vec3 Position{0};

    void Init(const RandomFriendCreateResponse& answer);
  };

  // The gems in the player's nest: today's, and earlier ones that haven't been collected.
  struct FriendsReceiveGem {
    struct FlowerPot {
      std::int64_t UserId = 0;
      std::string Nickname;
      std::int32_t Level = 0;
      std::string GetName() const;
      bool operator==(const FlowerPot&) const = default;
    };

    std::vector<FlowerPot> Friends;
    std::int32_t TodaySendCount = 0;  // gems that the player has left with friends today
    std::int32_t TodayRecvCount = 0;  // how many of these gems the player has collected
    Signal<> OnChange;

    void Init();
    void SetData(const QueryTownRecvGemListResponse& answer);
    std::int32_t GetReceiveCount() const;  // gems left to collect
    std::int32_t GetSendCount() const;     // gems left to give today
    void IncreaseSendCount() { ++TodaySendCount; }
    void Receive();  // marks all gems as collected
  };

  // The friend's village that the player is visiting. Its buildings are in BuildingState.
  struct FriendTownDeco {
    struct Cart {
      std::int32_t BuildingUniqueId = 0;  // of the parking lot
      std::int32_t CartId = 0;            // row id
      std::int32_t DriverId = 0, DriverLevel = 0;
    };

    std::int64_t UserId = 0;  // 0 for the player's own village
    std::string Nickname;
    std::int32_t Level = 0;           // of the owner; 0 for the player's own village
    bool IsReceive = false;           // the player can leave a gem there now
    std::int32_t TodayRecvCount = 0;  // gems that the village has received today
    std::int32_t StandCount = 0;
    std::int32_t PlayerIcon = 0;
    std::int32_t BottleExp = 0;
    bool IsPiggyCapture = false;  // the player can catch a piggy there
    bool IsEachOtherFriend = false;
    std::vector<Cart> Carts;
    std::vector<std::uint16_t> Bushes;  // ids of the cleared bushes

    void SetData(const FriendTownDecoDataResponse& answer);
    std::string GetName() const;
    bool IsMyVillage() const { return Level == 0; }
    void IncreaseReceiveCount();
  };

  // Raised when a friend is added or removed, and at the start of a day. SetFriendList doesn't raise it.
  Signal<> OnChangeFriends;
  // Raised for each new list of players, so that the platform can load their profiles.
  Signal<const FriendList&> OnProfilesNeeded;
  // Raised with the number of friends when the server has sent the friend list.
  Signal<std::int32_t> OnFriendCount;

  std::int32_t TodayGemCount = 0, TodayPiggyCount = 0, TodayFPCount = 0, TodayDelFriendCount = 0;

  void SetFriendList(const QueryFriendListResponse& answer);
  const FriendList& All() const { return friends_; }  // latest login first
  const FriendList& WaitFriends() const { return waitFriends_; }
  // Replaces any earlier record of the same player.
  void AddFriend(const Proto_Friend& record);
  void RemoveFriend(std::int64_t userId);
  void AddWaitFriend(const Proto_Friend& record);
  void RemoveWaitFriend(std::int64_t userId);
  FriendPtr GetFriend(std::int64_t userId) const;  // null if not found
  bool IsFriend(std::int64_t userId) const { return GetFriend(userId) != nullptr; }
  bool IsFriendEachOther(std::int64_t userId) const;

  FriendCart& GetFriendCart() { return friendCart_; }
  FriendsReceiveGem& FriendReceiveGem() { return receivedGems_; }

  const FriendTownDeco& FriendTownDecoData() const { return town_; }
  FriendTownDeco& FriendTownDecoData() { return town_; }
  // Stores the data of the friend's village that the player is visiting.
  void SetFriendTownDeco(const FriendTownDecoDataResponse& answer);
  // Call when the player returns home.
  void ClearFriendTownDeco();
  const FriendTownDeco::Cart* GetFriendTownDecoCart(std::int32_t uniqueId) const;  // null if not found

 protected:
  void ResetFriends();

 private:
  void SortFriends();

  FriendList friends_, waitFriends_;
  FriendCart friendCart_;
  FriendsReceiveGem receivedGems_;
  FriendTownDeco town_;
};

FriendState& Friends();

}  // namespace talvora
