/*
 * Runs the trade view of an open market: cards for the goods on display, cards for the goods the
 * player holds, the totals and two countdowns. OnShown works out the next price change and fetches
 * the goods, from which Init builds the cards. After that, onUpdate requests new prices when the
 * countdown reaches zero. Trades and unlocks come back through CallbackTradeItem, which updates
 * the cards of that one good. Both card maps hold plain pointers, so a card must leave its map
 * when it is discarded.
 */
#include "client/ui/commerce/market/trade/UIMarketTrade.hpp"

#include <algorithm>

#include "client/actions/trade/Market.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"
#include "client/ui/commerce/market/UIMarket.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

constexpr std::uint64_t WarningSeconds = 5;  // before the prices change
constexpr float ResultDelay = 1;             // seconds after the market has closed

std::int64_t PriceChangeDuration() {
  // At least 1, because OnShown divides by this value.
  return std::max(MarketRows().GetMarketOpen(Markets().Get()->GetId())->GetPriceChangeDuration(), 1);
}

// The current Unix time, minus all of the market's pauses. It stands still during a pause.
std::uint64_t MarketClock() {
  const MarketState::Market& market = *Markets().Get();
  return (market.IsPaused() ? market.GetPauseTime() : Timer::GetUnixTime()) - market.GetPauseDuration();
}

template <class Card>
Card* MakeCard(std::string_view path, const RectTransform& container, const Good& good, Action<std::int32_t> onClick) {
  Object* card = InstanceUtils::SpawnObject(path, &container.object(), false);
  // The callers leave out a card that couldn't be spawned.
  if (!card) return nullptr;
  card->setLayerRecursively(container.object().layer);
  if (const auto& row = good.GetMarketItemData()) card->name = row->GetResourceName();
  // The template at this path must carry a Card component, because Init is called on it directly.
  card->get<Card>()->Init(good.GetId(), std::move(onClick));
  return card->get<Card>();
}

void Discard(Object& card) {
  card.setActive(false);
  card.destroy();
}

}  // namespace

void UIMarketTrade::OnShown() {
  if (Markets().IsClosed()) return;
  UIManager::Instance().HideBackground(true);
  // Signed, so that a clock slightly behind the opening time gives a small negative difference
  // instead of a huge one.
  const auto open = static_cast<std::int64_t>(Markets().Get()->GetOpenTime());
  // Counts the price changes so far; the next one is a period later. With an opening at 1000, a
  // period of 60 and a clock at 1130, 130 / 60 gives 2 changes, so the next comes at 1180.
  const std::int64_t changes = (static_cast<std::int64_t>(MarketClock()) - open) / PriceChangeDuration();
  nextPriceChangeTimeWithoutPauseDuration_ = static_cast<std::uint64_t>(open + PriceChangeDuration() * (changes + 1));

  // Forgets what was shown last time, so both texts are written again. An empty refreshTime_ also
  // keeps the warning from playing on the first display.
  closeRemainMinutes_ = refreshTime_ = std::nullopt;
  ShowCloseTime();
  ShowRefreshTime();
  ShowTotals();
  TaxNumText->Refresh({TaxPercent()});
  Listen(Self().OnChangeGold, &UIMarketTrade::ShowTotals);
  Listen(Markets().OnClosed, [this] {
    Leave();
    // Block input until the result opens, or the player could open another screen, which would cover it.
    Markets().ReserveShowMarketReward(ResultDelay, UIManager::Instance().BlockInput());
  });
  FetchGoods();
}

void UIMarketTrade::FetchGoods() {
  Actions::FetchMarket().then(*this, [this](const Outcome<>& fetched) {
    // By the time the reply arrives, the player may have left or the market may have closed.
    if (fetched && IsShown() && !Markets().IsClosed()) Init();
  });
}

void UIMarketTrade::FetchPrices() {
  Actions::FetchMarketPrices().then(*this, [this](const Outcome<>& fetched) {
    if (!fetched || !IsShown() || Markets().IsClosed()) return;
    UpdateData();
    PlayClip(SoundClip::EffectBuildingMarketPricechange);
  });
}

void UIMarketTrade::OnHidden() {
  // While the world is being destroyed, its popups and cards go with it, so they are left alone
  // here.
  if (world().isBeingDestroyed()) return;
  BuyPopup->object().setActive(false);
  SellPopup->object().setActive(false);
  ClearCards();
  // An unlock question that is still open must not outlive the view.
  unlock_.Cancel();
}

