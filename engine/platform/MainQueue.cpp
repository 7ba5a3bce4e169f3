/*
 * Passes functions from any thread to the one that calls run(). The queue owns the shared State,
 * and each Sender holds a weak pointer to it, so a Sender may outlive the queue. The mutex guards
 * the list and the closed flag.
 */
#include "engine/platform/MainQueue.hpp"

#include <condition_variable>
#include <mutex>
#include <vector>

#include "engine/base/Log.hpp"

namespace talvora {

struct MainQueue::State {
  std::mutex mutex;
  std::condition_variable added;
  std::vector<Function> functions;
  bool closed = false;
};

MainQueue::MainQueue() : state_(std::make_shared<State>()) {}

MainQueue::~MainQueue() {
  // Destroys the functions on this thread, because a Sender on another thread may still hold the state.
  std::vector<Function> dropped;
  // Declared after `dropped` and therefore released before the functions are destroyed. If
  // destroying one posts again, the mutex is free and post() sees the closed queue.
  const std::lock_guard lock(state_->mutex);
  state_->closed = true;
  dropped.swap(state_->functions);
}

MainQueue::Sender MainQueue::sender() const { return Sender(state_); }

void MainQueue::Sender::post(Function function) const {
  const auto state = state_.lock();
  if (!state) return;
  const std::lock_guard lock(state->mutex);
  // Another Sender's lock() can keep the state alive briefly after the queue is gone.
  if (state->closed) return;
  state->functions.push_back(std::move(function));
  state->added.notify_one();
}

void MainQueue::Sender::post(std::weak_ptr<const void> owner, Function function) const {
  post([owner = std::move(owner), function = std::move(function)] {
    // `held` keeps the owner alive until the function returns.
    if (const auto held = owner.lock()) function();
  });
}

std::size_t MainQueue::run() {
  std::vector<Function> functions;
  {
    const std::lock_guard lock(state_->mutex);
    // Taking the whole list frees the mutex while the functions run, so they can post without a
    // deadlock; what they add waits for the next run().
    functions.swap(state_->functions);
  }
  for (const Function& function : functions) runGuarded("main queue", function);
  return functions.size();
}

bool MainQueue::waitFor(std::chrono::milliseconds time) const {
  std::unique_lock lock(state_->mutex);
  // The condition is checked before sleeping, so functions that are already queued end the wait at
  // once.
  return state_->added.wait_for(lock, time, [this] { return !state_->functions.empty(); });
}

}  // namespace talvora
