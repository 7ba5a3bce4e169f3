/*
 * Builds one switch row for each notification setting and keeps the rows in step with
 * NotificationManager. A click only asks the manager for the change; the buttons follow when the
 * manager announces it, which also covers changes caused by another switch.
 */
#include "client/ui/account/options/UIOptionPush.hpp"

#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/sdk/platform/KIVOControlManager.hpp"
#include "client/telemetry/notifications/NotificationManager.hpp"
#include "client/ui/account/options/OptionScreens.hpp"

namespace talvora {

void UIOptionPushElement::OnShown() {
  NotificationManager& notifications = NotificationManager::Instance();
  SetEnabled(notifications.GetNotificationSetting(push_->Id));
  OptionName->setText(TextOf(push_->OptionName));
  ToolTip->Init(TextOf(push_->ToolTip), {.Pivot = UIToolTip::PositionPivot::Top, .Space = 30, .MinWidth = 300}, 0);
  Listen(notifications.OnChangeNotificationSetting, &UIOptionPushElement::OnChangeNotificationSetting);
}

void UIOptionPushElement::SetEnabled(bool isEnabled) {
  ButtonOn->setActive(isEnabled);
  ButtonOff->setActive(!isEnabled);
}

void UIOptionPushElement::OnClickToggle(bool isEnabled) {
  PlayButtonSound();
  NotificationManager::Instance().ChangeNotificationSetting(push_->Id, isEnabled);
}

void UIOptionPushElement::OnChangeNotificationSetting(std::int32_t pushId, bool isEnable) {
  // Every row hears about every change, so each one picks out its own id.
  if (pushId == push_->Id) SetEnabled(isEnable);
}

void UIOptionPush::InitPush() {
  // Removes the rows of an earlier call, which would otherwise appear twice.
  DestroyChildren(*ElementsParent);
  const bool asksForConsent = KIVOControlManager::Instance().GetCountryCode() == "KR";
  for (const auto& push : PlayerRows().Pushs()) {
    // Rows of type KIVO appear only if the country code is KR.
    if (push->PushType == PlayerTables::Push::Type::KIVO && !asksForConsent) continue;
    Object& row = world().clone(*Element, ElementsParent.get());
    row.name = "Push" + std::to_string(push->Id);
    // Must come before the row is activated, because OnShown reads push_.
    row.get<UIOptionPushElement>()->Init(push);
    row.setActive(true);
  }
}

}  // namespace talvora
