/*
 * Fills the popups that ask for a price and passes the player's answer back to the caller. Each
 * Init first calls ShowPrice, which looks up the function's row, stores the callbacks and draws
 * the price, then uses the returned cost in its own texts. An empty result means that the popup is
 * already closing, so Init stops there. For ticket prices, onUpdate keeps the remaining time
 * current and cancels once the tickets are gone.
 */
#include "client/ui/home/world/popups/FunctionPricePopups.hpp"

#include <algorithm>

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/time/TimeSpan.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/ui/home/world/ResourceSprites.hpp"

namespace talvora {

std::optional<FunctionPricePopup::Cost> FunctionPricePopup::ShowPrice(FunctionId function, FunctionPrice priceType,
                                                                      Confirm confirm, Action<> cancel) {
  // Forgets the ticket of an earlier opening, so that onUpdate does nothing for other prices.
  ticketId_.reset();
  const auto row = FunctionRows().GetFunction(static_cast<std::int32_t>(function));
  if (!row) {
    Close();
    return std::nullopt;
  }
  // Captures copies, because the answer comes after this method has returned. Confirm gets back
  // the price type that was shown.
  answer_.SetCallback({NoOwner, [=](bool isConfirmed) { isConfirmed ? confirm(priceType) : cancel(); }});

  // Item takes the ticket columns, First the first price, and any other type the second price.
  const bool isTicket = priceType == FunctionPrice::Item, isFirst = priceType == FunctionPrice::First;
  const Currency currency = isFirst ? row->PriceType01 : row->PriceType02;
  Cost cost = isTicket ? Cost{ExpandMethods::GetString(RewardType::Item, row->ItemId), row->ItemCount}
                       : Cost{ExpandMethods::ConvertString(currency), isFirst ? row->PriceValue01 : row->PriceValue02};
  ImageExtension::ChangeSprite(
      *GoodsImage,
      isTicket ? ExpandMethods::GetSpriteName(RewardType::Item, row->ItemId) : ExpandMethods::GetSpriteName(currency),
      false);
  GoodsCountNumText->setText(std::to_string(cost.Count));

  TicketTotalCountNumText->object().setActive(isTicket);
  ItemDisappearAlertText->object().setActive(isTicket && Items().HasExpiringItem(row->ItemId));
  if (isTicket) {
    ticketId_ = row->ItemId;
    TicketTotalCountNumText->Refresh({TicketCount()});
    // The start of the day plus one day, so the tickets' time runs out when the current day ends.
    disappearTime_ = static_cast<std::int64_t>(Timer::GetDayStartUnixTime()) + TimeSpan::Day;
    // The minutes are never negative, so -1 forces ShowTimeLeft to write the text.
    shownMinutes_ = -1;
    ShowTimeLeft();
  }
  return cost;
}

// Needs ticketId_ to be set, so callers assign or check it first.
std::int64_t FunctionPricePopup::TicketCount() const { return Items().GetItemCount(*ticketId_); }

void FunctionPricePopup::ShowTimeLeft() {
  // With 5400 seconds to go, the added second gives 5401, which is 90 whole minutes and shows as 1
  // hour and 30 minutes.
  const std::int64_t millisecondsLeft =
      (disappearTime_ + 1) * 1000 - static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
  const std::int64_t minutes = std::max<std::int64_t>(0, millisecondsLeft / 1000 / TimeSpan::Minute);
  // Stores the new value and compares the old one, so the text changes at most once a minute.
  if (std::exchange(shownMinutes_, minutes) == minutes) return;
  if (minutes < 60) return ItemDisappearAlertText->Change("ITEM_DISAPPEAR_ALERT2", {minutes});
  ItemDisappearAlertText->Change("ITEM_DISAPPEAR_ALERT1", {minutes / 60, minutes % 60});
}

void FunctionPricePopup::onUpdate() {
  if (!ticketId_) return;
  if (TicketCount() > 0) return ShowTimeLeft();
  // The item count decides this, not the clock. While the popup doesn't accept taps, the cancel
  // waits for a later frame.
  if (AcceptsTap(object())) OnClickCancel();
}

void UIMainCartBoostPopup::Init(FunctionPrice priceType, Confirm confirm, Action<> cancel) {
  const auto cost = ShowPrice(FunctionId::Boost, priceType, std::move(confirm), std::move(cancel));
  if (!cost) return;
  // The row needs no check, because ShowPrice has just found it under the same id. Value01 is in
  // seconds: 1800 shows as 30 minutes.
  const std::int32_t seconds = FunctionRows().GetFunction(static_cast<std::int32_t>(FunctionId::Boost))->Value01;
  Description->Refresh({seconds / TimeSpan::Minute, cost->Name, cost->Count});
}

void UIMainSpawnAllPiggiesPopup::Init(FunctionPrice priceType, std::span<const std::int32_t> piggiesCount,
                                      Confirm confirm, Action<> cancel) {
  const auto cost = ShowPrice(FunctionId::SendAll, priceType, std::move(confirm), std::move(cancel));
  if (!cost) return;
  UseCheckText->Refresh({cost->Name, cost->Count});
  std::vector<RewardStrip::Entry> entries;
  // The index is the resource kind, so counts of {0, 3, 0, 2} give entries for kinds 1 and 3.
  for (int kind = 1; kind < std::ssize(piggiesCount); ++kind) {
    if (piggiesCount[kind] > 0) entries.push_back({PiggySpriteOf(MapResourceSort{kind}, false), piggiesCount[kind]});
  }
  Piggies->Show(entries);
}

void UIMinimapWhistlePopup::Init(FunctionPrice priceType, std::int32_t piggyCount, const Rewards& reward,
                                 Confirm confirm, Action<> cancel) {
  const auto cost = ShowPrice(FunctionId::Whistle, priceType, std::move(confirm), std::move(cancel));
  if (!cost) return;
  Description->Refresh({piggyCount});
  UseCheckText->Refresh({cost->Name, cost->Count});
  std::vector<RewardStrip::Entry> entries;
  for (const Rewards::Reward& each : reward) {
    if (each.RewardCount == 0) continue;
    // A reward without an id has no sprite of its own to look up and is shown as a treasure box.
    entries.push_back({each.RewardId == 0 ? "ITEM_TREASUREBOX" : ExpandMethods::GetSpriteName(each), each.RewardCount});
  }
  // This is the popup's reward strip, not the inventory function Items() used in the base class.
  Items->Show(entries);
}

}  // namespace talvora
