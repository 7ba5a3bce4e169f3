/*
 * Shows the price of clearing a bush and passes the player's answer to one of two callbacks, then
 * closes.
 */
#include "client/ui/home/overlays/UIUnlockBush.hpp"

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"

namespace talvora {

void UIUnlockBush::Init(std::string_view titleKey, Currency currency, std::int32_t price, std::int32_t bushId,
                        Action<> onClickUnlock, Action<> onClickCancel) {
  bushId_ = bushId;
  onClickUnlock_ = std::move(onClickUnlock);
  onClickCancel_ = std::move(onClickCancel);
  TextTitle->setText(TextOf(titleKey));
  TextCurrency->setText(ExpandMethods::ToMoneyString(price));
  // Any other currency keeps the picture that is already there.
  if (currency == Currency::Gem) ImageExtension::ChangeSprite(*ImageCurrency, "Common_Ruby_42x38", false);
  if (currency == Currency::Gold) ImageExtension::ChangeSprite(*ImageCurrency, "Common_Gold_40", false);
}

// Takes the callback by value, because the members it comes from are cleared before it runs. The
// popup is still open during the callback.
void UIUnlockBush::InvokeAndClose(Action<> answer) {
  onClickUnlock_ = onClickCancel_ = nullptr;  // the callback may call OnClickDim again
  answer();
  Close({});
}

}  // namespace talvora
