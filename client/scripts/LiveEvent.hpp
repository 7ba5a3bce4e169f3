#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

enum class BehaviorStatus : std::int32_t { BH_INVALID = 0, BH_RUNNING = 1, BH_SUCCESS = 2, BH_FAILURE = 3 };

// Tells the status flags of a target in the scene or on a screen; nothing once it is gone.
using TargetProbe = std::function<std::optional<std::int32_t>()>;

// How far one run of a node has come. These form a tree beside that of the script, and are never stored.
struct RunState {
  bool IsRunning = false;
  std::int64_t Progress = 0;  // the present child, the repetitions left, the end of a delay, or the event called
  BehaviorStatus Result = BehaviorStatus::BH_INVALID;  // of Once
  std::shared_ptr<BehaviorStatus> Report;              // of an action
  TargetProbe Target;
  NodePointer Called;
  std::string CalledName;
  bool HasBegunWork = false;  // of a call or a change of events; still so at the next tick if that has thrown
  std::vector<RunState> Children;
};

// An event that a player has, with the places where its own scripts stand.
struct LiveEvent final : GameEvent {
  LiveEvent() = default;
  explicit LiveEvent(const GameEvent& record) : GameEvent(record) {}

  XDR::Map<std::string, RunState> Runs;  // by the name of a private script
  bool HasFailed = false;                // and the log has heard of it
};
using LiveEventPtr = std::shared_ptr<LiveEvent>;

}  // namespace talvora::GameEventSystem
