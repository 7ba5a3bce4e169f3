#include "client/village/bushes/BushKeeper.hpp"

#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/home/overlays/UIUnlockBush.hpp"
#include "client/village/bushes/BushItemBox.hpp"
#include "client/village/bushes/VillageBush.hpp"
#include "client/village/map/Map.hpp"

namespace talvora::Village {
namespace {

// A piggy waits in the open, all else in a box.
Object* CreateObjectBushReward(const MasterData::BushItemBox& box, Object& parent) {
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
  const MasterData& tables = MasterData::Instance();
  for (const auto& row : tables.GetBushDatas(tables.GetMapMyVillageId())) {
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
  const GameData& data = GameData::Instance();
  for (VillageObject* bush : map.GetVillageObjects(VillageObject::Type::Bush)) bush->object().setActive(true);
  const auto uncover = [&](std::int32_t bushId) {
    if (!MasterData::Instance().IsBushMyVillage(bushId)) return;
    map.Grid().RemoveBush(bushId);
    if (VillageBush* bush = Find(bushId)) bush->object().setActive(false);
  };
  if (!data.IsMyVillage()) {
    for (const std::int32_t id : data.FriendTownDecoData().Bushes) uncover(id);
    return;
  }
  for (const std::int32_t id : data.BushDatas()) uncover(id);
  for (const auto& [id, box] : data.BushItemBoxDatas()) CreateObjectBushItemBox(id);
}

void BushKeeper::CreateObjectBushItemBox(std::int32_t uniqueId) {
  const auto* record = GameData::Instance().GetBushItemBoxData(uniqueId);
  if (!record) return;
  Map& map = Map::Instance();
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
  for (const std::int32_t margin : {1, 0}) {
    std::vector<GridPoint> cells = grid.GetBushPositions(bushId);
    std::erase_if(cells, [&](GridPoint cell) { return !grid.IsBuild(cell.X, cell.Z, margin); });
    if (!cells.empty()) return RandomUtils::Random(cells);
  }
  return {};
}

void BushKeeper::Deselect() {
  if (SelectBush && !IsHideUiUnlockBushLock) SelectBush->Deselect();
}

void BushKeeper::HideUiUnlockBush() const {
  UIUnlockBush* offer = UIUnlockBush::Shown();
  if (offer && !IsHideUiUnlockBushLock) offer->OnClickDim();
}

}  // namespace talvora::Village
