#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/Currency.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/state/player/PlayerBuffs.hpp"
#include "client/state/player/PlayerGambles.hpp"
#include "client/state/rules/Reservation.hpp"
#include "client/state/rules/Store.hpp"
#include "engine/base/Masked.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct Proto_Reward;
struct Proto_RewardInfo;
struct RewardAddResponse;
struct RewardListResponse;
struct UserDataResponse;

// The player's goods, level, buffs and flags, and the functions that credit rewards.
class PlayerState {
 public:
  // A new Player is created whenever the player enters the game, so callbacks must be added again.
  class Player : public Tracked, public PlayerBuffs, public PlayerGambles {
   public:
    // Raised with the new value.
    Signal<std::int64_t> OnChangeGem, OnChangeGold, OnChangeExp, OnChangeFriendPoint, OnChangeBottleExp;
    Signal<std::int32_t> OnChangeLevel;
    Signal<std::int32_t> OnChangeIconId;
    Signal<bool> OnChangeIsFirstIAP;
    // The game doesn't use the following three members.
    Signal<std::int64_t> OnChangeRandomBox;
    Signal<std::uint32_t> OnChargeGambleCount;
    Rewards LastRewards;

    std::int64_t MemberId = 0;
    std::string Nickname;
    std::string Nation;
    Masked<std::int64_t> CreateTime;  // Unix seconds
    std::int32_t DriverUnitId = 0;
    std::int64_t DriverUnitSkillCooltime = 0;  // when the driver's skill is ready again, in Unix seconds
    std::int32_t LastConnectTime = 0;          // posts on the board are new after this time, in Unix seconds
    bool HasJoinedGuild = false;
    bool HasRequestedGuildJoin = false;
    std::uint64_t LastGuildJoinCheckTime = 0;  // when the application was last found pending, in Unix seconds
    bool IsGuildMaster = false;
    std::string GuildGUID;
    std::string ChatChannel;
    std::int32_t ChatCount = 0;
    std::int64_t ChatBanCompleteTime = 0;        // Unix seconds
    std::int64_t ChatReportBanCompleteTime = 0;  // end of a ban for being reported by others, in Unix seconds
    bool IsEventStart = false;                   // the tutorial's script has ended
    bool IsRewardWeekly = false;
    bool IsRewardWeeklyDay = false;
    bool IsRewardMasterDay = false;
    bool NewbieQuestRewardReceived = false;

    void SetData(const UserDataResponse& answer);

    // GetGoods excludes rewards that are still flying to the player. CheckGoodsPending returns only those.
    std::int64_t GetGoods(Currency currency) const;
    std::int64_t CheckGoodsPending(Currency currency) const;
    std::int64_t GetGoodsMax(Currency currency) const;
    // Always true for Currency::None.
    bool CheckGoods(Currency currency, std::int64_t price) const;
    // Ignores the currency's limit.
    void SetGoods(Currency currency, std::int64_t amount);
    // Active buffs increase gained experience, and enough experience raises the player's level. With `actionCount`,
    // also adds the gain to the action history.
    void IncreaseGoods(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount = true);
    void DecreaseGoods(Currency currency, std::int64_t count);
    // Adds pending goods, as far as there is room, and returns the added amount. Call PendingGoodsToInventory to credit
    // them. For rewards, use Reserve instead.
    std::int64_t IncreaseGoodsAsync(Currency currency, std::int64_t count, bool isCheckOver);
    void PendingGoodsToInventory(Currency currency, std::int64_t count);
    void PendingGoodsAllToInventory();

    std::int64_t Gem() const { return GetGoods(Currency::Gem); }
    std::int64_t Gold() const { return GetGoods(Currency::Gold); }
    std::int64_t Exp() const { return GetGoods(Currency::Exp); }
    std::int64_t BottleExp() const { return GetGoods(Currency::BottleExp); }
    std::int64_t FriendPoint() const { return GetGoods(Currency::FriendPoint); }
    std::int64_t VIPPoint() const { return GetGoods(Currency::VipPoint); }
    // Clamp the amount to the currency's limit, except for SetExp and SetBottleExp.
    void SetGem(std::int64_t amount) { SetGoodsUpToMax(Currency::Gem, amount); }
    void SetGold(std::int64_t amount) { SetGoodsUpToMax(Currency::Gold, amount); }
    void SetFriendPoint(std::int64_t amount) { SetGoodsUpToMax(Currency::FriendPoint, amount); }
    void SetVIPPoint(std::int64_t amount) { SetGoodsUpToMax(Currency::VipPoint, amount); }
    void SetExp(std::int64_t amount) { SetGoods(Currency::Exp, amount); }
    void SetBottleExp(std::int64_t amount) { SetGoods(Currency::BottleExp, amount); }

