/*
 * Converts one event parameter between its text form and the widgets that edit it. SetData picks
 * the text, SetValue chooses a SetType method by the value kind, and that method calls SetUiType
 * to show one group of widgets and record it in parameterType_. GetValue reads from the group
 * recorded there, so its result depends on the last SetType call. Text that can't be shown as it
 * stands is replaced by a fallback, not reported.
 */
#include "client/tools/animevents/UIEventParameter.hpp"

#include <algorithm>

#include "client/fx/animevents/ArgParser.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

using EventList::ValueKind;
using IfOptions = AnimationEventHandler::IfOptions;

// DatumText uses an option's enum value as an index into this list, so each name must stand at its
// option's value after the erase.
std::vector<std::string> IfOptionNames() {
  std::vector<std::string> names(EnumNames<IfOptions>.begin(), EnumNames<IfOptions>.end());
  std::erase(names, "");
  return names;
}

// Visitor for the variant in Parameter::DefaultValue, giving text that the SetType methods can
// read. The constrained template takes bool and the number types; another alternative in the
// variant needs an overload that accepts it, or std::visit doesn't compile.
struct DatumText {
  std::string operator()(const std::string& text) const { return text; }
  std::string operator()(Vec3 vector) const { return UIEventParameter::Vector3ToString(vector); }
  std::string operator()(IfOptions option) const { return IfOptionNames().at(static_cast<std::size_t>(option)); }
  std::string operator()(const EventList::Type::Custom& custom) const { return custom.ToString(); }
  template <class Number>
    requires std::is_arithmetic_v<Number>
  std::string operator()(Number number) const {
    return formatText("{0}", number);
  }
};

// Fills the list, and selects the value, or the first entry if not found.
void FillAndSelect(DropDown& list, std::vector<std::string> names, std::string_view value) {
  const auto chosen = std::ranges::find(names, value);
  // Must be computed before the names are moved away, because `chosen` points into them. In {A, B,
  // C}, "C" gives 2 and "X" gives 0.
  const int index = chosen == names.end() ? 0 : static_cast<int>(chosen - names.begin());
  list.setOptions(std::move(names));
  list.setValueSilently(index);
}

// Requires a list with at least one option, since FillAndSelect selects index 0 even when there
// are no names.
const std::string& SelectedOption(const DropDown& list) { return list.options().at(list.value()); }

}  // namespace

// Writes the parentheses that a stored vector has. StringToVector3 gets this form for a default
// value, but the bare "x,y,z" form from GetValue.
std::string UIEventParameter::Vector3ToString(Vec3 vector) {
  return formatText("({0},{1},{2})", vector.x, vector.y, vector.z);
}

void UIEventParameter::SetData(const EventList::Parameter& parameter, std::string value) {
  TextName->setText(parameter.Name);
  // A given value wins over the default. Without a default the empty text goes on to the SetType
  // method, which for IfLevel puts "Equals,1" in its place.
  if (value.empty() && parameter.DefaultValue) value = std::visit(DatumText(), *parameter.DefaultValue);
  SetValue(parameter.ValueType, value);
}

void UIEventParameter::SetValue(ValueKind valueType, const std::string& value) {
  using Content = InputField::Content;
  namespace Type = EventList::Type;
  // There is no default case: a kind that isn't listed would leave the widgets and parameterType_
  // from the previous call in place.
  switch (valueType) {
    case ValueKind::Flag:
      return SetTypeToggle(value);
    case ValueKind::Integer:
      return SetTypeInputField(Content::WholeNumber, value);
    case ValueKind::Number:
      return SetTypeInputField(Content::Number, value);
    case ValueKind::Text:
      return SetTypeInputField(Content::Any, value);
    case ValueKind::Vector:
      return SetTypeVector3(value);
    case ValueKind::IfOption:
      return SetTypeEnum(IfOptionNames(), value);
    case ValueKind::FxCommon:
      return SetTypeEnum(Type::FxCommon::Names(), value);
    case ValueKind::FxBuilding:
      return SetTypeEnum(Type::FxBuilding::Names(), value);
    case ValueKind::FxCart:
      return SetTypeEnum(Type::FxCart::Names(), value);
    case ValueKind::FxMonster:
      return SetTypeEnum(Type::FxMonster::Names(), value);
    case ValueKind::Sound:
      return SetTypeEnum(Type::Sound::Names(), value);
    case ValueKind::IfLevel:
      return SetTypeIfLevel(value);
  }
}

