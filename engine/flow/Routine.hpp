#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "engine/scene/Component.hpp"

namespace talvora {

class Routine;
class Routines;
class World;

// What a routine waits for, as in co_await nextFrame().
struct Wait {
  enum class Kind { NextFrame, Seconds, EndOfFrame };
  Kind kind;
  float seconds = 0;
};
inline Wait nextFrame() { return {Wait::Kind::NextFrame}; }
// Waits in game time, which may run slower than real time.
inline Wait forSeconds(float seconds) { return {Wait::Kind::Seconds, seconds}; }
inline Wait endOfFrame() { return {Wait::Kind::EndOfFrame}; }

// Refers to a running routine. Destroying the handle doesn't stop the routine.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool running() const;
  // If a routine stops itself, it still runs until its next co_await.
  void stop();

 private:
  friend class Routines;
  friend class Routine;
  struct State;
  explicit RoutineHandle(std::shared_ptr<State> state) : state_(std::move(state)) {}
  std::shared_ptr<State> state_;
};

// A coroutine of a component that runs over several frames:
//   Routine Cart::Drive(Vec3 goal) { while (!arrived(goal)) co_await nextFrame(); }
//   start(*this, Drive(goal));
// start() runs the routine up to its first co_await. The routine stops when its object is deactivated or destroyed. It
// can await another routine, a RoutineHandle, or anything else that has a function running(), such as an HTTP call.
// Awaiting a Future returns its value.
//
// Pass parameters by value. Never write a routine as a lambda with captures, because the captures would be destroyed
// before the routine ends.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Frame = std::coroutine_handle<promise_type>;

  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, nullptr)) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (frame_) frame_.destroy();
  }

  RoutineHandle startOn(Component& owner) &&;

 private:
  friend struct promise_type;
  friend class Routines;
  friend class RoutineHandle;
  explicit Routine(Frame frame) : frame_(frame) {}
  Frame frame_;
};

struct Routine::promise_type {
  RoutineHandle::State* state = nullptr;
  std::exception_ptr error;

  Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  std::suspend_always final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception() { error = std::current_exception(); }

  struct Pause {
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame) const noexcept {}
    void await_resume() const noexcept {}
  };
  Pause await_transform(Wait wait);

  struct Inner {
    Routine routine;
    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame outer);
    void await_resume() const;
  };
  Inner await_transform(Routine routine) { return {std::move(routine)}; }

  // Waits while `work` is running. A reference is enough, because `work` lives until the co_await expression ends.
  template <class Work>
  struct Until {
    const Work& work;
    bool await_ready() const { return !work.running(); }
    void await_suspend(Frame outer) const {
      outer.promise().waitWhile(&work,
                                [](const void* awaited) { return static_cast<const Work*>(awaited)->running(); });
    }
    auto await_resume() const {
      if constexpr (requires { work.value(); }) return work.value();
    }
  };
  template <class Work>
    requires requires(const Work& work) { work.running(); }
  Until<Work> await_transform(const Work& work) {
    return {work};
  }

  void waitWhile(const void* work, bool (*running)(const void*));
};

inline RoutineHandle start(Component& owner, Routine routine) { return std::move(routine).startOn(owner); }
void stopRoutines(Component& owner);

// The world's running routines.
class Routines {
 public:
  explicit Routines(World& world);
  ~Routines();

  RoutineHandle start(Component& owner, Routine routine);
  void stopAll(const Component& owner);
  std::size_t count() const { return running_.size(); }

  void step();  // continues routines, except for those that wait for the end of the frame
  void stepEndOfFrame();

 private:
  using State = RoutineHandle::State;
  void stopAllOn(Object& object);
  void run(State& state);
  template <class Ready>
  void resumeIf(Ready ready);

  World& world_;
  std::vector<std::shared_ptr<State>> running_;
};

}  // namespace talvora
