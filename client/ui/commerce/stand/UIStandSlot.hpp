#pragma once

#include "client/state/trade/StandState.hpp"
#include "client/ui/commerce/stand/UIStandGoods.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"

namespace talvora {

// One place of a stand. Template: UI/Parts/Stands/Slot.
class UIStandSlot : public ScreenPart {
 public:
  enum class Type : std::int32_t { Mine = 0, Other = 1, Max = 2 };

  // Draws the record of that id, of the own stand or of the other one. Max leaves it blank.
  void Init(std::int8_t slotId, Type type);
  std::int8_t GetSlotId() const { return slotId_; }

 private:
  using Record = StandState::StandSlot;

  void ShowOwn(const Record& slot);
  void ShowSale(const Record& slot);
  void ShowNextSlot();
  void ShowOther(const Record& slot);
  void Restrict(const std::string& reason, Colour colour);
  void Tint(Colour tint);
  void OnClickSlot();

  Ref<Image> ImageBG, ImageBoxSell, ImageBoxBuy;
  Ref<UIStandGoods> Goods;
  Ref<Object> SoldOut, ImagePlus, TextEmpty, TextAdvertise;
  Ref<UIProfileImage> ImagePurchaser;
  Ref<Object> ImageNative;  // in its place where a character of the game has bought
  Ref<Text> TextPurchaser, TextSoldPrice, TextSlotPrice, TextRistriction;
  Colour ColorTint, ColorSoldOut, ColorLevel;
  std::int8_t slotId_ = -1;

  DESCRIBE(FIELDS(ImageBG, ImageBoxSell, ImageBoxBuy, Goods, SoldOut, ImagePlus, TextEmpty, TextAdvertise,
                  ImagePurchaser, ImageNative, TextPurchaser, TextSoldPrice, TextSlotPrice, TextRistriction, ColorTint,
                  ColorSoldOut, ColorLevel),
           OPERATIONS(OnClickSlot))
};

}  // namespace talvora
