#include <nlohmann/json.hpp>
#include <stdexcept>
#include <unordered_map>

#include "engine/anim/Controller.hpp"
#include "engine/anim/StateBehaviour.hpp"
#include "engine/base/Log.hpp"

namespace talvora {
namespace {

using Json = nlohmann::ordered_json;

void readParameters(const Json& parameters, Controller& controller) {
  for (const auto& [name, initial] : parameters.items()) {
    if (initial.is_boolean()) {
      controller.addBool(name, initial.get<bool>());
    } else if (initial.is_number_float()) {
      controller.addFloat(name, initial.get<float>());
    } else if (initial.is_number()) {
      controller.addInt(name, initial.get<int>());
    } else if (initial == "trigger") {
      controller.addTrigger(name);
    } else {
      throw std::runtime_error("parameter \"" + name + "\" is neither a number, true, false nor \"trigger\"");
    }
  }
}

AnimationEvent readEvent(const Json& event) {
  return {event.value("time", 0.0f), event.at("call").get<std::string>(), event.value("text", "")};
}

ClipCurve readCurve(const Json& data) {
  ClipCurve curve;
  curve.path = data.value("path", "");
  curve.field = data.at("field").get<std::string>();
  curve.smooth = data.value("smooth", true);
  for (const Json& numbers : data.at("keys")) {
    CurveKey key;
    key.time = numbers.at(0).get<float>();
    if (!curve.keys.empty() && key.time <= curve.keys.back().time) {
      throw std::runtime_error("the keys of \"" + curve.field + "\" are not in order of time");
    }
    for (std::size_t i = 1; i < numbers.size() && i <= 4; ++i)
      key.value[static_cast<int>(i) - 1] = numbers[i].get<float>();
    curve.keys.push_back(key);
  }
  return curve;
}

Value readSetting(const Json& setting) {
  if (setting.is_boolean()) return setting.get<bool>();
  if (setting.is_number()) return setting.get<double>();
  return setting.get<std::string>();
}

void readBehaviour(const Json& data, ControllerState& state) {
  const std::string type = data.is_string() ? data.get<std::string>() : data.at("type").get<std::string>();
  const StateBehaviour::Make make = StateBehaviour::find(type);
  if (!make) {
    Log::error("the animation state \"", state.name, "\" wants the unknown behaviour ", type);
    return;
  }
  std::vector<std::pair<std::string, Value>> settings;
  if (data.is_object()) {
    for (const auto& [name, setting] : data.items()) {
      if (name != "type") settings.emplace_back(name, readSetting(setting));
    }
  }
  state.behaviours.push_back([make, settings = std::move(settings)] {
    auto behaviour = make();
    for (const auto& [name, value] : settings) behaviour->configure(name, value);
    return behaviour;
  });
}

void readState(const std::string& name, const Json& data, Controller& controller) {
  Clip clip;
  clip.name = data.value("clip", name);
  clip.length = data.value("length", 1.0f);
  clip.loop = data.value("loop", false);
  if (data.contains("events")) {
    for (const Json& event : data["events"]) clip.events.push_back(readEvent(event));
  }
  if (data.contains("curves")) {
    for (const Json& curve : data["curves"]) clip.curves.push_back(readCurve(curve));
  }
  ControllerState& state = controller.addState(std::move(clip), name);
  state.speed = data.value("speed", 1.0f);
  if (data.contains("behaviours")) {
    for (const Json& behaviour : data["behaviours"]) readBehaviour(behaviour, state);
  }
}

void readTransition(const std::string& from, const std::string& to, const Json& data, Controller& controller) {
  if (data.is_array()) {
    for (const Json& one : data) readTransition(from, to, one, controller);
    return;
  }
  if (data.is_string()) {
    controller.connect(from, to, data.get<std::string>());
    return;
  }
  std::optional<float> exitTime;
  if (data.contains("exit")) exitTime = data["exit"].get<float>();
  controller.connect(from, to, data.value("when", ""), exitTime, data.value("blend", 0.0f));
}

}  // namespace

ControllerPtr Controller::fromText(const std::string& text) {
  static std::unordered_map<std::string, std::weak_ptr<const Controller>> known;
  std::weak_ptr<const Controller>& place = known[text];
  if (auto controller = place.lock()) return controller;

  auto controller = std::make_shared<Controller>();
  try {
    const Json data = Json::parse(text);
    if (data.contains("parameters")) readParameters(data["parameters"], *controller);
    for (const auto& [name, state] : data.at("states").items()) readState(name, state, *controller);
    for (const auto& [name, state] : data["states"].items()) {
      if (!state.contains("to")) continue;
      for (const auto& [target, transition] : state["to"].items())
        readTransition(name, target, transition, *controller);
    }
    if (data.contains("any")) {
      for (const auto& [target, transition] : data["any"].items()) readTransition("*", target, transition, *controller);
    }
  } catch (const Json::exception& error) {
    throw std::runtime_error(std::string("unreadable animation controller: ") + error.what());
  }
  if (controller->states_.empty()) throw std::runtime_error("an animation controller has no states");
  controller->text_ = text;
  place = controller;
  return controller;
}

}  // namespace talvora
