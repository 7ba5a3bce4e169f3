#pragma once

#include <string>
#include <vector>

#include "client/foundation/pools/CachedList.hpp"
#include "client/fx/animevents/ArgParser.hpp"
#include "client/tools/animevents/UIEventParameter.hpp"
#include "engine/anim/Clip.hpp"

namespace talvora {

// Edits an event: its function from EventList, and the function's parameters.
class UIEventEditorPopup : public Component {
 public:
  using OnOk = Action<const std::string&, const std::string&>;  // the function's name, and its parameters as text

  void Open(const AnimationEvent& event, OnOk onClickOk);
  bool IsShown() const { return isActiveAndEnabled(); }

  void onCreated() override;

 private:
  void OnValueChangeFunction(int index);
  void OnClickOk();
  void OnClickCancel() { object().setActive(false); }
  void UpdateUi();
  std::optional<std::string> GetParameter();

  OnOk onClickOk_;
  std::string functionName_;  // the function of the edited event
  ArgParser parser_;
  const EventList::Function* function_ = nullptr;
  CachedList<UIEventParameter> uiEventParameters_;

  Ref<DropDown> DropdownFunction;
  Ref<Text> TextTime;
  Ref<Object> Parameters;
  Ref<UIEventParameter> EventParameter;

  DESCRIBE(FIELDS(DropdownFunction, TextTime, Parameters, EventParameter),
           OPERATIONS(OnValueChangeFunction, OnClickOk, OnClickCancel))
};

}  // namespace talvora
