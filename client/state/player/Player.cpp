/*
 * Applies server answers and gameplay changes to the player's level, currencies and other values,
 * and raises signals so that listeners can follow. Currencies are kept in goods_ as a held and a
 * pending amount. IncreaseGoodsAsync reserves a pending amount, and PendingGoodsToInventory later
 * moves it to the held one. Both this move and IncreaseGoods end in AddGoods, which records the
 * gain and turns experience into levels.
 */
#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Growth.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;

std::int32_t IdOf(Currency currency) { return static_cast<std::int32_t>(currency); }

// The currency id is the parameter of the action, so each currency has its own total in the
// history.
void RecordGain(Currency currency, std::int64_t gain) {
  History().IncreaseActionCount(ActionTypes::MONEY_ACQUIRED, IdOf(currency), gain);
}

// Returns the next level, or empty if the player doesn't have enough experience for it.
std::optional<Growth> NextLevel(Growth growth) {
  // LevelUpPlayer works on a copy, so asking for the next level leaves the player as is. Without
  // settings there is no next level.
  const auto settings = PlayerRows().PlayerSettings();
  if (!settings || !LevelUpPlayer(growth, settings->PlayerLevelMax, ExpForPlayerLevel)) return {};
  return growth;
}

// A star bottle holds exactly the experience that its next upgrade costs.
std::optional<std::int64_t> StarBottleSize() {
  const auto upgrade = Buildings().GetOwnUpgrade(BuildingType::StarBottle);
  if (!upgrade) return {};
  return upgrade->UpgradePrice;
}

}  // namespace

using Player = PlayerState::Player;

void Player::SetData(const UserDataResponse& answer) {
  MemberId = answer.MemberNo;
  Nickname = answer.Nickname;
  CreateTime = answer.CreateTime;
  SetLevel(answer.Level);
  SetExp(answer.Exp);
  SetFriendPoint(answer.FriendPoint);
  SetGem(answer.Gem);
  SetGold(answer.Gold);
  SetBottleExp(answer.BottleExp);
  SetIconId(answer.PlayerIcon);

  IsRewardMasterDay = answer.MasterDayReward;
  IsRewardWeekly = answer.WeeklyReward;
  IsRewardWeeklyDay = answer.WeeklyDayReward;

  SetGambles(answer.GambleRemainCount, answer.GambleLastChargeTime);
  SetGambleSuccessiveCount(answer.GambleSuccessiveCount);
  piggyUnlockId_ = answer.UnlockPiggy;

  HasJoinedGuild = !answer.JoinedGuild.empty();
  // Membership wins over an application, so the two flags are never both set here. Outside a
  // guild, GuildGUID keeps its previous value.
  HasRequestedGuildJoin = !HasJoinedGuild && answer.PendingGuildApplication;
  if (HasJoinedGuild) GuildGUID = answer.JoinedGuild;
  LastGuildJoinCheckTime = 0;

  DriverUnitId = answer.DriverId;
  if (!answer.ChatChannel.empty()) ChatChannel = answer.ChatChannel;
  ChatCount = answer.ChatCount;
  attendanceCount_ = answer.AttendanceCount;
  SetLastAttendanceTime(answer.LastAttendanceTime);
  LastConnectTime = answer.LastConnectTime;
  DriverUnitSkillCooltime = answer.DriverSkill_RegenTime / 1000;  // the server counts milliseconds
  maxSlotCount_ = answer.MaxSlotCount;
  ChatBanCompleteTime = answer.ChatBanCompleteTime;
  ChatReportBanCompleteTime = answer.ChatReportBanCompleteTime;
  Nation = answer.Nation;
  SetIsFirstIAP(answer.bFirstIAP);
  IsEventStart = answer.EventStart > 0;
  NewbieQuestRewardReceived = answer.NewbieQuestRewardReceived > 0;
}

std::int64_t Player::GetGoods(Currency currency) const { return goods_.Held.GetCount(IdOf(currency)); }
std::int64_t Player::CheckGoodsPending(Currency currency) const { return goods_.Pending.GetCount(IdOf(currency)); }

std::int64_t Player::GetGoodsMax(Currency currency) const { return CurrencyLimit(currency, StarBottleSize()); }

