#include "client/ui/commerce/stand/UIStand.hpp"

#include <algorithm>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/ui/commerce/stand/StandManager.hpp"
#include "client/ui/commerce/stand/UIStandAddItem.hpp"
#include "client/ui/commerce/stand/UIStandMarket.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

using SlotStatus = StandState::StandSlot::SlotStatus;
using Popups::ButtonType;

// The text for a full inventory while the player is away from home. Unlike the usual text, it doesn't offer to open the
// storage.
const char* InventoryFullTextKey(InventoryType inventory) {
  if (inventory == InventoryType::Material) return "COMMON_POPUP_NOT_ENOUGH_INVENTORY_MATERIAL_VISIT_MODE";
  if (inventory == InventoryType::Product) return "COMMON_POPUP_NOT_ENOUGH_INVENTORY_PRODUCT_VISIT_MODE";
  return "COMMON_POPUP_NOT_ENOUGH_INVENTORY_ITEM";
}

// If nothing is left on sale, marks the stand as sold out in the stand market, so that the player isn't sent there
// again.
void MarkIfSoldOut(std::int64_t owner) {
  const auto isOnSale = [](const auto& slot) { return slot.second.Status == SlotStatus::Register; };
  if (std::ranges::any_of(Stands().GetFriendStandSlots(), isOnSale)) return;
  if (auto* listing = Stands().GetMarketStandWithUserId(owner)) listing->SetSold();
}

}  // namespace

void UIStand::OnShown() {
  StandManager::Initialize();  // creates the manager if necessary
  Listen(StandManager::Instance().OnComplete, &UIStand::ResponseGetStandInfo);
  if (IsOwn()) Refresh();  // the player may return from UIStandAddItem
}

void UIStand::Init(std::int64_t userId, const std::string& nickName) {
  userId_ = userId;
  nickName_ = nickName;
  hasRecord_ = false;
  ButtonHome->SetUserId(userId);
  ButtonHome->object().setActive(Game().IsMyVillage() || userId != Friends().FriendTownDecoData().UserId);
  if (!IsOwn()) ImageOther->SetUserId(userId);
  ShowTitle();
  for (const auto& slot : Slots) slot->Init(-1, UIStandSlot::Type::Max);
  StandManager::Instance().ResetRefresh(userId);
  start(*this, RequestGetStandInfo());
}

bool UIStand::IsOwn() const { return userId_ == Self().MemberId; }

void UIStand::ShowTitle() {
  Title->setActive(IsOwn());
  TitleOther->object().setActive(!IsOwn());
  if (IsOwn()) return;
  const bool isFriend = Friends().IsFriend(userId_);
  TextOther->setText(UIExtension::EscapeTags(nickName_));
  SetSprite(*TitleOther, isFriend ? "Stand_Title_Friend" : "Stand_Title");
  SetSprite(*ImageVisit, isFriend ? "Stand_Visit_Friend" : "Stand_Visit");
}

void UIStand::Refresh() {
  ShowTitle();
  if (!IsOwn() && !hasRecord_) return;
  std::int8_t id = 0;
  for (const auto& slot : Slots) slot->Init(id++, IsOwn() ? UIStandSlot::Type::Mine : UIStandSlot::Type::Other);
  if (!IsOwn()) MarkIfSoldOut(userId_);
}

Routine UIStand::RequestGetStandInfo() {
  const auto busy = BlockTaps();
  const auto fetched = co_await Actions::FetchStand(userId_);
  if (fetched.Is(Actions::NoSuchOwner)) ShowOwnerNotFoundMessage();
  if (fetched) hasRecord_ = true;
  Refresh();  // even after an error, the player's own stand shows the known goods
}

void UIStand::ResponseGetStandInfo(std::int32_t resultCode) {
  waitSign_.reset();
  if (resultCode == 0 && StandManager::Instance().UserId() == userId_) hasRecord_ = true;
  Refresh();
}

void UIStand::ShowOwnerNotFoundMessage() {
  const auto leave = [this](Popups::ButtonResult) {
    OnClickClose();
    if (auto* market = UIStandMarket::Shown()) market->Refresh(false);
  };
  Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("SOCIAL_FRIEND_POPUP_ERRORMESSAGE_USER_NOT_FOUND"), {this, leave});
}

void UIStand::OnClickSlot(const UIStandSlot& view) {
  const std::int8_t id = view.GetSlotId();
  if (!IsOwn()) {
    if (const auto* slot = Stands().GetFriendStandSlot(id)) RequestBuyGoods(id, slot->ItemId);
    return;
  }
  const auto* slot = Stands().GetStandSlot(id);
  if (!slot) {
    if (id == Self().MaxSlotCount()) RequestExpandSlot();
  } else if (slot->Status == SlotStatus::NotRegistered) {
    RequestRegisterGoods(id);
  } else if (slot->Status == SlotStatus::Sold) {
    start(*this, RequestGetSoldGoods(id, view.object().position()));
  } else if (slot->Status == SlotStatus::Register) {
    RequestCancelGoods(id);
  }
}

void UIStand::RequestExpandSlot() {
  const auto row = MarketRows().GetStand();
  if (!row || Actions::CanAddStandSlot().Why == Verdict::Reason::AtLimit) return;
  const auto add = [this] {
    if (CheckAndShowRefusal(Actions::CanAddStandSlot())) start(*this, RefreshAfter(Actions::AddStandSlot()));
  };
  Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, TextOf("STAND_CONFIRM_EXPAND"), row->SlotAddPriceType,
                                      row->SlotAddPrice, IfConfirmed(add));
}

