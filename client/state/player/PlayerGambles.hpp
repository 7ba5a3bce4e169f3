#pragma once

#include <cstdint>

#include "client/state/rules/Production.hpp"

namespace talvora {

// How often the player may gamble, and how often he has won in a row.
class PlayerGambles {
 public:
  std::int32_t GetGambleCount();
  void SetGambleCount(std::int32_t count);
  void DecreaseGambleCount();
  void ChargeGambleCount();
  std::int32_t GetGambleCountMax() const;
  std::uint64_t GetGambleCountChargeTime() const;  // when the next try comes, in Unix seconds
  void SetGambleCountChargeTime(std::uint64_t time);
  std::uint32_t GetGambleCountRemainChargeMillisecondTime() const;
  std::int32_t GetGambleSuccessiveCount() const { return gambleSuccessiveCount_; }
  void SetGambleSuccessiveCount(std::int32_t count);
  void IncreaseGambleSuccessiveCount();

 protected:
  // As the server has them; `lastChargeTime` is when the last try came back, in Unix seconds.
  void SetGambles(std::int32_t count, std::int64_t lastChargeTime);

 private:
  GambleTries gamble_;
  std::int32_t gambleSuccessiveCount_ = 0;
};

}  // namespace talvora
