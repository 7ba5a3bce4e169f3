#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/masterdata/RowKinds.hpp"
#include "client/protocol/messages/records/Carts.hpp"
#include "client/state/rules/Growth.hpp"
#include "client/state/rules/Store.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// The village's piggies: how many there are of each kind, their levels, and the babies that are growing up.
class PiggyState {
 public:
  // A kind of piggy. All piggies of a kind have the same level.
  class Piggy {
   public:
    enum class InventoryType : std::int32_t { Baby = 0, Collect = 1, Make = 2 };

    explicit Piggy(const Proto_Piggy& record);

    const std::int32_t Id;

    std::int32_t GetLevel() const { return growth_.Level; }
    void SetLevel(std::int32_t level) { growth_.Level = level; }
    std::int32_t GetExp() const { return static_cast<std::int32_t>(growth_.Exp); }
    void SetExp(std::int32_t exp) { growth_.Exp = exp; }
    // How many piggies of this kind the player has, without pending ones.
    std::int64_t GetAmount() const;
    InventoryType GetInventoryType() const;

    bool IsMaxLevel() const;
    // Returns true if the piggy has gained a level. It gains at most one.
    bool IncreaseExp(std::int32_t exp);

   private:
    Growth growth_;
  };

  class PiggyManager {
   public:
    // Emitted with the new number of piggies. Piggies that haven't been credited yet aren't counted.
    Signal<std::int64_t> OnChangePiggies;

    // Adds the piggies to the inventory for their type, even beyond its size. If `isCheckOver` is true, adds none if
    // the inventory is already full.
    void AddPiggy(std::int32_t id, std::int64_t count, bool isCheckOver);
    // Returns how many were added. They are pending until PendingPiggyToInventory is called.
    std::int64_t AddPiggyAsync(std::int32_t id, std::int64_t count, bool isCheckOver);
    void PendingPiggyToInventory(std::int32_t id, std::int64_t count);
    void PendingPiggyAllToInventory();
    void RemovePiggy(std::int32_t id, std::int64_t count);
    // Sets the count that the server has sent.
    void SetPiggy(std::int32_t id, std::int64_t count);
    std::int64_t GetPiggyCount(std::int32_t id, bool exceptPending = false) const;

    // GetPiggyTotalCount(BABY) includes the babies that are growing up.
    std::int64_t GetPiggyInventorySize(PiggyType type) const;
    std::int64_t GetPiggyTotalCount(PiggyType type, bool exceptPending = false) const;
    std::int64_t GetPiggyInventoryEmptySpace(PiggyType type) const {
      return GetPiggyInventorySize(type) - GetPiggyTotalCount(type);
    }
    std::vector<std::int32_t> GetPiggyList(PiggyType type) const { return StoreOf(type).Held.GetIdList(); }

    std::int64_t GetBabyPiggyTotalCount(bool exceptPending = false) const {
      return GetPiggyTotalCount(PiggyType::BABY, exceptPending);
    }
    std::int64_t GetBabyPiggyInventoryEmptySpace() const { return GetPiggyInventoryEmptySpace(PiggyType::BABY); }

    std::int64_t GetCollectPiggyInventorySize() const { return GetPiggyInventorySize(PiggyType::COLLECT); }
    std::int64_t GetCollectPiggyCount(std::int32_t id, bool exceptPending = false) const {
      return GetPiggyCount(id, exceptPending);
    }
    std::int64_t GetCollectPiggyInventoryEmptySpace() const { return GetPiggyInventoryEmptySpace(PiggyType::COLLECT); }

    std::int64_t GetMakePiggyInventoryEmptySpace() const { return GetPiggyInventoryEmptySpace(PiggyType::MAKE); }

    std::int64_t GetPiggyTotalCount(bool exceptPending = false) const;
    std::int64_t GetPiggyPendingCount() const;
    std::int64_t GetPiggyTotalInventorySize() const;

    // Null until the player's level unlocks the piggy. Creates the record on the first call after that.
    Piggy* GetPiggy(std::int32_t id);
    // Returns the piggy that works on this group of items.
    Piggy* GetPiggyByItemGroupId(ItemGroupKind itemGroupId);
    // Returns how many piggies of each kind the player has, by piggy id.
    std::map<std::int32_t, std::int32_t> GetPiggyCounts() const;
    void SetPiggyData(const Proto_Piggy& record);
    // UpdatePiggyData and ClearPiggyData only change levels and experience, not how many piggies the player has.
    void UpdatePiggyData(const Proto_Piggy& record);
    void ClearPiggyData() { piggies_.clear(); }

    // Starts to grow a baby into a piggy of this type, and reports it to the server. The caller must remove the baby.
    void AddPiggyGrowUp(std::int32_t piggyId, PiggyType type);
    void AddPiggyGrowUp(const Proto_PiggyGrowUp& growUp);
    void SetPiggyGrowUp(const std::vector<Proto_PiggyGrowUp>& growUps);
    // Null if not found.
    const Proto_PiggyGrowUp* GetPiggyGrowUp(std::int32_t growId) const;
    // By ascending id.
    std::vector<Proto_PiggyGrowUp> GetPiggyGrowUpList() const;
    std::vector<std::int32_t> GetPiggyGrowUpIdList() const;
    std::int64_t GetGrowPiggyCount() const { return static_cast<std::int64_t>(growUps_.size()); }
    std::int64_t GetGrowCompletePiggyCount() const { return static_cast<std::int64_t>(grown_.size()); }
    // Returns the gems for finishing the growth now, or 0 if the piggy is grown.
    std::int32_t GetCompletePrice(std::int32_t growId) const;
    void Complete(std::int32_t growId);

    void Update();

   private:
    Store& StoreOf(PiggyType type) const;
    std::int64_t RoomFor(PiggyType type, bool isCheckOver) const;
    Piggy& GetOrCreateRecord(std::int32_t id);
    void NotifyChanged();
    void UpdateCampCounts() const;

    mutable Store babies_, collectors_, makers_;
    std::map<std::int32_t, Piggy> piggies_;
    std::map<std::int32_t, Proto_PiggyGrowUp> growUps_;
    std::vector<std::int32_t> grown_;  // ids of those in `growUps_` that have finished growing
  };

  PiggyState();
  ~PiggyState();

  // Don't keep the reference: a new manager is created whenever the player enters the game.
  PiggyManager& GetPiggyManager() const { return *piggies_; }

 protected:
  void ResetPiggies();

 private:
  std::unique_ptr<PiggyManager> piggies_;
};

PiggyState::PiggyManager& Piggies();

}  // namespace talvora
