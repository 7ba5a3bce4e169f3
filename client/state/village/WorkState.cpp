/*
 * Works out when timed jobs end, how far along they are and what finishing early costs, and finds
 * and counts jobs. The constructor fixes a job's start and end; the remaining time is then derived
 * from the clock on demand, so a job becomes finished without any update step. The counting
 * methods filter the list from GetManufactureList, so collecting jobs don't enter the counts.
 * Handing out the product and removing the job are separate calls.
 */
#include "client/state/village/WorkState.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/state/village/InventoryState.hpp"

namespace talvora {

using Work = WorkState::Work;
using WorkManager = WorkState::WorkManager;

Work::Work(Sort sort, std::int32_t uniqueId, std::int32_t piggyId, std::int32_t targetUniqueId, std::int32_t targetId,
           std::uint64_t time, bool isStartTime, std::int64_t userId, bool isSocialMake)
    : UserId(userId),
      IsSocialMake(isSocialMake),
      sort_(sort),
      uniqueId_(uniqueId),
      piggyId_(piggyId),
      targetUniqueId_(targetUniqueId),
      targetId_(targetId) {
  // Other jobs keep both times at 0, so they count as finished from the start.
  if (sort != Sort::Manufacture) return;
  const auto item = ItemRows().GetItem(targetId);
  const auto duration = static_cast<std::uint64_t>(item ? std::max(item->GetManufactureSecondsTime(), 0) : 0);
  // The times are unsigned, so the duration is capped to keep the start from wrapping below zero:
  // an end of 100 with a duration of 600 gives a start of 0.
  startTime_ = isStartTime ? time : time - std::min(duration, time);
  finishTime_ = isStartTime ? time + duration : time;
}

std::int32_t Work::GetRemainSecondsTime() const {
  // Compares before subtracting, because the unsigned difference would wrap once the end has
  // passed.
  const std::uint64_t now = Timer::GetUnixTime();
  return now < finishTime_ ? static_cast<std::int32_t>(finishTime_ - now) : 0;
}

float Work::GetNormalizedTime() const {
  if (IsFinish()) return 1;
  const auto required = static_cast<double>(GetRequirementSecondsTime());
  // If the start is still in the future, more time remains than the job needs. The cap then keeps
  // the result at 0 instead of letting it turn negative.
  return static_cast<float>(1 - std::min(GetRemainSecondsTime() / required, 1.0));
}

std::uint32_t Work::GetInstantCompleteRequiredGem() const {
  const auto item = ItemRows().GetItem(targetId_);
  if (IsFinish() || sort_ != Sort::Manufacture || !item || item->GetManufactureSecondsTime() <= 0) return 0;
  // The full price shrinks with the time left, rounded down but at least 1. With a price of 30 and
  // 150 of 600 seconds left, 30 * 150 / 600 gives 7. The product is computed in 64 bits so that it
  // can't overflow.
  const std::int64_t price = std::int64_t{item->GetManufactureInstantCompletePrice()} * GetRemainSecondsTime();
  return static_cast<std::uint32_t>(std::max<std::int64_t>(price / item->GetManufactureSecondsTime(), 1));
}

// Doesn't check IsFinish and leaves the job in the manager, so the caller must do both; a second
// call would give the product again.
std::int32_t Work::Complete() const {
  if (sort_ != Sort::Manufacture) return 0;
  Items().AddProductItem(targetId_, 1, true);
  return 1;
}

const Work* WorkManager::Get(std::int32_t uniqueId) const {
  const auto work = works_.find(uniqueId);
  return work == works_.end() ? nullptr : &work->second;
}

const Work* WorkManager::GetByPiggy(std::int32_t piggyId) const {
  // Searches in order of unique id, so if several jobs share a piggy, the one with the lowest id
  // is returned.
  const auto work = std::find_if(works_.begin(), works_.end(),
                                 [piggyId](const auto& entry) { return entry.second.GetPiggyId() == piggyId; });
  return work == works_.end() ? nullptr : &work->second;
}

// The pointers lead into the map, so they become invalid when their job is removed or the jobs are
// reset.
std::vector<const Work*> WorkManager::GetManufactureList() const {
  std::vector<const Work*> list;
  for (const auto& [id, work] : works_)
    if (work.GetSort() == Work::Sort::Manufacture) list.push_back(&work);
  return list;
}

std::int32_t WorkManager::GetManufactureCount(std::int32_t itemId, bool isSocialMake) const {
  const auto list = GetManufactureList();
  return static_cast<std::int32_t>(std::count_if(list.begin(), list.end(), [&](const Work* work) {
    return work->GetTargetId() == itemId && work->IsSocialMake == isSocialMake;
  }));
}

std::int32_t WorkManager::GetManufactureCompleteCount() const {
  const auto list = GetManufactureList();
  return static_cast<std::int32_t>(
      std::count_if(list.begin(), list.end(), [](const Work* work) { return work->IsFinish(); }));
}

std::int32_t WorkManager::GetManufactureCompleteCount(std::int32_t itemId, bool isSocialMake) const {
  const auto list = GetManufactureList();
  return static_cast<std::int32_t>(std::count_if(list.begin(), list.end(), [&](const Work* work) {
    return work->IsFinish() && work->GetTargetId() == itemId && work->IsSocialMake == isSocialMake;
  }));
}

bool WorkManager::IsManufactureCompleteAll(bool isSocial) const {
  const auto list = GetManufactureList();
  return std::any_of(list.begin(), list.end(),
                     [&](const Work* work) { return work->IsFinish() && work->IsSocialMake == isSocial; });
}

}  // namespace talvora
