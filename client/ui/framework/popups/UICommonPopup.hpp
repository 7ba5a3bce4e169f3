#pragma once

#include <string>
#include <string_view>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The popup in which all screens show questions and messages. Opened by Popups::ShowCommonPopup and similar functions.
class UICommonPopup : public Screen<UICommonPopup, Layer::Popup> {
 public:
  enum class ButtonType : std::int32_t { Confirm, ConfirmCancel, Max };
  enum class ButtonResult : std::int32_t { Confirm, Cancel, Max };
  using Callback = Action<ButtonResult>;
  static constexpr UIAnimationType UsualHideAnimation = UIAnimationType::PopScale2;

  Ref<Object> TitleObject;
  Ref<Text> TitleText, ContentsText;
  Ref<RectTransform> AdditionalContents;
  Ref<ButtonExtension> ConfirmButton, CancelButton;
  Ref<Object> CurrencyObject;
  Ref<Image> CurrencyImage;
  Ref<Text> CurrencyText, SizeExtendText;
  UIAnimationType HideAnimation = UsualHideAnimation;  // reset when the popup is hidden

  // Hides the title if it is empty. Calls the callback when the popup is hidden, with Cancel unless the player
  // confirmed.
  void Init(ButtonType buttonType, std::string_view title, std::string_view contents, Callback callback,
            SoundClip confirmSound = DefaultSound);
  void SetCurrency(Currency type, std::int64_t count);
  void SetExtends(std::string_view before, std::string_view after);
  // Takes ownership of the object, which is destroyed when the popup is next opened.
  void AddContent(Object& content);
  const std::string& GetContentText() const { return ContentsText->text(); }

  void OnClickConfirm() { CloseWith(ButtonResult::Confirm); }
  void OnClickCancel() { CloseWith(ButtonResult::Cancel); }
  void OnClickDim();

  void OnHidden() override;

 private:
  void CloseWith(ButtonResult result);

  Answer<ButtonResult> answer_{*this, ButtonResult::Cancel};
  SoundClip confirmSound_ = DefaultSound;

  DESCRIBE(FIELDS(TitleObject, TitleText, ContentsText, AdditionalContents, ConfirmButton, CancelButton, CurrencyObject,
                  CurrencyImage, CurrencyText, SizeExtendText),
           OPERATIONS(OnClickConfirm, OnClickCancel, OnClickDim))
};

}  // namespace talvora
