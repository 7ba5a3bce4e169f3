#pragma once

#include "engine/ui/TemplateCalls.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"
#include "engine/ui/widgets/Selectable.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows the chosen one of its options; a tap lists them all. -1 stands for none.
class DropDown : public Selectable, public PointerClickHandler {
 public:
  const std::vector<std::string>& options() const { return options_; }
  void setOptions(std::vector<std::string> options);
  int value() const { return value_; }
  void setValue(int index);          // tells the listeners where it is a change
  void setValueSilently(int index);  // tells nobody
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
  int valid(int index) const;
  void change(int index, bool tell);
  void showValue();

  Ref<Text> caption_;
  Ref<Object> row_;       // cloned for each option, with a text
  Ref<ScrollRect> list_;  // cloned to hold them
  Ref<Object> sheet_;     // that the open list lies on
  std::vector<std::string> options_;
  TemplateCalls changeCalls_;
  int value_ = 0;
};

}  // namespace talvora
