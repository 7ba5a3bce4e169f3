#pragma once

#include <cstdint>
#include <string_view>

#include "client/protocol/messages/gameplay/Developer.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// Regularly compares the player's goods with the server's values, and shows lasting differences on the UIFPSDisplay.
class CheckUserData : public Component {
 public:
  // The number of mismatches in a row to ignore, because recent changes may not have reached the server yet.
  static constexpr int LogErrorCount = 2;
  static constexpr float Interval = 30;  // seconds between comparisons

  static void SetLog(std::string_view log);

  void Check(const GetUserDataResponse& answer);
  void CheckLevel(std::int32_t server);
  void CheckExp(std::int32_t server);
  void CheckFriendPoint(std::int32_t server);
  void CheckGem(std::int32_t server);
  void CheckGold(std::int64_t server);
  void CheckBottleExp(std::int32_t server);

  void onEnabled() override;

 private:
  Routine CompareRepeatedly();
  static void Compare(int& errorCount, std::string_view name, std::int64_t local, std::int64_t server);

  int levelErrorCount_ = 0, expErrorCount_ = 0, friendPointErrorCount_ = 0, gemErrorCount_ = 0, goldErrorCount_ = 0,
      bottleExpErrorCount_ = 0;

  DESCRIBE()
};

}  // namespace talvora
