#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Selectable.hpp"

namespace talvora {

class Toggle;

// Allows at most one of its toggles to be on.
class ToggleGroup : public Component {
 public:
  bool allowsAllOff() const { return allowsNone_; }  // if false, tapping the selected toggle doesn't turn it off
  Toggle* on() const;

  static void Describe(TypeInfo<ToggleGroup>& type);

 private:
  friend class Toggle;
  std::vector<Ref<Toggle>> toggles_;
  bool allowsNone_ = false;
};

class Toggle : public Selectable, public PointerClickHandler {
 public:
  bool isOn() const { return isOn_; }
  void setOn(bool on);          // notifies the listeners if the state changes
  void setOnSilently(bool on);  // doesn't notify the listeners
  Signal<bool> valueChanged;

  // `on` is visible while the toggle is on, `off` while it is off.
  void setMark(Object* on, Object* off = nullptr);
  void setGroup(ToggleGroup* group);

  void onPointerClick(PointerEvent& event) override;
  static void Describe(TypeInfo<Toggle>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;

 private:
  void change(bool on, bool tell);
  void updateMark();

  Ref<Object> markOn_, markOff_;
  Ref<ToggleGroup> group_;
  TemplateCalls changeCalls_;
  bool isOn_ = false;
};

}  // namespace talvora
