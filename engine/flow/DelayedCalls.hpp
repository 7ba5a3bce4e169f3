#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Action.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

class World;

// Calls functions after a delay in game time, even if the owner is inactive. Destroying the owner cancels its calls.
class DelayedCalls {
 public:
  explicit DelayedCalls(World& world) : world_(world) {}

  // `every` is the repeat interval in seconds, or 0 for a single call.
  void call(const Tracked& owner, Action<> action, float seconds, float every = 0);
  // Calls one of the component's operations by name.
  void call(Component& owner, std::string operation, float seconds, float every = 0);

  void cancel(const Tracked& owner, std::string_view operation);
  void cancelAll(const Tracked& owner);
  bool isPending(const Tracked& owner, std::string_view operation) const;

  void step();

 private:
  struct Call {
    Handle owner;
    std::string operation;  // empty if added as an Action
    Action<> action;
    double at = 0;
    float every = 0;
  };

  World& world_;
  std::vector<Call> calls_;
};

}  // namespace talvora
