#pragma once

#include "client/actions/social/Claims.hpp"
#include "client/foundation/Singleton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Claims the ranking prizes when the game starts, and shows them later. The prizes are credited when claimed, not when
// shown.
class RankingRewardCheck : public Singleton<RankingRewardCheck> {
 public:
  // These return true if the server has accepted the request.
  static Future<bool> RequestGetMasterReward(bool sendImmediately);
  static Future<bool> RequestGetWeeklyReward(bool sendImmediately);
  static Future<bool> RequestGetDailyReward(bool sendImmediately);

  // Shows a popup for each claimed prize that hasn't been shown yet, starting with the master ranking.
  Routine ShowRewardPopup();

 private:
  using Prize = Actions::RankingPrize;
  static Future<bool> StorePrize(const Reply<Prize>& claim, Prize RankingRewardCheck::* member);
  static Routine Show(Prize prize, const char* textKey);

  Prize masterReward_, weeklyReward_;
};

}  // namespace talvora
