#pragma once

#include <map>
#include <memory>
#include <vector>

#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/JobQueue.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct ItemMakeRequest;

// The jobs of the factories, and the finished ones that wait there to be collected. Buildings go by their unique id.
class ItemMaking {
 public:
  using Queue = JobQueue<Proto_ItemMake>;
  using CompleteRecord = std::shared_ptr<Proto_ItemComplete>;

  void ClearItemMake() { queues_.clear(); }
  void ClearItemComplete() { completed_.clear(); }
  void SetItemMake(const Proto_ItemMake& job);
  void SetItemComplete(const Proto_ItemComplete& record);

  const Queue& GetItemMakeList(std::int32_t buildingUniqueId) const;
  // Null for an empty slot.
  const Proto_ItemMake* GetItemMake(std::int32_t buildingUniqueId, std::int32_t slot) const {
    return GetItemMakeList(buildingUniqueId).At(slot);
  }
  // The oldest first. Whoever collects only a part of one lowers its Amount.
  std::vector<CompleteRecord> GetItemCompleteList(std::int32_t buildingUniqueId) const;
  void RemoveItemComplete(std::int32_t buildingUniqueId, const CompleteRecord& record);

  static std::int64_t GetMakingSeconds(const Proto_ItemMake& job);
  // The slot for a new job, or -1.
  std::int32_t GetEmptySlot(std::int32_t buildingUniqueId) const;
  // Gems for finishing the job at work now; 0 without one.
  std::int32_t GetCompletePrice(std::int32_t buildingUniqueId) const;
  // When a job in that slot would start.
  std::int32_t GetStartTime(std::int32_t buildingUniqueId, std::int32_t slot) const;
  // After the request was sent. It takes no materials.
  void AddItemMake(const ItemMakeRequest& request);

  // Ends the job at work and reports it: with gems at once, else its products wait in the building. `addItem` puts
  // those bought with gems into the inventory. Times are in Unix seconds.
  void Complete(std::int32_t buildingUniqueId, std::int32_t gem, std::int32_t makeTime, std::int32_t startTime,
                bool addItem);

  // Amount and item id of a job that ended by time.
  void AddSlotProgressCallback(std::int32_t buildingUniqueId, Action<std::int32_t, std::int32_t> callback);
  // After every job that ended.
  void SetCompleteCallback(Action<> callback) { completeUpdateCallback_ = std::move(callback); }
  // Once, at the next job that ends: with 3 by time, with 4 by gems.
  void SetManufactureCompleteCallback(Action<std::int32_t> callback) {
    manufactureCompleteCallback_ = std::move(callback);
  }

  // Seconds until all factories are done.
  std::int32_t GetLastMakeItemCompleteTime() const;
  // Whether the player has the materials for one job.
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
