/*
 * Fills the shared popup and carries the player's answer to the callback. Init prepares a plain
 * question, and SetCurrency, SetExtends and AddContent then add optional parts. The buttons and
 * the background end in CloseWith, which records the answer and closes the popup. The objects are
 * reused, so what one use turns on must be turned off again by Init or OnHidden.
 */
#include "client/ui/framework/popups/UICommonPopup.hpp"

#include <utility>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/helpers/ObjectExtension.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

std::string SmallSpriteName(Currency type) {
  if (type == Currency::Gem) return "Common_Ruby_42x38";
  if (type == Currency::Gold) return "Common_Gold_40";
  return ExpandMethods::GetSpriteName(type);
}

}  // namespace

void UICommonPopup::Init(ButtonType buttonType, std::string_view title, std::string_view contents, Callback callback,
                         SoundClip confirmSound) {
  // If the game has been stopped since the popup opened, pass Cancel, because the question belongs to the earlier game.
  const auto answer = [callback = std::move(callback),
                       game = GameControl::Instance().StopCount()](ButtonResult result) {
    // If StopCount was 4 in Init and is 5 when the answer arrives, even Confirm is passed on as
    // Cancel.
    callback(GameControl::Instance().StopCount() == game ? result : ButtonResult::Cancel);
  };
  // The wrapper needs no owner, because the callback inside it carries its own.
  answer_.SetCallback({NoOwner, answer});
  confirmSound_ = confirmSound;
  TitleObject->setActive(!title.empty());
  TitleText->setText(title);
  ContentsText->setText(contents);
  // Content from an earlier use stays until this point, so AddContent must be called after Init,
  // not before.
  DestroyChildren(AdditionalContents->object());
  AdditionalContents->object().setActive(false);
  const bool isQuestion = buttonType == ButtonType::ConfirmCancel;
  // OnClickDim goes by this flag: a click beside the popup confirms a plain message but cancels a
  // question.
  ConfirmButton->SetBackButton(!isQuestion);
  CancelButton->object().setActive(isQuestion);
}

void UICommonPopup::SetCurrency(Currency type, std::int64_t count) {
  CurrencyObject->setActive(true);
  ImageExtension::ChangeSprite(*CurrencyImage, SmallSpriteName(type), false);
  // Only gems and gold are written as money. Other currencies are shown as plain numbers.
  const bool isMoney = type == Currency::Gem || type == Currency::Gold;
  CurrencyText->setText(isMoney ? ExpandMethods::ToMoneyString(count) : std::to_string(count));
}

void UICommonPopup::SetExtends(std::string_view before, std::string_view after) {
  SizeExtendText->object().setActive(true);
  SizeExtendText->setText(formatText("{0} > <color=#E54E13>{1}</color>", std::string(before), std::string(after)));
}

void UICommonPopup::AddContent(Object& content) {
  AdditionalContents->object().setActive(true);
  content.setParent(&AdditionalContents->object(), false);
}

void UICommonPopup::OnClickDim() {
  CloseWith(ConfirmButton->IsBackButton ? ButtonResult::Confirm : ButtonResult::Cancel);
}

void UICommonPopup::CloseWith(ButtonResult result) {
  // If the answer isn't accepted, the popup is neither closed again nor does it play a sound.
  if (!answer_.Set(result)) return;
  Close({.anim = HideAnimation, .sound = result == ButtonResult::Confirm ? confirmSound_ : DefaultSound});
}

void UICommonPopup::OnHidden() {
  CurrencyObject->setActive(false);
  SizeExtendText->object().setActive(false);
  // A caller may have changed the animation for one use, and the next use of this object must not
  // inherit it.
  HideAnimation = UsualHideAnimation;
}

}  // namespace talvora
