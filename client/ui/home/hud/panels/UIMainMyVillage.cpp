/*
 * Feeds the village's four storage counters from the inventory, piggy and unit state. Each change
 * event passes the count to display, and the handler adds the total and the capacity.
 */
#include "client/ui/home/hud/panels/UIMainMyVillage.hpp"

#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/home/Gauges.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIMainStoreCounter::Set(std::int64_t count, std::int64_t withPending, std::int64_t size) {
  ImageFill->setFillAmount(ShareOf(count, size));
  TextCount->setText(formatText("{0}/{1}", count, size));
  // With count 7, withPending 10 and size 50, the text is 7/50 and the counter appears. Once both
  // counts are 10, it slides away after HideDelay.
  Slide->ShowDuringGain(count != withPending);
}

void UIMainMyVillage::OnShown() {
  // The handlers capture the state objects through these references, not the local names, so they
  // can run after this method has returned.
  auto& items = Items();
  auto& piggies = Piggies();
  auto& birds = Units();
  Listen(items.OnChangeMaterial, [this, &items](std::int64_t count) {
    Material->Set(count, items.GetTotalMaterialItemCount(), items.GetMaterialItemInventorySize());
  });
  Listen(items.OnChangeProduct, [this, &items](std::int64_t count) {
    Product->Set(count, items.GetTotalProductItemCount(), items.GetProductItemInventorySize());
  });
  Listen(piggies.OnChangePiggies, [this, &piggies](std::int64_t count) {
    Piggy->Set(count, piggies.GetPiggyTotalCount(), piggies.GetPiggyTotalInventorySize());
  });
  Listen(birds.OnChangeUnit, [this, &birds](std::int64_t count) {
    Bird->Set(count, birds.GetTotalUnitCount(), birds.GetUnitInventorySize());
  });
}

}  // namespace talvora
