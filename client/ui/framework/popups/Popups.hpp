#pragma once

#include <cstdint>
#include <string_view>
#include <utility>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"

namespace talvora {

// What any screen may ask or tell the player, over itself:
//   Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, text, {this, &UIGarage::OnAnswerSell});
// The callback hears once, when the popup is gone; Cancel unless the player confirmed.
// Texts are what the player reads, not keys.
namespace Popups {

using ButtonType = UICommonPopup::ButtonType;
using ButtonResult = UICommonPopup::ButtonResult;
using Callback = UICommonPopup::Callback;

// For a question of which only the yes has a consequence.
template <class Deed>
Callback IfConfirmed(CallbackOwner owner, Deed deed) {
  return {owner, [deed = std::move(deed)](ButtonResult result) {
            if (result == ButtonResult::Confirm) deed();
          }};
}

// Also while one closes and its callback runs.
bool IsCommonPopupActive();

void ShowCommonPopup(ButtonType buttonType, std::string_view message, Callback callback = {},
                     SoundClip soundClip = PopupSound);
void ShowCommonPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback = {},
                     SoundClip soundClip = PopupSound);

void ShowAlertPopup(ButtonType buttonType, std::string_view message, Callback callback = {},
                    SoundClip soundClip = AlertSound);
// Cancel at once while the registered common popup shows that title already.
void ShowAlertPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback = {},
                    SoundClip soundClip = AlertSound);

// With a price. The caller may change it with SetCurrency while the popup is open. Null where nothing was shown.
UICommonPopup* ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view message, Currency currencyType,
                                           std::int64_t currencyCount, Callback callback = {},
                                           SoundClip soundClip = PopupSound);
UICommonPopup* ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view title, std::string_view message,
                                           Currency currencyType, std::int64_t currencyCount, Callback callback = {},
                                           SoundClip soundClip = PopupSound);

// What has grown, from what to what.
void ShowExtendResultPopup(std::string_view message, std::string_view before, std::string_view after,
                           Callback callback = {}, SoundClip soundClip = PopupSound);

// What the player got: the rewards, or a text of the caller. `onClose` runs as soon as he closes it.
void ShowCommonRewardPopup(const Rewards& rewards, std::string_view content = {}, bool isShowCount = true,
                           bool isShowShadow = true, Action<> onClose = {}, SoundClip soundClip = DefaultSound);

// What he bought: a few rewards side by side, more of them as a list. `onClose` runs at once where nothing was shown.
void ShowShopRewardPopup(std::string_view itemName, const Rewards& rewards, Action<> onClose = {});
// What the whistle has called back. It is there at once, has no dim, and doesn't count as a common popup.
void ShowMinimapWhistleRewardPopup(const Rewards& rewards);

// Lines that fade by themselves. A new alert takes the place of the one that is shown; the other two let the line that
// is shown stay.
void ShowAlertMessage(std::string_view alertMessage);
void ShowCommonMessage02(std::string_view message);
void ShowCommonMessage03(std::string_view message, Vec3 position);

}  // namespace Popups

}  // namespace talvora
