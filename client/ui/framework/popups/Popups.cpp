/*
 * Opens the shared popups and messages. Questions go through the local Open, which takes a
 * UICommonPopup from the pool and fills it with Init. Prices and sizes are then added to the popup
 * that Open returned. Rewards and fading lines have screens of their own, which are activated or
 * taken from the pool first and then given their content.
 */
#include "client/ui/framework/popups/Popups.hpp"

#include <utility>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/PooledPopups.hpp"
#include "client/ui/framework/popups/UICommonMessage.hpp"
#include "client/ui/framework/rewards/UICommonRewardPopup.hpp"

namespace talvora {
namespace {

using namespace Popups;

constexpr std::size_t MaxOnSmallShopPopup = 3;  // rewards

// If no popup is available, the callback gets Cancel before this function returns, so a caller can
// be answered before it has the null result. The callback is moved only where there is a popup,
// and is still intact in the other branch.
UICommonPopup* Open(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback,
                    SoundClip openSound, SoundClip confirmSound = SoundClip::Default) {
  auto* popup = PooledPopups::Open<UICommonPopup>(openSound);
  if (popup)
    popup->Init(buttonType, title, message, std::move(callback), confirmSound);
  else
    callback(ButtonResult::Cancel);
  return popup;
}

}  // namespace

bool Popups::IsCommonPopupActive() { return PooledPopups::IsAnyOpen(); }

void Popups::ShowCommonPopup(ButtonType buttonType, std::string_view message, Callback callback, SoundClip soundClip) {
  Open(buttonType, "", message, std::move(callback), soundClip);
}

void Popups::ShowCommonPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback,
                             SoundClip soundClip) {
  Open(buttonType, title, message, std::move(callback), soundClip);
}

void Popups::ShowAlertPopup(ButtonType buttonType, std::string_view message, Callback callback, SoundClip soundClip) {
  ShowAlertPopup(buttonType, "", message, std::move(callback), soundClip);
}

void Popups::ShowAlertPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback,
                            SoundClip soundClip) {
  const auto* registered = UIManager::Instance().FindUI<UICommonPopup>();
  // Compares only titles, so an alert with another message but the same title as the registered
  // popup isn't opened, and its callback gets Cancel at once. Alerts without a title skip this
  // check.
  if (!title.empty() && registered && registered->TitleText->text() == title) return callback(ButtonResult::Cancel);
  Open(buttonType, title, message, std::move(callback), soundClip);
}

UICommonPopup* Popups::ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view message,
                                                   Currency currencyType, std::int64_t currencyCount, Callback callback,
                                                   SoundClip soundClip) {
  return ShowCurrencyUseConfirmPopup(buttonType, "", message, currencyType, currencyCount, std::move(callback),
                                     soundClip);
}

UICommonPopup* Popups::ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view title,
                                                   std::string_view message, Currency currencyType,
                                                   std::int64_t currencyCount, Callback callback, SoundClip soundClip) {
  // Gems have their own sounds for opening and confirming. For them, soundClip is ignored.
  const bool isGem = currencyType == Currency::Gem;
  UICommonPopup* popup =
      Open(buttonType, title, message, std::move(callback), isGem ? SoundClip::EffectUiDiaUse : soundClip,
           isGem ? SoundClip::EffectUiDiaUseConfirm : SoundClip::Default);
  // The price is set after Open, because Init doesn't take one. If the popup is null, the callback
  // has already had its Cancel.
  if (popup) popup->SetCurrency(currencyType, currencyCount);
  return popup;
}

void Popups::ShowExtendResultPopup(std::string_view message, std::string_view before, std::string_view after,
                                   Callback callback, SoundClip soundClip) {
  UICommonPopup* popup = Open(ButtonType::Confirm, "", message, std::move(callback), soundClip);
  if (popup) popup->SetExtends(before, after);
}

void Popups::ShowCommonRewardPopup(const Rewards& rewards, std::string_view content, bool isShowCount,
                                   bool isShowShadow, Action<> onClose, SoundClip soundClip) {
  if (auto* popup = PooledPopups::Open<UICommonRewardPopup>(soundClip))
    popup->Init(rewards, content, isShowCount, isShowShadow, std::move(onClose));
}

void Popups::ShowShopRewardPopup(std::string_view itemName, const Rewards& rewards, Action<> onClose) {
  UIManager& ui = UIManager::Instance();
  // Three rewards still use UIShopRewardPopup, and a fourth switches to UIShopRewardsPopup. Both
  // are filled through the same interface below.
  const char* screen = rewards.Count() > MaxOnSmallShopPopup ? "UIShopRewardsPopup" : "UIShopRewardPopup";
  ui.ActivateUI(screen, UIShow::AsPopup());
  if (auto* popup = ui.FindUIAs<IShopRewardPopup>(screen))
    popup->Init(itemName, rewards, std::move(onClose));
  else if (onClose)
    onClose();
}

void Popups::ShowMinimapWhistleRewardPopup(const Rewards& rewards, Action<> onClose) {
  const TypeData* type = TypeTable::find("UIMinimapWhistleRewardPopup");
  // Takes the object straight from the pool, without ActivateUI, so none of the settings of
  // UIShow::AsPopup apply.
  const Object* object = type ? UIManager::Instance().PopFromPool(*type) : nullptr;
  if (auto* popup = object ? object->get<IWhistleRewardPopup>() : nullptr)
    popup->Init(rewards, false, std::move(onClose));
}

void Popups::ShowAlertMessage(std::string_view alertMessage) {
  // Needs no check for a message on screen, because Show stops the running fade and starts again
  // at full opacity.
  if (auto* message = UIManager::Instance().ActivateUI<UICommonMessage>()) message->Show(alertMessage);
}

void Popups::ShowCommonMessage02(std::string_view message) {
  UIManager& ui = UIManager::Instance();
  // The line is shown for 2.5 seconds and fades for 0.5, so messages that arrive in these 3
  // seconds are dropped.
  if (ui.IsUiActive<UICommonMessage02>()) return;
  if (auto* shown = ui.ActivateUI<UICommonMessage02>()) shown->Show(message);
}

void Popups::ShowCommonMessage03(std::string_view message, Vec3 position) {
  UIManager& ui = UIManager::Instance();
  // Here the line takes 1 + 0.5 = 1.5 seconds, after which another message can be shown.
  if (ui.IsUiActive<UICommonMessage03>()) return;
  if (auto* shown = ui.ActivateUI<UICommonMessage03>()) shown->Show(message, position);
}

}  // namespace talvora