// Currency::None means that nothing has to be paid, so the check passes whatever the price.
bool Player::CheckGoods(Currency currency, std::int64_t price) const {
  return currency == Currency::None || GetGoods(currency) >= price;
}

void Player::SetGoods(Currency currency, std::int64_t amount) {
  if (currency == Currency::None) return;
  // Must be read before the new amount is stored. Going from 100 to 150 records a gain of 50,
  // while going from 100 to 80 records nothing.
  const std::int64_t before = GetGoods(currency);
  goods_.Held.SetCount(IdOf(currency), amount);
  if (GetGoods(currency) > before) RecordGain(currency, GetGoods(currency) - before);
  NotifyChanged(currency);
}

void Player::SetGoodsUpToMax(Currency currency, std::int64_t amount) {
  SetGoods(currency, std::min(amount, GetGoodsMax(currency)));
}

// Call after the change, because listeners receive the held amount as it is now. Currencies not
// listed here raise no signal.
void Player::NotifyChanged(Currency currency) {
  const std::int64_t amount = GetGoods(currency);
  if (currency == Currency::Gem) OnChangeGem(amount);
  if (currency == Currency::Gold) OnChangeGold(amount);
  if (currency == Currency::Exp) OnChangeExp(amount);
  if (currency == Currency::BottleExp) OnChangeBottleExp(amount);
  if (currency == Currency::FriendPoint) OnChangeFriendPoint(amount);
}

// The experience buff is applied here and not in AddGoods, because pending experience also passes
// through AddGoods and already got its buff in IncreaseGoodsAsync. Moving it there would apply the
// buff twice.
void Player::IncreaseGoods(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount) {
  if (currency == Currency::Exp) count = ApplyBuff(count, GetBuffValue01(BuffType::PlayerExp));
  AddGoods(currency, count, isCheckOver, actionCount);
}

void Player::AddGoods(Currency currency, std::int64_t count, bool isCheckOver, bool actionCount) {
  // At the maximum level, experience is dropped without a record or a signal.
  if (currency == Currency::None || (currency == Currency::Exp && IsMaxLevel())) return;
  const std::int64_t room = isCheckOver ? Store::FreeRoom(GetGoodsMax(currency), GetGoods(currency)) : Store::Unlimited;
  const std::int64_t gain = goods_.Add(IdOf(currency), count, room);
  // Records what was really added, which can be less than the count if the limit cut it.
  if (actionCount) RecordGain(currency, gain);
  // One gain can pay for several levels. LevelUp leaves the remaining experience, and the loop
  // tests again with the new level. The signal comes afterwards, so it reports the amount that is
  // left.
  if (currency == Currency::Exp)
    while (IsLevelUpPossible()) LevelUp();
  NotifyChanged(currency);
}

// Takes from the held amount alone; pending goods can't be spent.
void Player::DecreaseGoods(Currency currency, std::int64_t count) {
  if (currency == Currency::None) return;
  goods_.Held.Remove(IdOf(currency), count);
  NotifyChanged(currency);
}

std::int64_t Player::IncreaseGoodsAsync(Currency currency, std::int64_t count, bool isCheckOver) {
  if (currency == Currency::None || (currency == Currency::Exp && IsMaxLevel())) return 0;
  if (currency == Currency::Exp) count = ApplyBuff(count, GetBuffValue01(BuffType::PlayerExp));
  // Measures the room with goods_.GetCount, not with GetGoods as AddGoods does, since GetGoods
  // leaves out what is pending.
  const std::int64_t room =
      isCheckOver ? Store::FreeRoom(GetGoodsMax(currency), goods_.GetCount(IdOf(currency))) : Store::Unlimited;
  // Nothing is recorded as gained yet. That happens when the goods move to the held amount, so
  // they count once.
  const std::int64_t taken = goods_.Reserve(IdOf(currency), count, room);
  NotifyChanged(currency);
  return taken;
}

void Player::PendingGoodsToInventory(Currency currency, std::int64_t count) {
  // Adds what Remove returns and not the requested count, so asking for more than is pending
  // creates nothing. The limit isn't checked again, as the goods have already left the pending
  // amount and any excess would be lost.
  AddGoods(currency, goods_.Pending.Remove(IdOf(currency), count), false, true);
}

