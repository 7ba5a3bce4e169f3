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
  // A kind of bird. All birds of the same kind have the same level.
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

    // Raised with the player's new number of birds, not counting pending ones.
    Signal<std::int64_t> OnChangeUnit;

    std::int64_t GetUnitInventorySize() const;
    std::int64_t GetTotalUnitCount(bool exceptPending = false) const;
    std::int64_t GetUnitCount(std::int32_t id, bool exceptPending = false) const;
    std::int64_t GetUnitPendingCount() const { return units_.Pending.GetTotalCount(); }
    std::int64_t GetUnitInventoryEmptySpace() const { return GetUnitInventorySize() - GetTotalUnitCount(); }
    bool IsUnitInventoryFull() const { return GetUnitInventoryEmptySpace() <= 0; }

    void AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver);
    // Returns how many birds there was room for. They are pending until PendingUnitToInventory is called.
    std::int64_t AddUnitAsync(std::int32_t id, std::int64_t count, bool isCheckOver);
    void PendingUnitToInventory(std::int32_t id, std::int64_t count);
    void PendingUnitAllToInventory();
    void RemoveUnit(std::int32_t id, std::int64_t count);

    void SetUnit(const Proto_Unit& record);
    // Also returns a record for birds that the player doesn't have. Null if the tables have no such bird.
    Unit* GetUnit(std::int32_t id);
    std::vector<const Unit*> GetUnitList() const;
    std::vector<std::int32_t> GetUnitUniqueIdList() const;
    // True if the bird camp can summon this kind of bird.
    bool IsUnlock(std::int32_t unitId) const;

    // When this kind of bird can fight again, in Unix seconds.
    void SetUnitCoolTime(std::int32_t unitId, double coolTime) { coolTimes_[unitId] = coolTime; }
    double GetUnitCoolTime(std::int32_t unitId) const;

    // Returns how long the bird camp takes to summon a batch of birds.
    static std::int64_t GetSummonSeconds(const Proto_UnitMake& batch);
    // Returns the price in gems for finishing the running batch now, or 0 if there is none.
    std::int32_t GetCompletePrice() const;
    bool IsEmptySlot(std::int32_t slot) const;
    // Returns the slot for a new batch, or -1 if none is free.
    std::int32_t GetEmptySlot() const;
    // Queues a batch of birds, pays its price in gold, and reports it to the server.
    void AddUnitMake(std::int32_t slot, std::int32_t unitId);
    void SetUnitMake(const Proto_UnitMake& batch);
    const Queue& GetQueue() const { return queue_; }
    // Null if the slot is empty.
    const Proto_UnitMake* GetUnitMakeInfo(std::int32_t slot) const { return queue_.At(slot); }
    // Return 0 if the slot is empty.
    std::int64_t GetStartTime(std::int32_t slot) const;
    std::int32_t GetAmount(std::int32_t slot) const;
    std::int32_t GetUnitId(std::int32_t slot) const;

    // Finishes the running batch and reports it to the server. `gem` is the price for finishing early. If it is 0, the
    // birds wait in the camp. Otherwise, they go straight to the inventory, unless `addUnit` is false. Times are in
    // Unix seconds.
    void Complete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime, bool addUnit);

    void SetUnitComplete(const Proto_UnitComplete& record);
    // Returns the oldest finished batch, or null. To collect only part of a batch, decrease its Amount.
    CompleteRecord GetUnitCompleteInfo() const { return completed_.empty() ? nullptr : completed_.front(); }
    std::vector<CompleteRecord> GetUnitCompleteList() const { return completed_; }
    void RemoveUnitComplete(const CompleteRecord& record) { std::erase(completed_, record); }

    // Returns the seconds until the whole queue is done. Negative if that time has passed.
    std::int32_t GetLastUnitCompleteTime() const;

    // `callback` is called with the amount and bird id when a batch's time is up.
    void AddSlotProgressCallback(Action<std::int32_t, std::int32_t> callback) {
      completeCallback_ = std::move(callback);
    }
    // `callback` is called whenever a batch of birds is finished, unless the player is visiting a friend.
    void SetCompleteCallback(Action<> callback) { completeUpdateCallback_ = std::move(callback); }
    // `callback` is called once, with DoneByTime or DoneByGems, when the next batch of birds is finished.
    void SetSummonBirdCompleteCallback(Action<std::int32_t> callback) {
      summonBirdCompleteCallback_ = std::move(callback);
    }

    void Update();

   private:
    std::int64_t RoomFor(bool isCheckOver) const;
    void RequestUnitMakeComplete(std::int32_t gem, std::int32_t makeTime, std::int32_t startTime) const;
    void EnsureRecord(std::int32_t id);
    void UpdateProcessCount() const;
    void NotifyChanged() { OnChangeUnit(units_.Held.GetTotalCount()); }

    Store units_;
    std::deque<Unit> records_;  // in the order in which they were added; pointers remain valid
    std::map<std::int32_t, double> coolTimes_;
    Queue queue_;
    std::vector<CompleteRecord> completed_;
    Action<std::int32_t, std::int32_t> completeCallback_;
    Action<> completeUpdateCallback_;
    Action<std::int32_t> summonBirdCompleteCallback_;
  };

  UnitState();
  ~UnitState();

  // Don't keep the reference: a new manager is created whenever the player enters the game.
  UnitManager& GetUnitManager() const { return *units_; }

 protected:
  void ResetUnits();

 private:
  std::unique_ptr<UnitManager> units_;
};

UnitState::UnitManager& Units();

}  // namespace talvora
