/*
 * Draws a sale card and animates its changes. Init sets the card up without motion and leaves the
 * shown count, the stamp and the lock cover as the state that UpdateData later compares with the
 * market's data. A changed count pulses and may move the sold-out stamp, a lifted lock pulses the
 * cover away, and a price change slides the frame and then plays the event's effect. The stamp and
 * the cover stay active until they have left; the Finish methods then hide them and update the
 * card again.
 */
#include "client/ui/commerce/market/trade/UIMarketTradeOnDisplayItemElement.hpp"

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"

namespace talvora {

using DisplayCard = UIMarketTradeOnDisplayItemElement;

void DisplayCard::Init(std::int32_t marketItemId, Action<std::int32_t> clickCallback) {
  marketItemId_ = marketItemId;
  clickCallback_ = std::move(clickCallback);
  const Good* good = FindGood(marketItemId);
  if (!good) return;
  ShowPicture(*ItemImage, *good);
  ShowCount(*good);
  // Needs the count set by ShowCount, and must come before ShowPrice, which dims the card by the
  // stamp and the cover.
  SoldOutStamp->setActive(remainCount_ == 0);
  LockCover->setActive(good->IsLocked());
  UnlockGemPriceNumText->setText(std::to_string(good->GetUnlockGemPrice()));
  ShowPrice(*good);
  MakeEffects();
}

void DisplayCard::UpdateData(bool isPriceChange) {
  const Good* good = FindGood(marketItemId_);
  if (!good) return;
  Tweens& tweens = world().service<Tweens>();
  // The old count is still in remainCount_ here. ShowCount replaces it, and AnimateSoldOutStamp
  // then reads the new one.
  if (good->GetCount() != remainCount_) {
    ShowCount(*good);
    tweens.play(*RemainCount, PulseTween(*RemainCount));
    AnimateSoldOutStamp();
  }
  // The cover stays active during the pulse, so the flag keeps a second update from starting the
  // pulse again.
  if (LockCover->isActiveSelf() && !good->IsLocked() && !std::exchange(isWaitingFinishLocked_, true))
    tweens.play(*LockCover, PulseTween(*LockCover).then([this] { FinishLocked(); }));
  ShowPrice(*good);
  if (isPriceChange) SlideFrame(PriceTrend::Of(*good).Goes);
}

void DisplayCard::ShowCount(const Good& good) {
  remainCount_ = good.GetCount();
  // Red once a fifth or less is left: of 50 goods, 11 are brown (55 > 50) and 10 are red. The
  // 64-bit product can't overflow.
  const bool isPlenty = std::uint64_t{remainCount_} * 5 > good.GetInitialCount();
  RemainCountNumBrownText->object().setActive(isPlenty);
  RemainCountNumRedText->object().setActive(!isPlenty);
  (isPlenty ? RemainCountNumBrownText : RemainCountNumRedText)->setText(std::to_string(remainCount_));
}

void DisplayCard::ShowPrice(const Good& good) {
  const PriceTrend trend = PriceTrend::Of(good);
  PriceNumText->setText(std::to_string(good.GetCurrentPrice()));
  trend.ActivateMatching(*BackUpImage, *BackDownImage, *BackImage);
  Arrows->Show(trend);
  PriceChangeRateUpNumText->setText(RateText(good));
  PriceChangeRateUpNumText->object().setActive(trend.Goes == PriceTrend::Way::Up);
  PriceChangeRateDownNumText->setText(RateText(good));
  PriceChangeRateDownNumText->object().setActive(trend.Goes == PriceTrend::Way::Down);
  // Reads the objects, not the data, so the card stays dim until the stamp or the cover has gone.
  BackDimImage->setActive(SoldOutStamp->isActiveSelf() || LockCover->isActiveSelf());
  ShowBadge(good.GetCurrentPriceEvent(), trend.Goes);
}

void DisplayCard::ShowBadge(PriceEvent event, PriceTrend::Way way) {
  using enum PriceEvent;
  // An event out of range leaves the badges as they are, while None turns them all off.
  if (event < None || event >= Max) return;
  const bool hasRisen = way == PriceTrend::Way::Up, hasFallen = way == PriceTrend::Way::Down;
  // The ratio badges have two places each. A level price puts the high badge at the top and the
  // low one at the bottom.
  EventPriceRatioHighTopImage->setActive(event == PriceRatioHigh && !hasRisen);
  EventPriceRatioHighBottomImage->setActive(event == PriceRatioHigh && hasRisen);
  EventPriceRatioLowTopImage->setActive(event == PriceRatioLow && hasFallen);
  EventPriceRatioLowBottomImage->setActive(event == PriceRatioLow && !hasFallen);
  EventPriceUpContinouslyImage->setActive(event == PriceUpContinuously);
  EventPriceDownContinouslyImage->setActive(event == PriceDownContinuously);
  EventPriceTooHighCrisisImage->setActive(event == PriceTooHighCrisis);
  EventPriceTooLowCrisisImage->setActive(event == PriceTooLowCrisis);
}

void DisplayCard::MakeEffects() {
  const auto make = [this](PriceEvent event, const char* path, Object& parent) {
    Object* effect = UIEffects::Show(path, parent);
    // Stays inactive until FinishPriceChange turns it on. None gets no effect, so its place in
    // effects_ is empty.
    if (effect) effect->setActive(false);
    effects_[static_cast<std::size_t>(event)] = effect;
  };
  using enum PriceEvent;
  make(PriceRatioHigh, "Effect/UIeffect/fx_ui_market_expensive", Frame->object());
  make(PriceRatioLow, "Effect/UIeffect/fx_ui_market_cheap", Frame->object());
  make(PriceUpContinuously, "Effect/UIeffect/fx_ui_market_3up", *EventPriceUpContinouslyImage);
  make(PriceDownContinuously, "Effect/UIeffect/fx_ui_market_3down", *EventPriceDownContinouslyImage);
  make(PriceTooHighCrisis, "Effect/UIeffect/fx_ui_market_3down", *EventPriceTooHighCrisisImage);
  make(PriceTooLowCrisis, "Effect/UIeffect/fx_ui_market_3up", *EventPriceTooLowCrisisImage);
}

void DisplayCard::OnHidden() {
  for (Ref<Object>& effect : effects_) ReturnToPool(effect);
}

void DisplayCard::AnimateSoldOutStamp() {
  constexpr Vec3 Aside{180, 0, 0};
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(*SoldOutStamp);  // or the end of a running slide-out would hide the stamp
  if (remainCount_ == 0) {
    SoldOutStamp->setActive(true);
    SoldOutStamp->setLocalPosition(-Aside);
    tweens.play(*SoldOutStamp, Tween::moveLocalTo(*SoldOutStamp, Vec3(0), 1).with(Ease::OutElastic));
  } else if (SoldOutStamp->isActiveSelf()) {
    tweens.play(*SoldOutStamp,
                Tween::moveLocalTo(*SoldOutStamp, Aside, 0.5f).with(Ease::InOutExpo).then([this] { FinishSoldOut(); }));
  }
}

// Slides the frame in from below if the price has risen, and from above if it has fallen.
void DisplayCard::SlideFrame(PriceTrend::Way way) {
  constexpr float Distance = 70;
  Object& frame = Frame->object();
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(frame);
  // A cancelled slide may have left the frame off its place, and a level price starts no new one
  // to bring it back.
  if (way == PriceTrend::Way::Level) return Frame->setAnchoredPosition(Vec2(0));
  frame.setLocalPosition({0, way == PriceTrend::Way::Up ? -Distance : Distance, 0});
  tweens.play(frame,
              Tween::moveLocalTo(frame, Vec3(0), 1).with(Ease::OutElastic).then([this] { FinishPriceChange(); }));
}

// Cancels and enlarges at once, so the caller must play the returned tween, or the object stays at
// 1.5 times its size.
Tween DisplayCard::PulseTween(Object& object) {
  world().service<Tweens>().cancel(object);
  object.setLocalScale({1.5f, 1.5f, 1});
  return Tween::scaleTo(object, Vec3(1), 0.8f).with(Ease::InOutBack);
}

void DisplayCard::FinishPriceChange() {
  const Good* good = FindGood(marketItemId_);
  const auto index = static_cast<std::size_t>(good ? good->GetCurrentPriceEvent() : PriceEvent::None);
  if (index >= effects_.size() || !effects_[index]) return;
  // Switching it off first restarts an effect that is still on from the last change.
  effects_[index]->setActive(false);
  effects_[index]->setActive(true);
}

void DisplayCard::FinishSoldOut() {
  SoldOutStamp->setActive(false);
  // Works out the dimming again now that the stamp is inactive; false keeps the frame from
  // sliding.
  UpdateData(false);
}

void DisplayCard::FinishLocked() {
  LockCover->setActive(false);
  UpdateData(false);
}

}  // namespace talvora
