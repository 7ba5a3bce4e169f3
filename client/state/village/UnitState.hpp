#pragma once

#include <deque>
#include <map>
#include <memory>
#include <vector>

#include "client/protocol/messages/records/Carts.hpp"
#include "client/state/rules/JobQueue.hpp"
#include "client/state/rules/Store.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// The player's birds, and the bird camp that summons more of them.
class UnitState {
 public:
  // All birds of one kind share their levels.
  class Unit {
   public:
    explicit Unit(const Proto_Unit& record);

    std::int32_t GetId() const { return id_; }
    std::int32_t GetLevel() const { return level_; }
    void SetLevel(std::int32_t level) { level_ = level; }
    std::int32_t GetDriverSkillLevel() const { return driverSkillLevel_; }
    void SetDriverSkillLevel(std::int32_t level) { driverSkillLevel_ = level == 0 ? 1 : level; }

   private:
    std::int32_t id_, level_;
    std::int32_t driverSkillLevel_ = 1;
  };

  class UnitManager {
   public:
    using Queue = JobQueue<Proto_UnitMake>;
    using CompleteRecord = std::shared_ptr<Proto_UnitComplete>;

    // With the new total, without what is pending.
    Signal<std::int64_t> OnChangeUnit;

    std::int64_t GetUnitInventorySize() const;
    std::int64_t GetTotalUnitCount(bool exceptPending = false) const;
    std::int64_t GetUnitCount(std::int32_t id, bool exceptPending = false) const;
    std::int64_t GetUnitPendingCount() const { return units_.Pending.GetTotalCount(); }
    std::int64_t GetUnitInventoryEmptySpace() const { return GetUnitInventorySize() - GetTotalUnitCount(); }
    bool IsUnitInventoryFull() const { return GetUnitInventoryEmptySpace() <= 0; }

    void AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver);
    // Returns what there was room for.
    std::int64_t AddUnitAsync(std::int32_t id, std::int64_t count, bool isCheckOver);
    void PendingUnitToInventory(std::int32_t id, std::int64_t count);
    void PendingUnitAllToInventory();
    void RemoveUnit(std::int32_t id, std::int64_t count);

    void SetUnit(const Proto_Unit& record);
    // Every bird of the tables has a record once the game has been entered. Null for any other.
    Unit* GetUnit(std::int32_t id);
    std::vector<const Unit*> GetUnitList() const;
    std::vector<std::int32_t> GetUnitUniqueIdList() const;
    // Whether the bird camp can summon it.
    bool IsUnlock(std::int32_t unitId) const;

    // When a bird may fight again, in Unix seconds.
    void SetUnitCoolTime(std::int32_t unitId, double coolTime) { coolTimes_[unitId] = coolTime; }
    double GetUnitCoolTime(std::int32_t unitId) const;

    // The camp's queue.
    static std::int64_t GetSummonSeconds(const Proto_UnitMake& batch);
    // Gems for finishing the batch at work now; 0 without one.
    std::int32_t GetCompletePrice() const;
    bool IsEmptySlot(std::int32_t slot) const;
    // The slot for a new batch, or -1.
    std::int32_t GetEmptySlot() const;
    // Queues a batch, takes its gold and reports it.
    void AddUnitMake(std::int32_t slot, std::int32_t unitId);
    void SetUnitMake(const Proto_UnitMake& batch);
    const Queue& GetQueue() const { return queue_; }
    // Null for an empty slot.
    const Proto_UnitMake* GetUnitMakeInfo(std::int32_t slot) const { return queue_.At(slot); }
    // All three are 0 for an empty slot.
    std::int64_t GetStartTime(std::int32_t slot) const;
    std::int32_t GetAmount(std::int32_t slot) const;
    std::int32_t GetUnitId(std::int32_t slot) const;

    // Ends the batch at work and reports it: with gems at once, else its birds wait in the camp. `addUnit` puts those
    // bought with gems into the inventory. Times are in Unix seconds.
    void Complete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime, bool addUnit);

    void SetUnitComplete(const Proto_UnitComplete& record);
    // The oldest, or null. Whoever collects only a part of it lowers its Amount.
    CompleteRecord GetUnitCompleteInfo() const { return completed_.empty() ? nullptr : completed_.front(); }
    std::vector<CompleteRecord> GetUnitCompleteList() const { return completed_; }
    void RemoveUnitComplete(const CompleteRecord& record) { std::erase(completed_, record); }

    // Seconds until the whole queue is done; negative when that has passed.
    std::int32_t GetLastUnitCompleteTime() const;

    // Amount and bird of a batch that ended by time.
    void AddSlotProgressCallback(Action<std::int32_t, std::int32_t> callback) {
      completeCallback_ = std::move(callback);
    }
    // After every batch that ended while the player is at home.
    void SetCompleteCallback(Action<> callback) { completeUpdateCallback_ = std::move(callback); }
    // Once, at the next batch that ends: with 3 by time, with 4 by gems.
    void SetSummonBirdCompleteCallback(Action<std::int32_t> callback) {
      summonBirdCompleteCallback_ = std::move(callback);
    }

    void Update();

   private:
    std::int64_t RoomFor(bool isCheckOver) const;
    void RequestUnitMakeComplete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime) const;
    void EnsureRecord(std::int32_t id);
    void UpdateProcessCount() const;
    void Changed() { OnChangeUnit(units_.Held.GetTotalCount()); }

    Store units_;
    std::deque<Unit> records_;  // in the order in which they came; none ever moves
    std::map<std::int32_t, double> coolTimes_;
    Queue queue_;
    std::vector<CompleteRecord> completed_;
    Action<std::int32_t, std::int32_t> completeCallback_;
    Action<> completeUpdateCallback_;
    Action<std::int32_t> summonBirdCompleteCallback_;
  };

  UnitState();
  ~UnitState();

  // Do not keep the reference over a new entry into the game.
  UnitManager& GetUnitManager() const { return *units_; }

 protected:
  void ResetUnits();

 private:
  std::unique_ptr<UnitManager> units_;
};

UnitState::UnitManager& Units();

}  // namespace talvora
