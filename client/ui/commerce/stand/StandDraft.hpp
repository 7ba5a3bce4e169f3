#pragma once

#include <cstdint>

namespace talvora {

// The amount and price of an offer that the player is preparing. The functions that change them return false if the
// change isn't possible.
class StandDraft {
 public:
  static constexpr std::int64_t MaxAmount = 10;
  // In gold per piece. A `Min` below 0 stands for no minimum.
  struct Prices {
    std::int64_t Start = 0, Min = 0, Max = 0;
  };

  // Starts with one piece at the price `Start`, even if that is outside the range.
  StandDraft(Prices prices, std::int64_t held);

  std::int64_t Amount() const { return amount_; }
  std::int64_t Price() const { return price_; }  // for all pieces together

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
