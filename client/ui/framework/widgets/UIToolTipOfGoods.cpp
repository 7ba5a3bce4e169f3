// Tooltips of items, birds and baby piggies.
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/InventoryState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/framework/widgets/UIToolTip.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

// Returns why the building can't make the item yet, or an empty string if it can.
std::string LockText(const ItemRow& item, const BuildingState::Building& building) {
  // The building's level is checked first, so the player's level is named only when the building
  // is high enough.
  if (building.Level < item.GetBuildingLevel()) {
    const auto& row = building.MasterDataBuilding();
    return formatText(TextOf("MANUFACTURE_LOCK_MEG1"), row ? TextOf(row->Name) : "", item.GetBuildingLevel());
  }
  const std::int32_t level = item.RequiredPlayerLevel;
  if (Self().Level() < level) return formatText(TextOf("MANUFACTURE_LOCK_MEG2"), level);
  return "";
}

// Returns the table row for the current level of the piggy that works on this group of items. Null if the player has no
// such piggy.
RowPtr<PiggyTables::PiggyLevelup> FindWorkerLevelRow(ItemGroupKind group) {
  // Each lookup passes a null on, so a missing piggy or a missing row gives null.
  const auto* worker = Piggies().GetPiggyByItemGroupId(group);
  const auto piggy = worker ? PiggyRows().GetPiggy(worker->Id) : nullptr;
  return piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, worker->GetLevel()) : nullptr;
}

}  // namespace

// Fills the rows from the most general to the most specific and returns as soon as the rest
// doesn't apply. An unknown item closes the tooltip.
void UIToolTip::InitAsItem(std::int32_t itemId, std::int32_t buildingUID) {
  const auto item = ItemRows().GetItem(itemId);
  if (!item) return CancleHideToolTip();
  SetTitle(item->GetName());
  // With a building, the description gives way to the reason for the lock, or to an empty text,
  // which hides the row. A locked item shows nothing more than its title and that reason.
  if (const BuildingState::Building* building = Buildings().GetBuildingData(buildingUID)) {
    const std::string lock = LockText(*item, *building);
    SetDesc1(lock);
    if (!lock.empty()) return;
  } else {
    SetDesc1(TextOf(item->GetDescription()));
  }
  if (!item->IsManufacturePossible()) return;

  const auto worker = FindWorkerLevelRow(item->GetGroupId());
  // Without a worker the quantities stay as they are in the item's row.
  const std::int64_t factor = worker ? worker->GetMaterialValue() : 1;
  for (std::int32_t i = 0; i < item->GetManufactureRequiredItemsCount(); ++i) {
    const std::int32_t id = item->GetManufactureRequiredItemId(i);
    const std::int64_t owned = Items().GetItemCount(id);
    const std::int64_t needed = item->GetManufactureRequiredItemQuantity(i) * factor;
    // If the item needs 3 and the factor is 2, a player who owns 4 sees 4/6 with just the 4 in the
    // second colour. With 6 or more, the whole fraction has the first colour.
    SetItem(i, id,
            formatText(owned >= needed ? "<color=#FFF8E6>{0}/{1}</color>" : "<color=#B81212>{0}</color>/{1}", owned,
                       needed));
  }
  if (worker) {
    const double count = worker->GetCountValue();
    // The value is a percentage of the normal time for the whole batch: 60 seconds, a count of 2
    // and a value of 80 give 60 * 2 * 80 / 100 = 96 seconds. The count is a double, so the
    // division keeps fractions.
    SetProduceTime(item->GetManufactureSecondsTime() * count * worker->GetWorkingTimeReduceValue100() / 100);
    SetProduceCount(count);
  }
  // Reached only by items that can be manufactured and aren't locked, with or without a worker.
  SetQuestCount(Quests().GetRequestQuestItemCount(itemId), Items().GetItemCount(itemId));
}

// Needs both the unit's row and the row for this level, and closes the tooltip if either is
// missing. A locked unit gets only the text with the required building level, without a title,
// unless ignoreLock is set.
void UIToolTip::InitAsUnit(std::int32_t unitId, std::int32_t level, bool ignoreLock, bool isBirdCamp) {
  const auto unit = UnitRows().GetUnit(unitId);
  const auto upgrade = UnitRows().GetUnitUpgrade(unitId, level);
  if (!unit || !upgrade) return CancleHideToolTip();
  if (!ignoreLock && !Units().IsUnlock(unitId)) {
    return SetDesc1(formatText(TextOf("LIMIT_BUILDING_LEVEL_TRAINNING_CAMP"), upgrade->GetBuildingLevel()));
  }
  SetTitle(unit->GetName());
  SetDesc1(unit->GetDescription());
  if (isBirdCamp) {
    const std::int32_t count = upgrade->GetUnitMakingCount();
    // The camp's rows describe a whole batch, so time and price are multiplied by the count. The
    // cast comes before the multiplication: a time of 7.5 would count as 7, and a batch of four as
    // 28 seconds.
    SetSummonTime(static_cast<int>(upgrade->GetProduceTime()) * count);
    SetSummonCount(count);
    SetSummonPrice(upgrade->GetProducePrice() * count);
    if (const auto onCarts = Carts().GetCrewCountOnCarts(CartState::Cart::LoadedType::Unit, unitId); onCarts > 0)
      SetDesc2(formatText(TextOf("CAMP_ON_CARTS"), onCarts));
  } else {
    // Outside the camp the rows show the unit's fighting values at this level instead of the cost
    // of a batch.
    SetHP(upgrade->GetHp());
    SetSTR(upgrade->GetStr());
    SetCoolTime(upgrade->GetCooltime());
  }
}

void UIToolTip::InitAsBabyPiggy(std::int32_t piggyId) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  if (!piggy) return CancleHideToolTip();
  SetTitle(piggy->Name());
  SetDesc1(TextOf(piggy->TextPopUp));
  // This is the growth time from the table, not the time that a particular piggy has left.
  SetTime(piggy->GrowthTime);
}

}  // namespace talvora