void UIMarketTrade::ClearCards() {
  // The exchange empties the map first, so it never holds pointers to discarded cards.
  for (const auto& [id, card] : std::exchange(displayCards_, {}))
    if (card) Discard(card->object());
  for (const auto& [id, card] : std::exchange(purchasedCards_, {}))
    if (card) Discard(card->object());
}

void UIMarketTrade::Init() {
  ShowTotals();
  ClearCards();
  for (const std::int32_t id : Markets().Get()->GetMarketItemIdList()) {
    const Good* good = FindGood(id);
    if (!good) return;
    auto* card =
        MakeCard<UIMarketTradeOnDisplayItemElement>("UI/Common/UIMarketTradeOnDisplayItemElement", *DisplayContainer,
                                                    *good, {this, &UIMarketTrade::CallbackClickDisplayItem});
    if (!card) continue;
    // Checked before the card is stored, so only the first card gets this name.
    if (displayCards_.empty()) card->object().add<EventActionTarget>().Name = "Market_FirstGood";
    displayCards_[id] = card;
    // Done in the same pass, so the held goods appear in the order of the market's list.
    UpdatePurchasedCard(id);
  }
  DisplayContainer->setAnchoredPosition(Vec2(0));
}

void UIMarketTrade::UpdateData() {
  // The flag is true after a price change, and false after a trade or an unlock.
  for (const auto& [id, card] : displayCards_) card->UpdateData(true);
  for (const auto& [id, card] : purchasedCards_) card->UpdateData();
  if (BuyPopup->IsShown()) BuyPopup->UpdateData();
  if (SellPopup->IsShown()) SellPopup->UpdateData();
}

// Creates or updates the item's card if the player owns the item, and removes the card otherwise.
void UIMarketTrade::UpdatePurchasedCard(std::int32_t marketItemId) {
  const Good* good = FindGood(marketItemId);
  const bool isHeld = good && good->GetPurchaseCount() > 0;
  if (const auto found = purchasedCards_.find(marketItemId); found != purchasedCards_.end()) {
    // Returns before the list is moved back to its start: an update adds or removes no card, so
    // the player's scroll position can stay.
    if (isHeld) return found->second->UpdateData();
    Discard(found->second->object());
    purchasedCards_.erase(found);
  } else if (isHeld) {
    auto* card =
        MakeCard<UIMarketTradePurchasedItemElement>("UI/Common/UIMarketTradePurchasedItemElement", *PurchasedContainer,
                                                    *good, {this, &UIMarketTrade::CallbackClickPurchasedItem});
    if (!card) return;
    if (purchasedCards_.empty()) card->object().add<EventActionTarget>().Name = "Market_FirstHeld";
    purchasedCards_[marketItemId] = card;
  }
  PurchasedContainer->setAnchoredPosition(Vec2(0));
  NothingHeld->setActive(purchasedCards_.empty());
}

void UIMarketTrade::ShowTotals() {
  GoldNumText->setText(std::to_string(Self().Gold()));
  if (const auto* market = Markets().Get()) IncomeNumText->setText(std::to_string(market->GetIncome()));
}

// Shows the full minutes left plus one, so that the last minute isn't shown as 0.
void UIMarketTrade::ShowCloseTime() {
  // For example, 59 seconds give 0 + 1 = 1 minute, and 7190 seconds give 119 + 1 = 120 minutes,
  // which are 2 hours and 0 minutes.
  const std::uint64_t total = Markets().GetCloseRemainTime() / 60 + 1;
  // Runs each frame, but rewrites the text only when the minute count changes.
  if (std::exchange(closeRemainMinutes_, total) == total) return;
  const auto hours = static_cast<std::int32_t>(total / 60), minutes = static_cast<std::int32_t>(total % 60);
  // Indexed by hours, then by minutes. Index 2 stands for two or more.
  constexpr const char* Keys[3][3]{
      {"MARKET_CLOSE_TIME_MINUTE", "MARKET_CLOSE_TIME_MINUTE", "MARKET_CLOSE_TIME_MINUTES"},
      {"MARKET_CLOSE_TIME_HOUR", "MARKET_CLOSE_TIME_HOUR_MINUTE", "MARKET_CLOSE_TIME_HOUR_MINUTES"},
      {"MARKET_CLOSE_TIME_HOURS", "MARKET_CLOSE_TIME_HOURS_MINUTE", "MARKET_CLOSE_TIME_HOURS_MINUTES"}};
  // A part that is 0 is left out, to match the key: 120 minutes select MARKET_CLOSE_TIME_HOURS,
  // with 2 as its only value.
  std::vector<FormatValue> parts;
  if (hours > 0) parts.emplace_back(hours);
  if (minutes > 0) parts.emplace_back(minutes);
  CloseTimeNumText->Change(Keys[std::min(hours, 2)][std::min(minutes, 2)], std::move(parts));
}

