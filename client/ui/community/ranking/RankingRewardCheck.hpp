#pragma once

#include "client/actions/social/Claims.hpp"
#include "client/foundation/Singleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Claims the prizes of the rankings when play starts, and tells the player of them once it is their turn. They are his
// with the answer.
class RankingRewardCheck : public Singleton<RankingRewardCheck> {
 public:
  // Each tells whether the server has agreed.
  static Future<bool> RequestGetMasterReward(bool sendImmediately);
  static Future<bool> RequestGetWeeklyReward(bool sendImmediately);
  static Future<bool> RequestGetDailyReward(bool sendImmediately);

  // A popup for each prize that he hasn't been told of: the master's first.
  Routine ShowRewardPopup();

 private:
  using Prize = Actions::RankingPrize;
  static Future<bool> Keep(const Reply<Prize>& claim, Prize RankingRewardCheck::* place);
  static Routine Show(Prize prize, const char* textKey);

  Prize masterReward_, weeklyReward_;
};

}  // namespace talvora
