/*
 * Shows the player's carts as a sorted list and passes a selection on to the screen that contains
 * it. It keeps cart ids, not pointers, and looks each cart up when needed. Sorting drops the carts
 * that are gone and then redraws the list. While the list is open, onUpdate redraws it when trips
 * start or end, and finishes the selected cart's upgrade when its time is up.
 */
#include "client/ui/carts/garage/UICartList.hpp"

#include "client/actions/carts/Garage.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/Ask.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/garage/UICartListElement.hpp"
#include "client/ui/carts/garage/UICartUpgradeComplete.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void UICartList::Init(Action<std::int16_t> onSelectCart, Action<> onClickExtend, bool reset) {
  onSelectCart_ = std::move(onSelectCart);
  onClickExtend_ = std::move(onClickExtend);
  // Without a reset, only the callbacks change: the carts, the selection and the order stay.
  if (!reset) return Refresh();
  carts_.clear();
  for (const OwnCart* cart : Carts().GetCartArray()) carts_.push_back(cart->Id);
  selected_ = 0;
  CartListView->Clear();
  SortList(Sort::CartType);
}

void UICartList::SortList(Sort sort) {
  sort_ = sort;
  // The sign sets the direction: for CartLevDec, level 3 becomes -3 and comes before level 1 as
  // -1. For CartType the factor is 0, so all levels tie and the type decides.
  const int byLevel = sort == Sort::CartLevAsc ? 1 : sort == Sort::CartLevDec ? -1 : 0;
  // Must come before the sort, which dereferences each cart without a check.
  std::erase_if(carts_, [](std::int16_t id) { return !Carts().GetCart(id); });
  std::ranges::sort(carts_, {}, [byLevel](std::int16_t id) {
    const OwnCart& cart = *Carts().GetCart(id);
    // The id comes last, so that carts of equal level and type keep a fixed order.
    return std::tuple(byLevel * cart.Level(), cart.Type(), id);
  });
  Refresh();
}

void UICartList::Refresh() {
  if (const auto* lab = Buildings().GetOwnBuilding(BuildingType::CartLab)) {
    const std::int64_t count = std::ssize(Carts().GetCartArray()), capacity = Actions::GetCartLabInventorySize();
    TextCapacity->setText(FormatCountOfTotal(count, capacity));
    ImageCapacity->setFillAmount(ShareOf(count, capacity));
    // The lab can grow only if the table has a row for its next level.
    const bool canGrow = BuildingRows().GetBuildingUpgrade(lab->BuildingId, lab->Level + 1) != nullptr;
    ButtonExtend->setInteractable(canGrow, "the cart lab is at its highest level");
  }
  // Only a screen that passed a callback for extending gets the button. UICartChange passes none.
  ButtonExtend->object().setActive(static_cast<bool>(onClickExtend_));
  ButtonType->setActive(sort_ == Sort::CartType);
  ButtonLevDec->setActive(sort_ == Sort::CartLevDec);
  ButtonLevAsc->setActive(sort_ == Sort::CartLevAsc);
  CartListView->SetCells(carts_.size(), {this, &UICartList::FillCell});
}

void UICartList::FillCell(int index, Object& cell) {
  auto& element = *cell.get<UICartListElement>();
  element.OnTap = {this, &UICartList::OnSelectCart};
  element.Init(carts_.at(index), carts_.at(index) == selected_);
}

// Doesn't call onSelectCart_, so a screen can call this from its own handler, as
// UICartChange::SetCart does, without an endless loop.
void UICartList::SetSelected(std::int16_t cartId) {
  selected_ = cartId;
  CartListView->UpdateList();
}

void UICartList::OnSelectCart(std::int16_t cartId) {
  SetSelected(cartId);
  onSelectCart_(cartId);
}

void UICartList::OnClickSort(int sort) {
  PlayClip(SoundClip::EffectUiToggleOn);
  SortList(Sort{sort});
}

void UICartList::onUpdate() {
  // Trips can end while the list is open.
  const auto away = std::ranges::count(Carts().GetCartArray(), CartStatus::AutoPlay, &OwnCart::Status);
  // Stores the new count as it compares, so the cells are redrawn only when the count changes.
  if (std::exchange(away_, away) != away) CartListView->UpdateList();

  // Wait while the screen is busy: a request to end this upgrade for gems may be pending.
  OwnCart* cart = Carts().GetCart(selected_);
  if (!cart || cart->Status() != CartStatus::UpgradeComplete || !AcceptsTap(object())) return;
  const ActionResult done = Actions::FinishUpgrade(*cart);
  // If the upgrade can't be finished, no popup appears, and the next update tries again as long as
  // the status is the same.
  if (!done) return;
  // Selects the cart again, so that the containing screen also replaces the workshop with the
  // upgraded cart.
  OnSelectCart(selected_);
  UICartUpgradeComplete::Show(selected_, done.Gained);
}

Routine UICartList::RequestGetAllCartList() {
  const auto reply = Ask(GetAllCartListRequest(), {.ShowWaiting = true});
  const auto outcome = co_await reply;
  // If the request fails, the list stays as it was.
  if (outcome) Refresh();
}

}  // namespace talvora
