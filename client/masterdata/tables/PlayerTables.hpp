/*
 * Declares the rows about the player and the lookups on them. The Set methods fill the private
 * lists and maps, and the getters return shared rows or references to those containers. A reward
 * can be reached in two ways, by its id or through the list of its category, and both lead to the
 * same object. References to the lists and maps stay tied to the table, so they shouldn't be held
 * while it is loaded again.
 */
#pragma once

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct Master_PlayerIcon;
struct Master_PlayerIcons;
struct Master_PlayerLevel;
struct Master_PlayerLevels;
struct Master_PlayerSetting;
struct Master_PlayerSettings;
struct Master_Push;
struct Master_Pushs;
struct Master_Ranking;
struct Master_Rankings;
struct Master_Reward;
struct Master_Rewards;
struct Master_SocialAction;
struct Master_SocialActions;

// The player's levels and settings, rewards, notifications, and actions between friends.
class PlayerTables {
 public:
  // The numbers are those of the Category column in the reward table, so they can't be renumbered
  // here alone.
  enum class RewardCategory : std::int32_t {
    None = 0,
    MasterRanking = 1,
    WeekRanking = 2,
    WeekRankingToday = 3,
    None02 = 4,
    GuildBattle = 5,
    InviteFriend = 6,
    Attendance = 7,
    Review = 8,
    Cinema = 9,
    AccountMapping = 10,
    LevelUp = 11,
    // One past the last category, not a category itself.
    Max = 12,
  };

  struct PlayerIcon {
    explicit PlayerIcon(const Master_PlayerIcon& row);

    std::int32_t Index;
    std::string IconName;
  };

  // The unsigned fields need care in subtractions: 3 - 5 wraps to a huge number, so convert to a
  // signed type first.
  class PlayerLevel {
   public:
    explicit PlayerLevel(const Master_PlayerLevel& row);

    Masked<std::uint32_t> Level;
    Masked<std::uint32_t> LevelUpExp;
    Masked<std::uint32_t> BottleLevelMax;
    float BirdUpgradeVariable;
    Masked<std::uint32_t> LevelExpTotal;
    // A price means nothing without its currency. The two are separate columns, so buying and
    // selling can use different currencies.
    Currency PiggyBuyCurrency;
    Masked<std::uint32_t> PiggyBuyPrice;
    Currency PiggySellCurrency;
    Masked<std::uint32_t> PiggySellPrice;
    Currency RandomBoxBuyCurrency;
    Masked<std::uint32_t> RandomBoxBuyPrice;
    Masked<std::uint32_t> SocialMakingRequestListMax;
    Currency GambleCurrency;
    Masked<std::uint32_t> GamblePrice;
    Masked<std::int32_t> MarketNormalOpenMaxCount;
    Masked<std::uint32_t> DailyQuestMaxCount;
    Masked<std::uint32_t> DailyMissionMaxCount;
    Masked<std::int32_t> DailyMissionCount;
    Masked<std::int32_t> WeeklyMissionCount;
    std::int32_t FriendMax;
    std::int32_t FollowerMax;
    std::int32_t FriendDeleteLimitDaily;
  };

  // There is one such row for the whole game, unlike PlayerLevel, which has a row per level.
  class PlayerSetting {
   public:
    explicit PlayerSetting(const Master_PlayerSetting& row);

    Masked<std::int32_t> PlayerLevelMax;
    Masked<std::int32_t> BottleLevelMax;
    Masked<std::int32_t> UnitLevelMax;
    Masked<std::int32_t> DriverLevelMax;
    std::int32_t StartGem;
    std::int32_t StartGoldStar;
    std::int32_t StartPiggyId;
    std::int32_t PiggyCount;
    std::int32_t StartCartPiggyId01;
    std::int32_t PiggyCount01;
    std::int32_t StartCartPiggyId02;
    std::int32_t PiggyCount02;
    std::int32_t RecomUserLevelMinus;
    std::int32_t RecomUserLevelPlus;
    std::int32_t RandomFriendStart;
    std::int32_t ChatBanSameTextCount;
    std::int32_t ChatBanTime01;
    std::int32_t ChatBanTimeCount01;
    std::int32_t ChatBanTime02;
    std::int32_t ChatBanTimeCount02;
    std::int32_t ChatBanReportCount;
    std::int32_t ChatBanReportMax;
    std::int32_t ChatBanResetTime;
    std::int32_t ChatBanWaitTime;
    // How many points an action adds to a friendship, for the player and for the friend.
    std::int32_t FriendshipVisitSelf, FriendshipVisitFriend;
    std::int32_t FriendshipGemSendSelf, FriendshipGemSendFriend;
    std::int32_t FriendshipItemBuySelf, FriendshipItemBuyFriend;
    std::int32_t FriendshipFPSendSelf, FriendshipFPSendFriend;
    std::int32_t PiggyCaptureRate;  // percentage of visited villages with a hidden piggy
    // Empty if the column had no usable web address, so check it before opening a page.
    std::string InappCancelRightUrl;
    std::int32_t FirstBuyValue;
    Masked<std::int32_t> NewbieQuestTime;
    Masked<std::int32_t> NewbieQuestCartId;
    std::string TreasureBoxFileName;
  };

  // A notification and its switch in the settings. With the id 12 and no OptionName, the
  // preference key is "Push.12". Two notifications with the same OptionName share a key, and so
  // one switch.
  class Push {
   public:
    // Min has the same value as Client, so a switch statement can't have a case for both. Max is
    // one past the last type.
    enum class Type : std::int32_t { Client = 1, Server = 2, KIVO = 3, Max = 4, Min = 1 };

    explicit Push(const Master_Push& row);

