#pragma once

#include "client/sdk/platform/bridge/PlatformObject.hpp"

namespace talvora {

// Stores when a member first and last played a game.
class KIVOGameLog : public PlatformObject {
  static constexpr std::string_view Class = "com.drevik.kivo.deprecated.KivoGameLog";

 public:
  using PlatformObject::PlatformObject;

  static constexpr kivo::Function<kivo::Answer<std::vector<KIVOGameLog>>(std::vector<std::int32_t> gameNos,
                                                                         std::int64_t memberNo)>
      LoadGameLogs{{Class, "kivoLoadGameLogs"},
                   {"onGameLogsLoad", "KIVOLoadGameLogsCB", "Load game log success", "load game log"}};

  std::int32_t GetGameNo() const { return Get<std::int32_t>({Class, "kivoGetGameLogGameNo"}); }
  DateTime GetFirstPlayedDate() const { return Get<DateTime>({Class, "kivoGetGameLogFirstPlayedDate"}); }
  DateTime GetLastPlayedDate() const { return Get<DateTime>({Class, "kivoGetGameLogLastPlayedDate"}); }
};

}  // namespace talvora
