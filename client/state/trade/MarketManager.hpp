#pragma once

#include <memory>
#include <optional>

#include "client/foundation/Singleton.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/trade/MarketState.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct MarketResultValueResponse;

// The village's trade market: open for a while, when the player opens it. At the end it sells what he still holds.
class MarketManager : public Singleton<MarketManager>, public Tracked {
 public:
  using Market = MarketState::Market;
  using MarketReward = MarketState::MarketReward;

  // After a market has closed by itself: its building shows that a result waits.
  Signal<> OnClosed;
  // The result screen opens.
  Signal<> OnShowMarketResult;

  void Init() { market_.reset(); }
  void DestroyMarket() { market_.reset(); }
  // As the server knows it at the start.
  void SetData(const MarketResultValueResponse& answer);
  void OpenMarket(std::int32_t marketOpenId, std::uint64_t openTime);

  Market* Get() { return market_ ? &*market_ : nullptr; }
  bool IsOpened() const { return market_.has_value(); }
  bool IsClosed() const { return GetCloseRemainTime() == 0; }
  std::uint64_t GetCloseRemainTime() const { return market_ ? market_->GetCloseRemainTime() : 0; }
  void Pause();
  void Resume();
  bool IsPaused() const { return market_ && market_->IsPaused(); }

  // Openings that cost no item, on the present day.
  std::int32_t GetTodayNormalOpenMaxCount() const;
  std::int32_t GetTodayNormalOpenCount() const;
  void SetTodayNormalOpenCount(std::int32_t count, DateTime localTime);

  // Tickets, each of which opens a market: how many the player has, the best of them, and the one that the next opening
  // takes (0 for none). The tutorial's market takes none.
  std::int64_t GetMarketOpenRequiredItemTotalCount() const;
  std::int32_t GetBestTicketId() const;
  std::int32_t GetMarketOpenRequiredItemId() const;

  // The result of a closed market, until the player has seen it.
  bool IsMarketRewardExist() const { return isMarketRewardExist_; }
  void SetMarketRewardExist(bool isRewardExist) { isMarketRewardExist_ = isRewardExist; }
  const MarketReward& GetMarketReward() const { return reward_; }
  void SetMarketReward(std::int64_t income, std::uint64_t tax) { reward_.Init(income, tax); }
  // Then what the server told of the player at the start has its income in it.
  bool WasOverAtStart() const { return wasOverAtStart_; }
  void ReserveShowMarketReward(float delaySeconds, std::shared_ptr<void> heldUntilThen = {});
  void ShowMarketResult() { OnShowMarketResult(); }

  void Update();

 private:
  std::optional<Market> market_;
  Masked<std::int32_t> todayNormalOpenCount_;
  DateTime todayNormalOpenTime_;
  bool isMarketRewardExist_ = false, wasOverAtStart_ = false;
  MarketReward reward_;
};

inline MarketManager& Markets() { return MarketManager::Instance(); }

}  // namespace talvora
