/*
 * Runs the store strip from which the player drags a building into the village. Each tab's records
 * are filtered, sorted and given to a list that reuses its cards. A drag remembers the building's
 * id, moves a picture along with the finger, and starts construction and closes the screen once
 * the finger leaves the strip. The marks for new buildings are cleared for a tab when the player
 * leaves it or the screen is hidden.
 */
#include "client/ui/commerce/store/UIStoreBuilding.hpp"

#include <algorithm>
#include <tuple>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/ui/UiSystem.hpp"

namespace talvora {
namespace {

constexpr float LiftDistance = 4;    // pixels that the finger must move up before the picture follows it
constexpr float WidestCard = 1.25f;  // relative to the width in the template

}  // namespace

// Leaves out buildings that have no way of being bought, then sorts the rest by a tuple. The order
// of the groups is the order of BuildResult's values, so changing that enum changes the store.
std::vector<Ref<LocalData::Building>> UIStoreBuilding::BuildingDatas(Shape shape) {
  using BuildResult = BuildingRow::BuildResult;
  std::vector<Ref<LocalData::Building>> records;
  for (const auto& [id, record] : LocalData::Instance().BuildingDatas()) {
    const auto& row = *record->MasterDataBuilding;
    if (row.ShapeType() == shape && row.IsBuild() != BuildResult::ErrorBuyTypeNone) records.emplace_back(*record);
  }
  std::ranges::sort(records, {}, [](const Ref<LocalData::Building>& record) {
    const auto& row = *record->MasterDataBuilding;
    const BuildResult result = row.IsBuild();
    const bool isNew = result == BuildResult::Success && record->IsNew();
    // False sorts before true, so new buildings come first in their group. Locked ones follow
    // their required level, for example 5 before 8, and the id settles ties to keep the order
    // stable between fills.
    return std::tuple(result, !isNew, result == BuildResult::ErrorPlayerLevelLimit ? row.GetLevelLimit() : 0,
                      row.BuildingId);
  });
  return records;
}

void UIStoreBuilding::onCreated() {
  // Kept before ResizeCards changes the template, because widening an already widened card would
  // add up with each fill.
  cardWidth_ = List->m_ItemBase->sizeDelta().x;
  Tabs->Chosen.Add({this, &UIStoreBuilding::OnChooseTab});
  Scroll->OnBeginDragItem = {this, &UIStoreBuilding::OnBeginDragBuilding};
  Scroll->OnDragItem = {this, &UIStoreBuilding::OnDragBuilding};
  Scroll->OnEndDragItem = {this, [this](PointerEvent&) { DragEnd(); }};
}

void UIStoreBuilding::OnShown() {
  DragEnd();
  FillList();
  Listen(LocalData::Instance().OnChangeBuildingNew, &UIStoreBuilding::OnChangeNew);
  OnChangeNew();
}

void UIStoreBuilding::OnHidden() {
  if (world().isBeingDestroyed()) return;
  LocalData::Instance().DeactiveBuildingNew(currentTab_);
  if (UIMain* display = UIMain::Find()) display->ReturnBuilding();
}

void UIStoreBuilding::OnChooseTab(int tab) {
  // The marks are cleared for the tab being left, so the player still sees those of the tab being
  // opened. currentTab_ holds the new tab before the call, in case a listener reads it.
  LocalData::Instance().DeactiveBuildingNew(std::exchange(currentTab_, Shape{tab}));
  FillList();
}

void UIStoreBuilding::FillList() {
  const auto records = BuildingDatas(currentTab_);
  List->Clear();
  ResizeCards(records.size());
  // The callback holds its own copy of the records, because it's called for rows that scroll into
  // view after this method has returned.
  List->SetItems(records.size(), {NoOwner, [records](int row, Object& view) {
                                    if (records[row]) view.get<UIStoreBuildingItemElement>()->Init(*records[row]);
                                  }});
}

// Widens the cards if they would otherwise not fill the screen's width.
void UIStoreBuilding::ResizeCards(std::size_t count) {
  // With a viewport of 1000 and a template width of 200, ten cards keep 200 and scroll, four get
  // 250, and two would get 500 but are held at 250.
  const float share = Scroll->viewport().size().x / static_cast<float>(count);
  RectTransform& card = *List->m_ItemBase;
  card.setSizeDelta({std::clamp(share, cardWidth_, cardWidth_ * WidestCard), card.sizeDelta().y});
}

void UIStoreBuilding::OnChangeNew() {
  TabBuildingNew->setActive(LocalData::Instance().IsBuildingDataNew(Shape::Building));
  TabDecoNew->setActive(LocalData::Instance().IsBuildingDataNew(Shape::Deco));
  List->UpdateList();
}

// Uses the position where the drag began, because a fast finger may already have left the card.
void UIStoreBuilding::OnBeginDragBuilding(PointerEvent& event) {
  const std::vector<UiHit> hits = UiSystem::current().hitsAt(event.pressPosition);
  for (const UiHit& hit : hits) {
    const auto* card = hit.object->getInParents<UIStoreBuildingItemElement>();
    // Locked cards are passed over. If no card is found, draggedId_ stays empty and OnDragBuilding
    // ignores the rest of the gesture.
    if (!card || card->IsLock()) continue;
    draggedId_ = card->BuildingId();
    return ImageDrag->setSprite(card->ImageIcon->sprite());
  }
}

void UIStoreBuilding::OnDragBuilding(PointerEvent& event) {
  if (!draggedId_) return;
  Object& picture = ImageDrag->object();
  // Applies until the picture is visible. After a press at height 100 it's still hidden at 104 and
  // appears above that; from then on the finger may move down again without hiding it.
  if (!picture.isActiveSelf() && event.position.y - event.pressPosition.y <= LiftDistance) return;
  picture.setActive(true);
  picture.setLocalPosition(Vec3(rectOf(*picture.parent())->fromScreen(event.position), 0));
  if (Strip->containsScreenPoint(event.position)) return;
  // The id must be read before DragEnd clears it. Clearing it also makes later drag events of the
  // same gesture do nothing, so construction starts once.
  IVillage::Required().StartConstruct(*draggedId_);
  DragEnd();
  Close({});
}

void UIStoreBuilding::DragEnd() {
  draggedId_.reset();
  ImageDrag->object().setActive(false);
}

}  // namespace talvora
