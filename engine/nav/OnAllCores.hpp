#pragma once

#include <algorithm>
#include <future>
#include <thread>
#include <vector>

namespace talvora {

// Calls `work` with each number below `count`, several at a time, and returns when all is done.
template <class Work>
void onAllCores(int count, const Work& work) {
  const int workers = std::min(count, std::max(1, static_cast<int>(std::thread::hardware_concurrency())));
  const auto share = [&](int first) {
    for (int i = first; i < count; i += workers) work(i);
  };
  std::vector<std::future<void>> others;
  // Where no thread can be had, `get` does a share itself.
  for (int worker = 1; worker < workers; ++worker) others.push_back(std::async(share, worker));
  share(0);
  for (std::future<void>& other : others) other.get();
}

}  // namespace talvora
