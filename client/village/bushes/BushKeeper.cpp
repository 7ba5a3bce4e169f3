/*
 * Keeps the bush objects, the boxes and the village grid in step. InitObjects ties each table row
 * to a model in the scene and registers it with the map. CreateObjects then needs those registered
 * bushes: it shows them all, hides the cleared ones and frees their cells. Boxes are added only in
 * the player's own village, either from there or one by one through CreateObjectBushItemBox.
 */
#include "client/village/bushes/BushKeeper.hpp"

#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/state/GameState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/ui/home/overlays/UIUnlockBush.hpp"
#include "client/village/bushes/BushItemBox.hpp"
#include "client/village/bushes/VillageBush.hpp"
#include "client/village/map/Map.hpp"

namespace talvora::Village {
namespace {

// Creates a piggy or a box, depending on the reward.
Object* CreateObjectBushReward(const VillageTables::BushItemBox& box, Object& parent) {
  if (!box.IsRewardItemPiggy()) return InstanceUtils::SpawnObject("Building/BushItemBox", &parent, false);
  Object* piggy = InstanceUtils::SpawnObject("Character/Piggy/PIG_001_BABY_bush", &parent, false);
  if (!piggy) return nullptr;
  piggy->setLocalScale(Vec3(1.4f));
  piggy->setLocalRotation(fromEuler({0, 180, 0}));
  return piggy;
}

}  // namespace

BushKeeper& BushKeeper::Instance() { return Map::Instance().object().getOrAdd<BushKeeper>(); }

VillageBush* BushKeeper::Find(std::int32_t bushId) {
  return dynamic_cast<VillageBush*>(Map::Instance().GetVillageObject(VillageObject::Type::Bush, bushId));
}

void BushKeeper::InitObjects() {
  Map& map = Map::Instance();
  if (!map.Bushes) return;
  for (const auto& row : VillageRows().GetBushDatas(MapRows().GetMapMyVillageId())) {
    // The models are spread over several groups, so each group is searched for a child with the
    // row's file name. The first match is used, and a row without a model is skipped.
    for (const Object* group : map.Bushes->children()) {
      Object* model = group->child(row->FileName);
      if (!model) continue;
      VillageBush& bush = model->getOrAdd<VillageBush>();
      bush.Init(row);
      map.AddVillageObject(bush);
      break;
    }
  }
}

void BushKeeper::CreateObjects() {
  Map& map = Map::Instance();
  // Starts from a full set of bushes, because an earlier call may have hidden some that still
  // stand in the village shown now.
  for (VillageObject* bush : map.GetVillageObjects(VillageObject::Type::Bush)) bush->object().setActive(true);
  // Frees the cells even if the bush has no object. Ids that don't belong to this village's map
  // are ignored.
  const auto uncover = [&](std::int32_t bushId) {
    if (!VillageRows().IsBushMyVillage(bushId)) return;
    map.Grid().RemoveBush(bushId);
    if (VillageBush* bush = Find(bushId)) bush->object().setActive(false);
  };
  // In a friend's village the friend's list decides which bushes are gone, and no boxes are
  // created.
  if (!Game().IsMyVillage()) {
    for (const std::int32_t id : Friends().FriendTownDecoData().Bushes) uncover(id);
    return;
  }
  for (const std::int32_t id : Bushes().BushDatas()) uncover(id);
  for (const auto& [id, box] : Bushes().BushItemBoxDatas()) CreateObjectBushItemBox(id);
}

void BushKeeper::CreateObjectBushItemBox(std::int32_t uniqueId) {
  const auto* record = Bushes().GetBushItemBoxData(uniqueId);
  if (!record) return;
  Map& map = Map::Instance();
  // Marked before the model is made, so that the cell counts as occupied even if no object can be
  // created.
  map.Grid().MarkBushItemBox({record->X, record->Y}, record->BushItemBoxId, uniqueId);
  const auto row = record->MasterDataBushItemBox();
  const Object* model = row ? CreateObjectBushReward(*row, map.object()) : nullptr;
  auto* box = model ? model->get<BushItemBox>() : nullptr;
  if (!box) return;
  box->Init(*record);
  map.AddVillageObject(*box);
}

GridPoint BushKeeper::GetEmptyPositionInBush(std::int32_t bushId) {
  const Ground& grid = Map::Instance().Grid();
  // The first pass wants a margin of one free cell, the second accepts none. If no cell of a bush
  // passes with margin 1 but two pass with margin 0, one of those two is picked. The list is
  // fetched again for each pass because the filter has shrunk it.
  for (const std::int32_t margin : {1, 0}) {
    std::vector<GridPoint> cells = grid.GetBushPositions(bushId);
    std::erase_if(cells, [&](GridPoint cell) { return !grid.IsBuild(cell.X, cell.Z, margin); });
    if (!cells.empty()) return RandomUtils::Random(cells);
  }
  return {};
}

// While the lock is set, the bush keeps blinking along with its open prompt.
void BushKeeper::Deselect() {
  if (SelectBush && !IsHideUiUnlockBushLock) SelectBush->Deselect();
}

void BushKeeper::HideUiUnlockBush() const {
  UIUnlockBush* offer = UIUnlockBush::Shown();
  if (offer && !IsHideUiUnlockBushLock) offer->OnClickDim();
}

}  // namespace talvora::Village
