#pragma once

#include <memory>
#include <optional>

#include "client/foundation/Singleton.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/trade/MarketState.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct MarketResultValueResponse;

// The village's trade market. The player opens it for a limited time. When it closes, the player's remaining goods are
// sold.
class MarketManager : public Singleton<MarketManager>, public Tracked {
 public:
  using Market = MarketState::Market;
  using MarketReward = MarketState::MarketReward;

  // Raised when the market's time is up and the player's remaining goods have been sold.
  Signal<> OnClosed;
  // Raised to open the popup with the income from a market that has closed.
  Signal<> OnShowMarketResult;

  void Init() { market_.reset(); }
  void DestroyMarket() { market_.reset(); }
  // Called with the server's data when the player enters the game.
  void SetData(const MarketResultValueResponse& answer);
  void OpenMarket(std::int32_t marketOpenId, std::uint64_t openTime);

  Market* Get() { return market_ ? &*market_ : nullptr; }
  bool IsOpened() const { return market_.has_value(); }
  bool IsClosed() const { return GetCloseRemainTime() == 0; }
  std::uint64_t GetCloseRemainTime() const { return market_ ? market_->GetCloseRemainTime() : 0; }
  void Pause();
  void Resume();
  bool IsPaused() const { return market_ && market_->IsPaused(); }

  // How many markets the player can open per day without a ticket, and how many were opened today.
  std::int32_t GetTodayNormalOpenMaxCount() const;
  std::int32_t GetTodayNormalOpenCount() const;
  void SetTodayNormalOpenCount(std::int32_t count, DateTime localTime);

  // Return how many market tickets the player has, and the id of the best one, or 0 if there is none.
  // GetMarketOpenRequiredItemId also returns 0 during the tutorial, where no ticket is needed.
  std::int64_t GetMarketOpenRequiredItemTotalCount() const;
  std::int32_t GetBestTicketId() const;
  std::int32_t GetMarketOpenRequiredItemId() const;

  // True if a market has closed and the player hasn't seen its result yet.
  bool IsMarketRewardExist() const { return isMarketRewardExist_; }
  void SetMarketRewardExist(bool isRewardExist) { isMarketRewardExist_ = isRewardExist; }
  const MarketReward& GetMarketReward() const { return reward_; }
  void SetMarketReward(std::int64_t income, std::uint64_t tax) { reward_.Init(income, tax); }
  // True if the market had closed before the player entered the game. The player's gold then already includes its
  // income.
  bool HadClosedBeforeStart() const { return hadEndedAtStart_; }
  void ReserveShowMarketReward(float delaySeconds, std::shared_ptr<void> heldUntilThen = {});
  void ShowMarketResult() { OnShowMarketResult(); }

  void Update();

 private:
  std::optional<Market> market_;
  Masked<std::int32_t> todayNormalOpenCount_;
  DateTime todayNormalOpenTime_;
  bool isMarketRewardExist_ = false, hadEndedAtStart_ = false;
  MarketReward reward_;
};

inline MarketManager& Markets() { return MarketManager::Instance(); }

}  // namespace talvora
