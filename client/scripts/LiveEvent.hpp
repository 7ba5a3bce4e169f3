#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "client/protocol/messages/events/LiveEvents.hpp"

namespace talvora::GameEventSystem {

enum class BehaviorStatus : std::int32_t { BH_INVALID = 0, BH_RUNNING = 1, BH_SUCCESS = 2, BH_FAILURE = 3 };

// Returns the status flags of an object that a script observes, or empty if the object was destroyed.
using TargetProbe = std::function<std::optional<std::int32_t>()>;

// The progress of a running script node. `Children` has one entry for each child node. Never stored.
struct RunState {
  bool IsRunning = false;
  // Depends on the node: current child, repetitions left, end of the delay, or id of the called event.
  std::int64_t Progress = 0;
  BehaviorStatus Result = BehaviorStatus::BH_INVALID;  // of a Once node
  std::shared_ptr<BehaviorStatus> Report;              // result of an action
  TargetProbe Target;
  NodePointer Called;
  std::string CalledName;
  bool HasBegunWork = false;  // set during a call or a change of events; stays set after an error
  std::vector<RunState> Children;
};

// A live event of the player, with the progress of its scripts.
struct LiveEvent final : GameEvent {
  LiveEvent() = default;
  explicit LiveEvent(const GameEvent& record) : GameEvent(record) {}

  XDR::Map<std::string, RunState> Runs;  // by script name
  bool HasFailed = false;                // set after the first error, because only that one is logged
};
using LiveEventPtr = std::shared_ptr<LiveEvent>;

}  // namespace talvora::GameEventSystem
