#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Action.hpp"
#include "engine/scene/Component.hpp"

namespace talvora {

class World;

// Calls that come after some seconds of game time. They survive deactivation and end with their owner.
class DelayedCalls {
 public:
  explicit DelayedCalls(World& world) : world_(world) {}

  // `every`: seconds between repetitions, none for 0.
  void call(const Tracked& owner, Action<> action, float seconds, float every = 0);
  // An operation of the component, by its name.
  void call(Component& owner, std::string operation, float seconds, float every = 0);

  void cancel(const Tracked& owner, std::string_view operation);
  void cancelAll(const Tracked& owner);
  bool waiting(const Tracked& owner, std::string_view operation) const;

  void step();

 private:
  struct Call {
    Handle owner;
    std::string operation;  // empty for an action
    Action<> action;
    double at = 0;
    float every = 0;
  };

  World& world_;
  std::vector<Call> calls_;
};

}  // namespace talvora
