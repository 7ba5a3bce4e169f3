#include "client/masterdata/tables/VillageTables.hpp"

#include <algorithm>
#include <set>

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/TableRows.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/protocol/messages/masterdata/Buildings.hpp"

namespace talvora {

VillageTables::Bush::Bush(const Master_Bush& row)
    : MapId(row.MapId),
      BushId(row.BushId),
      BushUnlockLevel(row.BushUnlockLevel),
      BushUnlockPrice(row.Price),
      BushCompletePrice(row.Complete_Price),
      RewardItems(Rewards::FromColumns({{row.RewardType01, row.RewardId01, row.RewardCount01},
                                        {row.RewardType02, row.RewardId02, row.RewardCount02},
                                        {row.RewardType03, row.RewardId03, row.RewardCount03},
                                        {row.RewardType04, row.RewardId04, row.RewardCount04},
                                        {row.RewardType05, row.RewardId05, row.RewardCount05}})),
      PopupTitle(row.Popup_Title),
      PopupImage(row.Popup_Image),
      PopupText(row.Popup_Text),
      FileName(row.FileName),
      BushUnlockBefore(row.BushUnlockBefore),
      BushUnlockResources{row.PriceType} {}

VillageTables::Bush::UnlockResult VillageTables::Bush::CheckUnlock() const {
  const MasterDataPlayer& player = CurrentPlayer();
  if (std::int64_t{player.Level()} < BushUnlockLevel) return UnlockResult::Level;
  return player.IsBushUnlocked(BushUnlockBefore) ? UnlockResult::None : UnlockResult::Before;
}

std::int32_t VillageTables::Bush::GetUnlockBefore() const {
  std::set<std::int32_t> passed;
  std::int32_t id = BushUnlockBefore;
  while (id >= 1 && passed.insert(id).second) {
    const auto bush = VillageRows().GetBushData(id);
    if (!bush || CurrentPlayer().IsBushUnlocked(bush->BushUnlockBefore)) return id;
    id = bush->BushUnlockBefore;
  }
  return std::min(id, 0);
}

void VillageTables::Bush::UseGoods() const { CurrentPlayer().Decrease(BushUnlockResources, BushUnlockPrice); }

VillageTables::BushItemBox::BushItemBox(const Master_BushItemBox& row)
    : BushItemBoxId(row.BushItemboxId),
      RewardItems(Rewards::FromColumns({{row.RewardType01, row.RewardId01, row.RewardCount01}})),
      IsBushItemboxIcon(row.BushItemboxIcon != 0) {}

bool VillageTables::BushItemBox::IsRewardItemPiggy() const {
  return std::ranges::any_of(RewardItems, [](const auto& reward) { return reward.RewardType == RewardType::Piggy; });
}

MyVillageRow::MyVillageRow(const Master_MyVillage& row)
    : Datas(row.data), StartX(row.startX), StartY(row.startY), Height(row.height), Width(row.width) {}

VillageTables::Deco::Deco(const Master_Deco& row)
    : Id(row.DecoId),
      DecoType{row.DecoType},
      Level(row.DecoLevel),
      PriceType{row.DecoResorces},
      Price(row.DecoPrice),
      ResourceName(row.DecoFileName),
      name_(row.DecoName) {}

void VillageTables::InitVillage() {
  bushes_.Clear();
  bushesByMap_.Clear();
  bushItemBoxes_.Clear();
}

void VillageTables::SetBushData(const Master_Bushes& table) {
  for (const Master_Bush& row : table.Data) {
    if (const auto bush = AddRow<Rows::First>(bushes_, row.BushId, row)) bushesByMap_[row.MapId].push_back(bush);
  }
}

void VillageTables::SetBushItemBoxData(const Master_BushItemBoxes& table) {
  for (const Master_BushItemBox& row : table.Data) AddRow<Rows::First>(bushItemBoxes_, row.BushItemboxId, row);
}

void VillageTables::SetMyVillageData(const Master_MyVillages& table) {
  myVillage_ = ConvertOnlyRow<MyVillageRow>(table.Data);
}

void VillageTables::SetDecoData(const Master_Decos& table) {
  decos_.clear();
  AppendRows(decos_, table.Data);
}

bool VillageTables::IsBushMyVillage(std::int32_t bushId) const {
  const auto bush = GetBushData(bushId);
  return bush && bush->MapId == MapRows().GetMapMyVillageId();
}

RowPtr<VillageTables::Deco> VillageTables::GetDecoData(std::int32_t id) const {
  return FindFirstRow(decos_, [&](const Deco& deco) { return deco.Id == id; });
}

}  // namespace talvora
