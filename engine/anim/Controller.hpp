#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/anim/Clip.hpp"
#include "engine/anim/NameHash.hpp"
#include "engine/scene/Value.hpp"

namespace talvora {

class StateBehaviour;
struct Outline;

enum class ParameterKind { Float, Int, Bool, Trigger };

struct AnimatorParameter {
  std::string name;
  ParameterKind kind = ParameterKind::Float;
  float initial = 0;
  NameHash hash;
};

enum class Comparison { Equal, NotEqual, Greater, Less };

// Holds while the parameter compares so with the value. Bools and triggers are 1 or 0; a trigger that led to a
// transition is used up.
struct Condition {
  int parameter = 0;
  Comparison comparison = Comparison::NotEqual;
  float value = 0;
};

struct Transition {
  int target = 0;
  std::vector<Condition> conditions;
  // The normalised time that must have been reached; a looping clip leaves when it passes the point.
  std::optional<float> exitTime;
  float duration = 0;  // seconds in which both states run
};

struct ControllerState {
  std::string name;
  ClipPtr clip;
  float speed = 1;
  std::vector<Transition> transitions;
  std::vector<std::function<std::unique_ptr<StateBehaviour>()>> behaviours;  // made anew for each animator
  NameHash shortHash, fullHash;                                              // "Idle", "Base Layer.Idle"
};

// The states of an animator and the ways between them. Build it in code:
//
//   auto controller = std::make_shared<Controller>();
//   controller->addInt("State").addTrigger("touch");
//   controller->addState({.name = "Idle", .length = 2, .loop = true});
//   controller->addState({.name = "Touch"}).behaviours.push_back([] { return std::make_unique<TouchEnd>(); });
//   controller->connect("Idle", "Touch", "touch");
//   controller->connect("Touch", "Idle");
//
// or read it from text, see fromText.
class Controller {
 public:
  Controller& addFloat(std::string name, float initial = 0);
  Controller& addInt(std::string name, int initial = 0);
  Controller& addBool(std::string name, bool initial = false);
  Controller& addTrigger(std::string name);

  // The first state is where the animator begins. The clip's name is the state's unless `name` is given.
  ControllerState& addState(Clip clip, std::string name = {});

  // `when` is a list such as "State == 2, isHide, !isRun, Speed > 0.5"; all must hold. `from` may be "*" for any
  // state but the target. A transition without conditions and exit time waits for the clip's end. The order of the
  // calls is the order in which transitions are tried, those of "*" first.
  Transition& connect(std::string_view from, std::string_view to, std::string_view when = {},
                      std::optional<float> exitTime = {}, float duration = 0);

  // The readable form. Times are seconds, or with % a share of the clip.
  //
  //   int State                          parameters: int, float, bool, trigger; a first value may follow
  //   trigger touch
  //   rest Panel scale 1 1 1             what holds in each state that doesn't move this field
  //   state Idle 2 loop                  its length; "speed S" and "clip NAME" may follow
  //     + CartStateChange MoveTime 0.5   a behaviour with its settings
  //     event 25% PlaySound key=Bell     an operation; the words after it are its text, joined by ";"
  //     to Touch if touch, State > 0     "exit T" and "blend SECONDS" may stand before the "if"
  //   state Touch 0.5
  //     move Panel scale 0: 1 1 1  30%: 1.2 0.8 1.2  100%: 1 1 1
  //     to Idle
  //   any
  //     to Dead blend 0.1 if State == 9
  //
  // "move" names a child, or "." for the animator's own object, and a field (see ClipCurve); before its keys "steady"
  // turns easing off, and "every SECONDS" repeats them. A state that is named again gets the further lines.
  // Both throw OutlineError. The same text gives the same controller.
  static std::shared_ptr<const Controller> fromText(const std::string& text);
  static Controller fromOutline(const Outline& source);

  const std::vector<AnimatorParameter>& parameters() const { return parameters_; }
  const std::vector<ControllerState>& states() const { return states_; }
  const std::vector<Transition>& fromAny() const { return fromAny_; }
  // For tools, on a copy: the events of one state's clip. Animators that play the copy heed them at once.
  void setEvents(NameHash state, std::vector<AnimationEvent> events);
  // The same: a state that is played stays until another one is.
  void removeTransitions();

  int parameterIndex(NameHash name) const;  // -1 where there is none
  int stateIndex(NameHash name) const;      // by short name or full path
  bool hasClip(std::string_view name) const;
  const std::string& text() const { return text_; }  // what it was read from

 private:
  Controller& addParameter(std::string name, ParameterKind kind, float initial);
  std::vector<Condition> parseConditions(std::string_view text) const;

  std::vector<AnimatorParameter> parameters_;
  std::vector<ControllerState> states_;
  std::vector<Transition> fromAny_;
  std::string text_;
};

using ControllerPtr = std::shared_ptr<const Controller>;

// In templates, a controller is its text.
template <>
struct ValueTraits<ControllerPtr> {
  static constexpr bool converts = true;
  static Value to(const ControllerPtr& controller) { return controller ? Value(controller->text()) : Value(); }
  static ControllerPtr from(const Value& value) {
    const std::string text = value.asText();
    return text.empty() ? nullptr : Controller::fromText(text);
  }
};

}  // namespace talvora
