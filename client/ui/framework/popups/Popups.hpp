#pragma once

#include <cstdint>
#include <string_view>
#include <utility>

#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"

namespace talvora {

// Questions and messages that any screen can show:
//   Popups::ShowCommonPopup(Popups::ButtonType::ConfirmCancel, text, {this, &UIGarage::OnAnswerSell});
// The callback is called once, when the popup has closed, with Cancel unless the player confirmed.
// Pass translated texts, not their keys.
namespace Popups {

using ButtonType = UICommonPopup::ButtonType;
using ButtonResult = UICommonPopup::ButtonResult;
using Callback = UICommonPopup::Callback;

// Returns a callback that calls `deed` only if the player confirms.
template <class Deed>
Callback IfConfirmed(CallbackOwner owner, Deed deed) {
  return {owner, [deed = std::move(deed)](ButtonResult result) {
            if (result == ButtonResult::Confirm) deed();
          }};
}

// True if a popup is open. A closing popup counts as open until its callback has run.
bool IsCommonPopupActive();

void ShowCommonPopup(ButtonType buttonType, std::string_view message, Callback callback = {},
                     SoundClip soundClip = PopupSound);
void ShowCommonPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback = {},
                     SoundClip soundClip = PopupSound);

void ShowAlertPopup(ButtonType buttonType, std::string_view message, Callback callback = {},
                    SoundClip soundClip = AlertSound);
void ShowAlertPopup(ButtonType buttonType, std::string_view title, std::string_view message, Callback callback = {},
                    SoundClip soundClip = AlertSound);

// Asks the player to confirm a price. To change the price while the popup is open, call SetCurrency on the returned
// popup. Null if the popup couldn't be opened.
UICommonPopup* ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view message, Currency currencyType,
                                           std::int64_t currencyCount, Callback callback = {},
                                           SoundClip soundClip = PopupSound);
UICommonPopup* ShowCurrencyUseConfirmPopup(ButtonType buttonType, std::string_view title, std::string_view message,
                                           Currency currencyType, std::int64_t currencyCount, Callback callback = {},
                                           SoundClip soundClip = PopupSound);

// Shows `message`, and how a size has changed: "before > after".
void ShowExtendResultPopup(std::string_view message, std::string_view before, std::string_view after,
                           Callback callback = {}, SoundClip soundClip = PopupSound);

// Shows received rewards. If `content` is empty, lists their names. `onClose` runs as soon as the player closes the
// popup.
void ShowCommonRewardPopup(const Rewards& rewards, std::string_view content = {}, bool isShowCount = true,
                           bool isShowShadow = true, Action<> onClose = {}, SoundClip soundClip = DefaultSound);

// Shows what the player has bought, side by side or, if there are many items, as a list. If the popup can't be opened,
// `onClose` runs immediately.
void ShowShopRewardPopup(std::string_view itemName, const Rewards& rewards, Action<> onClose = {});
// Lists what recalled piggies have brought back, or the contents of a chest. Has no opening animation, and doesn't dim
// the background. IsCommonPopupActive ignores this popup.
void ShowMinimapWhistleRewardPopup(const Rewards& rewards, Action<> onClose = {});

// Show a line that fades by itself. A new alert message replaces the current one. The other two functions do nothing
// while their line is shown.
void ShowAlertMessage(std::string_view alertMessage);
void ShowCommonMessage02(std::string_view message);
void ShowCommonMessage03(std::string_view message, Vec3 position);

}  // namespace Popups

}  // namespace talvora
