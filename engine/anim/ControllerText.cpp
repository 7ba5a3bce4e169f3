/*
 * Reads controllers from their text form in two passes. The first collects the states, rest values
 * and transitions from any state, and adds the parameters. The second adds the states and then
 * connects them, so a transition may name a state or parameter that appears further down.
 * Behaviours become factories that run later, for each animator. fromText() also remembers the
 * controllers still in use, so equal texts share one.
 */
#include <algorithm>
#include <stdexcept>
#include <unordered_map>

#include "engine/anim/Controller.hpp"
#include "engine/anim/StateBehaviour.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Outline.hpp"
#include "engine/base/ParseNumber.hpp"

namespace talvora {
namespace {

// A state as described in the text. Combines all entries with the same name.
struct StateLines {
  std::string name;
  Clip clip;
  float speed = 1;
  // The indented lines of all entries, in text order. They are read only after all top-level
  // lines, when the length and the rest values are final.
  std::vector<Outline> lines;
};

// Parses seconds or, with %, a share of `whole`.
float readTime(const Outline& line, std::string_view text, float whole) {
  const bool isShare = text.ends_with('%');
  // `isShare` counts as 1 here and cuts off the "%": "25%" of a 2-second clip gives 0.5.
  const auto number = parseNumber<float>(text.substr(0, text.size() - isShare));
  if (!number) line.fail("\"" + std::string(text) + "\" isn't a time such as 0.5 or 25%");
  return isShare ? *number / 100 * whole : *number;
}

// Returns empty text if `first` is past the end, as for an event without an argument or a
// transition without "if".
std::string joinWords(const Outline& line, std::size_t first, char between) {
  std::string text;
  for (std::size_t i = first; i < line.words.size(); ++i) {
    if (i > first) text += between;
    text += line.words[i];
  }
  return text;
}

bool readParameter(const Outline& line, Controller& controller) {
  const bool hasValue = line.words.size() > 2;
  if (line.key() == "float")
    controller.addFloat(line.word(1), hasValue ? line.number(2) : 0);
  else if (line.key() == "int")
    controller.addInt(line.word(1), hasValue ? static_cast<int>(line.number(2)) : 0);
  else if (line.key() == "bool")
    controller.addBool(line.word(1), hasValue && line.word(2) == "true");
  else if (line.key() == "trigger")
    controller.addTrigger(line.word(1));
  else
    return false;
  // False tells the caller that the line isn't a parameter at all.
  return true;
}

void readState(const Outline& line, std::vector<StateLines>& states) {
  const auto known = std::ranges::find(states, line.word(1), &StateLines::name);
  // A repeated state continues the earlier entry: options given again overwrite the old ones,
  // others stay.
  StateLines& state = known != states.end() ? *known : states.emplace_back(StateLines{line.word(1)});
  // "speed" and "clip" also consume the word after them. Any word that isn't an option must be the
  // length.
  for (std::size_t i = 2; i < line.words.size(); ++i) {
    if (line.words[i] == "loop")
      state.clip.loop = true;
    else if (line.words[i] == "speed")
      state.speed = line.number(++i);
    else if (line.words[i] == "clip")
      state.clip.name = line.word(++i);
    else
      state.clip.length = line.number(i);
  }
  state.lines.insert(state.lines.end(), line.children.begin(), line.children.end());
}

ClipCurve readCurve(const Outline& line, float length) {
  ClipCurve curve{.path = line.word(1) == "." ? "" : line.word(1), .field = line.word(2)};
  int numbers = 0;  // count of numbers in the last key
  for (std::size_t i = 3; i < line.words.size(); ++i) {
    const std::string_view word = line.words[i];
    if (word == "steady") {
      curve.smooth = false;
    } else if (word == "every") {
      curve.period = line.number(++i);
    } else if (word.ends_with(':')) {
      // With "every", percentages refer to the period, so it must precede the keys: after "every
      // 0.5", the key "50%:" is at 0.25 seconds.
      const float time = readTime(line, word.substr(0, word.size() - 1), curve.period > 0 ? curve.period : length);
      // ClipCurve::sample() searches the keys by time, so they have to be in ascending order.
      if (!curve.keys.empty() && time <= curve.keys.back().time) line.fail("the keys are not in order of time");
      curve.keys.push_back({time});
      numbers = 0;
    } else {
      // Numbers without a time, as in "rest Panel scale 1 1 1", form a single key at 0, whose
      // value then holds at all times.
      if (curve.keys.empty()) curve.keys.emplace_back();
      if (numbers == 4) line.fail("a key has at most four numbers");
      // Components that aren't given stay 0.
      curve.keys.back().value[numbers++] = line.number(i);
    }
  }
  if (curve.keys.empty()) line.fail("\"" + line.key() + "\" needs a value");
  return curve;
}

// Adds a curve and removes an earlier one for the same field.
void replaceCurve(std::vector<ClipCurve>& curves, ClipCurve curve) {
  std::erase_if(curves, [&](const ClipCurve& other) { return other.path == curve.path && other.field == curve.field; });
  curves.push_back(std::move(curve));
}

// Looks up the behaviour's type only when an animator needs it, so that tools can read controllers without the game's
// code.
auto readBehaviour(const Outline& line) {
  std::vector<std::pair<std::string, Value>> settings;
  for (std::size_t i = 2; i < line.words.size(); i += 2) {
    const std::string& text = line.word(i + 1);
    const auto number = parseNumber<float>(text);
    settings.emplace_back(line.words[i], number ? Value(*number) : Value(text));
  }
  // Owns copies of the words, because the controller outlives the outline it was read from.
  return [type = line.word(1), settings = std::move(settings)] {
    const StateBehaviour::Make make = StateBehaviour::find(type);
    if (!make) Log::error("an animation state has an unknown behaviour: ", type);
    // An unknown type gets a plain StateBehaviour, so the state still works without it.
    auto behaviour = make ? make() : std::make_unique<StateBehaviour>();
    for (const auto& [name, value] : settings) behaviour->configure(name, value);
    return behaviour;
  };
}

void addState(const StateLines& state, const std::vector<ClipCurve>& rest, Controller& controller) {
  Clip clip = state.clip;
  // Starting from the rest values makes each state set those fields too. A "move" of the same
  // field then replaces the rest curve.
  clip.curves = rest;
  decltype(ControllerState::behaviours) behaviours;
  // "to" lines are accepted but left to fromOutline(), since their targets may not exist yet.
  for (const Outline& line : state.lines) {
    if (line.key() == "move")
      replaceCurve(clip.curves, readCurve(line, clip.length));
    else if (line.key() == "event")
      clip.events.push_back({readTime(line, line.word(1), clip.length), line.word(2), joinWords(line, 3, ';')});
    else if (line.key() == "+")
      behaviours.push_back(readBehaviour(line));
    else if (line.key() != "to")
      line.fail("a state has no \"" + line.key() + "\"");
  }
  ControllerState& added = controller.addState(std::move(clip), state.name);
  added.speed = state.speed;
  added.behaviours = std::move(behaviours);
}

void readTransition(const std::string& from, const Outline& line, Controller& controller) {
  if (line.key() != "to") line.fail("expected \"to\"");
  std::optional<float> exitTime;
  float blend = 0;
  std::size_t i = 2;
  // Options come in pairs. In "to Touch exit 1 blend 0.2 if touch, State > 0", `i` goes from 2 to
  // 4 and stops at 6, the "if"; the conditions start at word 7.
  for (; i < line.words.size() && line.words[i] != "if"; i += 2) {
    if (line.words[i] == "exit")
      exitTime = line.number(i + 1);
    else if (line.words[i] == "blend")
      blend = line.number(i + 1);
    else
      line.fail("a transition has no \"" + line.words[i] + "\"");
  }
  const std::string& target = line.word(1);
  try {
    // The words are joined with spaces again because connect() parses the conditions itself.
    controller.connect(from, target, joinWords(line, i + 1, ' '), exitTime, blend);
  } catch (const std::runtime_error& error) {
    // Reports a missing state or a bad condition as an error of this line.
    line.fail(error.what());
  }
}

}  // namespace

Controller Controller::fromOutline(const Outline& source) {
  Controller controller;
  std::vector<StateLines> states;
  // Rest values belong to no clip, so a percentage in them is taken of 1 second.
  std::vector<ClipCurve> rest;
  std::vector<Outline> fromAny;
  for (const Outline& line : source.children) {
    if (line.key() == "state")
      readState(line, states);
    else if (line.key() == "rest")
      replaceCurve(rest, readCurve(line, 1));
    else if (line.key() == "any")
      fromAny.insert(fromAny.end(), line.children.begin(), line.children.end());
    else if (!readParameter(line, controller))
      line.fail("an animation controller has no \"" + line.key() + "\"");
  }
  if (states.empty()) source.fail("an animation controller has no states");

  // Qualified, because the plain name would find the member Controller::addState() here. The first
  // state in the text becomes the initial one.
  for (const StateLines& state : states) talvora::addState(state, rest, controller);
  for (const StateLines& state : states) {
    for (const Outline& line : state.lines) {
      if (line.key() == "to") readTransition(state.name, line, controller);
    }
  }
  for (const Outline& line : fromAny) readTransition("*", line, controller);
  return controller;
}

ControllerPtr Controller::fromText(const std::string& text) {
  // Weak pointers, so that this table keeps no controller alive. Once the last user lets go, the
  // same text is parsed again.
  static std::unordered_map<std::string, std::weak_ptr<const Controller>> known;
  std::weak_ptr<const Controller>& place = known[text];
  if (auto controller = place.lock()) return controller;

  // If parsing throws, the entry stays empty and the next call tries again.
  const auto controller = std::make_shared<Controller>(fromOutline(Outline::parse(text)));
  // Building leaves the text empty, so it is set here; templates store a controller by this text.
  controller->text_ = text;
  place = controller;
  return controller;
}

}  // namespace talvora
