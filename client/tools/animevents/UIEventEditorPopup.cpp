/*
 * Lets the user choose an event's function and fill in its parameters, then hands both to the
 * callback given to Open. Open parses the event's text and selects its function, and every change
 * of function rebuilds the parameter rows. The event itself is not touched here; cancelling just
 * hides the popup.
 */
#include "client/tools/animevents/UIEventEditorPopup.hpp"

#include <algorithm>

#include "client/tools/animevents/AnimationEventEditor.hpp"

namespace talvora {

void UIEventEditorPopup::onCreated() {
  EventParameter->object().setActive(false);
  uiEventParameters_.Initialize(*Parameters, *EventParameter);
  DropdownFunction->setOptions(EventList::Events::Instance().FunctionNames());
}

void UIEventEditorPopup::Open(const AnimationEvent& event, OnOk onClickOk) {
  object().setActive(true);
  onClickOk_ = std::move(onClickOk);
  functionName_ = event.operation;
  parser_.TryParse(event.text);
  const auto& names = DropdownFunction->options();
  const auto known = std::ranges::find(names, functionName_);
  if (known != names.end()) DropdownFunction->setValueSilently(static_cast<int>(known - names.begin()));
  // Called directly because the value was set silently, and the rows must be rebuilt for each
  // event even if the function is the same.
  OnValueChangeFunction(DropdownFunction->value());
  TextTime->setText(AnimationEventEditor::ToTimeString(event.time));
}

void UIEventEditorPopup::OnValueChangeFunction(int index) {
  function_ = EventList::Events::Instance().TryGetFunction(DropdownFunction->options().at(index));
  UpdateUi();
}

void UIEventEditorPopup::UpdateUi() {
  const int count = static_cast<int>(function_->Parameters.size());
  uiEventParameters_.Resize(count, true);
  // The parsed values belong to the event's own function. Another function starts with empty
  // values, and going back to the first one shows the event's values again, not what was typed
  // since.
  const bool isOpened = function_->Name == functionName_;
  for (int i = 0; i < count; ++i) {
    const EventList::Parameter& parameter = function_->Parameters[i];
    uiEventParameters_[i].SetData(parameter, isOpened ? parser_.GetString(parameter.Key) : "");
  }
  Parameters->setActive(count > 0);
}

// Returns all parameters in one string. Nullopt if one of them contains an invalid number.
std::optional<std::string> UIEventEditorPopup::GetParameter() {
  std::string text;
  for (int i = 0; i < uiEventParameters_.Count(); ++i) {
    const auto value = uiEventParameters_[i].GetValue();
    if (!value) return std::nullopt;
    // Builds text such as "Key1=a;Key2=b". A function without parameters gives an empty text,
    // which is valid and differs from nullopt.
    text += (i > 0 ? ";" : "") + function_->Parameters[i].Key + "=" + *value;
  }
  return text;
}

void UIEventEditorPopup::OnClickOk() {
  const auto arguments = GetParameter();
  // Leaves the popup open, so that the user can correct the number.
  if (!arguments) return;
  onClickOk_(function_->Name, *arguments);
  object().setActive(false);
}

}  // namespace talvora
