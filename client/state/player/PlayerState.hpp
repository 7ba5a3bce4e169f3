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

// The player himself: his goods, level, buffs and flags, and how rewards become his.
class PlayerState {
 public:
  // A new one is made at each entry into the game, without callbacks. Amounts are 64 bits wide with a sign.
  class Player : public Tracked, public PlayerBuffs, public PlayerGambles {
   public:
    // Each hands over the new value.
    Signal<std::int64_t> OnChangeGem, OnChangeGold, OnChangeExp, OnChangeFriendPoint, OnChangeBottleExp;
    Signal<std::int32_t> OnChangeLevel;
    Signal<std::int32_t> OnChangeIconId;
    Signal<bool> OnChangeIsFirstIAP;
    // The state itself neither raises these two nor uses the third.
    Signal<std::int64_t> OnChangeRandomBox;
    Signal<std::uint32_t> OnChargeGambleCount;
    Rewards LastRewards;

    std::int64_t MemberId = 0;
    std::string Nickname;
    std::string Nation;
    Masked<std::int64_t> CreateTime;  // Unix seconds
    std::int32_t DriverUnitId = 0;
    std::int64_t DriverUnitSkillCooltime = 0;  // when the driver's skill is ready again, in Unix seconds
    std::int32_t LastConnectTime = 0;          // posts on the board count as seen up to here, in Unix seconds
    bool HasJoinedGuild = false;
    bool HasRequestedGuildJoin = false;
    std::uint64_t LastGuildJoinCheckTime = 0;  // when his application was last found unanswered, in Unix seconds
    bool IsGuildMaster = false;
    std::string GuildGUID;
    std::string ChatChannel;
    std::int32_t ChatCount = 0;
    std::int64_t ChatBanCompleteTime = 0;        // Unix seconds
    std::int64_t ChatReportBanCompleteTime = 0;  // the same for a ban after reports
    bool IsEventStart = false;                   // the tutorial's script has ended
    bool IsRewardWeekly = false;
    bool IsRewardWeeklyDay = false;
    bool IsRewardMasterDay = false;
    bool NewbieQuestRewardReceived = false;

    void SetData(const UserDataResponse& answer);

    // Goods. What is on its way to the player is pending until it lands.
    std::int64_t GetGoods(Currency currency) const;
    std::int64_t CheckGoodsPending(Currency currency) const;
    std::int64_t GetGoodsMax(Currency currency) const;
    // True for Currency::None.
    bool CheckGoods(Currency currency, std::int64_t price) const;
    // Without a limit.
    void SetGoods(Currency currency, std::int64_t amount);
    // Experience grows by the buffs and may bring new levels. `actionCount` counts the gain in the action history.
    void IncreaseGoods(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount = true);
    void DecreaseGoods(Currency currency, std::int64_t count);
    // Returns what there was room for. Prefer Reserve for rewards: it can't be forgotten.
    std::int64_t IncreaseGoodsAsync(Currency currency, std::int64_t count, bool isCheckOver);
    void PendingGoodsToInventory(Currency currency, std::int64_t count);
    void PendingGoodsAllToInventory();

    std::int64_t Gem() const { return GetGoods(Currency::Gem); }
    std::int64_t Gold() const { return GetGoods(Currency::Gold); }
    std::int64_t Exp() const { return GetGoods(Currency::Exp); }
    std::int64_t BottleExp() const { return GetGoods(Currency::BottleExp); }
    std::int64_t FriendPoint() const { return GetGoods(Currency::FriendPoint); }
    std::int64_t VIPPoint() const { return GetGoods(Currency::VipPoint); }
    // These stop at the most that a player may have.
    void SetGem(std::int64_t amount) { SetLimited(Currency::Gem, amount); }
    void SetGold(std::int64_t amount) { SetLimited(Currency::Gold, amount); }
    void SetFriendPoint(std::int64_t amount) { SetLimited(Currency::FriendPoint, amount); }
    void SetVIPPoint(std::int64_t amount) { SetLimited(Currency::VipPoint, amount); }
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
    // True for at least one new level.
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
    std::int8_t MaxSlotCount() const { return maxSlotCount_; }  // of his item stand
    void SetMaxSlotCount(std::int8_t count) { maxSlotCount_ = count; }
    void IncreaseChatCount() { ++ChatCount; }
    float GetDriverUnitRemainSkillCooltime() const;  // seconds
    std::int32_t IconId() const { return iconId_; }
    void SetIconId(std::int32_t id);
    bool IsFirstIAP() const { return isFirstIAP_; }  // he has bought something with money
    void SetIsFirstIAP(bool isFirstIAP);

    // Rewards, at once. Only what the server put into the inventory is added; the rest is in the mail box.
    void Reward(const Rewards& rewards, bool actionCount = true);
    void Reward(const std::vector<Proto_RewardInfo>& records, bool isCheckOver);
    void Reward(const Rewards::Reward& reward, bool isCheckOver = true, bool actionCount = true);

    // Rewards that fly over the screen first. Outside the village (`isMyVillage` false) the cart takes most of them.
    //   const Reservation reservation = player.Reserve(reward, MapLoader::IsVillage(), true);
    // Keep it until the reward has landed.
    Reservation Reserve(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver);
    // The two halves of it, for callers that count for themselves.
    std::int64_t RewardAsync(const Rewards::Reward& reward, bool isMyVillage, bool isCheckOver);
    void PendingRewardToInventory(const Rewards::Reward& reward, bool isMyVillage);

    // Claims what his levels bring, up to the present one.
    void RewardLevelUp();

   private:
    void SetLimited(Currency currency, std::int64_t amount);
    void Gain(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount);
    void Changed(Currency currency);

    Store goods_;  // by currency
    std::int32_t level_ = 1;
    std::int32_t iconId_ = 0;
    bool isFirstIAP_ = false;
    std::int32_t attendanceCount_ = 0;
    DateTime lastAttendanceTime_, lastMissionTime_;
    std::int32_t piggyUnlockId_ = 0;
    Masked<std::int8_t> maxSlotCount_;
  };

  // A reward that is given once, and was.
  struct Reward {
    std::int32_t Index = 0;
    std::int32_t Time = 0;
  };

  PlayerState();
  ~PlayerState();

  // Do not keep the reference over a new entry into the game.
  Player& PlayerData() { return *player_; }
  const Player& PlayerData() const { return *player_; }

  void SetRewardData(const RewardListResponse& answer);
  void AddRewardData(const Proto_Reward& record);
  // Null for one that he hasn't had.
  const Reward* GetRewardData(std::int32_t index) const;

  // For each level gained, with the new level, before its rewards are claimed: the level-up screen shows it.
  Signal<std::int32_t> OnLevelUp;
  // Rewards went to the mail box: its count of new mail is out of date.
  Signal<> OnMailArrived;
  // What the server keeps of his choices of notifications.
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
