#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/JobQueue.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct ItemMakeRequest;

// The jobs of the factories, and the finished products that can be collected there. Buildings are identified by their
// unique ids.
class ItemMaking {
 public:
  using Queue = JobQueue<Proto_ItemMake>;
  using CompleteRecord = std::shared_ptr<Proto_ItemComplete>;

  void ClearItemMake() { queues_.clear(); }
  void ClearItemComplete() { completed_.clear(); }
  void SetItemMake(const Proto_ItemMake& job);
  void SetItemComplete(const Proto_ItemComplete& record);

  const Queue& GetItemMakeList(std::int32_t buildingUniqueId) const;
  // Null if the slot is empty.
  const Proto_ItemMake* GetItemMake(std::int32_t buildingUniqueId, std::int32_t slot) const {
    return GetItemMakeList(buildingUniqueId).At(slot);
  }
  // Returns the finished jobs, oldest first. If the player collects only some of a job's products, decrease the
  // record's Amount.
  std::vector<CompleteRecord> GetItemCompleteList(std::int32_t buildingUniqueId) const;
  void RemoveItemComplete(std::int32_t buildingUniqueId, const CompleteRecord& record);

  static std::int64_t GetMakingSeconds(const Proto_ItemMake& job);
  // Returns the slot for a new job, or -1 if none is free.
  std::int32_t GetEmptySlot(std::int32_t buildingUniqueId) const;
  // Returns the price in gems for finishing the running job now, or 0 if there is none.
  std::int32_t GetCompletePrice(std::int32_t buildingUniqueId) const;
  // Returns when a new job in this slot would start.
  std::int32_t GetStartTime(std::int32_t buildingUniqueId, std::int32_t slot) const;
  // Call after the request has been sent. Doesn't remove the materials.
  void AddItemMake(const ItemMakeRequest& request);

  // Finishes the running job and reports it to the server. `gem` is the price for finishing early. If it is 0, the
  // products wait in the building. Otherwise, they go straight to the inventory, unless `addItem` is false. Times are
  // in Unix seconds.
  void Complete(std::int32_t buildingUniqueId, std::int32_t gem, std::int32_t makeTime, std::int32_t startTime,
                bool addItem);

  // `callback` is called with the amount and item id when a job's time is up.
  void AddSlotProgressCallback(std::int32_t buildingUniqueId, Action<std::int32_t, std::int32_t> callback);
  // `callback` is called after each finished job.
  void SetCompleteCallback(Action<> callback) { completeUpdateCallback_ = std::move(callback); }
  // `callback` is called once, with DoneByTime or DoneByGems, when the next job is finished.
  void SetManufactureCompleteCallback(Action<std::int32_t> callback) {
    manufactureCompleteCallback_ = std::move(callback);
  }

  // Returns the seconds until all factories are done.
  std::int32_t GetLastMakeItemCompleteTime() const;
  // True if the player has the materials for one job.
  bool IsManufacturePossible(std::int32_t itemId) const;

 protected:
  void UpdateItemMaking();

 private:
  void RequestItemMakeComplete(std::int32_t buildingUniqueId, std::int32_t gem, std::int32_t makeTime,
                               std::int32_t startTime) const;
  void UpdateProcessCount(std::int32_t buildingUniqueId) const;

  std::map<std::int32_t, Queue> queues_;
  std::map<std::int32_t, std::vector<CompleteRecord>> completed_;
  std::map<std::int32_t, Action<std::int32_t, std::int32_t>> completeCallbacks_;
  Action<> completeUpdateCallback_;
  Action<std::int32_t> manufactureCompleteCallback_;
};

}  // namespace talvora
