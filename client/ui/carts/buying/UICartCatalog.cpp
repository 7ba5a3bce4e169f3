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

bool WaitsForLevelOfType(const CartRow& row) { return GoesByPlayerLevel(row) && WaitsForLevel(row); }

void TellLevel(const CartRow& row) { Alert(formatText(TextOf("MASTERDATA_CART_UNLOCK_USER_LEVEL"), row.UnlockLevel)); }
void TellStarBottle(const CartRow& row) {
  Alert(formatText(TextOf("MASTERDATA_CART_UNLOCK_BOTTLE_LEVEL"), row.CartTypeUnlock_Value));
}

// True if the player can't buy even the first cart of this type yet.
bool IsTypeLocked(CartType type) {
  const auto row = CartRows().GetBuyableCartWithType(type);
  if (!row) return false;
  return type == CartType::Collect ? WaitsForLevelOfType(*row) || WaitsForStarBottle(*row) : WaitsForType(*row);
}

}  // namespace

void UICartCatalogElement::Init(Record<CartRow> row) {
  row_ = row;
  ImageEmpty->setActive(!row);
  ImageBG->setActive(row != nullptr);
  ImageArrow->setActive(row && CartRows().GetCart(row->CartType, row->CartLevel + 1));
  if (!row) return;
  const bool isLocked = WaitsForType(*row) || WaitsForLevel(*row);
  ImageLock->setActive(isLocked);
  SetSprite(*ImageCart, row->CartFileName);
  ImageCart->setColour(isLocked || !Carts().GetCartWithMasterId(row->Id).empty() ? Colour{1, 1, 1} : ColorDontHave);
  TextName->setText(row->Name());
  TextLevel->setText(GradeLabel(row->CartLevel));
}

void UICartCatalogElement::OnClickCart() {
  if (!row_) return;
  if (WaitsForStarBottle(*row_)) return TellStarBottle(*row_);
  if (WaitsForLevel(*row_)) return TellLevel(*row_);
  UICartCatalogCartInfo::Open(Onward(Arrival<UICartCatalogCartInfo>())).Init(row_->Id);
}

void UICartCatalog::OnShown() {
  const int types = static_cast<int>(ImageTypLock.size());
  for (int column = 0; column < types; ++column) ImageTypLock[column]->setActive(IsTypeLocked(CartType{column + 1}));
  const auto fill = [types](int index, Object& cell) {
    cell.get<UICartCatalogElement>()->Init(CartRows().GetCart(CartType{index % types + 1}, index / types + 1));
  };
  Catalog->Clear();
  Catalog->SetCells(CartRows().GetMaxCartLevel() * types, {NoOwner, fill});
}

void UICartCatalog::OnClickType(int type) {
  const auto row = CartRows().GetBuyableCartWithType(CartType{type});
  if (row && WaitsForLevelOfType(*row)) TellLevel(*row);
  if (row && WaitsForStarBottle(*row)) TellStarBottle(*row);
}

void UICartCatalog::OnClickClose() {
  Close(Upwards);
  if (IVillage::Current())
    UIGarage::Return().StopParticle();
  else
    UICartInventory::Open(Back(Arrival<UICartInventory>())).StopParticle();
}

}  // namespace talvora
