#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/masterdata/Record.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class BuildingRow;
class BuildingUpgradeRow;
struct Proto_Building;
struct Proto_FriendBuilding;

// The buildings of the player's village, and those of the friend whom he visits. Lookups answer for the village that
// is shown unless they say "Own"; all counts and capacities are about his own.
class BuildingState {
 public:
  class Building : public Tracked {
   public:
    using Rotate = BuildingRotation;
    enum class State : std::int32_t {
      Normal = 0,
      Setup = 1,
      Upgrading = 2,
      Using = 3,
      Inventory = 4,  // owned, but not placed
      Disable = 5,    // placed, but not opened yet
      // Only the client knows the following.
      Prepare = 100,          // the player is looking for a place
      SetupComplete = 101,    // built, but he hasn't seen it yet
      UpgradeComplete = 102,  // the same for an upgrade; the level has not risen yet
    };

    explicit Building(const Proto_Building& record);
    explicit Building(const Proto_FriendBuilding& record);
    // A new copy of a building, which is the `buildIndex`-th.
    Building(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t level, State status, Rotate angle,
             std::int32_t x, std::int32_t y, std::int32_t buildIndex);

    State Status;
    Rotate RotateAngle;
    std::int32_t UniqueId, BuildingId, Level;
    std::int32_t X, Y;            // column and row of the village grid
    std::int32_t SlotCount = 0;   // jobs that it takes at a time
    std::int32_t Variable = 0;    // when a construction or upgrade ends, in Unix seconds
    std::int32_t StartTime = 0;   // when its state began
    std::int32_t BuildIndex = 0;  // which copy of its kind it is, from 1 on: prices, times and rewards go by it

    Signal<State> OnChangeState;
    // Once, when a construction or upgrade has run its time.
    Signal<> OnProgressTimeOver;

    // How many jobs run in it, and how many results wait there. Each assignment is signalled.
    Signal<std::int32_t> OnChangeProcess, OnChangeProcessComplete;
    std::int32_t ProcessCount() const { return processCount_; }
    void SetProcessCount(std::int32_t count) { OnChangeProcess(processCount_ = count); }
    std::int32_t ProcessCompleteCount() const { return processCompleteCount_; }
    void SetProcessCompleteCount(std::int32_t count) { OnChangeProcessComplete(processCompleteCount_ = count); }

    // Null for rows that the tables don't have.
    const Record<BuildingRow>& MasterDataBuilding() const;
    const Record<BuildingUpgradeRow>& MasterDataBuildingUpgrade() const;  // of its level

    // Starts the clock of constructions and upgrades.
    void SetStatus(State state);
    bool IsBuildCompleteStatus() const;
    bool IsComplete(std::int64_t currentTime) const { return currentTime >= Variable; }
    std::int32_t GetLeftTime(std::int64_t currentTime) const {
      return static_cast<std::int32_t>(Variable - currentTime);
    }
    std::int32_t GetCompleteTime() const;       // how long the present state takes, in seconds
    std::int32_t GetSetupCompleteTime() const;  // how long its construction takes
    // Gems for finishing at once, from the start and now.
    std::int32_t GetCompletePrice() const;
    std::int32_t GetCompletePriceLeftTime(std::int64_t currentTime) const;
    // Of one more slot, in the currency of its upgrade row.
    std::int64_t GetSlotAddPrice() const;

    void SetLevel(std::int32_t level) { Level = level; }
    void LevelUp() { ++Level; }
    bool IsMaxLevel() const;

    // As it stands. A building in an upgrade already has the size of its next level.
    Footprint Cells() const;
    std::int32_t Width() const { return Cells().Width; }
    std::int32_t Height() const { return Cells().Height; }
    std::int32_t GetWidthStatus() const { return Width(); }
    std::int32_t GetHeightStatus() const { return Height(); }
    void SetPosition(std::int32_t x, std::int32_t y) { X = x, Y = y; }
    void Move(std::int32_t x, std::int32_t y) { X += x, Y += y; }
    void RotateBuilding();         // by a quarter turn
    float GetRotateAngle() const;  // the model's yaw in degrees

    std::string GetResourceName() const;
    std::string GetResourceFullPath() const;

    // Takes the price of this copy.
    void DecreaseCurreny() const;
    std::int32_t GetRewardItemCount() const;
    const Rewards::Reward* GetRewardItem(std::int32_t index) const;  // null beyond the count

