#pragma once

#include <algorithm>
#include <vector>

#include "client/state/rules/JobQueue.hpp"

namespace talvora {

// The jobs of a record that belong together, as the queue that the rules know, and back.
template <class Job, class Belongs>
JobQueue<Job> QueueOf(const std::vector<Job>& jobs, const Belongs& belongs) {
  JobQueue<Job> queue;
  for (const Job& job : jobs)
    if (belongs(job)) queue.Set(job);
  return queue;
}

template <class Job, class Belongs>
void StoreQueue(std::vector<Job>& jobs, const JobQueue<Job>& queue, const Belongs& belongs) {
  std::erase_if(jobs, belongs);
  for (std::int32_t slot = 0; slot < JobQueue<Job>::Slots; ++slot) {
    if (!queue.At(slot)) continue;
    // A job that has moved up still has the number of its first slot; a start reads it as its place.
    jobs.push_back(*queue.At(slot));
    jobs.back().SlotNo = static_cast<std::uint8_t>(slot);
  }
}

}  // namespace talvora
