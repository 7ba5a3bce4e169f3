#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <optional>
#include <utility>

namespace talvora {

// How a job was finished, as the server is told.
constexpr std::int32_t DoneByTime = 3, DoneByGems = 4;

// Jobs that run one after another: slot 0 is at work, and each later one starts when the one before it ends. `Job` has
// SlotNo and StartTime (Unix seconds); `seconds` tells how long one takes. A job keeps its SlotNo when it moves up.
template <class Job>
class JobQueue {
 public:
  static constexpr std::int32_t Slots = 9;

  // Null for an empty slot.
  const Job* At(std::int32_t slot) const { return slot >= 0 && slot < Slots && jobs_[slot] ? &*jobs_[slot] : nullptr; }
  std::int32_t Count() const {
    return static_cast<std::int32_t>(
        std::count_if(jobs_.begin(), jobs_.end(), [](const auto& job) { return job.has_value(); }));
  }
  // For a new job, if the player has `openSlots`.
  std::optional<std::int32_t> EmptySlot(std::int32_t openSlots) const {
    for (std::int32_t slot = 0; slot < std::min(openSlots, Slots); ++slot)
      if (!jobs_[slot]) return slot;
    return {};
  }

  // Into the slot that the job names. False, and no change, if there is no such slot.
  bool Set(const Job& job) {
    if (job.SlotNo >= Slots) return false;
    jobs_[job.SlotNo] = job;
    return true;
  }

  template <class Seconds>
  std::int64_t EndOf(std::int32_t slot, const Seconds& seconds) const {
    const Job* job = At(slot);
    return job ? job->StartTime + seconds(*job) : 0;
  }
  // When a job in that slot starts, if it is added now.
  template <class Seconds>
  std::int64_t StartFor(std::int32_t slot, std::int64_t now, const Seconds& seconds) const {
    return At(slot - 1) ? EndOf(slot - 1, seconds) : now;
  }
  // Not yet in the second in which it ends.
  template <class Seconds>
  bool IsDone(std::int64_t now, const Seconds& seconds) const {
    return jobs_[0] && now > EndOf(0, seconds);
  }

  // Takes out the job at work; the others move up.
  std::optional<Job> Finish() {
    std::optional<Job> done = std::exchange(jobs_[0], std::nullopt);
    for (std::int32_t slot = 0; slot + 1 < Slots; ++slot)
      if (jobs_[slot + 1]) jobs_[slot] = std::exchange(jobs_[slot + 1], std::nullopt);
    return done;
  }
  // The same before its time, so that the others start earlier.
  template <class Seconds>
  std::optional<Job> FinishEarly(std::int64_t now, const Seconds& seconds) {
    std::optional<Job> done = Finish();
    for (std::int32_t slot = 0; slot < Slots; ++slot)
      if (jobs_[slot]) jobs_[slot]->StartTime = static_cast<std::int32_t>(StartFor(slot, now, seconds));
    return done;
  }

 private:
  std::array<std::optional<Job>, Slots> jobs_;
};

}  // namespace talvora
