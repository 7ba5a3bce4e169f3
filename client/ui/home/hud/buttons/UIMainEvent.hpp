#pragma once

#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "client/ui/home/hud/buttons/UIMainEventButton.hpp"

namespace talvora {

// The list of running offers, opened by a button on the main display.
class UIMainEvent : public ScreenPart {
 public:
  void onCreated() override;

 private:
  void OnShown() override;
  void UpdateUi();
  void OnClickButtonEventList();

  Ref<Object> ButtonEventList, EventList;
  Ref<ButtonExtension> Fold;  // the back key closes the open list
  std::vector<Ref<UIMainEventButton>> ListButtons;

  DESCRIBE(FIELDS(ButtonEventList, Fold, EventList, ListButtons), OPERATIONS(OnClickButtonEventList))
};

}  // namespace talvora
