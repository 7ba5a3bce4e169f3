#pragma once

#include <cstdint>

namespace talvora {

// The amount and price of an offer while the player sets them. Each change says whether it was possible.
class StandDraft {
 public:
  static constexpr std::int64_t MaxAmount = 10;
  // In gold for one piece. A least price below 0 is none.
  struct Prices {
    std::int64_t Start = 0, Least = 0, Most = 0;
  };

  // One piece at the starting price, even where that lies outside the range.
  StandDraft(Prices prices, std::int64_t held);

  std::int64_t Amount() const { return amount_; }
  std::int64_t Price() const { return price_; }  // for all

  bool StepAmount(bool plus) { return SetAmount(amount_ + (plus ? 1 : -1)); }
  bool TakeAll() { return SetAmount(maxAmount_); }
  bool StepPrice(bool plus);
  void AskMost() { price_ = prices_.Most * amount_; }

 private:
  bool SetAmount(std::int64_t amount);

  Prices prices_;
  std::int64_t maxAmount_, amount_ = 1, price_;
};

}  // namespace talvora
