/*
 * Runs coroutines over many frames by keeping a stack of suspended frames for each started
 * routine. start() runs the first stretch at once; afterwards step() and stepEndOfFrame() pick the
 * routines whose wait is over and hand them to run(). A co_await that suspends either records a
 * wait in the shared State or pushes a nested routine onto the stack, and run() tells the two
 * apart by the stack's depth.
 */
#include "engine/flow/Routine.hpp"

#include "engine/base/Log.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

struct RoutineHandle::State {
  explicit State(Routine started) : routine(std::move(started)) {}

  std::optional<Routine> routine;     // empty after it has ended
  std::vector<Routine::Frame> stack;  // the routine and the nested routines that it awaits; the last one is running
  Ref<Component> owner;
  Wait wait{Wait::Kind::NextFrame};
  std::uint64_t frame = 0;  // number of the frame in which the wait started
  double wakeAt = 0;
  const void* work = nullptr;  // the object that the routine awaits, or null
  bool (*isRunning)(const void*) = nullptr;
  const World* world = nullptr;
  bool isResuming = false;
  bool stopped = false;

  void waitFor(Wait next) {
    wait = next;
    frame = world->time().frame;
    wakeAt = world->time().now + next.seconds;
  }
  // A coroutine can't be destroyed while it executes, so during run() this only sets the flag, and
  // run() calls end() again once the routine has suspended. Destroying the outer frame also
  // destroys the nested ones, which live in its co_await expressions.
  void end() {
    stopped = true;
    if (isResuming) return;
    stack.clear();
    routine.reset();
  }
};

bool RoutineHandle::running() const { return state_ && !state_->stopped; }
void RoutineHandle::stop() {
  if (running()) state_->end();
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Wait wait) {
  state->waitFor(wait);
  return {};
}

void Routine::promise_type::Inner::await_suspend(Frame outer) {
  RoutineHandle::State* shared = outer.promise().state;
  // Nested routines share one State, so a wait started at any depth suspends the whole stack.
  routine.frame_.promise().state = shared;
  shared->stack.push_back(routine.frame_);
}

// Runs when the nested routine has ended. Its exception continues in the routine that awaited it,
// which can catch it.
void Routine::promise_type::Inner::await_resume() const {
  if (const std::exception_ptr thrown = routine.frame_.promise().error) std::rethrow_exception(thrown);
}

void Routine::promise_type::waitWhile(const void* work, bool (*running)(const void*)) {
  state->waitFor(nextFrame());
  state->work = work;
  state->isRunning = running;
}

RoutineHandle Routine::startOn(Component& owner) && {
  return owner.world().service<Routines>().start(owner, std::move(*this));
}

void stopRoutines(Component& owner) { owner.world().service<Routines>().stopAll(owner); }

Routines::Routines(World& world) : world_(world) {
  world.deactivated.Add({NoOwner, [this](Object& object) { stopAllOn(object); }});
  world.componentDestroyed.Add({NoOwner, [this](const Component& component) { stopAll(component); }});
}

Routines::~Routines() {
  for (const auto& state : running_) state->end();
}

RoutineHandle Routines::start(Component& owner, Routine routine) {
  if (!owner.object().isActive()) {
    Log::warning("a routine was not started, because \"", owner.object().name, "\" is inactive");
    return {};
  }
  auto state = std::make_shared<State>(std::move(routine));
  state->owner = owner;
  state->world = &world_;
  state->stack.push_back(state->routine->frame_);
  state->stack.back().promise().state = state.get();
  owner.object().watchDeactivation();
  // Added before the first run, so that stopping the owner's routines during that run already
  // finds this one.
  running_.push_back(state);
  run(*state);
  return RoutineHandle(state);
}

// Resumes the innermost routine. If it ends, immediately resumes the routine that awaited it.
void Routines::run(State& state) {
  state.isResuming = true;
  std::exception_ptr error;
  while (!state.stack.empty() && !state.stopped) {
    const std::size_t depth = state.stack.size();
    const Routine::Frame frame = state.stack.back();
    frame.resume();
    if (frame.done()) {
      state.stack.pop_back();
      if (state.stack.empty()) error = frame.promise().error;
    } else if (state.stack.size() == depth) {
      // An unchanged depth means that the routine waits. If the depth grew from 1 to 2, the loop
      // goes on and starts the nested routine.
      break;
    }
  }
  state.isResuming = false;
  if (state.stack.empty() || state.stopped) state.end();
  if (error) runGuarded("routine", [&] { std::rethrow_exception(error); });
}

template <class Ready>
void Routines::resumeIf(Ready ready) {
  const std::size_t count = running_.size();  // skips routines that are started during the loop
  for (std::size_t i = 0; i < count; ++i) {
    // Accessed by index and copied, because a resumed routine may start others, which can
    // reallocate running_.
    const std::shared_ptr<State> state = running_[i];
    if (state->stopped || state->isResuming) continue;
    if (!state->owner) {
      state->end();
    } else if (ready(*state)) {
      // The awaited object may vanish as soon as the routine continues, and waitFor() doesn't
      // reset the pointer, so a later plain wait would still poll it.
      state->work = nullptr;
      run(*state);
    }
  }
  std::erase_if(running_, [](const auto& state) { return state->stopped && !state->isResuming; });
}

void Routines::step() {
  const Time& time = world_.time();
  resumeIf([&](const State& state) {
    // A wait that began in frame 7 is first checked in frame 8, so even forSeconds(0) lasts until
    // the next frame.
    if (state.wait.kind == Wait::Kind::EndOfFrame || state.frame == time.frame) return false;
    if (state.work) return !state.isRunning(state.work);
    return state.wait.kind == Wait::Kind::NextFrame || !(time.now < state.wakeAt);
  });
}

void Routines::stepEndOfFrame() {
  resumeIf([](const State& state) { return state.wait.kind == Wait::Kind::EndOfFrame; });
}

void Routines::stopAll(const Component& owner) {
  // Iterates over a copy, because destroying a frame runs the destructors of its locals, which may
  // start routines.
  const auto running = running_;
  for (const auto& state : running) {
    if (state->owner == &owner) state->end();
  }
}

void Routines::stopAllOn(Object& object) {
  const auto running = running_;
  for (const auto& state : running) {
    if (state->owner && &state->owner->object() == &object) state->end();
  }
}

}  // namespace talvora
