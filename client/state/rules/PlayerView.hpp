#pragma once

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/JobQueue.hpp"
#include "client/state/rules/VillageGrid.hpp"

namespace talvora {

// A building that the player owns, placed or stored.
struct OwnBuilding {
  // The values match BuildingState::Building::State. That enumeration also has higher values, which all mean that the
  // building is busy.
  enum class State : std::uint8_t { Normal = 0, Setup = 1, Upgrading = 2, Using = 3, Inventory = 4, Disable = 5 };

  std::int32_t BuildingId = 0, Level = 1;
  State Status = State::Normal;
  std::int32_t SlotCount = 0;
  std::int64_t EndTime = 0;     // end of a construction or upgrade
  std::int32_t CopyNumber = 0;  // number among the buildings of its kind, for prices and times
  Spot Position;
};

struct OwnCart {
  enum class State : std::int8_t { Available = 1, Upgrade = 2, AutoPlay = 3 };

  std::int32_t MasterId = 0;
  State Status = State::Available;
  std::int32_t LotId = 0;  // parking lot; below 1 if not parked
  bool IsLocked = false;
  std::int64_t UpgradeEnd = 0;
  std::int64_t TripEnd = 0, TripSeconds = 0;  // both 0 if the cart isn't on a trip
  std::int32_t TripPrice = 0;                 // gems for ending the trip right after its start
  std::int32_t MapId = 0;
  std::int64_t Birds = 0, Piggies = 0, Goods = 0;  // aboard; goods are items and baby piggies
  FreeCapacity Free;
};

// A piggy's work at a resource on a map.
struct GatherWork {
  enum class State { Ready, Working, Finished, GrowingBack };

  State Status = State::GrowingBack;
  GatherYield Yield;  // only valid when the work is finished
};

// The state of a battle against a group of monsters. Won only after the server has confirmed the victory.
enum class BattleState { Idle, Fight, Won, Resting };

// A quest from the village's board or from a character.
struct OwnQuest {
  bool IsOnOffer = false;          // offered by a character, but not accepted yet
  std::int64_t WaitEnd = 0;        // end of the wait before the quest
  std::int32_t SkipWaitPrice = 0;  // gems for ending the wait
};

// An offer at the player's item stand.
struct OwnOffer {
  bool IsSold = false;  // otherwise on sale
  std::int32_t ItemId = 0, Amount = 0;
};

struct OwnGuild {
  bool IsMaster = false;
  std::int32_t Level = 0;
  std::int64_t Exp = 0, Stars = 0;
};

// The player whom the checks are about: the local player in the game, the sender of the request on the server. Each
// side implements this class with its own records. Times are in Unix seconds.
class PlayerView : public MasterDataPlayer {
 public:
  // Finishing work early costs gems, except in the part of the tutorial that explains it.
  enum class Work { Birds, Piggies, Other };
  virtual bool FinishingCostsGems(Work work) const = 0;

  // What the player owns. Pending rewards aren't included, but take up room.
  virtual std::int64_t GetPiggyCount(std::int32_t piggyId) const = 0;
  virtual std::int64_t GetUnitCount(std::int32_t unitId) const = 0;
  // Negative if the inventory is over its capacity. For disposable items, use GetEmptySpaceForItem, because each kind
  // sets its own limit for the number of all disposable items together.
  virtual std::int64_t GetEmptySpace(InventoryType inventory) const = 0;
  virtual std::int64_t GetEmptySpaceForItem(std::int32_t itemId) const = 0;
  virtual std::int64_t GetBuffEnd(std::int32_t buffId) const = 0;  // 0 if not active
  virtual std::int32_t GetFunctionUsesToday(std::int32_t functionId) const = 0;

  // Empty if the player has no such building.
  virtual std::optional<OwnBuilding> GetBuilding(std::int32_t uniqueId) const = 0;
  virtual std::optional<OwnBuilding> GetBuilding(BuildingType type) const = 0;  // the first of this type
  std::optional<std::int32_t> GetBuildingLevel(BuildingType type) const final {
    const auto building = GetBuilding(type);
    return building ? std::optional(building->Level) : std::nullopt;
  }
  // Returns the grid of the player's village, without the given building.
  virtual VillageGrid GetVillageGrid(std::int32_t withoutUniqueId) const = 0;
  virtual std::int32_t GetItemBoxRowId(std::int32_t uniqueId) const = 0;  // row id of the box, or 0

  // The jobs of a factory, and the item of its oldest finished job, or 0.
  virtual JobQueue<Proto_ItemMake> GetItemJobs(std::int32_t factoryId) const = 0;
  virtual std::int32_t GetFinishedItemId(std::int32_t factoryId) const = 0;
  // The batches of the bird camp, and whether any is finished.
  virtual JobQueue<Proto_UnitMake> GetBirdBatches() const = 0;
  virtual bool HasFinishedBirds() const = 0;
  virtual std::int32_t GetSkillLevel(std::int32_t unitId) const = 0;
  virtual std::int32_t GetPiggyLevel(std::int32_t piggyId) const = 0;
  virtual std::optional<Proto_PiggyGrowUp> GetGrowUp(std::int32_t growId) const = 0;

  virtual std::optional<OwnCart> GetCart(std::int32_t cartId) const = 0;
  virtual std::int32_t GetCartIdAtLot(std::int32_t lotId) const = 0;  // cart id; below 1 if none
  virtual std::int32_t GetCurrentCartId() const = 0;                  // on the map; below 1 if none
  virtual std::int64_t GetLoaded(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id) const = 0;

  virtual GatherWork GetGatherWork(std::int64_t resourceId) const = 0;
  virtual std::optional<BattleState> GetBattleState(std::int64_t groupId) const = 0;  // empty if there is no such group
  virtual Rewards GetSpoils(std::int64_t groupId) const = 0;
  virtual DateTime GetCoolTimeEnd(std::int32_t unitId) const = 0;  // when this kind of bird can fight again
  virtual std::int64_t GetDriverCoolTimeEnd() const = 0;
  virtual std::int64_t GetDungeonOpeningTime(std::int32_t dungeonId) const = 0;  // 0 if open

  virtual std::optional<OwnQuest> GetQuest(std::int32_t serial) const = 0;  // serial of the quest's event
  virtual std::int32_t GetFreeQuestSlots() const = 0;                       // for characters' quests

  virtual std::int64_t GetMemberId() const = 0;
  virtual std::int64_t GetCreateTime() const = 0;  // when the account was created

  virtual std::int32_t GetStandSlotCount() const = 0;
  virtual std::optional<OwnOffer> GetOffer(std::int32_t slotId) const = 0;
  virtual std::int32_t GetGambleTries() const = 0;
  // HasUnsettledMarket: true from the opening of a trade market until the player has seen its result.
  // GetFreeMarketsOpenedToday: how many markets were opened today without a ticket.
  virtual bool HasUnsettledMarket() const = 0;
  virtual std::int32_t GetFreeMarketsOpenedToday() const = 0;

  virtual std::int32_t GetFriendCount() const = 0;
  virtual bool IsMutualFriend(std::int64_t memberId) const = 0;
  virtual std::optional<OwnGuild> GetGuild() const = 0;
  virtual std::optional<bool> IsGuildMissionDone(std::int32_t missionId) const = 0;  // empty if not assigned
};

const PlayerView& Acting();

}  // namespace talvora
