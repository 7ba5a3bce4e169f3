#pragma once

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The switch for one kind of notification. Always shows the state in NotificationManager, because one switch may change
// others.
class UIOptionPushElement : public ScreenPart {
 public:
  void Init(RowPtr<PlayerTables::Push> push) { push_ = std::move(push); }
  void SetEnabled(bool isEnabled);

 private:
  void OnShown() override;
  void OnClickToggle(bool isEnabled);
  void OnChangeNotificationSetting(std::int32_t pushId, bool isEnable);

  Ref<UIToolTipController> ToolTip;
  Ref<Text> OptionName;
  Ref<Object> ButtonOn, ButtonOff;
  RowPtr<PlayerTables::Push> push_;

  DESCRIBE(FIELDS(ToolTip, OptionName, ButtonOn, ButtonOff), OPERATIONS(OnClickToggle))
};

// The tab with a switch for each row of the notification table.
class UIOptionPush : public Component {
 public:
  void InitPush();
  void onCreated() override { InitPush(); }

 private:
  Ref<Object> ElementsParent, Element;

  DESCRIBE(FIELDS(ElementsParent, Element))
};

}  // namespace talvora