void Player::PendingGoodsAllToInventory() {
  // Loops over a copy of the ids, because each move takes goods out of the container that the list
  // belongs to.
  for (const std::int32_t currency : std::vector(goods_.Pending.GetIdList()))
    PendingGoodsToInventory(Currency{currency}, Store::Unlimited);
}

bool Player::IsBottleExpFull() const {
  const auto size = StarBottleSize();
  return size && BottleExp() >= *size;
}

std::int32_t Player::GetBottleExpPercent() const {
  const auto size = StarBottleSize();
  if (!size) return 0;
  // A size of 0 counts as full, which also avoids dividing by zero. Integer division rounds down,
  // so 999 of 1000 gives 99, and 100 appears only when the bottle is full. Anything above is
  // capped.
  return *size <= 0 ? 100 : static_cast<std::int32_t>(std::min<std::int64_t>(BottleExp() * 100 / *size, 100));
}

std::int64_t Player::GetRandomBoxMax() const {
  const auto row = GuildRows().GetGuildLevel(1);
  return HasJoinedGuild && row ? row->GetRandomBoxMax() : 0;
}

std::int64_t Player::GetGuildStarMax() const {
  const auto row = GuildRows().GetGuildLevel(1);
  return HasJoinedGuild && row ? static_cast<std::int64_t>(row->GetGuildStarMax()) : 0;
}

void Player::SetLevel(std::int32_t level) {
  level_ = level;
  OnChangeLevel(level);
}

bool Player::IsMaxLevel() const {
  // Without settings the answer is false, but NextLevel is empty then too, so no level is gained.
  const auto settings = PlayerRows().PlayerSettings();
  return settings && level_ >= settings->PlayerLevelMax;
}

bool Player::IsLevelUpPossible() const { return NextLevel({level_, Exp()}).has_value(); }

void Player::LevelUp() {
  // Level and experience are computed together before either is stored. SetLevel raises its signal
  // before SetExp runs, so a listener to OnChangeLevel shouldn't rely on the experience yet. The
  // record and the reward follow once both are set.
  const auto next = NextLevel({level_, Exp()});
  if (!next) return;
  SetLevel(next->Level);
  SetExp(next->Exp);
  PlayerRecords().OnLevelUp(level_);
  RewardLevelUp();
}

// Compares levels instead of returning a result from AddGoods, so a gain of several levels also
// gives true. At the maximum level it gives false.
bool Player::IncreaseExp(std::int64_t exp) {
  const std::int32_t before = level_;
  IncreaseGoods(Currency::Exp, exp, false);
  return level_ > before;
}

std::int64_t Player::GetExpCapacity(std::int32_t level) const { return ExpForPlayerLevel(level); }
// If the current level needs 1000 and the player has 300, this returns 700.
std::int64_t Player::GetRequiredExpForLevelUp() const { return ExpForPlayerLevel(level_) - Exp(); }

std::int32_t Player::GetFriendMaxCount() const {
  const auto row = PlayerRows().GetPlayerLevel(level_);
  return row ? row->FriendMax : 0;
}

void Player::SetLastAttendanceTime(std::int32_t unixTime) {
  // A negative time would become a huge number in the unsigned cast, so it is raised to 0, which
  // means 1970.
  lastAttendanceTime_ = Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(std::max(unixTime, 0)));
}

void Player::SetLastMissionTime(std::int32_t unixTime) {
  lastMissionTime_ = Timer::ConvertUnixTimeToLocalDateTime(static_cast<std::uint64_t>(std::max(unixTime, 0)));
}

float Player::GetDriverUnitRemainSkillCooltime() const {
  // The cooldown is stored as its end in Unix seconds: an end at 1000 with the clock at 998500 ms
  // leaves 1.5 seconds. The subtraction is done in double, because a float can't hold present-day
  // Unix seconds exactly. Narrowing the small difference loses little.
  const double remaining =
      static_cast<double>(DriverUnitSkillCooltime) - static_cast<double>(Timer::GetUnixMillisecondsTime()) / 1000;
  return static_cast<float>(std::max(remaining, 0.0));
}

void Player::SetIconId(std::int32_t id) {
  iconId_ = id;
  OnChangeIconId(id);
}

void Player::SetIsFirstIAP(bool isFirstIAP) {
  isFirstIAP_ = isFirstIAP;
  OnChangeIsFirstIAP(isFirstIAP);
}

}  // namespace talvora
