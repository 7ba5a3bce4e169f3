#pragma once

#include <cstdint>

namespace talvora {

// The amount and price of an offer that the player is preparing. The functions that return a bool return false if the
// new value isn't allowed.
class StandDraft {
 public:
  static constexpr std::int64_t MaxAmount = 10;
  // In gold per item. If `Min` isn't positive, the lowest price is 1.
  struct Prices {
    std::int64_t Start = 0, Min = 0, Max = 0;
  };

  // Starts with one item at the price `Start`, even if that price is below `Min` or above `Max`.
  StandDraft(Prices prices, std::int64_t held);

  std::int64_t Amount() const { return amount_; }
  std::int64_t Price() const { return price_; }  // total for all items

  bool StepAmount(bool plus) { return SetAmount(amount_ + (plus ? 1 : -1)); }
  bool SetMaxAmount() { return SetAmount(maxAmount_); }
  bool StepPrice(bool plus);
  void SetMaxPrice() { price_ = prices_.Max * amount_; }

 private:
  bool SetAmount(std::int64_t amount);

  Prices prices_;
  std::int64_t maxAmount_, amount_ = 1, price_;
};

}  // namespace talvora
