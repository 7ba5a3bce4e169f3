#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Ref.hpp"

namespace talvora {

class Animator;
class Value;
struct StateInfo;

// Is told when a state is entered, at each step while it plays, and when it is left. Each animator has its own
// instance, which game code fetches with Animator::behaviour<T>() and may give actions to. A behaviour may play
// other states, and deactivate or destroy the object.
class StateBehaviour : public Tracked {
 public:
  virtual void onStateEnter(Animator&, const StateInfo&) {}
  virtual void onStateStep(Animator&, const StateInfo&) {}
  virtual void onStateExit(Animator&, const StateInfo&) {}
  // A setting that the controller's text gives beside the type.
  virtual void configure(std::string_view /*setting*/, const Value& /*value*/) {}

  // Makes the type known to controllers that are read from text: see STATE_BEHAVIOUR.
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

// In the behaviour's source file: controllers know it by its name from the program's start on.
#define STATE_BEHAVIOUR(Type) [[maybe_unused]] static const bool Type##IsKnown = StateBehaviour::add<Type>(#Type)

}  // namespace talvora
