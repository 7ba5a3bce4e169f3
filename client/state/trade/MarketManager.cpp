/*
 * Holds the player's single market from opening to settlement, and keeps the result for the popup.
 * SetData restores it from the server's answer and OpenMarket starts a new one; Update then waits
 * for the closing time, sells the goods, stores the reward and drops the market. IsClosed is also
 * true without a market, so check IsOpened too where that matters.
 */
#include "client/state/trade/MarketManager.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora {
namespace {

constexpr std::int32_t NoMarket = 9999;  // 0 also means that there is none

}  // namespace

void MarketManager::SetData(const MarketResultValueResponse& answer) {
  Init();
  SetMarketRewardExist(false);
  const auto openTime = static_cast<std::uint64_t>(std::max(answer.MarketTime, 0));
  if (answer.MarketId != 0 && answer.MarketId != NoMarket) {
    OpenMarket(answer.MarketId, openTime);
    // The market may have run out while the player was away. OpenMarket clears this flag, so the
    // check has to follow it.
    hadEndedAtStart_ = IsClosed();
    if (hadEndedAtStart_) SetMarketRewardExist(true);
  }
  SetTodayNormalOpenCount(answer.MarketTodayCount, Timer::ConvertUnixTimeToLocalDateTime(openTime));
}

void MarketManager::OpenMarket(std::int32_t marketOpenId, std::uint64_t openTime) {
  market_.emplace(marketOpenId, openTime);
  hadEndedAtStart_ = false;
}

void MarketManager::Pause() {
  if (market_) market_->Pause();
}

void MarketManager::Resume() {
  if (market_) market_->Resume();
}

std::int32_t MarketManager::GetTodayNormalOpenMaxCount() const {
  const auto level = PlayerRows().GetPlayerLevel(Self().Level());
  return level ? std::int32_t{level->MarketNormalOpenMaxCount} : 0;
}

// The count holds only for the local day of its stored time, so 3 openings from yesterday read as
// 0 without a reset at midnight.
std::int32_t MarketManager::GetTodayNormalOpenCount() const {
  return Timer::IsLocalToday(todayNormalOpenTime_) ? std::int32_t{todayNormalOpenCount_} : 0;
}

void MarketManager::SetTodayNormalOpenCount(std::int32_t count, DateTime localTime) {
  todayNormalOpenCount_ = count;
  todayNormalOpenTime_ = localTime;
}

std::int64_t MarketManager::GetMarketOpenRequiredItemTotalCount() const {
  std::int64_t total = 0;
  for (const std::int32_t id : MarketRows().GetMarketOpenRequiredItemIdList()) total += Items().GetItemCount(id);
  return total;
}

std::int32_t MarketManager::GetBestTicketId() const {
  // The table's order decides which ticket is best: the first one that the player owns wins.
  for (const std::int32_t id : MarketRows().GetMarketOpenRequiredItemIdList())
    if (Items().GetItemCount(id) > 0) return id;
  return 0;
}

std::int32_t MarketManager::GetMarketOpenRequiredItemId() const {
  return Quests().HasEvent(EventIds::MarketTutorial) ? 0 : GetBestTicketId();
}

void MarketManager::ReserveShowMarketReward(float delaySeconds, std::shared_ptr<void> heldUntilThen) {
  // The lambda's copy of heldUntilThen keeps that object alive until the delayed call is released.
  const auto show = [this, heldUntilThen] { ShowMarketResult(); };
  UpdateEventManager::Instance().ExecuteAfterTime({this, show}, delaySeconds);
}

void MarketManager::Update() {
  if (!market_ || !IsClosed()) return;
  // Has to come first, because it adds the last sales to the income and tax read below.
  market_->SellAllMarketItem();
  SetMarketRewardExist(true);
  SetMarketReward(market_->GetIncome(), market_->GetTax());
  if (market_->GetIncome() > 0)
    History().IncreaseActionCount(GameEventSystem::ActionTypes::Gold_Gain_FromTradeMarket, -1, market_->GetIncome());
  // Must follow the reads of income and tax, and precede OnClosed: handlers then see no open
  // market, and one that they open isn't dropped here.
  market_.reset();
  OnClosed();
}

}  // namespace talvora
