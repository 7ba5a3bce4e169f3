/*
 * Converts the tables about the player into row objects and looks them up. Levels, rewards and
 * social actions go into maps, icons, notifications and rankings into lists that are searched from
 * the front, and the settings into a single row. Some rows are changed or filtered on the way: a
 * ranking with an unreadable period becomes inactive, and consent notifications are dropped
 * outside South Korea. InitPlayers should run before a reload, because the icons, the social
 * actions and the rewards by category are added to what is already there.
 */
#include "client/masterdata/tables/PlayerTables.hpp"

#include "client/masterdata/ColumnText.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/protocol/messages/masterdata/Achievements.hpp"
#include "client/protocol/messages/masterdata/Players.hpp"

namespace talvora {

PlayerTables::PlayerIcon::PlayerIcon(const Master_PlayerIcon& row) : Index(row.Index), IconName(row.IconName) {}

// Some fields are named differently from their columns: the RandomBoxBuy pair comes from the
// ShopBuyPrice columns, and MarketNormalOpenMaxCount from MarketOpen.
PlayerTables::PlayerLevel::PlayerLevel(const Master_PlayerLevel& row)
    : Level(row.Level),
      LevelUpExp(row.LevelExp),
      BottleLevelMax(row.LevelBottleLevel),
      BirdUpgradeVariable(row.BirdUpgradeVariable),
      LevelExpTotal(row.LevelExpTotal),
      PiggyBuyCurrency{row.PiggyBuyPriceType},
      PiggyBuyPrice(row.PiggyBuyPrice),
      PiggySellCurrency{row.PiggySellPriceType},
      PiggySellPrice(row.PiggySellPrice),
      RandomBoxBuyCurrency{row.ShopBuyPriceType},
      RandomBoxBuyPrice(row.ShopBuyPrice),
      SocialMakingRequestListMax(row.LevelRequestListMax),
      GambleCurrency{row.GamblePriceType},
      GamblePrice(row.GamblePrice),
      MarketNormalOpenMaxCount(row.MarketOpen),
      DailyQuestMaxCount(row.DailyQuestMax),
      DailyMissionMaxCount(row.MissionMax),
      DailyMissionCount(row.DailyMissionCount),
      WeeklyMissionCount(row.WeeklyMissionCount),
      FriendMax(row.FriendMax),
      FollowerMax(row.FollowerMax),
      FriendDeleteLimitDaily(row.FriendDeleteLimitDaily) {}

// The values are copied as they are, except for InappCancelRightUrl, which passes through
// WebAddressOrEmpty and so can be empty.
PlayerTables::PlayerSetting::PlayerSetting(const Master_PlayerSetting& row)
    : PlayerLevelMax(row.SettingUserLevel),
      BottleLevelMax(row.SettingBottleLevel),
      UnitLevelMax(row.SettingUnitLevel),
      DriverLevelMax(row.SettingDriverLevel),
      StartGem(row.StartGem),
      StartGoldStar(row.StartGoldStar),
      StartPiggyId(row.StartPiggyId),
      PiggyCount(row.PiggyCount),
      StartCartPiggyId01(row.StartCartPiggyId01),
      PiggyCount01(row.PiggyCount01),
      StartCartPiggyId02(row.StartCartPiggyId02),
      PiggyCount02(row.PiggyCount02),
      RecomUserLevelMinus(row.RecomUserLevelMinus),
      RecomUserLevelPlus(row.RecomUserLevelPlus),
      RandomFriendStart(row.RandomFriendStart),
      ChatBanSameTextCount(row.ChatBanSameTextCount),
      ChatBanTime01(row.ChatBanTime01),
      ChatBanTimeCount01(row.ChatBanTimeCount01),
      ChatBanTime02(row.ChatBanTime02),
      ChatBanTimeCount02(row.ChatBanTimeCount02),
      ChatBanReportCount(row.ChatBanReportCount),
      ChatBanReportMax(row.ChatBanReportMax),
      ChatBanResetTime(row.ChatBanResetTime),
      ChatBanWaitTime(row.ChatBanWaitTime),
      FriendshipVisitSelf(row.FriendshipVisitSelf),
      FriendshipVisitFriend(row.FriendshipVisitFriend),
      FriendshipGemSendSelf(row.FriendshipGemSendSelf),
      FriendshipGemSendFriend(row.FriendshipGemSendFriend),
      FriendshipItemBuySelf(row.FriendshipItemBuySelf),
      FriendshipItemBuyFriend(row.FriendshipItemBuyFriend),
      FriendshipFPSendSelf(row.FriendshipFPSendSelf),
      FriendshipFPSendFriend(row.FriendshipFPSendFriend),
      PiggyCaptureRate(row.PiggyCaptureRate),
      InappCancelRightUrl(WebAddressOrEmpty(row.InappCancelRight)),
      FirstBuyValue(row.FirstBuyValue),
      NewbieQuestTime(row.NewbieQuestTime),
      NewbieQuestCartId(row.NewbieQuestCartId),
      TreasureBoxFileName(row.TreasureBoxFileName) {}

// OptionName can end up empty after SettingNameOrEmpty. PreferenceKey then uses the id instead.
PlayerTables::Push::Push(const Master_Push& row)
    : Id(row.Id),
      PushType{row.Type},
      Title(row.Title),
      Text(row.Text),
      OptionName(SettingNameOrEmpty(row.OptionName)),
      ToolTip(row.ToolTip) {}

PlayerTables::Ranking::Ranking(const Master_Ranking& row)
    : IsActive(row.Active == 1),
      Index(row.Index),
      RankingType{row.Type},
      Point01(row.Point01),
      Point02(row.Point02),
      Point03(row.Point03),
      Period(row.Period),
      IconName(row.IconName),
      text_(row.Text) {
  // The date and the two times are separate columns with their own formats. A time needs its
  // seconds, as in "09:30:00".
  const auto startDate = ParseDateTime(row.StartDate, "yyyy-MM-dd");
  const auto startTime = ParseDateTime(row.StartTime, "HH:mm:ss"), endTime = ParseDateTime(row.EndTime, "HH:mm:ss");
  // One unreadable value is enough to switch the ranking off, even if its Active column is 1. None
  // of the three values is stored then, so they mean nothing in such a ranking. The row still goes
  // into rankings_, and GetRankingData can return it.
  if (!startDate || !startTime || !endTime) {
    IsActive = false;  // the period is invalid
    return;
  }
  StartDate = *startDate;
  StartTime = *startTime;
  EndTime = *endTime;
}

// Three sets of type, index and count columns are combined into one Rewards object. The row's own
// Index column becomes Id, the key in rewards_.
PlayerTables::Reward::Reward(const Master_Reward& row)
    : RewardItems(Rewards::FromColumns({{row.RewardType01, row.RewardIndex01, row.RewardCount01},
                                        {row.RewardType02, row.RewardIndex02, row.RewardCount02},
                                        {row.RewardType03, row.RewardIndex03, row.RewardCount03}})),
      Active(row.Active),
      Id(row.Index),
      Category{row.Category},
      Type(row.Type),
      Start(row.Start),
      End(row.End),
      TaxReduction(row.TaxReduction),
      FeeItemReduction(row.FeeItemReduction),
      FeePiggyReduction(row.FeePiggyReduction),
      MailKind(row.MailKind),
      name_(row.Name) {}

PlayerTables::SocialAction::SocialAction(const Master_SocialAction& row)
    : SocialActionType{row.SocialActionType},
      ReceiveLimitDaily(row.ReceiveLimitDaily),
      GiveLimitDaily(row.GiveLimitDaily),
      RewardSelfTypeBF(row.RewardSelfTypeBF),
      RewardSelfIdBF(row.RewardSelfIdBF),
      RewardSelfCountBF(row.RewardSelfCountBF),
      RewardSelfTypeF(row.RewardSelfTypeF),
      RewardSelfIdF(row.RewardSelfIdF),
      RewardSelfCountF(row.RewardSelfCountF),
      RewardSelfTypeNF(row.RewardSelfTypeNF),
      RewardSelfIdNF(row.RewardSelfIdNF),
      RewardSelfCountNF(row.RewardSelfCountNF),
      RewardOtherTypeBF(row.RewardOtherTypeBF),
      RewardOtherIdBF(row.RewardOtherIdBF),
      RewardOtherCountBF(row.RewardOtherCountBF),
      RewardOtherTypeF(row.RewardOtherTypeF),
      RewardOtherIdF(row.RewardOtherIdF),
      RewardOtherCountF(row.RewardOtherCountF),
      RewardOtherTypeNF(row.RewardOtherTypeNF),
      RewardOtherIdNF(row.RewardOtherIdNF),
      RewardOtherCountNF(row.RewardOtherCountNF) {}

void PlayerTables::InitPlayers() {
  playerIcons_.clear();
  playerLevels_.Clear();
  // PlayerSettings() returns null from here until SetPlayerSettingData has run.
  playerSetting_ = nullptr;
  rewards_.Clear();
  rewardsByCategory_.Clear();
  socialActions_.Clear();
}

// Appends without clearing, unlike SetRankingData. The list is emptied by InitPlayers.
void PlayerTables::SetPlayerIconData(const Master_PlayerIcons& table) { AppendRows(playerIcons_, table.Data); }

void PlayerTables::SetPlayerLevelData(const Master_PlayerLevels& table) {
  playerLevels_.Clear();
  for (const Master_PlayerLevel& row : table.Data) AddRow<Rows::First>(playerLevels_, row.Level, row);
}

void PlayerTables::SetPlayerSettingData(const Master_PlayerSettings& table) {
  playerSetting_ = ConvertOnlyRow<PlayerSetting>(table.Data);
}

void PlayerTables::SetPushData(const Master_Pushs& table) {
  // Only South Korea requires consent to advertising.
  const bool asksForConsent = MasterData::Instance().CountryCode == "KR";
  // The country is read once per load, so CountryCode must be set before this call. A later change
  // has no effect until the table is loaded again.
  pushs_.clear();
  for (const Master_Push& row : table.Data) {
    const auto id = PushId{row.Id};
    const bool isConsent = id == PushId::Agreed || id == PushId::AgreedNight;
    // With the country "KR" the list gets all rows. With another one, the Agreed and AgreedNight
    // rows are missing, and GetPushData finds nothing for their ids.
    if (!isConsent || asksForConsent) pushs_.push_back(std::make_shared<const Push>(row));
  }
}

void PlayerTables::SetRankingData(const Master_Rankings& table) {
  rankings_.clear();
  AppendRows(rankings_, table.Data);
}

void PlayerTables::SetRewardData(const Master_Rewards& table) {
  rewards_.Clear();
  for (const Master_Reward& row : table.Data) {
    const auto reward = AddRow<Rows::ActiveFirst>(rewards_, row.Index, row);
    // AddRow can return null for a row that it doesn't take. Without the check, GetRewardDatas
    // would hand out null entries.
    if (reward) rewardsByCategory_[reward->Category].push_back(reward);
  }
}

void PlayerTables::SetSocialActionData(const Master_SocialActions& table) {
  for (const Master_SocialAction& row : table.Data) {
    // The key is converted from the same column as the row's SocialActionType, so the two agree.
    AddRow<Rows::Unique>(socialActions_, SocialAction::ActionType{row.SocialActionType}, row);
  }
}

RowPtr<PlayerTables::PlayerIcon> PlayerTables::GetPlayerIcon(std::int32_t index) const {
  // Index is a column value, not a position in the list, so the icons have to be searched.
  return FindFirstRow(playerIcons_, [&](const PlayerIcon& icon) { return icon.Index == index; });
}

RowPtr<PlayerTables::Push> PlayerTables::GetPushData(std::int32_t id) const {
  // Pushes are compared by the plain number, because Id isn't stored as a PushId.
  return FindFirstRow(pushs_, [&](const Push& push) { return push.Id == id; });
}

RowPtr<PlayerTables::Ranking> PlayerTables::GetRankingData(std::int32_t index) const {
  // The result can be an inactive ranking, so callers have to look at IsActive.
  return FindFirstRow(rankings_, [&](const Ranking& ranking) { return ranking.Index == index; });
}

}  // namespace talvora
