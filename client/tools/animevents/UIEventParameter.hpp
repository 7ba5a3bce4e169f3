#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/fx/animevents/EventList.hpp"
#include "engine/ui/widgets/DropDown.hpp"
#include "engine/ui/widgets/InputField.hpp"
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

// A parameter of an event's function, with a widget for its type.
class UIEventParameter : public Component {
 public:
  enum class ParameterType { Toggle = 0, Dropdown = 1, InputField = 2, Vector3 = 3, IfLevel = 4 };

  // Shows the parameter's default if `value` is empty.
  void SetData(const EventList::Parameter& parameter, std::string value);
  // Returns the value as text, or nullopt if a vector contains an invalid number.
  std::optional<std::string> GetValue() const;

  static std::string Vector3ToString(Vec3 vector);

 private:
  void SetValue(EventList::ValueKind valueType, const std::string& value);
  void SetTypeToggle(const std::string& value);
  void SetTypeInputField(InputField::Content content, const std::string& value);
  void SetTypeVector3(const std::string& value);
  void SetTypeEnum(std::vector<std::string> names, const std::string& value);
  void SetTypeIfLevel(const std::string& value);
  void SetUiType(ParameterType type);

  ParameterType parameterType_ = ParameterType::InputField;

  Ref<Text> TextName;
  Ref<Toggle> ToggleValue;
  Ref<DropDown> DropdownValue;
  Ref<InputField> InputValue;
  Ref<Object> ObjectVector3;
  Ref<InputField> InputVector3X, InputVector3Y, InputVector3Z;
  Ref<Object> ObjectIfLevel;
  Ref<DropDown> DropdownIfLevelOption;
  Ref<InputField> InputValueIfLevelOption;

  DESCRIBE(FIELDS(TextName, ToggleValue, DropdownValue, InputValue, ObjectVector3, InputVector3X, InputVector3Y,
                  InputVector3Z, ObjectIfLevel, DropdownIfLevelOption, InputValueIfLevelOption))
};

}  // namespace talvora
