/*
 * Lays all carts out in a grid and tells the player what a locked cart or type waits for. A
 * column's lock depends on the buyable cart of its type, while a cell's lock depends on the cell's
 * own row. A tap on an unlocked cell opens a popup with the cart's details, and closing the
 * catalog leads to the garage or the inventory.
 */
#include "client/ui/carts/buying/UICartCatalog.hpp"

#include "client/state/map/CartState.hpp"
#include "client/state/rules/CartLocks.hpp"
#include "client/ui/carts/buying/UICartCatalogCartInfo.hpp"
#include "client/ui/carts/common/Shorthands.hpp"
#include "client/ui/carts/garage/UIGarage.hpp"
#include "client/ui/carts/inventory/UICartInventory.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {
namespace {

using namespace CartLocks;

// Both conditions must hold: a low player level alone doesn't count for a type that is unlocked in
// another way.
bool IsTypeLockedByLevel(const CartRow& row) { return RequiresPlayerLevel(row) && IsLockedByLevel(row); }

void ShowLevelMessage(const CartRow& row) {
  Alert(formatText(TextOf("MASTERDATA_CART_UNLOCK_USER_LEVEL"), row.UnlockLevel));
}
void ShowStarBottleMessage(const CartRow& row) {
  Alert(formatText(TextOf("MASTERDATA_CART_UNLOCK_BOTTLE_LEVEL"), row.CartTypeUnlock_Value));
}

// True if the player can't buy even the first cart of this type yet.
bool IsTypeLocked(CartType type) {
  const auto row = CartRows().GetBuyableCartWithType(type);
  // A type without a buyable cart gets no lock image.
  if (!row) return false;
  return type == CartType::Collect ? IsTypeLockedByLevel(*row) || IsLockedByStarBottle(*row) : IsLockedByType(*row);
}

}  // namespace

void UICartCatalogElement::Init(RowPtr<CartRow> row) {
  // Stored before the early return, so that a cell that becomes empty also stops reacting to taps.
  row_ = row;
  ImageEmpty->setActive(!row);
  ImageBG->setActive(row != nullptr);
  // The arrow points to a next grade: a cart of grade 3 has it only if the same type has a grade
  // 4.
  ImageArrow->setActive(row && CartRows().GetCart(row->CartType, row->CartLevel + 1));
  if (!row) return;
  const bool isLocked = IsLockedByType(*row) || IsLockedByLevel(*row);
  ImageLock->setActive(isLocked);
  SetSprite(*ImageCart, row->CartFileName);
  // Only a cart that is unlocked but not owned gets ColorDontHave. A locked one keeps its own
  // colours under the lock image.
  ImageCart->setColour(isLocked || !Carts().GetCartWithMasterId(row->Id).empty() ? Colour{1, 1, 1} : ColorDontHave);
  TextName->setText(row->Name());
  TextLevel->setText(GradeLabel(row->CartLevel));
}

void UICartCatalogElement::OnClickCart() {
  if (!row_) return;
  // A cart that is locked in both ways shows only the star bottle message.
  if (IsLockedByStarBottle(*row_)) return ShowStarBottleMessage(*row_);
  if (IsLockedByLevel(*row_)) return ShowLevelMessage(*row_);
  UICartCatalogCartInfo::Open(SlideInFromAbove(NotifyWhenOpen<UICartCatalogCartInfo>())).Init(row_->Id);
}

void UICartCatalog::OnShown() {
  const int types = static_cast<int>(ImageTypLock.size());
  for (int column = 0; column < types; ++column) ImageTypLock[column]->setActive(IsTypeLocked(CartType{column + 1}));
  const auto fill = [types](int index, Object& cell) {
    // Cells run row by row. With 3 types, index 7 is type 7 % 3 + 1 = 2 and grade 7 / 3 + 1 = 3. A
    // grade that a type lacks gives a null row and so an empty cell.
    cell.get<UICartCatalogElement>()->Init(CartRows().GetCart(CartType{index % types + 1}, index / types + 1));
  };
  Catalog->Clear();
  Catalog->SetCells(CartRows().GetMaxCartLevel() * types, {NoOwner, fill});
}

void UICartCatalog::OnClickType(int type) {
  const auto row = CartRows().GetBuyableCartWithType(CartType{type});
  if (row && IsTypeLockedByLevel(*row)) ShowLevelMessage(*row);
  if (row && IsLockedByStarBottle(*row)) ShowStarBottleMessage(*row);
}

void UICartCatalog::OnClickClose() {
  Close(Upwards);
  if (IVillage::Current())
    UIGarage::Return().StopParticle();
  else
    UICartInventory::Open(SlideInFromBelow(NotifyWhenOpen<UICartInventory>())).StopParticle();
}

}  // namespace talvora
