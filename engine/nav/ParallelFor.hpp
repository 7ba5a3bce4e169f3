#pragma once

#include <algorithm>
#include <future>
#include <thread>
#include <vector>

namespace talvora {

// Calls `work` with the numbers from 0 to count - 1, on several threads. Returns when all calls have ended.
template <class Work>
void parallelFor(int count, const Work& work) {
  const int workers = std::min(count, std::max(1, static_cast<int>(std::thread::hardware_concurrency())));
  const auto share = [&](int first) {
    for (int i = first; i < count; i += workers) work(i);
  };
  std::vector<std::future<void>> others;
  // If std::async can't start a thread, this thread does the work when it calls get().
  for (int worker = 1; worker < workers; ++worker) others.push_back(std::async(share, worker));
  share(0);
  for (std::future<void>& other : others) other.get();
}

}  // namespace talvora
