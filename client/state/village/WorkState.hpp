// The game never adds jobs to this class. Only tests do.
#pragma once

#include <cstdint>
#include <map>
#include <vector>

namespace talvora {

// The jobs that piggies do for the player or for a friend.
class WorkState {
 public:
  class Work {
   public:
    enum class Sort : std::int32_t { Collect = 0, Manufacture = 1, Max = 2, Min = 0 };

    // `time` is the start of the job if `isStartTime` is true, or else its end, in Unix seconds. Only manufacturing
    // jobs have times.
    Work(Sort sort, std::int32_t uniqueId, std::int32_t piggyId, std::int32_t targetUniqueId, std::int32_t targetId,
         std::uint64_t time, bool isStartTime, std::int64_t userId, bool isSocialMake);

    std::int64_t UserId = 0;    // the player for whom the job is done
    bool IsSocialMake = false;  // the job is for a friend

    Sort GetSort() const { return sort_; }
    std::int32_t GetUniqueId() const { return uniqueId_; }
    std::int32_t GetPiggyId() const { return piggyId_; }
    std::int32_t GetTargetUniqueId() const { return targetUniqueId_; }
    std::int32_t GetTargetId() const { return targetId_; }
    std::uint64_t GetStartTime() const { return startTime_; }
    std::uint64_t GetFinishTime() const { return finishTime_; }
    std::int32_t GetRemainSecondsTime() const;
    bool IsFinish() const { return GetRemainSecondsTime() < 1; }
    std::uint64_t GetRequirementSecondsTime() const { return finishTime_ - startTime_; }
    float GetNormalizedTime() const;  // from 0 to 1
    std::uint32_t GetInstantCompleteRequiredGem() const;
    // Gives the player the products, and returns how many there are.
    std::int32_t Complete() const;

   private:
    Sort sort_;
    std::int32_t uniqueId_, piggyId_, targetUniqueId_, targetId_;
    std::uint64_t startTime_ = 0, finishTime_ = 0;
  };

  class WorkManager {
   public:
    void Add(const Work& work) { works_.insert_or_assign(work.GetUniqueId(), work); }
    void Remove(std::int32_t uniqueId) { works_.erase(uniqueId); }

    // Null if not found.
    const Work* Get(std::int32_t uniqueId) const;
    const Work* GetByPiggy(std::int32_t piggyId) const;
    std::vector<const Work*> GetManufactureList() const;
    std::int32_t GetManufactureCount() const { return static_cast<std::int32_t>(GetManufactureList().size()); }
    std::int32_t GetManufactureCount(std::int32_t itemId, bool isSocialMake) const;
    std::int32_t GetManufactureCompleteCount() const;
    std::int32_t GetManufactureCompleteCount(std::int32_t itemId, bool isSocialMake) const;
    // Despite its name, returns true if any job is complete.
    bool IsManufactureCompleteAll(bool isSocial) const;

   private:
    std::map<std::int32_t, Work> works_;
  };

  WorkManager& GetWorkManager() { return works_; }

 protected:
  void ResetWorks() { works_ = {}; }

 private:
  WorkManager works_;
};

WorkState::WorkManager& Works();

}  // namespace talvora