    std::int32_t Id;
    Type PushType;
    std::string Title;
    std::string Text;
    std::string OptionName;  // the text key of the option in the settings
    std::string ToolTip;

    // The option's key in the preferences. OptionName comes from the server, and the prefix keeps it from matching any
    // other preference.
    std::string PreferenceKey() const { return "Push." + (OptionName.empty() ? std::to_string(Id) : OptionName); }
  };

  class Ranking {
   public:
    enum class Type : std::int32_t { Collect = 1, Investment = 2, Manufacture = 3, Battle = 4, Max = 5, Min = 1 };

    explicit Ranking(const Master_Ranking& row);

    // True if the Active column is exactly 1 and the date and both times could be read. Check it
    // before using StartDate, StartTime or EndTime.
    bool IsActive;
    std::int32_t Index;
    Type RankingType;
    std::int32_t Point01;
    std::int32_t Point02;
    std::int32_t Point03;
    DateTime StartDate;
    // Parsed from a time alone, as is EndTime, so the day has to come from StartDate.
    DateTime StartTime;
    DateTime EndTime;
    std::int32_t Period;
    std::string IconName;

    std::string Text() const { return LocalisedText(text_); }

   private:
    std::string text_;
  };

  class Reward {
   public:
    explicit Reward(const Master_Reward& row);

    // Built from up to three rewards in the row, so one Reward can give several items.
    Rewards RewardItems;
    std::int32_t Active;
    std::int32_t Id;
    RewardCategory Category;
    // A plain number from the table, unlike Category, which selects the list in
    // rewardsByCategory_.
    std::int32_t Type;
    std::int32_t Start;
    std::int32_t End;
    float TaxReduction;
    float FeeItemReduction;
    float FeePiggyReduction;
    std::int32_t MailKind;

    std::string Name() const { return LocalisedText(name_); }

   private:
    std::string name_;
  };

  // Rewards for the player (Self) and the friend (Other): BF for best friends, F for other friends, NF for strangers.
  struct SocialAction {
    // Also the key of socialActions_, so a kind of action has one row with its limits and rewards.
    enum class ActionType : std::int32_t { Gem = 1, Piggy = 2, FriendPoint = 3, Stamp = 4 };

    explicit SocialAction(const Master_SocialAction& row);

    ActionType SocialActionType;
    std::int32_t ReceiveLimitDaily, GiveLimitDaily;
    // A reward is a type, an id and a count, which belong together. The type stays a plain number
    // here and isn't converted to an enum.
    std::int32_t RewardSelfTypeBF, RewardSelfIdBF, RewardSelfCountBF;
    std::int32_t RewardSelfTypeF, RewardSelfIdF, RewardSelfCountF;
    std::int32_t RewardSelfTypeNF, RewardSelfIdNF, RewardSelfCountNF;
    std::int32_t RewardOtherTypeBF, RewardOtherIdBF, RewardOtherCountBF;
    std::int32_t RewardOtherTypeF, RewardOtherIdF, RewardOtherCountF;
    std::int32_t RewardOtherTypeNF, RewardOtherIdNF, RewardOtherCountNF;
  };

  void SetPlayerIconData(const Master_PlayerIcons& table);
  void SetPlayerLevelData(const Master_PlayerLevels& table);
  void SetPlayerSettingData(const Master_PlayerSettings& table);
  void SetPushData(const Master_Pushs& table);
  void SetRankingData(const Master_Rankings& table);
  void SetRewardData(const Master_Rewards& table);
  void SetSocialActionData(const Master_SocialActions& table);

  RowPtr<PlayerIcon> GetPlayerIcon(std::int32_t index) const;
  RowPtr<PlayerLevel> GetPlayerLevel(std::uint32_t level) const { return playerLevels_.Get(level); }
  RowPtr<PlayerSetting> PlayerSettings() const { return playerSetting_; }
  // Holds the notifications that SetPushData kept for the player's country, which may be fewer
  // than the table has.
  const RowList<Push>& Pushs() const { return pushs_; }
  RowPtr<Push> GetPushData(std::int32_t id) const;
  // Includes the inactive rankings.
  const RowList<Ranking>& Rankings() const { return rankings_; }
  RowPtr<Ranking> GetRankingData(std::int32_t index) const;
  RowPtr<Reward> GetReward(std::int32_t id) const { return rewards_.Get(id); }
  const RowList<Reward>& GetRewardDatas(RewardCategory category) const { return rewardsByCategory_.Get(category); }
  // Gives the whole map, for callers that go through the actions. GetSocialActionData is the
  // shorter way to a single one.
  const OrderedMap<SocialAction::ActionType, RowPtr<SocialAction>>& SocialActionByActionType() const {
    return socialActions_;
  }
  RowPtr<SocialAction> GetSocialActionData(SocialAction::ActionType actionType) const {
    return socialActions_.Get(actionType);
  }

 protected:
  // Protected, so a derived class has to call it. It doesn't touch pushs_ and rankings_, which
  // their own Set methods clear.
  void InitPlayers();

 private:
  RowList<PlayerIcon> playerIcons_;
  OrderedMap<std::uint32_t, RowPtr<PlayerLevel>> playerLevels_;
  // Null until the settings are loaded, so callers of PlayerSettings() must allow for that during
  // startup.
  RowPtr<PlayerSetting> playerSetting_;
  RowList<Push> pushs_;
  RowList<Ranking> rankings_;
  OrderedMap<std::int32_t, RowPtr<Reward>> rewards_;
  // Filled along with rewards_, from the rows that were accepted there. The lists keep the order
  // of the table.
  OrderedMap<RewardCategory, RowList<Reward>> rewardsByCategory_;
  OrderedMap<SocialAction::ActionType, RowPtr<SocialAction>> socialActions_;
};

const PlayerTables& PlayerRows();

}  // namespace talvora
