#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

namespace GameEventSystem {
struct GameEvent;
}

// What the player's state asks of the event scripts, which run above it. They connect themselves with GameData::Connect
// and bind the live events at GameData::OnSetGameEvents. Without them the quests and achievements are known, but no
// event can end.
class ScriptHost {
 public:
  virtual ~ScriptHost() = default;

  // Each runs a script for an event once, and tells whether it succeeded: one of the event's own, or one that all
  // events share. The server runs the protected ones, too. Nothing where no scripts can run.
  virtual std::optional<bool> RunPrivate(GameEventSystem::GameEvent& /*event*/, const std::string& /*name*/) {
    return {};
  }
  virtual std::optional<bool> RunPublic(GameEventSystem::GameEvent& /*event*/, const std::string& /*name*/) {
    return {};
  }
  // Rewards that the script gives fly from that place.
  virtual std::optional<bool> RunProtected(GameEventSystem::GameEvent& /*event*/, const std::string& /*name*/,
                                           std::optional<Vec3> /*rewardsFrom*/) {
    return {};
  }

  // Tells once when the event of that serial was reported as complete.
  virtual void SetEventCompletionHandler(std::int32_t /*serial*/, Action<> /*onCompletion*/) {}
  // Tells once when the server has agreed.
  virtual void CancelEvent(std::int32_t /*serial*/, Action<> /*onCancellation*/) {}
};

}  // namespace talvora
