#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the selected option, and all options in a list when tapped. The value is the option's index, or -1 if none is
// selected.
class DropDown : public Selectable, public PointerClickHandler {
 public:
  const std::vector<std::string>& options() const { return options_; }
  void setOptions(std::vector<std::string> options);
  int value() const { return value_; }
  void setValue(int index);          // notifies the listeners if the value changes
  void setValueSilently(int index);  // doesn't notify the listeners
  Signal<int> valueChanged;

  void setParts(Text* caption, Object* row, ScrollRect* list);

  bool isOpen() const { return bool(sheet_); }
  void open();
  void close();

  void onPointerClick(PointerEvent& event) override;
  static void Describe(TypeInfo<DropDown>& type);
  void onEnabled() override;
  void onDisabled() override;
  void onFieldSet() override;

 private:
  int clampIndex(int index) const;
  void change(int index, bool tell);
  void showValue();

  Ref<Text> caption_;
  Ref<Object> row_;       // cloned for each option; contains a Text
  Ref<ScrollRect> list_;  // cloned when the list opens
  Ref<Object> sheet_;     // covers the screen behind the open list
  std::vector<std::string> options_;
  TemplateCalls changeCalls_;
  int value_ = 0;
};

}  // namespace talvora
