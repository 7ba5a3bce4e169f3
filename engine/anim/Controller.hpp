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

// Compares a parameter with a value. Bools and triggers are 1 or 0. A transition resets the triggers in its conditions.
struct Condition {
  int parameter = 0;
  Comparison comparison = Comparison::NotEqual;
  float value = 0;
};

struct Transition {
  int target = 0;
  std::vector<Condition> conditions;
  // The transition waits until the clip reaches this normalised time. If the clip loops, the transition waits until the
  // clip next passes this time.
  std::optional<float> exitTime;
  float duration = 0;  // seconds during which both states play
};

struct ControllerState {
  std::string name;
  ClipPtr clip;
  float speed = 1;
  std::vector<Transition> transitions;
  // Called to create the behaviours of each animator.
  std::vector<std::function<std::unique_ptr<StateBehaviour>()>> behaviours;
  NameHash shortHash, fullHash;  // "Idle", "Base Layer.Idle"
};

// The states, transitions and parameters of an animator. Build it in code:
//
//   auto controller = std::make_shared<Controller>();
//   controller->addInt("State").addTrigger("touch");
//   controller->addState({.name = "Idle", .length = 2, .loop = true});
//   controller->addState({.name = "Touch"}).behaviours.push_back([] { return std::make_unique<TouchEnd>(); });
//   controller->connect("Idle", "Touch", "touch");
//   controller->connect("Touch", "Idle");
//
// Or read it from text: see fromText.
class Controller {
 public:
  Controller& addFloat(std::string name, float initial = 0);
  Controller& addInt(std::string name, int initial = 0);
  Controller& addBool(std::string name, bool initial = false);
  Controller& addTrigger(std::string name);

  // The state that was added first is the initial state. If `name` is empty, the state has the clip's name.
  ControllerState& addState(Clip clip, std::string name = {});

  // Adds a transition. `when` lists conditions that must all be met, such as "State == 2, isHide, !isRun, Speed > 0.5".
  // If there are neither conditions nor an exit time, the transition waits for the clip's end. If `from` is "*", it
  // applies to all states except `to`.
  //
  // If several transitions are possible, those from "*" take precedence, then the one that was added first.
  Transition& connect(std::string_view from, std::string_view to, std::string_view when = {},
                      std::optional<float> exitTime = {}, float duration = 0);

  // These read a controller from text. Times are in seconds or, with %, relative to the clip's length.
  //
  //   int State                          parameters: int, float, bool, trigger; an initial value may follow
  //   trigger touch
  //   rest Panel scale 1 1 1             the value of this field in all states that don't move it
  //   state Idle 2 loop                  the length; "speed S" and "clip NAME" may follow
  //     + CartStateChange MoveTime 0.5   a behaviour with its settings
  //     event 25% PlaySound key=Bell     an operation; the words after it are its argument, joined by ";"
  //     to Touch if touch, State > 0     "exit 1" (at the clip's end) and "blend SECONDS" may precede the "if"
  //   state Touch 0.5
  //     move Panel scale 0: 1 1 1  30%: 1.2 0.8 1.2  100%: 1 1 1
  //     to Idle
  //   any
  //     to Dead blend 0.1 if State == 9
  //
  // "move" animates a field (see ClipCurve) of a child or, with ".", of the animator's own object. "steady" before the
  // keys turns easing off, and "every SECONDS" repeats the keys. If a state occurs twice, its lines are combined.
  //
  // Both functions throw OutlineError if the text is invalid. fromText returns the same controller for the same text.
  static std::shared_ptr<const Controller> fromText(const std::string& text);
  static Controller fromOutline(const Outline& source);

  const std::vector<AnimatorParameter>& parameters() const { return parameters_; }
  const std::vector<ControllerState>& states() const { return states_; }
  const std::vector<Transition>& transitionsFromAnyState() const { return fromAny_; }
  // For tools: replaces the events of a state's clip. Call it on a copy, because animators share their controllers.
  // Animators that play the copy use the new events immediately.
  void setEvents(NameHash state, std::vector<AnimationEvent> events);
  // For tools: removes all transitions, so that each state plays until play() starts another one.
  void removeTransitions();

  int parameterIndex(NameHash name) const;  // -1 if not found
  int stateIndex(NameHash name) const;      // accepts a short name or a full path; -1 if not found
  bool hasClip(std::string_view name) const;
  const std::string& text() const { return text_; }  // empty if the controller was built or changed in code

 private:
  Controller& addParameter(std::string name, ParameterKind kind, float initial);
  std::vector<Condition> parseConditions(std::string_view text) const;

  std::vector<AnimatorParameter> parameters_;
  std::vector<ControllerState> states_;
  std::vector<Transition> fromAny_;
  std::string text_;
};

using ControllerPtr = std::shared_ptr<const Controller>;

// Templates store a controller as text.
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
