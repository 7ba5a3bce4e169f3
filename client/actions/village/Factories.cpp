#include "client/actions/village/Factories.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/state/player/PlayerGoods.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"

namespace talvora::Actions {
namespace {

// Without a piggy of its own a factory makes one piece at a time, of the plain materials.
struct Worker {
  std::int32_t Level = 1, Pieces = 1, MaterialFactor = 1;
};

Worker WorkerFor(const ItemTables::Item& item) {
  const auto kind = PiggyRows().GetPiggyByItemGroupId(item.GetGroupId());
  if (!kind) return {};
  const auto* piggy = Piggies().GetPiggy(kind->Id);
  const std::int32_t level = piggy ? piggy->GetLevel() : 1;
  const auto row = PiggyRows().GetPiggyLevelup(kind->LevelUpId, level);
  return row ? Worker{level, row->GetCountValue(), row->GetMaterialValue()} : Worker{level};
}

Verdict NeedsRoomForItem(std::int32_t itemId, std::int64_t count) {
  return NeedsRoom(ExpandMethods::ConvertInventoryType({RewardType::Item, itemId, 1}),
                   Items().GetItemInventoryEmptySpace(itemId), count);
}

}  // namespace

Materials MaterialsToMake(std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return {};
  const std::int64_t factor = WorkerFor(*item).MaterialFactor;
  Materials materials;
  for (std::int32_t i = 0; i < item->GetManufactureRequiredItemsCount(); ++i)
    materials.push_back({item->GetManufactureRequiredItemId(i), item->GetManufactureRequiredItemQuantity(i) * factor});
  return materials;
}

Verdict CanMake(const Building& factory, std::int32_t itemId) {
  const auto item = ItemRows().GetItem(itemId);
  const auto& row = factory.MasterDataBuilding();
  const bool isOwn = Buildings().GetOwnBuilding(factory.UniqueId) == &factory;
  if (!isOwn || !item || !row || !item->IsManufacturePossible() || row->ItemGroupId != item->GetGroupId())
    return {Reason::Unknown};
  const auto& queue = Items().GetItemMakeList(factory.UniqueId);
  return AllOf({Needs(factory.Level >= item->GetBuildingLevel(), Reason::BuildingLevel, 0, item->GetBuildingLevel()),
                Needs(queue.EmptySlot(factory.SlotCount).has_value(), Reason::SlotsTaken),
                NeedsMaterials(MaterialsToMake(itemId), Missing::Refuse)});
}

Verdict Make(const Building& factory, std::int32_t itemId) {
  if (const Verdict verdict = CanMake(factory, itemId); !verdict) return verdict;
  auto& items = Items();
  const Worker worker = WorkerFor(*ItemRows().GetItem(itemId));
  ItemMakeRequest request;
  request.SlotNo = static_cast<std::uint8_t>(items.GetEmptySlot(factory.UniqueId));
  request.BuildingUID = static_cast<std::uint16_t>(factory.UniqueId);
  request.PiggyLevel = static_cast<std::uint8_t>(worker.Level);
  request.ItemId = itemId;
  request.Amount = worker.Pieces;
  request.StartTime = items.GetStartTime(factory.UniqueId, request.SlotNo);
  Report(request);
  items.AddItemMake(request);
  TakeMaterials(MaterialsToMake(itemId));
  return {};
}

Verdict CanFinishMaking(const Building& factory) {
  const auto& items = Items();
  const Proto_ItemMake* job = items.GetItemMake(factory.UniqueId, 0);
  if (!job || job->StartTime + ItemMaking::GetMakingSeconds(*job) <= Timer::Now()) return {Reason::WrongState};
  return AllOf({NeedsGoods(Currency::Gem, items.GetCompletePrice(factory.UniqueId)),
                NeedsRoomForItem(job->ItemId, job->Amount)});
}

Done FinishMaking(const Building& factory) {
  if (const Verdict verdict = CanFinishMaking(factory); !verdict) return verdict;
  auto& items = Items();
  const Proto_ItemMake job = *items.GetItemMake(factory.UniqueId, 0);
  Gains gains;
  Grant(gains, {RewardType::Item, job.ItemId, job.Amount});
  Grant(gains, {RewardType::Exp, 0, ItemRows().GetItem(job.ItemId)->GetManufactureExp()});
  items.Complete(factory.UniqueId, items.GetCompletePrice(factory.UniqueId), Timer::Now(), job.StartTime, false);
  return gains;
}

Verdict CanCollectItems(const Building& factory) {
  const auto records = Items().GetItemCompleteList(factory.UniqueId);
  return records.empty() ? Verdict{Reason::WrongState} : NeedsRoomForItem(records.front()->ItemId, 1);
}

Done CollectItems(const Building& factory) {
  if (const Verdict verdict = CanCollectItems(factory); !verdict) return verdict;
  ItemCompleteRemoveRequest request;
  request.BuildingUID = static_cast<std::uint16_t>(factory.UniqueId);
  Report(request);

  auto& items = Items();
  Gains gains;
  for (const auto& record : items.GetItemCompleteList(factory.UniqueId)) {
    const std::int64_t taken = Grant(gains, {RewardType::Item, record->ItemId, record->Amount});
    if (taken == 0) break;
    const auto item = ItemRows().GetItem(record->ItemId);
    Grant(gains, {RewardType::Exp, 0, item->GetManufactureExp()});
    Count(ActionTypes::ItemCount_GroupId, static_cast<std::int32_t>(item->GetGroupId()), taken);
    Count(ActionTypes::ItemCount_Grade, static_cast<std::int32_t>(item->GetGrade()), taken);
    record->Amount -= static_cast<std::int32_t>(taken);
    if (record->Amount > 0) break;
    items.RemoveItemComplete(factory.UniqueId, record);
  }
  return gains;
}

}  // namespace talvora::Actions
