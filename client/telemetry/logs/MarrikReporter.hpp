#pragma once

#include <string>

#include "client/foundation/SceneSingleton.hpp"
#include "client/telemetry/logs/LogFeed.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Posts errors to the developers' chat. Unused in the game, because no LogFeed is connected to it.
class MarrikReporter : public SceneSingleton<MarrikReporter> {
 public:
  void HandleLog(const std::string& condition, const std::string& stackTrace, LogKind kind);
  void PostMarrikMessage(const std::string& message);
  static Routine PostMarrik(std::string url, std::string data);

 private:
  std::string lastCondition_;
};

}  // namespace talvora
