#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// A tooltip. To show one while a finger holds a control, add a UIToolTipController to the control.
class UIToolTip : public Screen<UIToolTip, Layer::Popup> {
 public:
  static constexpr int ITEM_COUNT = 4;
  enum class PositionPivot : std::int32_t { Center, Top, Left, Right, Bottom, Max };

  // Where to show the tooltip: on the side `Pivot` of `Position` (in pixels), with a gap of `Space`. A negative
  // MinWidth or MinHeight has no effect.
  struct Placement {
    Vec2 Position{0};
    PositionPivot Pivot = PositionPivot::Top;
    float Space = 0, MinWidth = -1, MinHeight = -1;
  };

  static void ShowToolTip(std::string_view title, std::string_view desc, int second, const Placement& place);
  static void ShowToolTip(std::string_view text, Placement place);  // only as high as the text needs
  static void ShowItemToolTip(std::int32_t itemId, std::int32_t buildingUID, const Placement& place);
  static void ShowUnitToolTip(std::int32_t unitId, std::int32_t level, const Placement& place, bool ignoreLock,
                              bool birdCamp);
  static void ShowBabyPiggyToolTip(std::int32_t piggyId, const Placement& place);
  static void HideToolTip(float seconds = 0);  // after `seconds`, unless another tooltip opens first
  static void CancleHideToolTip();             // hides the tooltip without an animation

  // Each row is a text, and is hidden if empty. The text's object also holds the row's icon.
  Ref<Text> TitleText, Desc1Text, Desc2Text;
  std::vector<Ref<Text>> ItemTexts;
  std::vector<Ref<Image>> ItemImages;
  Ref<Text> PriceText;
  Ref<Image> PriceImage;
  Ref<Text> TimeText, SummonTimeText, SummonCountText, SummonPriceText, HPText, STRText, CoolTimeText;
  Ref<Text> ProduceTimeText, ProduceCountText, QuestCountText;

  void Reset();
  void SetTitle(std::string_view text);
  void SetDesc1(std::string_view text);
  void SetDesc2(std::string_view text);
  void SetItem(std::size_t index, std::int32_t itemId, std::string_view desc);
  void SetPrice(Currency currency, std::string_view desc);
  void SetTime(int totalSecond);
  void SetProduceTime(double seconds);
  void SetProduceCount(double count);
  void SetQuestCount(std::int64_t count, std::int64_t amount);
  void SetSummonTime(int seconds);
  void SetSummonCount(int count);
  void SetSummonPrice(std::uint32_t price);
  void SetHP(int hp);
  void SetSTR(int str);
  void SetCoolTime(double seconds);
  void SetPlacement(const Placement& place);

  void InitAsItem(std::int32_t itemId, std::int32_t buildingUID);
  void InitAsUnit(std::int32_t unitId, std::int32_t level, bool ignoreLock, bool isBirdCamp);
  void InitAsBabyPiggy(std::int32_t piggyId);

  // Resizes the panel to fit its rows, and positions it.
  void Refresh();
  static std::string GetTimeString(int totalSecond);

  void OnClickClose() { CancleHideToolTip(); }
  void OnClickDim() { OnClickClose(); }
  void onLateUpdate() override;

 private:
  static UIToolTip* OpenAt(const Placement& place);
  void SetRow(const Ref<Text>& row, bool shown, std::string_view text);
  void SetParagraph(const Ref<Text>& row, std::string_view text);

  Placement place_;
  bool needsRefresh_ = false;

  DESCRIBE(FIELDS(TitleText, Desc1Text, Desc2Text, ItemTexts, ItemImages, PriceText, PriceImage, TimeText,
                  SummonTimeText, SummonCountText, SummonPriceText, HPText, STRText, CoolTimeText, ProduceTimeText,
                  ProduceCountText, QuestCountText),
           OPERATIONS(OnClickDim))
};

// The usual placement, where the finger doesn't cover the panel.
inline const UIToolTip::Placement BesideFinger{.Pivot = UIToolTip::PositionPivot::Left, .Space = 50, .MinWidth = 300};

}  // namespace talvora