    std::string ToString() const;

   private:
    void SetUpdate();
    void UpdateTime();

    std::int32_t processCount_ = 0, processCompleteCount_ = 0;
    mutable Record<BuildingRow> row_;
    mutable Record<BuildingUpgradeRow> upgradeRow_;
  };
  using BuildingPtr = std::shared_ptr<Building>;
  using BuildingList = std::vector<BuildingPtr>;

  // Told once that a construction or upgrade has run its time (3), or that the player has finished a construction (4).
  Action<std::int32_t> OnWaitForBuildingConstructComplete;

  void SetBuildingData(const std::vector<Proto_Building>& records);
  // Of the player's own village. No change if its unique id is taken.
  void AddBuildingData(BuildingPtr building);
  // For placing: a stored copy if there is one, else a new building, which AddBuildingData takes in once it stands.
  // Null for an unknown building.
  BuildingPtr CreateBuilding(std::int32_t buildingId, std::int32_t level, Building::State status,
                             Building::Rotate angle, std::int32_t x, std::int32_t y) const;
  // Stores `count` copies with ids from `uniqueId` on. False, and no change, if the player may not have that many.
  bool AddDecoInvetory(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t count);
  bool IsAddInventory(std::int32_t buildingId, std::int32_t count) const;
  std::int32_t MakeBuildingUniqueId() const;
  std::int32_t GetBuildingBuildIndex(std::int32_t buildingId, std::int32_t uniqueId) const;

  // Shows a friend's village, until the player is back in his own.
  void SetFriendBuildingData(const std::vector<Proto_FriendBuilding>& records);
  void RestoreMyVillageBuildingDatas();
  bool IsVisiting() const { return isVisiting_; }
  // The village that is shown.
  const BuildingList& BuildingDatas() const { return Shown().All; }
  const BuildingList& GetBuildingList(std::int32_t buildingId) const { return Shown().ById.Get(buildingId); }
  const BuildingList& GetBuildingDataAllWithBuildingType(BuildingType type) const { return Shown().ByType.Get(type); }
  // Null for none, or else the first. Keep a Ref: all are made anew at the next entry.
  Building* GetBuildingData(std::int32_t uniqueId) const { return Shown().Find(uniqueId); }
  Building* GetBuildingDataWithBuildingType(BuildingType type) const { return Shown().First(type); }

  // The same for the player's own village.
  const BuildingList& GetOwnBuildings() const { return own_.All; }
  const BuildingList& GetOwnBuildings(std::int32_t buildingId) const { return own_.ById.Get(buildingId); }
  const BuildingList& GetOwnBuildings(BuildingType type) const { return own_.ByType.Get(type); }
  Building* GetOwnBuilding(std::int32_t uniqueId) const { return own_.Find(uniqueId); }
  Building* GetOwnBuilding(BuildingType type) const { return own_.First(type); }
  // What that first one gives at its level.
  Record<BuildingUpgradeRow> GetOwnUpgrade(BuildingType type) const;
  std::int32_t GetBuildingCountWithBuildingType(BuildingType type) const;
  bool IsCompleteBuild(BuildingType type) const;
  // Stored copies included, and those under construction.
  std::int32_t GetBuildingCount(std::int32_t buildingId) const;
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const;  // stored copies
  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const;        // all others
  BuildingPtr GetBuildingInventory(std::int32_t buildingId) const;
  std::int32_t GetMaxBuildingLevelByID(std::int32_t buildingId) const;  // 0 for none
  // The only building of the kind in the village that is shown: null for none or several. Or else his own first one.
  Building* GetUniqueBuildingData(BuildingType type, ItemGroupKind groupId = ItemGroupKind::None,
                                  bool useMyVillageBuildingData = false) const;

 protected:
  void ResetBuildings();

 private:
  struct Village {
    BuildingList All;
    OrderedMap<std::int32_t, BuildingList> ById;
    OrderedMap<BuildingType, BuildingList> ByType;

    void Add(BuildingPtr building);
    void SetBuildIndexes() const;
    Building* Find(std::int32_t uniqueId) const;
    Building* First(BuildingType type) const;
  };
  const Village& Shown() const { return isVisiting_ ? friend_ : own_; }

  Village own_, friend_;
  bool isVisiting_ = false;
};

BuildingState& Buildings();

}  // namespace talvora