void UIEventParameter::SetTypeToggle(const std::string& value) {
  SetUiType(ParameterType::Toggle);
  ArgParser reader;
  // ArgParser looks values up by name, so the bare text gets the name "value" here.
  reader.TryParse("value=" + value);
  ToggleValue->setOn(reader.GetBool("value", false));
}

void UIEventParameter::SetTypeInputField(InputField::Content content, const std::string& value) {
  SetUiType(ParameterType::InputField);
  InputValue->setContent(content);
  InputValue->setText(value);
}

void UIEventParameter::SetTypeVector3(const std::string& value) {
  SetUiType(ParameterType::Vector3);
  // Text that can't be read as a vector is shown as three zeros.
  const Vec3 vector = StringToVector3(value).value_or(Vec3(0));
  InputVector3X->setText(formatText("{0}", vector.x));
  InputVector3Y->setText(formatText("{0}", vector.y));
  InputVector3Z->setText(formatText("{0}", vector.z));
}

void UIEventParameter::SetTypeEnum(std::vector<std::string> names, const std::string& value) {
  SetUiType(ParameterType::Dropdown);
  FillAndSelect(*DropdownValue, std::move(names), value);
}

void UIEventParameter::SetTypeIfLevel(const std::string& value) {
  SetUiType(ParameterType::IfLevel);
  const std::size_t comma = value.find(',');
  // Exactly one comma is needed, so the first and last comma must be the same. "Equals,1" has both
  // at index 6, while "A,1,2" has them at 1 and 3 and is replaced. The call to itself ends after
  // one step, because the replacement has one comma.
  if (comma == value.npos || comma != value.rfind(',')) return SetTypeIfLevel("Equals,1");
  FillAndSelect(*DropdownIfLevelOption, IfOptionNames(), value.substr(0, comma));
  InputValueIfLevelOption->setText(value.substr(comma + 1));
}

void UIEventParameter::SetUiType(ParameterType type) {
  parameterType_ = type;
  // The order must match the numbers in ParameterType, because the loop compares the index with
  // the type. Vector3 is 3, so only ObjectVector3 is activated and the other four are hidden.
  Object* const widgets[]{&ToggleValue->object(), &DropdownValue->object(), &InputValue->object(), ObjectVector3.get(),
                          ObjectIfLevel.get()};
  for (std::size_t i = 0; i < std::size(widgets); ++i) widgets[i]->setActive(i == static_cast<std::size_t>(type));
}

std::optional<std::string> UIEventParameter::GetValue() const {
  switch (parameterType_) {
    case ParameterType::Toggle:
      return ToggleValue->isOn() ? "True" : "False";
    case ParameterType::Dropdown:
      return SelectedOption(*DropdownValue);
    case ParameterType::InputField:
      return InputValue->text();
    case ParameterType::Vector3: {
      // The three fields are parsed together and written again by Vector3ToString, so the result
      // has the same form as a default vector.
      const auto vector =
          StringToVector3(InputVector3X->text() + "," + InputVector3Y->text() + "," + InputVector3Z->text());
      return vector ? std::optional(Vector3ToString(*vector)) : std::nullopt;
    }
    case ParameterType::IfLevel:
      return SelectedOption(*DropdownIfLevelOption) + "," + InputValueIfLevelOption->text();
  }
  return std::nullopt;
}

}  // namespace talvora
