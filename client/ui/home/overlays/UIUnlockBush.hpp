#pragma once

#include <string_view>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Offers to clear a bush, in the village or on the world map. The caller must charge the player.
class UIUnlockBush : public Screen<UIUnlockBush, Layer::Sub> {
 public:
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void Init(std::string_view titleKey, Currency currency, std::int32_t price, std::int32_t bushId,
            Action<> onClickUnlock, Action<> onClickCancel);
  std::int32_t BushId() const { return bushId_; }
  // Closes the popup without clearing the bush.
  void OnClickDim() { InvokeAndClose(onClickCancel_); }

 private:
  void OnClickUnlock() { InvokeAndClose(onClickUnlock_); }
  void InvokeAndClose(Action<> answer);

  Ref<Text> TextTitle, TextCurrency;
  Ref<Image> ImageCurrency;
  std::int32_t bushId_ = 0;
  Action<> onClickUnlock_, onClickCancel_;

  DESCRIBE(FIELDS(TextTitle, TextCurrency, ImageCurrency), OPERATIONS(OnClickUnlock, OnClickDim))
};

}  // namespace talvora
