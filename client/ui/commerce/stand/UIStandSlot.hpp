#pragma once

#include "client/state/trade/StandState.hpp"
#include "client/ui/commerce/stand/UIStandGoods.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "engine/ui/PointerEvents.hpp"

namespace talvora {

// A slot of a stand. The template is UI/Parts/Stands/Slot.
class UIStandSlot : public ScreenPart, public ReusedRow {
 public:
  enum class Type : std::int32_t { Mine = 0, Other = 1, Max = 2 };

  // Shows a slot of the player's stand (`Mine`) or of the visited stand (`Other`). `Max` leaves the slot blank.
  void Init(std::int8_t slotId, Type type);
  std::int8_t GetSlotId() const { return slotId_; }
  // Changes when the slot becomes empty, so that an extra tap on a sale doesn't start a new offer.
  std::int64_t contentKey() const override { return TextEmpty->isActiveSelf(); }

 private:
  using Record = StandState::StandSlot;

  void ShowOwnSlot(const Record& slot);
  void ShowSale(const Record& slot);
  void ShowNextSlot();
  void ShowOtherPlayersSlot(const Record& slot);
  void ShowRestriction(const std::string& reason, Colour colour);
  void Tint(Colour tint);
  void OnClickSlot();

  Ref<Image> ImageBG, ImageBoxSell, ImageBoxBuy;
  Ref<UIStandGoods> Goods;
  Ref<Object> SoldOut, ImagePlus, TextEmpty, TextAdvertise;
  Ref<UIProfileImage> ImagePurchaser;
  Ref<Object> ImageNative;  // replaces ImagePurchaser if the buyer is a non-player character
  Ref<Text> TextPurchaser, TextSoldPrice, TextSlotPrice, TextRistriction;
  Colour ColorTint, ColorSoldOut, ColorLevel;
  std::int8_t slotId_ = -1;

  DESCRIBE(FIELDS(ImageBG, ImageBoxSell, ImageBoxBuy, Goods, SoldOut, ImagePlus, TextEmpty, TextAdvertise,
                  ImagePurchaser, ImageNative, TextPurchaser, TextSoldPrice, TextSlotPrice, TextRistriction, ColorTint,
                  ColorSoldOut, ColorLevel),
           OPERATIONS(OnClickSlot))
};

}  // namespace talvora
