#pragma once

#include <algorithm>
#include <vector>

#include "client/state/rules/JobQueue.hpp"

namespace talvora {

// Copies the jobs for which `belongs` returns true into a queue. StoreQueue copies them back.
template <class Job, class Belongs>
JobQueue<Job> MakeQueue(const std::vector<Job>& jobs, const Belongs& belongs) {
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
    // If the job has moved up in the queue, its SlotNo is outdated.
    jobs.push_back(*queue.At(slot));
    jobs.back().SlotNo = static_cast<std::uint8_t>(slot);
  }
}

}  // namespace talvora
