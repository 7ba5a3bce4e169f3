#pragma once

#include <chrono>
#include <cstddef>
#include <functional>
#include <memory>

namespace talvora {

// Functions queued from any thread, run by the main thread at the start of a frame.
class MainQueue {
  struct State;

 public:
  using Function = std::function<void()>;

  // What other threads keep: it may outlive the queue, and then drops what it is given.
  class Sender {
   public:
    void post(Function function) const;
    // The function is dropped if `owner` is gone when its turn comes.
    void post(std::weak_ptr<const void> owner, Function function) const;

   private:
    friend class MainQueue;
    explicit Sender(std::weak_ptr<State> state) : state_(std::move(state)) {}
    std::weak_ptr<State> state_;
  };

  MainQueue();
  ~MainQueue();
  MainQueue(const MainQueue&) = delete;
  MainQueue& operator=(const MainQueue&) = delete;

  Sender sender() const;

  // Runs what was queued before the call, in order; what is queued meanwhile waits for the next frame.
  std::size_t run();
  // Sleeps until something is queued or the time is over; tells whether there is something to run.
  bool waitFor(std::chrono::milliseconds time) const;

 private:
  std::shared_ptr<State> state_;
};

}  // namespace talvora
