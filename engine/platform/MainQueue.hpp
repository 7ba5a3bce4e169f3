#pragma once

#include <chrono>
#include <cstddef>
#include <functional>
#include <memory>

namespace talvora {

// Functions that any thread can queue. The main thread runs them at the start of each frame.
class MainQueue {
  struct State;

 public:
  using Function = std::function<void()>;

  // Queues functions from any thread. Does nothing once the MainQueue is destroyed.
  class Sender {
   public:
    void post(Function function) const;
    // Skips the function if `owner` no longer exists when it would run.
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

  // Runs the queued functions in order, except for those that are added during the call. Returns their number.
  std::size_t run();
  // Sleeps until a function is queued or the time has passed. Returns true if there are functions to run.
  bool waitFor(std::chrono::milliseconds time) const;

 private:
  std::shared_ptr<State> state_;
};

}  // namespace talvora
