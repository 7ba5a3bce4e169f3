#pragma once

#include <cstdint>

#include "client/state/rules/Production.hpp"

namespace talvora {

// How many rounds of the "sun and moon" game the player has left, and how many were won in a row.
class PlayerGambles {
 public:
  std::int32_t GetGambleCount();
  void SetGambleCount(std::int32_t count);
  void DecreaseGambleCount();
  void ChargeGambleCount();
  std::int32_t GetGambleCountMax() const;
  std::uint64_t GetGambleCountChargeTime() const;  // when the next gamble is added, in Unix seconds
  void SetGambleCountChargeTime(std::uint64_t time);
  std::uint32_t GetGambleCountRemainChargeMillisecondTime() const;
  std::int32_t GetGambleSuccessiveCount() const { return gambleSuccessiveCount_; }
  void SetGambleSuccessiveCount(std::int32_t count);
  void IncreaseGambleSuccessiveCount();

 protected:
  // Sets the server's values. `lastChargeTime` is when the last gamble was added, in Unix seconds.
  void SetGambles(std::int32_t count, std::int64_t lastChargeTime);

 private:
  GambleTries gamble_;
  std::int32_t gambleSuccessiveCount_ = 0;
};

}  // namespace talvora
