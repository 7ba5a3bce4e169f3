/*
 * Fills one cell of the bird strip, in either a locked or an unlocked form. Init picks the form
 * and does the full setup. For an unlocked kind it ends with UpdateLevel and UpdateAmount, which
 * can also refresh their part alone later and rely on the id that Init stored.
 */
#include "client/ui/training/birds/UIInventoryUnitElement.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UIInventoryUnitElement::Init(std::int32_t id) {
  id_ = id;
  isLock_ = !BirdKinds::IsUnlockedOrOwned(id);
  ActivePart->setActive(!isLock_);
  inactiveUnitImage->object().setActive(isLock_);
  // A locked kind is described by its level 1 row, which supplies the picture and the building
  // level named in the tooltip.
  const auto row = isLock_ ? UnitRows().GetUnitUpgrade(id, 1) : BirdKinds::LevelRow(id);
  if (!row) return;
  object().name = row->GetResourceName();
  object().get<EventActionTarget>()->Name = formatText("BirdCamp_Bird_{0}", id);
  if (isLock_) {
    SetSprite(*inactiveUnitImage, row->GetDriverResourceName() + "_Lock");
    controller->Init(formatText(TextOf("LIMIT_BUILDING_LEVEL_TRAINNING_CAMP"), row->GetBuildingLevel()), BesideFinger,
                     0.1f);
    return;
  }
  BirdKinds::ShowClassBadge(id, *unitTypeImage);
  UpdateLevel(id);
  UpdateAmount();
  controller->InitAsUnit(id, static_cast<std::int32_t>(row->GetLevel()), BesideFinger, 0.1f, false, true);
  controller->SetCallback({this, [this] { AnimateScale(activeUnitImage->object(), 1.2f, 0.2f); }},
                          {this, [this] { AnimateScale(activeUnitImage->object(), 1, 0.2f); }});
}

void UIInventoryUnitElement::UpdateAmount() {
  const std::int64_t onCarts = Carts().GetCrewCountOnCarts(CartState::Cart::LoadedType::Unit, id_);
  // With a unit count of 5 and 2 on carts the label reads 5+2, and with none on carts just 5.
  unitCountText->setText(CrewLabel(Units().GetUnitCount(id_), onCarts));
}

void UIInventoryUnitElement::UpdateLevel(std::int32_t id) {
  const auto row = BirdKinds::LevelRow(id);
  // A missing row or a deactivated element also leaves the picture and level as they were.
  if (id != id_ || !row || !object().isActiveSelf()) return;
  SetSprite(*activeUnitImage, row->GetResourceName());
  unitLevelText->setText(LevelLabel(row->GetLevel()));
}

}  // namespace talvora
