/*
 * Builds the catalogue of event functions and their parameters on the first call of
 * Events::Instance, then hands out the same constant object. Parameters are declared first, each
 * with a default value that also determines its kind. AddFunction then looks them up by name and
 * copies them into the function, so a function owns its parameters and later changes to the
 * declared list don't reach it.
 */
#include "client/fx/animevents/EventList.hpp"

#include <algorithm>

namespace talvora::EventList {
namespace {

Events CreateCatalogue() {
  Events events;
  const auto declare = [&](const char* name, const char* key, const ParameterValue& value) {
    // The variant's index becomes the kind: 1 is an std::int32_t at index 1, hence
    // ValueKind::Integer. An alternative inserted in only one of the two lists would shift the
    // kinds after it.
    events.AddParameter({name, key, static_cast<ValueKind>(value.index()), value});
  };
  declare("time", "", 0.0f);
  // Several parameters share the key "key", so functions must refer to them by label, which is
  // unique.
  declare("commonFx", "key", Type::FxCommon("fx_BushItemBox_regen"));
  declare("buildingFx", "key", Type::FxBuilding("fx_BirdCamp_04_active"));
  declare("cartFx", "key", Type::FxCart("fx_Cart_test01"));
  declare("monsterFx", "key", Type::FxMonster("fx_totemtree_intro_01"));
  declare("sound", "key", Type::Sound("EffectBuildingBirdsschoolMaking"));
  declare("level", "", 1);
  declare("size", "", 1);
  declare("ifOption", "", AnimationEventHandler::IfOptions::Equals);
  declare("name", "", std::string("none"));
  declare("active", "", false);
  declare("volumn", "", 1.0f);
  declare("playOnce", "", false);
  declare("position", "", Vec3(0));
  declare("scale", "", Vec3(0));
  declare("ifLevel", "", Type::IfLevel("Equals,1"));

  events.AddFunction("PlayFx", {"commonFx", "position", "scale"});
  events.AddFunction("PlayFxBuilding", {"buildingFx", "level", "ifOption", "position", "scale"});
  events.AddFunction("PlayFxBuildingConstruction", {"buildingFx", "size", "position", "scale"});
  events.AddFunction("PlayFxCart", {"cartFx", "position", "scale"});
  events.AddFunction("PlayFxMonster", {"monsterFx", "position", "scale"});
  events.AddFunction("ActiveObject", {"name", "level", "ifOption", "active"});
  events.AddFunction("ActiveObjectBuilding", {"name", "level", "ifOption", "active"});
  events.AddFunction("PlaySound", {"sound", "volumn", "playOnce"});
  return events;
}

}  // namespace

// Name is declared before Key and therefore initialized first. Key must copy the member, because
// the argument `name` has already been moved from.
Parameter::Parameter(std::string name, std::string key, ValueKind valueType, std::optional<ParameterValue> defaultValue)
    : Name(std::move(name)), Key(key.empty() ? Name : std::move(key)), ValueType(valueType) {
  if (defaultValue && static_cast<ValueKind>(defaultValue->index()) == valueType)
    DefaultValue = std::move(defaultValue);
}

const Events& Events::Instance() {
  static const Events catalogue = CreateCatalogue();
  return catalogue;
}

std::vector<std::string> Events::FunctionNames() const {
  std::vector<std::string> names;
  for (const Function& function : functions_) names.push_back(function.Name);
  return names;
}

// The pointer refers to an element of functions_, so adding another function can invalidate it.
const Function* Events::TryGetFunction(std::string_view name) const {
  const auto found = std::ranges::find(functions_, name, &Function::Name);
  return found == functions_.end() ? nullptr : &*found;
}

void Events::AddFunction(std::string name, std::initializer_list<ParameterPair> parameters) {
  Function function{std::move(name)};
  for (const ParameterPair& pair : parameters) {
    const auto declared = std::ranges::find(parameters_, pair.ParameterType, &Parameter::Name);
    if (declared == parameters_.end()) continue;
    // Replacement data of the wrong kind leaves the parameter without a default value. The
    // declared default isn't used instead.
    function.Parameters.push_back(pair.Data ? Parameter(*declared, pair.Data) : *declared);
  }
  AddFunction(std::move(function));
}

}  // namespace talvora::EventList
