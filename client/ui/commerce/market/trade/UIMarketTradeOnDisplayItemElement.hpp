/*
 * Describes a card that remembers what it last showed, so that an update can tell which parts have
 * changed. Init ties the card to a good and a click callback, and must come before UpdateData or a
 * click. The Show methods draw a state at once, while the animations of the stamp, the lock cover
 * and the frame can leave a last step to a Finish method, which runs when the tween ends.
 */
#pragma once

#include <array>

#include "client/ui/commerce/market/trade/PriceTrend.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows one of the goods for sale, with its price.
class UIMarketTradeOnDisplayItemElement : public ScreenPart {
 public:
  // Draws without animation, apart from preparing the effects. If the good isn't found, the id and
  // the callback are still stored but nothing is drawn.
  void Init(std::int32_t marketItemId, Action<std::int32_t> clickCallback);
  // Updates the card and animates the changes.
  void UpdateData(bool isPriceChange);

 private:
  using PriceEvent = MarketState::PriceEvent;

  // Gives the effects back to the pool; only Init makes them again.
  void OnHidden() override;
  // A locked or sold-out card reports its click too, so the callback must tell these cases apart.
  void OnClick() { clickCallback_(marketItemId_); }
  void ShowCount(const MarketState::MarketItem& good);
  void ShowPrice(const MarketState::MarketItem& good);
  void ShowBadge(PriceEvent event, PriceTrend::Way way);
  void MakeEffects();
  void AnimateSoldOutStamp();
  void SlideFrame(PriceTrend::Way way);
  // Returns the tween unplayed, so that the caller can add a last step to it.
  Tween PulseTween(Object& object);
  void FinishPriceChange();
  void FinishSoldOut();
  void FinishLocked();

  Ref<RectTransform> Frame;
  Ref<Object> BackImage, BackUpImage, BackDownImage, BackDimImage;
  Ref<Image> ItemImage;
  Ref<Text> PriceNumText, PriceChangeRateUpNumText, PriceChangeRateDownNumText;
  Ref<PriceArrows> Arrows;
  Ref<Object> RemainCount, SoldOutStamp, LockCover;
  Ref<Text> RemainCountNumBrownText, RemainCountNumRedText, UnlockGemPriceNumText;
  Ref<Object> EventPriceRatioHighTopImage, EventPriceRatioHighBottomImage;
  Ref<Object> EventPriceRatioLowTopImage, EventPriceRatioLowBottomImage;
  Ref<Object> EventPriceUpContinouslyImage, EventPriceDownContinouslyImage;
  Ref<Object> EventPriceTooHighCrisisImage, EventPriceTooLowCrisisImage;

  std::int32_t marketItemId_ = 0;
  std::uint32_t remainCount_ = 0;  // the value currently shown
  bool isWaitingFinishLocked_ = false;
  std::array<Ref<Object>, static_cast<std::size_t>(PriceEvent::Max)> effects_;  // indexed by PriceEvent
  Action<std::int32_t> clickCallback_;

  DESCRIBE(FIELDS(Frame, BackImage, BackUpImage, BackDownImage, BackDimImage, ItemImage, PriceNumText,
                  PriceChangeRateUpNumText, PriceChangeRateDownNumText, Arrows, RemainCount, SoldOutStamp, LockCover,
                  RemainCountNumBrownText, RemainCountNumRedText, UnlockGemPriceNumText, EventPriceRatioHighTopImage,
                  EventPriceRatioHighBottomImage, EventPriceRatioLowTopImage, EventPriceRatioLowBottomImage,
                  EventPriceUpContinouslyImage, EventPriceDownContinouslyImage, EventPriceTooHighCrisisImage,
                  EventPriceTooLowCrisisImage),
           OPERATIONS(OnClick))
};

}  // namespace talvora
