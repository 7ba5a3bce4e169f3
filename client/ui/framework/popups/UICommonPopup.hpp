#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/widgets/ButtonExtension.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The small window in which every screen asks or tells something. Popups::ShowCommonPopup and its sisters open it.
class UICommonPopup : public Component {
 public:
  enum class ButtonType : std::int32_t { Confirm, ConfirmCancel, Max };
  enum class ButtonResult : std::int32_t { Confirm, Cancel, Max };
  using Callback = std::function<void(ButtonResult)>;

  Ref<Object> TitleObject;
  Ref<Text> TitleText, ContentsText;
  Ref<RectTransform> AdditionalContents;
  Ref<ButtonExtension> ConfirmButton, CancelButton;
  Ref<Object> CurrencyObject;
  Ref<Image> CurrencyImage;
  Ref<Text> CurrencyText, SizeExtendText;

  // Without a title where that is empty. The callback hears the first answer, and no other.
  void Init(ButtonType buttonType, std::string_view title, std::string_view contents, Callback callback);
  void SetCurrency(Currency type, std::int64_t count);
  void SetExtends(std::string_view before, std::string_view after);
  // Takes the object over: it goes with the popup's next showing.
  void AddContent(Object& content);
  const std::string& GetContentText() const { return ContentsText->text(); }

  void OnClickConfirm() { Answer(ButtonResult::Confirm); }
  void OnClickCancel() { Answer(ButtonResult::Cancel); }
  void OnClickDim();

  void onDisabled() override;
  static void Describe(TypeInfo<UICommonPopup>& type);

 private:
  void Answer(ButtonResult result);
  Callback callback_;
};

}  // namespace talvora