void UIStand::RequestRegisterGoods(std::int8_t slotId) {
  const auto offerHere = [this, slotId](Actions::StandOffer offer) {
    offer.SlotId = slotId;
    if (!Actions::CanOffer(offer)) return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("STAND_OFFER_REFUSED"));
    start(*this, RefreshAfter(Actions::Offer(offer)));
  };
  Close({.anim = UIAnimationType::SlideDown});
  UIStandAddItem::Open().Init({this, offerHere});
}

void UIStand::RequestCancelGoods(std::int8_t slotId) {
  const auto row = MarketRows().GetStand();
  if (!row) return;
  const auto withdraw = [this, slotId] {
    if (Actions::CanCollectSale(slotId))  // sold while the popup was open
      return Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("STAND_MARKET_ERROR_PRODUCT_SOLD"));
    if (CheckAndShowRefusal(Actions::CanWithdrawOffer(slotId))) start(*this, WithdrawOffer(slotId));
  };
  Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, TextOf("STAND_CONFIRM_CANCEL"), Currency::Gem,
                                      row->SellCancelPrice, IfConfirmed(withdraw));
}

Routine UIStand::WithdrawOffer(std::int8_t slotId) {
  const auto busy = BlockTaps();
  const auto withdrawn = co_await Actions::WithdrawOffer(slotId);
  if (withdrawn.Is(NetworkResultCode::INVALID_OBJECT_STATE)) {
    Stands().InitStandSlot(slotId);  // sold in the meantime; looks empty until the sale has been fetched
    waitSign_ = UIManager::Instance().ShowWaitSign();
    StandManager::Instance().StartRefresh(userId_);
  }
  Refresh();
}

Routine UIStand::RequestGetSoldGoods(std::int8_t slotId, Vec3 position) {
  if (!CheckAndShowRefusal(Actions::CanCollectSale(slotId))) co_return;
  const auto busy = BlockTaps();
  const auto gold = co_await Actions::CollectSale(slotId);
  if (!gold) co_return;
  PlayClip(SoundClip::EffectBoardCompletion);
  RewardFlights::Instance().Fly(*gold, position);
  Refresh();
}

void UIStand::RequestBuyGoods(std::int8_t slotId, std::int32_t itemId) {
  using enum Verdict::Reason;
  // If only room or gold is missing, the player is told after confirming. Other reasons for a refusal are already
  // visible on the slot.
  const Verdict verdict = Actions::CanBuyAtStand(slotId, itemId);
  if (!verdict && verdict.Why != Room && verdict.Why != Goods) return;
  const auto& slot = *Stands().GetFriendStandSlot(slotId);
  const std::string question =
      formatText(TextOf("STAND_MARKET_CONFIRM_BUY"), ExpandMethods::GetString(RewardType::Item, itemId), slot.Amount);
  Popups::ShowCurrencyUseConfirmPopup(ButtonType::ConfirmCancel, question, Currency::Gold, Actions::PriceToPay(slot),
                                      IfConfirmed([this, slot] { start(*this, Buy(slot)); }));
}

// Fetches the stand again, because the seller may have replaced the offer while the question was open. If an earlier
// attempt succeeded without a response, this also books it.
Routine UIStand::Buy(StandState::StandSlot confirmed) {
  const auto busy = BlockTaps();
  const auto fetched = co_await Actions::FetchStand(userId_);
  if (fetched.Is(Actions::NoSuchOwner)) ShowOwnerNotFoundMessage();
  if (fetched) {
    const auto* slot = Stands().GetFriendStandSlot(confirmed.SlotId);
    const bool isSold = slot && slot->Status == SlotStatus::Sold;
    if (!slot || !slot->IsSameOffer(confirmed))
      Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("STAND_MARKET_ERROR_PRODUCT_CANCLED"));
    else if (isSold && slot->Purchaser != Self().MemberId)
      Popups::ShowAlertPopup(ButtonType::Confirm, TextOf("STAND_MARKET_ERROR_PRODUCT_SOLD"));
    else if (!isSold && CheckAndShowRefusal(Actions::CanBuyAtStand(slot->SlotId, slot->ItemId)))
      start(*this, RefreshAfter(Actions::BuyAtStand(userId_, slot->SlotId, slot->ItemId)));
  }
  Refresh();
}

Popups::Callback UIStand::IfConfirmed(std::function<void()> action) {
  return {this, [this, action = std::move(action)](Popups::ButtonResult result) {
            if (result == Popups::ButtonResult::Confirm && IsShown()) action();
          }};
}

bool UIStand::CheckAndShowRefusal(const Verdict& verdict) {
  if (verdict.Why == Verdict::Reason::Room && !Game().IsMyVillage())
    Popups::ShowAlertPopup(ButtonType::Confirm, TextOf(InventoryFullTextKey(verdict.Inventory())));
  else
    Shortages::Instance().Tell(verdict, {this, &UIStand::OnCompleteNotEnoughInventoryPopup});
  return static_cast<bool>(verdict);
}

Routine UIStand::RefreshAfter(Reply<> reply) {
  const auto busy = BlockTaps();
  co_await reply;
  Refresh();
}

// If the player confirms, the popup opens the storage and moves the camera there. So don't move the camera back here.
void UIStand::OnCompleteNotEnoughInventoryPopup(Popups::ButtonResult result) {
  if (result == Popups::ButtonResult::Confirm) Close({.anim = UIAnimationType::SlideUp});
}

// Don't close the screen here: the village does that when the visit starts, and the server may refuse the visit.
void UIStand::OnClickOther() {
  if (ButtonHome->IsShown()) ButtonHome->OnClickHome();
}

void UIStand::OnClickClose() {
  if (!IsShown()) return;
  Close({.anim = UIAnimationType::SlideUp});
  if (IsOwn() || !Game().IsMyVillage()) return ReturnVillageFocus();
  UIStandMarket::Open({.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp}).Init(true);
}

}  // namespace talvora