    bool IsBottleExpFull() const;
    std::int32_t GetBottleExpPercent() const;
    std::int64_t GetRandomBoxMax() const;
    std::int64_t GetGuildStarMax() const;

    std::int32_t Level() const { return level_; }
    void SetLevel(std::int32_t level);
    bool IsMaxLevel() const;
    bool IsLevelUpPossible() const;
    void LevelUp();
    // Returns true if the player has levelled up.
    bool IncreaseExp(std::int64_t exp);
    std::int64_t GetExpCapacity(std::int32_t level) const;
    std::int64_t GetRequiredExpForLevelUp() const;
    std::int32_t GetFriendMaxCount() const;

    std::int32_t GetAttendanceCount() const { return attendanceCount_; }
    void SetAttendanceCount(std::int32_t count) { attendanceCount_ = count; }
    DateTime GetLastAttendanceTime() const { return lastAttendanceTime_; }  // game local time
    void SetLastAttendanceTime(DateTime time) { lastAttendanceTime_ = time; }
    void SetLastAttendanceTime(std::int32_t unixTime);
    DateTime GetLastMissionTime() const { return lastMissionTime_; }  // game local time
    void SetLastMissionTime(DateTime time) { lastMissionTime_ = time; }
    void SetLastMissionTime(std::int32_t unixTime);
    std::int32_t GetPiggyUnlockId() const { return piggyUnlockId_; }
    void SetPiggyUnlockId(std::int32_t id) { piggyUnlockId_ = id; }
    std::int8_t MaxSlotCount() const { return maxSlotCount_; }  // of the player's item stand
    void SetMaxSlotCount(std::int8_t count) { maxSlotCount_ = count; }
    void IncreaseChatCount() { ++ChatCount; }
    float GetDriverUnitRemainSkillCooltime() const;  // seconds
    std::int32_t IconId() const { return iconId_; }
    void SetIconId(std::int32_t id);
    bool IsFirstIAP() const { return isFirstIAP_; }  // true after the first purchase with money
    void SetIsFirstIAP(bool isFirstIAP);

    // Credit rewards immediately, but only what the server has put into the inventory. The rest is in the mailbox.
    void Reward(const Rewards& rewards, bool actionCount = true);
    void Reward(const std::vector<Proto_RewardInfo>& records, bool isCheckOver);
    void Reward(const Rewards::Reward& reward, bool isCheckOver = true, bool actionCount = true);

    // For rewards that fly across the screen first:
    //   const Reservation reservation = player.Reserve(reward, MapLoader::IsVillage(), true);
    // Keep the reservation until the reward has arrived. If `isMyVillage` is false, most rewards go into the cart.
    Reservation Reserve(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver);
    // RewardAsync reserves a reward and returns the reserved amount. PendingRewardToInventory then credits it.
    std::int64_t RewardAsync(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver);
    void PendingRewardToInventory(const Rewards::Reward& reward, bool isMyVillage);

    // Claims the rewards of all levels up to the current one.
    void RewardLevelUp();

   private:
    void SetGoodsUpToMax(Currency currency, std::int64_t amount);
    void AddGoods(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount);
    void NotifyChanged(Currency currency);

    Store goods_;  // by currency
    std::int32_t level_ = 1;
    std::int32_t iconId_ = 0;
    bool isFirstIAP_ = false;
    std::int32_t attendanceCount_ = 0;
    DateTime lastAttendanceTime_, lastMissionTime_;
    std::int32_t piggyUnlockId_ = 0;
    Masked<std::int8_t> maxSlotCount_;
  };

  // A reward that the player has received, once or repeatedly.
  struct Reward {
    std::int32_t Index = 0;  // row id
    std::int32_t Time = 0;   // when it was first received, in Unix seconds
  };

  PlayerState();
  ~PlayerState();

  // Don't keep the reference: a new player is created whenever the player enters the game.
  Player& PlayerData() { return *player_; }
  const Player& PlayerData() const { return *player_; }

  void SetRewardData(const RewardListResponse& answer);
  void AddRewardData(const Proto_Reward& record);
  // Null if the player hasn't received this reward.
  const Reward* GetRewardData(std::int32_t index) const;

  // Raised on each new level, before its rewards are claimed.
  Signal<std::int32_t> OnLevelUp;
  // Raised when new mail may have arrived. The number of mails is then fetched again.
  Signal<> OnMailArrived;
  // Raised at startup for each notification setting that is stored on the server.
  Signal<PushId, bool> OnPushSetting;

 protected:
  void ResetPlayer();

 private:
  std::unique_ptr<Player> player_;
  std::unordered_map<std::int32_t, Reward> rewards_;
};

PlayerState::Player& Self();
PlayerState& PlayerRecords();

}  // namespace talvora
