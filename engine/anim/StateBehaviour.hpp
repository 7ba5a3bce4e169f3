#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Ref.hpp"

namespace talvora {

class Animator;
class Value;
struct StateInfo;

// Runs code when an animation state begins, while it plays, and when it ends. Each animator has its own instance, see
// Animator::behaviour<T>(). The functions may play other states, and deactivate or destroy the object.
class StateBehaviour : public Tracked {
 public:
  virtual void onStateEnter(Animator&, const StateInfo&) {}
  virtual void onStateStep(Animator&, const StateInfo&) {}
  virtual void onStateExit(Animator&, const StateInfo&) {}
  // Called for each setting that the controller's definition contains for this behaviour.
  virtual void configure(std::string_view /*setting*/, const Value& /*value*/) {}

  // Registers the type for controllers that are read from text. Use STATE_BEHAVIOUR to call it.
  template <class T>
  static bool add(std::string name) {
    addType(std::move(name), []() -> std::unique_ptr<StateBehaviour> { return std::make_unique<T>(); });
    return true;
  }
  using Make = std::unique_ptr<StateBehaviour> (*)();
  static Make find(std::string_view name);

 private:
  static void addType(std::string name, Make make);
};

// Registers a behaviour under its class name. Use it in the behaviour's source file.
#define STATE_BEHAVIOUR(Type) [[maybe_unused]] static const bool Type##IsKnown = StateBehaviour::add<Type>(#Type)

}  // namespace talvora
