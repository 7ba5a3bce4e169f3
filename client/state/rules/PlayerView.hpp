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

// A building of his own, in the village or in store.
struct OwnBuilding {
  // As the records number them. The client's own states, beyond these, are at work with something.
  enum class State : std::uint8_t { Normal = 0, Setup = 1, Upgrading = 2, Using = 3, Inventory = 4, Disable = 5 };

  std::int32_t BuildingId = 0, Level = 1;
  State Status = State::Normal;
  std::int32_t SlotCount = 0;
  std::int64_t EndTime = 0;     // of its construction or upgrade
  std::int32_t CopyNumber = 0;  // of its kind: prices and times go by it
  Spot Place;
};

struct OwnCart {
  enum class State : std::int8_t { Available = 1, Upgrade = 2, AutoPlay = 3 };

  std::int32_t MasterId = 0;
  State Status = State::Available;
  std::int32_t LotId = 0;  // where it is parked; below 1 for nowhere
  bool IsLocked = false;
  std::int64_t UpgradeEnd = 0;
  std::int64_t TripEnd = 0, TripSeconds = 0;  // both 0 for a cart that makes none by itself
  std::int32_t TripPrice = 0;                 // in gems, for ending it as soon as it has begun
  std::int32_t MapId = 0;
  std::int64_t Birds = 0, Piggies = 0, Goods = 0;  // aboard; goods are items and baby piggies
  FreePlaces Free;
};

// At a place on a map.
struct GatherWork {
  enum class Stage { Ready, Working, Finished, GrowingBack };

  Stage At = Stage::GrowingBack;
  GatherYield Yield;  // once it is finished
};

// With a group of monsters. It is won once the server has confirmed it.
enum class BattleStage { Idle, Fight, Won, Resting };

// Of the board or of a character.
struct OwnQuest {
  bool IsOnOffer = false;         // by a character, and not accepted yet
  std::int64_t WaitEnd = 0;       // nothing can be done with it before
  std::int32_t BuyBackPrice = 0;  // in gems, for ending the wait
};

// At his item stand.
struct OwnOffer {
  bool IsSold = false;  // else it is on sale
  std::int32_t ItemId = 0, Amount = 0;
};

// The one that he belongs to.
struct OwnGuild {
  bool IsMaster = false;
  std::int32_t Level = 0;
  std::int64_t Exp = 0, Stars = 0;
};

// What the checks ask about whoever acts. In the game that is the player, at the server the one whose request is
// carried out; each end answers from its own records. Times are in Unix seconds.
class PlayerView : public MasterDataPlayer {
 public:
  // Whether it costs him gems to finish such work early: not while the tutorial shows how.
  enum class Work { Birds, Piggies, Other };
  virtual bool IsCharged(Work work) const = 0;

  // What he holds. What is still flying to him isn't his yet, but takes up room.
  virtual std::int64_t GetPiggyCount(std::int32_t piggyId) const = 0;
  virtual std::int64_t GetUnitCount(std::int32_t unitId) const = 0;
  // Below 0 where there is more than the inventory has places. Each disposable item has a limit of its own.
  virtual std::int64_t GetEmptySpace(InventoryType inventory) const = 0;
  virtual std::int64_t GetEmptySpaceForItem(std::int32_t itemId) const = 0;
  virtual std::int64_t GetBuffEnd(std::int32_t buffId) const = 0;  // 0 for none
  virtual std::int32_t GetFunctionUsesToday(std::int32_t functionId) const = 0;

  // None for one that isn't his.
  virtual std::optional<OwnBuilding> GetBuilding(std::int32_t uniqueId) const = 0;
  virtual std::optional<OwnBuilding> GetBuilding(BuildingType type) const = 0;  // the first
  std::optional<std::int32_t> GetBuildingLevel(BuildingType type) const final {
    const auto building = GetBuilding(type);
    return building ? std::optional(building->Level) : std::nullopt;
  }
  // His village without one of its buildings.
  virtual VillageGrid GetVillage(std::int32_t withoutUniqueId) const = 0;
  virtual std::int32_t GetItemBox(std::int32_t uniqueId) const = 0;  // its row, 0 for none

  // Jobs of a factory, and the item of the oldest that has ended there: 0 for none.
  virtual JobQueue<Proto_ItemMake> GetItemJobs(std::int32_t factoryId) const = 0;
  virtual std::int32_t GetFinishedItem(std::int32_t factoryId) const = 0;
  // Batches of the bird camp, and whether one has ended.
  virtual JobQueue<Proto_UnitMake> GetBirdBatches() const = 0;
  virtual bool HasFinishedBirds() const = 0;
  virtual std::int32_t GetSkillLevel(std::int32_t unitId) const = 0;
  virtual std::int32_t GetPiggyLevel(std::int32_t piggyId) const = 0;
  virtual std::optional<Proto_PiggyGrowUp> GetGrowUp(std::int32_t growId) const = 0;

  virtual std::optional<OwnCart> GetCart(std::int32_t cartId) const = 0;
  virtual std::int32_t GetCartAtLot(std::int32_t lotId) const = 0;  // its id; below 1 for none
  virtual std::int32_t GetCartInUse() const = 0;                    // on the map; the same
  virtual std::int64_t GetLoaded(std::int32_t cartId, CartCargo::LoadedType type, std::int32_t id) const = 0;

  virtual GatherWork GetWork(std::int64_t placeId) const = 0;
  virtual std::optional<BattleStage> GetBattle(std::int64_t groupId) const = 0;  // none where no group lives
  virtual Rewards GetSpoils(std::int64_t groupId) const = 0;
  virtual DateTime GetRestEnd(std::int32_t unitId) const = 0;  // of a kind of bird, after a battle
  virtual std::int64_t GetDriverRestEnd() const = 0;
  virtual std::int64_t GetDungeonOpening(std::int32_t dungeonId) const = 0;  // 0 for an open one

  virtual std::optional<OwnQuest> GetQuest(std::int32_t serial) const = 0;  // by that of its event
  virtual std::int32_t GetFreeQuestSlots() const = 0;                       // for those of characters

  virtual std::int64_t GetMemberId() const = 0;
  virtual std::int64_t GetCreateTime() const = 0;  // when he began to play

  virtual std::int32_t GetStandSlotCount() const = 0;
  virtual std::optional<OwnOffer> GetOffer(std::int32_t slotId) const = 0;
  virtual std::int32_t GetGambleTries() const = 0;
  // An opening of the trade market that isn't settled yet, and how many of today's have cost him no ticket.
  virtual bool HasMarketOpening() const = 0;
  virtual std::int32_t GetFreeMarketOpenings() const = 0;

  virtual std::int32_t GetFriendCount() const = 0;
  virtual bool IsMutualFriend(std::int64_t memberId) const = 0;
  virtual std::optional<OwnGuild> GetGuild() const = 0;
  virtual std::optional<bool> IsGuildMissionDone(std::int32_t missionId) const = 0;  // none where he hasn't got it
};

const PlayerView& Acting();

}  // namespace talvora
