/*
 * Builds the graph of states, transitions and parameters that animators share, and looks up its
 * parts by name. States and parameters must be added before connect() refers to them, because it
 * turns names into indices at once and throws if one is missing. The indices stay valid because
 * nothing here removes a state or parameter. The functions that edit a finished controller also
 * clear its stored text, which no longer describes it.
 */
#include "engine/anim/Controller.hpp"

#include <algorithm>
#include <stdexcept>

#include "engine/anim/StateBehaviour.hpp"

namespace talvora {
namespace {

constexpr std::string_view LayerPrefix = "Base Layer.";
constexpr float ShortestClip = 0.001f;  // seconds

std::string_view trimmed(std::string_view text) {
  const std::size_t first = text.find_first_not_of(' ');
  return first == text.npos ? "" : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

float toNumber(std::string_view text) {
  std::size_t used = 0;
  const std::string number(text);
  const float value = number == "true" ? 1 : number == "false" ? 0 : std::stof(number, &used);
  // "true" and "false" leave `used` at 0 and pass. For "2x", stof stops after one of two
  // characters, so the text is rejected.
  if (used != number.size() && used != 0) throw std::invalid_argument(number);
  return value;
}

void sortByTime(std::vector<AnimationEvent>& events) {
  // Stable, so events at the same time keep the order in which they were given.
  std::stable_sort(events.begin(), events.end(),
                   [](const AnimationEvent& a, const AnimationEvent& b) { return a.time < b.time; });
}

}  // namespace

Controller& Controller::addParameter(std::string name, ParameterKind kind, float initial) {
  const NameHash hash(name);
  parameters_.push_back({std::move(name), kind, initial, hash});
  return *this;
}
Controller& Controller::addFloat(std::string name, float initial) {
  return addParameter(std::move(name), ParameterKind::Float, initial);
}
Controller& Controller::addInt(std::string name, int initial) {
  return addParameter(std::move(name), ParameterKind::Int, static_cast<float>(initial));
}
Controller& Controller::addBool(std::string name, bool initial) {
  return addParameter(std::move(name), ParameterKind::Bool, initial ? 1.0f : 0.0f);
}
Controller& Controller::addTrigger(std::string name) {
  return addParameter(std::move(name), ParameterKind::Trigger, 0);
}

ControllerState& Controller::addState(Clip clip, std::string name) {
  if (name.empty()) name = clip.name;
  if (clip.name.empty()) clip.name = name;
  // Keeps the length above zero: a clip of length 0 becomes 0.001 seconds long.
  clip.length = std::max(clip.length, ShortestClip);
  sortByTime(clip.events);
  ControllerState state;
  state.shortHash = NameHash(name);
  state.fullHash = NameHash(std::string(LayerPrefix) + name);
  state.name = std::move(name);
  state.clip = std::make_shared<const Clip>(std::move(clip));
  // The reference lasts only until the next addState(), which may reallocate the list.
  return states_.emplace_back(std::move(state));
}

Transition& Controller::connect(std::string_view from, std::string_view to, std::string_view when,
                                std::optional<float> exitTime, float duration) {
  Transition transition{stateIndex(to), parseConditions(when), exitTime, duration};
  // For "*", 0 merely passes the check below; the transition goes to fromAny_, not to state 0.
  const int source = from == "*" ? 0 : stateIndex(from);
  if (transition.target < 0 || source < 0) {
    throw std::runtime_error("an animation controller has no state \"" +
                             std::string(transition.target < 0 ? to : from) + "\"");
  }
  if (transition.conditions.empty() && !exitTime) transition.exitTime = 1;
  std::vector<Transition>& list = from == "*" ? fromAny_ : states_[source].transitions;
  return list.emplace_back(std::move(transition));
}

std::vector<Condition> Controller::parseConditions(std::string_view text) const {
  std::vector<Condition> conditions;
  // Takes one condition per round, up to the next comma. Empty text gives no conditions, and a
  // comma at the end is ignored.
  while (!(text = trimmed(text)).empty()) {
    const std::size_t comma = text.find(',');
    const std::string_view part = trimmed(text.substr(0, comma));
    text = comma == text.npos ? "" : text.substr(comma + 1);

    Condition condition;
    std::string_view name = part;
    if (part.starts_with('!')) {
      name = trimmed(part.substr(1));
      // The value stays 0, so "!isRun" means isRun == 0. A bare "isRun" keeps the default
      // comparison and means isRun != 0.
      condition.comparison = Comparison::Equal;
    } else if (const std::size_t sign = part.find_first_of("=!<>"); sign != part.npos) {
      name = trimmed(part.substr(0, sign));
      // A single "=" also means equal. ">=" isn't supported: only ">" is taken as the sign, and
      // the "=" left before the number makes toNumber() throw.
      const std::size_t length = part.substr(sign).starts_with("==") || part.substr(sign).starts_with("!=") ? 2 : 1;
      condition.comparison = part[sign] == '='   ? Comparison::Equal
                             : part[sign] == '!' ? Comparison::NotEqual
                             : part[sign] == '>' ? Comparison::Greater
                                                 : Comparison::Less;
      try {
        condition.value = toNumber(trimmed(part.substr(sign + length)));
      } catch (const std::logic_error&) {
        throw std::runtime_error("not a condition: \"" + std::string(part) + "\"");
      }
    }
    condition.parameter = parameterIndex(name);
    if (condition.parameter < 0) {
      throw std::runtime_error("an animation controller has no parameter \"" + std::string(name) + "\"");
    }
    conditions.push_back(condition);
  }
  return conditions;
}

int Controller::parameterIndex(NameHash name) const {
  for (std::size_t i = 0; i < parameters_.size(); ++i) {
    if (parameters_[i].hash == name) return static_cast<int>(i);
  }
  return -1;
}

int Controller::stateIndex(NameHash name) const {
  for (std::size_t i = 0; i < states_.size(); ++i) {
    // If two states share a name, the one added first is found.
    if (states_[i].shortHash == name || states_[i].fullHash == name) return static_cast<int>(i);
  }
  return -1;
}

void Controller::setEvents(NameHash state, std::vector<AnimationEvent> events) {
  const int index = stateIndex(state);
  if (index < 0) return;
  // Changes a copy, because others may still hold the shared clip, as curve bindings do.
  Clip clip = *states_[index].clip;
  clip.events = std::move(events);
  sortByTime(clip.events);
  states_[index].clip = std::make_shared<const Clip>(std::move(clip));
  text_.clear();
}

void Controller::removeTransitions() {
  fromAny_.clear();
  for (ControllerState& state : states_) state.transitions.clear();
  text_.clear();
}

bool Controller::hasClip(std::string_view name) const {
  return std::any_of(states_.begin(), states_.end(), [&](const auto& state) { return state.clip->name == name; });
}

}  // namespace talvora
