#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <utility>

namespace talvora {

// Tells callbacks how a job was finished: in its normal time, or immediately for gems.
constexpr std::int32_t DoneByTime = 3, DoneByGems = 4;

// Jobs that run one after another. The job in slot 0 is running. When it ends, the others move up one slot, but keep
// their old SlotNo. For all functions, `seconds(job)` must return how long a job takes.
template <class Job>
class JobQueue {
 public:
  static constexpr std::int32_t Slots = 9;

  // Null if the slot is empty.
  const Job* At(std::int32_t slot) const { return slot >= 0 && slot < Slots && jobs_[slot] ? &*jobs_[slot] : nullptr; }
  std::int32_t Count() const {
    return static_cast<std::int32_t>(
        std::count_if(jobs_.begin(), jobs_.end(), [](const auto& job) { return job.has_value(); }));
  }
  // Returns the first free slot among the player's `openSlots`, or empty if there is none.
  std::optional<std::int32_t> FindEmptySlot(std::int32_t openSlots) const {
    for (std::int32_t slot = 0; slot < std::min(openSlots, Slots); ++slot)
      if (!jobs_[slot]) return slot;
    return {};
  }

  // Puts a job into its SlotNo. Returns false if there is no such slot.
  bool Set(const Job& job) {
    if (job.SlotNo >= Slots) return false;
    jobs_[job.SlotNo] = job;
    return true;
  }

  template <class Seconds>
  std::int64_t EndTimeOf(std::int32_t slot, const Seconds& seconds) const {
    const Job* job = At(slot);
    return job ? job->StartTime + seconds(*job) : 0;
  }
  // Returns when a job in this slot would start if it were added now.
  template <class Seconds>
  std::int64_t StartTimeFor(std::int32_t slot, std::int64_t now, const Seconds& seconds) const {
    return At(slot - 1) ? EndTimeOf(slot - 1, seconds) : now;
  }
  // True if the first job ended at least one second ago.
  template <class Seconds>
  bool IsDone(std::int64_t now, const Seconds& seconds) const {
    return jobs_[0] && now > EndTimeOf(0, seconds);
  }

  // Removes the running job. The other jobs move up.
  std::optional<Job> Finish() {
    std::optional<Job> done = std::exchange(jobs_[0], std::nullopt);
    for (std::int32_t slot = 0; slot + 1 < Slots; ++slot)
      if (jobs_[slot + 1]) jobs_[slot] = std::exchange(jobs_[slot + 1], std::nullopt);
    return done;
  }
  // Removes the running job before its end, so that the other jobs start earlier.
  template <class Seconds>
  std::optional<Job> FinishEarly(std::int64_t now, const Seconds& seconds) {
    std::optional<Job> done = Finish();
    for (std::int32_t slot = 0; slot < Slots; ++slot)
      if (jobs_[slot]) jobs_[slot]->StartTime = static_cast<std::int32_t>(StartTimeFor(slot, now, seconds));
    return done;
  }

 private:
  std::array<std::optional<Job>, Slots> jobs_;
};

}  // namespace talvora
