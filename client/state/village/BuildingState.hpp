#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/state/rules/VillageGrid.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class BuildingRow;
class BuildingUpgradeRow;
struct Proto_Building;
struct Proto_FriendBuilding;

// The buildings of the player's own village, and those of a friend's village while the player is visiting it.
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
      Disable = 5,    // placed, but not enabled yet
      // Only the client uses the following states.
      Prepare = 100,          // the player is choosing a position
      SetupComplete = 101,    // built, but the player hasn't seen it yet
      UpgradeComplete = 102,  // upgraded, but not seen yet; the level hasn't increased yet
    };

    explicit Building(const Proto_Building& record);
    explicit Building(const Proto_FriendBuilding& record);
    // Creates a new building. `buildIndex` is its number among the player's buildings of the same kind.
    Building(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t level, State status, Rotate angle,
             std::int32_t x, std::int32_t y, std::int32_t buildIndex);

    State Status;
    Rotate RotateAngle;
    std::int32_t UniqueId, BuildingId, Level;
    std::int32_t X, Y;            // column and row of the village grid
    std::int32_t SlotCount = 0;   // how many jobs the building can queue
    std::int32_t Variable = 0;    // when a construction or upgrade ends, in Unix seconds
    std::int32_t StartTime = 0;   // start of the current state, in Unix seconds
    std::int32_t BuildIndex = 0;  // number among the buildings of its kind, from 1, for prices, times and rewards

    Signal<State> OnChangeState;
    // Raised once, when the time of a construction or upgrade is up.
    Signal<> OnProgressTimeOver;

    // How many jobs run in the building, and how many results can be collected. The setters always raise the signals,
    // even if the count stays the same.
    Signal<std::int32_t> OnChangeProcess, OnChangeProcessComplete;
    std::int32_t ProcessCount() const { return processCount_; }
    void SetProcessCount(std::int32_t count) { OnChangeProcess(processCount_ = count); }
    std::int32_t ProcessCompleteCount() const { return processCompleteCount_; }
    void SetProcessCompleteCount(std::int32_t count) { OnChangeProcessComplete(processCompleteCount_ = count); }

    // Null if the tables don't have the row.
    const RowPtr<BuildingRow>& MasterDataBuilding() const;
    const RowPtr<BuildingUpgradeRow>& MasterDataBuildingUpgrade() const;  // for the current level

    // If a construction or upgrade starts, also sets the time when it will end.
    void SetStatus(State state);
    bool IsBuildCompleteStatus() const;
    bool IsComplete(std::int64_t currentTime) const { return currentTime >= Variable; }
    std::int32_t GetLeftTime(std::int64_t currentTime) const {
      return static_cast<std::int32_t>(Variable - currentTime);
    }
    std::int32_t GetCompleteTime() const;       // total time of the current state, in seconds
    std::int32_t GetSetupCompleteTime() const;  // total time of the construction, in seconds
    // Return the price in gems for finishing a construction or upgrade immediately. GetCompletePriceLeftTime only
    // charges for the remaining time.
    std::int32_t GetCompletePrice() const;
    std::int32_t GetCompletePriceLeftTime(std::int64_t currentTime) const;
    // Returns the price of an additional slot. Its currency is the upgrade row's SlotAddPriceType.
    std::int64_t GetSlotAddPrice() const;

    void SetLevel(std::int32_t level) { Level = level; }
    void LevelUp() { ++Level; }
    bool IsMaxLevel() const;

    // The cells that the building covers. During an upgrade, the building already has the size of its next level.
    Footprint GetFootprint() const;
    std::int32_t Width() const { return GetFootprint().Width; }
    std::int32_t Height() const { return GetFootprint().Height; }
    std::int32_t GetWidthStatus() const { return Width(); }
    std::int32_t GetHeightStatus() const { return Height(); }
    void SetPosition(std::int32_t x, std::int32_t y) { X = x, Y = y; }
    void Move(std::int32_t x, std::int32_t y) { X += x, Y += y; }
    void RotateBuilding();         // by a quarter turn
    float GetRotateAngle() const;  // the model's yaw in degrees

    std::string GetResourceName() const;
    std::string GetResourceFullPath() const;

    // Pays the building's price.
    void DecreaseCurreny() const;
    std::int32_t GetRewardItemCount() const;
    const Rewards::Reward* GetRewardItem(std::int32_t index) const;  // null if out of range

    std::string ToString() const;

   private:
    void SetUpdate();
    void UpdateTime();

    std::int32_t processCount_ = 0, processCompleteCount_ = 0;
    mutable RowPtr<BuildingRow> row_;
    mutable RowPtr<BuildingUpgradeRow> upgradeRow_;
  };
  using BuildingPtr = std::shared_ptr<Building>;
  using BuildingList = std::vector<BuildingPtr>;

  // Called once: with 3 when the time for a construction or upgrade is up, or with 4 when the player completes a
  // construction.
  Action<std::int32_t> OnWaitForBuildingConstructComplete;

  void SetBuildingData(const std::vector<Proto_Building>& records);
  // Adds a building to the player's own village. Does nothing if its unique id is taken.
  void AddBuildingData(BuildingPtr building);
  // Returns a building for the player to place: a stored one, or else a new one. Call AddBuildingData once it is
  // placed. Null if the tables don't have the building.
  BuildingPtr CreateBuilding(std::int32_t buildingId, std::int32_t level, Building::State status,
                             Building::Rotate angle, std::int32_t x, std::int32_t y) const;
  // Stores `count` new buildings with consecutive ids from `uniqueId`. Returns false if the player can't have that
  // many.
  bool AddDecoInvetory(std::int32_t uniqueId, std::int32_t buildingId, std::int32_t count);
  bool IsAddInventory(std::int32_t buildingId, std::int32_t count) const;
  std::int32_t MakeBuildingUniqueId() const;
  std::int32_t GetBuildingBuildIndex(std::int32_t buildingId, std::int32_t uniqueId) const;

  // Shows a friend's village until RestoreMyVillageBuildingDatas is called.
  void SetFriendBuildingData(const std::vector<Proto_FriendBuilding>& records);
  void RestoreMyVillageBuildingDatas();
  bool IsVisiting() const { return isVisiting_; }
  // Return buildings of the village that is shown, which can be a friend's.
  const BuildingList& BuildingDatas() const { return Shown().All; }
  const BuildingList& GetBuildingList(std::int32_t buildingId) const { return Shown().ById.Get(buildingId); }
  const BuildingList& GetBuildingDataAllWithBuildingType(BuildingType type) const { return Shown().ByType.Get(type); }
  // Return the first match, or null. All buildings are created again whenever the player enters the game, so keep a
  // Ref.
  Building* GetBuildingData(std::int32_t uniqueId) const { return Shown().Find(uniqueId); }
  Building* GetBuildingDataWithBuildingType(BuildingType type) const { return Shown().First(type); }

  // The functions below use the player's own village, unless noted otherwise.
  const BuildingList& GetOwnBuildings() const { return own_.All; }
  const BuildingList& GetOwnBuildings(std::int32_t buildingId) const { return own_.ById.Get(buildingId); }
  const BuildingList& GetOwnBuildings(BuildingType type) const { return own_.ByType.Get(type); }
  Building* GetOwnBuilding(std::int32_t uniqueId) const { return own_.Find(uniqueId); }
  Building* GetOwnBuilding(BuildingType type) const { return own_.First(type); }
  // Returns the upgrade row of the first building of this type, at its current level.
  RowPtr<BuildingUpgradeRow> GetOwnUpgrade(BuildingType type) const;
  std::int32_t GetBuildingCountWithBuildingType(BuildingType type) const;
  bool IsCompleteBuild(BuildingType type) const;
  // Includes stored buildings, and those under construction.
  std::int32_t GetBuildingCount(std::int32_t buildingId) const;
  std::int32_t GetBuildingInventoryCount(std::int32_t buildingId) const;  // only stored buildings
  std::int32_t GetBuildingMapCount(std::int32_t buildingId) const;        // all except stored buildings
  BuildingPtr GetBuildingInventory(std::int32_t buildingId) const;
  std::int32_t GetMaxBuildingLevelByID(std::int32_t buildingId) const;  // 0 if there is none
  // Returns the only building of this type in the village that is shown, or null if there are none or several. With
  // `useMyVillageBuildingData`, returns the first one in the player's own village.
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
