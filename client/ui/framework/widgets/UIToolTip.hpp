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

// The one panel that tells what something is, beside a point of the screen. It keeps itself inside the screen. A
// UIToolTipController on a control shows it while a finger rests there.
class UIToolTip : public Screen<UIToolTip, Layer::Popup> {
 public:
  static constexpr int ITEM_COUNT = 4;
  enum class PositionPivot : std::int32_t { Center, Top, Left, Right, Bottom, Max };

  // The point in pixels, the side of it on which the panel stands, and the gap between. A negative size is no limit.
  struct Place {
    Vec2 Position{0};
    PositionPivot Pivot = PositionPivot::Top;
    float Space = 0, MinWidth = -1, MinHeight = -1;
  };

  static void ShowToolTip(std::string_view title, std::string_view desc, int second, const Place& place);
  static void ShowToolTip(std::string_view text, Place place);  // as low as the text allows
  static void ShowItemToolTip(std::int32_t itemId, std::int32_t buildingUID, const Place& place);
  static void ShowUnitToolTip(std::int32_t unitId, std::int32_t level, const Place& place, bool ignoreLock,
                              bool birdCamp);
  static void ShowBabyPiggyToolTip(std::int32_t piggyId, const Place& place);
  static void HideToolTip(float seconds = 0);  // from now, unless another is shown before
  static void CancleHideToolTip();             // at once

  // Each row is a text, whose object also holds the row's sign. It is hidden where there is nothing to say.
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
  void SetPlace(const Place& place);

  void InitAsItem(std::int32_t itemId, std::int32_t buildingUID);
  void InitAsUnit(std::int32_t unitId, std::int32_t level, bool ignoreLock, bool isBirdCamp);
  void InitAsBabyPiggy(std::int32_t piggyId);

  // Puts the panel where it belongs, as large as its rows make it.
  void Refresh();
  static std::string GetTimeString(int totalSecond);

  void OnClickClose() { CancleHideToolTip(); }
  void OnClickDim() { OnClickClose(); }
  void onLateUpdate() override;

 private:
  static UIToolTip* OpenAt(const Place& place);
  void SetRow(const Ref<Text>& row, bool shown, std::string_view text);
  void SetParagraph(const Ref<Text>& row, std::string_view text);

  Place place_;
  bool needsRefresh_ = false;

  DESCRIBE(FIELDS(TitleText, Desc1Text, Desc2Text, ItemTexts, ItemImages, PriceText, PriceImage, TimeText,
                  SummonTimeText, SummonCountText, SummonPriceText, HPText, STRText, CoolTimeText, ProduceTimeText,
                  ProduceCountText, QuestCountText),
           OPERATIONS(OnClickDim))
};

// Where most of them stand, so that the finger hides nothing.
inline const UIToolTip::Place BesideFinger{.Pivot = UIToolTip::PositionPivot::Left, .Space = 50, .MinWidth = 300};

}  // namespace talvora