std::uint64_t UIMarketTrade::GetPriceChangeRemainTime() const {
  // The min keeps the unsigned subtraction from wrapping. If the change was due at 1180 and the
  // clock is at 1185, the result is 0.
  return nextPriceChangeTimeWithoutPauseDuration_ - std::min(MarketClock(), nextPriceChangeTimeWithoutPauseDuration_);
}

void UIMarketTrade::ShowRefreshTime() {
  const std::uint64_t seconds = GetPriceChangeRemainTime();
  const auto shown = std::exchange(refreshTime_, seconds);
  // Besides saving work, this makes the warning below play once for each new second and not in
  // every frame.
  if (shown == seconds) return;
  RefreshTimeNumText->Change(seconds < 2 ? "MARKET_CHANGE_TIME_SECOND" : "MARKET_CHANGE_TIME_SECONDS", {seconds});
  // Nothing was shown before if the view has just opened, so the first display gives no warning.
  if (!shown || seconds > WarningSeconds) return;
  Object& text = RefreshTimeNumText->object();
  // Enlarges the text at once, and the tween then brings it back to its normal size.
  text.setLocalScale({1.1f, 1.1f, 1});
  world().service<Tweens>().play(text, Tween::scaleTo(text, Vec3(1), 0.5f).with(Ease::InBack));
  PlayClip(SoundClip::EffectMarketCaution);
}

void UIMarketTrade::onUpdate() {
  if (Markets().IsClosed()) return;
  ShowCloseTime();
  // If several price changes were missed, this handles one per frame.
  if (!Markets().IsPaused() && GetPriceChangeRemainTime() == 0) {
    // Moved on before the request, so a failed fetch is tried again at the next price change and
    // not in every frame.
    nextPriceChangeTimeWithoutPauseDuration_ += static_cast<std::uint64_t>(PriceChangeDuration());
    // There are no goods if the first fetch failed. Try again, because the tutorial can't continue without them.
    displayCards_.empty() ? FetchGoods() : FetchPrices();
  }
  ShowRefreshTime();
}

// Goes through the market screen, which also restores the background and the music.
void UIMarketTrade::Leave() { object().getInParents<UIMarket>()->Leave(); }

void UIMarketTrade::OnClickClose() {
  Leave();
  ReturnVillageFocus();
  PlayClip(SoundClip::EffectUiButtonReaction);
}

void UIMarketTrade::CallbackClickDisplayItem(std::int32_t marketItemId) {
  const Good* good = FindGood(marketItemId);
  if (!good) return;
  // Checked before the stock, so a locked good leads to the unlock question even if its count is
  // 0.
  if (good->IsLocked()) return PromptToUnlock(marketItemId, good->GetUnlockGemPrice());
  if (good->GetCount() == 0) return;
  BuyPopup->Init(marketItemId, {this, &UIMarketTrade::CallbackTradeItem});
  PlayClip(SoundClip::EffectMarketItemReaction);
}

void UIMarketTrade::CallbackClickPurchasedItem(std::int32_t marketItemId) {
  if (!FindGood(marketItemId)) return;
  SellPopup->Init(marketItemId, {this, &UIMarketTrade::CallbackTradeItem});
  PlayClip(SoundClip::EffectMarketItemReaction);
}

void UIMarketTrade::CallbackTradeItem(std::int32_t marketItemId) {
  const auto card = displayCards_.find(marketItemId);
  // The cards may have been cleared since the popup opened or the unlock was sent.
  if (card == displayCards_.end()) return;
  ShowTotals();
  card->second->UpdateData(false);
  // May also create the first card for this good, or remove the card after the last one is sold.
  UpdatePurchasedCard(marketItemId);
}

void UIMarketTrade::PromptToUnlock(std::int32_t marketItemId, std::uint32_t price) {
  if (Shortages::Instance().Tell(Actions::CanUnlockAtMarket(marketItemId))) return;
  // Captures the id and not the good, because a fetch may replace the goods before the player
  // answers.
  const auto unlock = [this, marketItemId] {
    Actions::UnlockAtMarket(marketItemId).then(*this, [this, marketItemId] { CallbackTradeItem(marketItemId); });
  };
  unlock_.Show(*this, formatText(TextOf("MARKET_ITEM_UNLOCK_DESC"), price), [price] { return price; }, {this, unlock});
}

}  // namespace talvora
