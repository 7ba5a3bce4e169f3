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

// The player's friends, what they do for each other, and the village of the friend whom he visits.
class FriendState {
 public:
  class Friend {
   public:
    enum class EachOtherStatus : std::int32_t { NotEachOther = 0, EachOtherFriend = 1, FriendRequest = 2 };
    // What he did for the player; may be summed.
    enum class ActionType : std::int32_t { None = 0, SendGem = 1, Piggy = 2, FP = 4, Stamp = 8 };

    Friend() = default;
    explicit Friend(const Proto_Friend& record);
    explicit Friend(const Proto_FriendBase& record);
    explicit Friend(const Proto_ThanksFriend& record);

    std::int64_t UserId = 0;
    std::string IdpNo, IdpName;  // his account and name at a social network; empty for friends from the game
    std::string Name;
    std::int64_t LastLogin = 0;  // Unix seconds
    std::int32_t Level = 1;
    std::int32_t PlayerIcon = 0;
    std::int32_t FriendShipExp = 0;
    bool IsCanSendGem = false;
    EachOtherStatus EachOther = EachOtherStatus::NotEachOther;
    ActionType Action = ActionType::None;
    bool IsWaitFriend = false;  // he waits for an answer

    std::string GetName() const;  // as it is shown
    bool HasFlagAction(ActionType actionType) const;
    // Whether the player may give him friend points: once a day.
    bool IsCanReceive() const;
    void OnReceiveFriendPoint();

   private:
    std::optional<std::chrono::sys_days> receivedOn_;  // the day on which he has got his points
  };
  using FriendPtr = std::shared_ptr<Friend>;
  using FriendList = std::vector<FriendPtr>;

  // The cart of another player that crosses the world map.
  struct FriendCart {
    Masked<std::int32_t> CartId;          // of the tables; 0 for none
    Masked<std::int64_t> CartCreateTime;  // when it appears, in Unix seconds
    Masked<std::int32_t> DriverUnitId, DriverUnitLevel;
    Masked<std::int64_t> UserId;
    Masked<std::int32_t> UserLevel;
    std::string UserName, UserGuildName, UserPortraitUrl;
    bool IsFriend = false;
    bool IsFriendPointReceived = false;  // the player gave him friend points today
    static constexpr std::int32_t FriendShipLevel = 1;

    // The world map keeps these.
    bool IsCreated = false, IsDisappeared = false;
    Masked<std::int32_t> AppearWorldBushId, DisappearWorldBushId;
    Vec3 Position{0};

    void Init(const RandomFriendCreateResponse& answer);
  };

  // The gems that friends have left in the player's village today.
  struct FriendsReceiveGem {
    struct FlowerPot {
      std::int64_t UserId = 0;
      std::string Nickname;
      std::int32_t Level = 0;
      std::string GetName() const;
      bool operator==(const FlowerPot&) const = default;
    };

    std::vector<FlowerPot> Friends;
    std::int32_t TodaySendCount = 0;  // gems that the player has left with friends
    std::int32_t TodayRecvCount = 0;  // gifts that he has taken
    Signal<> OnChange;

    void Init();
    void SetData(const QueryTownRecvGemListResponse& answer);
    std::int32_t GetReceiveCount() const;  // still to take
    std::int32_t GetSendCount() const;     // still to give today
    void IncreaseSendCount() { ++TodaySendCount; }
    void Receive();  // he has taken all
  };

  // The village that is shown. Its buildings are in BuildingState.
  struct FriendTownDeco {
    struct Cart {
      std::int32_t BuildingUniqueId = 0;  // where it is parked
      std::int32_t CartId = 0;            // of the tables
      std::int32_t DriverId = 0, DriverLevel = 0;
    };

    std::int64_t UserId = 0;  // 0 for the player's own
    std::string Nickname;
    std::int32_t Level = 0;           // the owner's; 0 for the player's own
    bool IsReceive = false;           // it takes a gem from the player now
    std::int32_t TodayRecvCount = 0;  // gems that it got today
    std::int32_t StandCount = 0;
    std::int32_t PlayerIcon = 0;
    std::int32_t BottleExp = 0;
    bool IsPiggyCapture = false;  // a piggy can be caught here
    bool IsEachOtherFriend = false;
    std::vector<Cart> Carts;
    std::vector<std::uint16_t> Bushes;  // those that are cleared

    void SetData(const FriendTownDecoDataResponse& answer);
    std::string GetName() const;
    bool IsMyVillage() const { return Level == 0; }
    void IncreaseReceiveCount();
  };

  // A friend came or went. Not after a new list.
  Signal<> OnChangeFriends;
  // Lists of players have come: the platform may load what it shows of them.
  Signal<const FriendList&> OnProfilesNeeded;
  // With the number of friends, after each list.
  Signal<std::int32_t> OnFriendCount;

  std::int32_t TodayGemCount = 0, TodayPiggyCount = 0, TodayFPCount = 0, TodayDelFriendCount = 0;

  void SetFriendList(const QueryFriendListResponse& answer);
  const FriendList& All() const { return friends_; }  // who was here last comes first
  const FriendList& WaitFriends() const { return waitFriends_; }
  // Takes the place of an earlier record of that player.
  void AddFriend(const Proto_Friend& record);
  void RemoveFriend(std::int64_t userId);
  void AddWaitFriend(const Proto_Friend& record);
  void RemoveWaitFriend(std::int64_t userId);
  FriendPtr GetFriend(std::int64_t userId) const;  // null for none
  bool IsFriend(std::int64_t userId) const { return GetFriend(userId) != nullptr; }
  bool IsFriendEachOther(std::int64_t userId) const;

  FriendCart& GetFriendCart() { return friendCart_; }
  FriendsReceiveGem& FriendReceiveGem() { return receivedGems_; }

  const FriendTownDeco& FriendTownDecoData() const { return town_; }
  FriendTownDeco& FriendTownDecoData() { return town_; }
  // Shows a friend's village with its buildings.
  void SetFriendTownDeco(const FriendTownDecoDataResponse& answer);
  // When the player comes home.
  void ClearFriendTownDeco();
  const FriendTownDeco::Cart* GetFriendTownDecoCart(std::int32_t uniqueId) const;  // null for none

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
