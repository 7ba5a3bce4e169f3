#pragma once

#include <string>

#include "client/foundation/SceneSingleton.hpp"
#include "client/telemetry/logs/LogFeed.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Posts errors to the messenger of the maker's team. The game gives it no LogFeed, so it is silent for players.
class MarrikReporter : public SceneSingleton<MarrikReporter> {
 public:
  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  void PostMarrikMessage(const std::string& message);
  static Routine PostMarrik(std::string url, std::string data);

 private:
  std::string lastCondition_;
};

}  // namespace talvora
