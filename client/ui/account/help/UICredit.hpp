#pragma once

#include <string>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// One row of the credits.
class UICreditText : public ScreenPart {
 public:
  enum class TextType { NONE, TITLE, DESCRIPT, ELEMENT, LINK };
  struct CreditData {
    TextType type = TextType::NONE;
    std::string belong, name, kor;  // for an ELEMENT; `kor` is the name in Korean
    std::string text;               // for other types; in a DESCRIPT, "{0}" is replaced by the version
  };

  void Init(const CreditData& row);

 private:
  void OnClick();

  Ref<Text> TitleText, DescriptionText, BelongText, NameText, NameKorText;
  Ref<Object> Link;
  std::string link_;

  DESCRIBE(FIELDS(TitleText, DescriptionText, BelongText, NameText, NameKorText, Link), OPERATIONS(OnClick))
};

// Scrolls through the rows of "Data/Credit", by one unit per frame.
class UICredit : public Screen<UICredit, Layer::Popup> {
 public:
  using CreditData = UICreditText::CreditData;
  static constexpr std::string_view Path = "UI/Options/";
  static UIShow DefaultShow() { return {}; }

  const CreditData* GetCreditData(int idx) const;  // null if out of range
  int GetCreditDataListLength() const { return static_cast<int>(creditList_.size()); }

  void onCreated() override;
  void onUpdate() override;

 private:
  void OnShown() override;
  void OnClickClose() { Close(); }

  Ref<InfiniteScroll> infiniteContents;
  std::vector<CreditData> creditList_;

  DESCRIBE(FIELDS(infiniteContents), OPERATIONS(OnClickClose))
};

}  // namespace talvora
