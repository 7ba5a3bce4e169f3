#pragma once

#include "client/state/trade/StandState.hpp"
#include "client/ui/commerce/stand/UIStandGoods.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"

namespace talvora {

// A seller's offer in the stand market. The template is UI/Parts/Stands/Listing.
class UIStandMarketSlot : public ScreenPart {
 public:
  void Init(const StandState::StandSlot& listing);
  const StandState::StandSlot* GetDataSlot() const;  // null if the market no longer lists the seller

 private:
  void OnClickSlot();

  Ref<Image> ImageBG;
  Ref<UIProfileImage> ImageSeller;
  Ref<Text> TextSeller;
  Ref<UIStandGoods> Goods;
  Ref<Object> ImageSoldOut;
  std::int64_t seller_ = 0;

  DESCRIBE(FIELDS(ImageBG, ImageSeller, TextSeller, Goods, ImageSoldOut), OPERATIONS(OnClickSlot))
};

}  // namespace talvora
