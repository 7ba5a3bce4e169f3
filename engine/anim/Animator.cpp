/*
 * Plays the states of a controller on its object. A step normally moves the current clip forward,
 * sends its events, runs the behaviours, looks for a transition and then applies the curves, with
 * a second slot in use while two states blend. set and play store values and requests for the next
 * step. A new controller or a deactivation is picked up lazily by prepare. Callbacks may change
 * the animator in the middle of a step, so the step asks isInterrupted after them and gives up the
 * rest.
 */
#include "engine/anim/Animator.hpp"

#include <cmath>

#include "engine/anim/CurveBinding.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Describe(TypeInfo<Animator>& type) {
  type.field("speed", &Animator::speed).field("controller", &Animator::controller_);
}

void Animator::onAttached() { deactivations_ = object().deactivationCount(); }
void Animator::onEnabled() { world().service<Enabled<Animator>>().add(*this); }
void Animator::onDisabled() { world().service<Enabled<Animator>>().remove(*this); }

// Sets up a new controller, and resets the animator if its object was deactivated. Call before using the animator's
// state.
void Animator::prepare() {
  if (prepared_ != controller_) {
    setUpController();
  } else if (deactivations_ != object().deactivationCount()) {
    reset();
  }
}

void Animator::setUpController() {
  // Kept until the next step instead of destroyed, because one of these behaviours may be running
  // right now and have caused this call.
  std::move(behaviours_.begin(), behaviours_.end(), std::back_inserter(retired_));
  behaviours_.clear();
  bindings_.clear();
  prepared_ = controller_;
  speedParameter_ = -1;
  reset();
  if (!controller_) return;
  if (hasParameter("Speed", ParameterKind::Float)) speedParameter_ = controller_->parameterIndex("Speed");
  const auto& states = controller_->states();
  for (std::size_t i = 0; i < states.size(); ++i) {
    for (const auto& make : states[i].behaviours) behaviours_.push_back({static_cast<int>(i), make()});
  }
}

void Animator::reset() {
  deactivations_ = object().deactivationCount();
  values_.clear();
  if (controller_) {
    for (const AnimatorParameter& parameter : controller_->parameters()) values_.push_back(parameter.initial);
  }
  current_ = next_ = {};
  // The first state is the starting one: the next step enters it unless play asks for another.
  requestedState_ = 0;
  requestedTime_ = 0;
  // Also tells a running step, through isInterrupted, that its state is gone.
  started_ = false;
}

bool Animator::isInitialized() {
  prepare();
  return started_;
}

void Animator::set(NameHash parameter, float value) {
  prepare();
  const int index = controller_ ? controller_->parameterIndex(parameter) : -1;
  if (index >= 0) values_[index] = value;
}

float Animator::get(NameHash parameter) {
  prepare();
  const int index = controller_ ? controller_->parameterIndex(parameter) : -1;
  return index >= 0 ? values_[index] : 0;
}

bool Animator::hasParameter(NameHash parameter, ParameterKind kind) const {
  const int index = controller_ ? controller_->parameterIndex(parameter) : -1;
  return index >= 0 && controller_->parameters()[index].kind == kind;
}

void Animator::play(NameHash state, float normalizedTime) {
  prepare();
  const int index = controller_ ? controller_->stateIndex(state) : -1;
  if (index < 0) {
    Log::warning("the animator of \"", object().name, "\" has no state with the requested name");
    return;
  }
  // Takes effect in the next step, and a later call before then replaces it.
  requestedState_ = index;
  requestedTime_ = normalizedTime;
}

StateInfo Animator::info(const Playing& playing) const {
  if (playing.state < 0) return {};
  const ControllerState& state = controller_->states()[playing.state];
  // The time is not wrapped: 5 seconds into a looping clip of 2 seconds gives 2.5.
  return {state.shortHash, state.fullHash, static_cast<float>(playing.time / state.clip->length), state.clip->length,
          state.clip->loop};
}

StateInfo Animator::currentState() {
  prepare();
  return info(current_);
}

StateInfo Animator::nextState() {
  prepare();
  return info(next_);
}

bool Animator::isInTransition() {
  prepare();
  return next_.state >= 0;
}

void Animator::step(float seconds) {
  retired_.clear();
  prepare();
  if (!controller_ || controller_->states().empty()) return;
  const ControllerPtr held = controller_;  // keeps the controller alive if a callback replaces it

  if (requestedState_ >= 0) {
    const int state = std::exchange(requestedState_, -1);
    // Nothing is exited on the first step. started_ must be true before enterState, as the
    // behaviours there run only while isInterrupted is false.
    if (std::exchange(started_, true)) {
      exitState(std::exchange(next_, {}));
      exitState(current_);
      if (isInterrupted()) return;
    }
    enterState(current_, state, requestedTime_ * held->states()[state].clip->length);
  } else {
    const float rate = speed * (speedParameter_ >= 0 ? values_[speedParameter_] : 1);
    const double passed = std::isfinite(rate) ? double{seconds} * rate : seconds;  // an infinite speed counts as 1
    advance(current_, passed);
    if (isInterrupted()) return;
    if (next_.state >= 0) {
      blendTime_ += static_cast<float>(passed);
      advance(next_, passed);
    }
  }
  if (isInterrupted()) return;
  if (next_.state >= 0 && blendTime_ >= blendLength_) {
    // The next state moves into current_ and next_ is emptied before the old state's exit
    // callbacks run, so they see the finished change.
    exitState(std::exchange(current_, std::exchange(next_, {})));
    if (isInterrupted()) return;
  }
  // Look for a transition even if one has just ended. Otherwise, a state that is left immediately would be visible for
  // a frame.
  if (next_.state < 0) startTransition();
  if (isInterrupted()) return;
  applyCurves(current_, 1);
  // The next state is laid over the current one by its share of the blend, 0.25 after 0.1 of 0.4
  // seconds. blendLength_ is above 0 here, since next_ is only filled for transitions with a
  // duration.
  if (next_.state >= 0 && !isInterrupted()) applyCurves(next_, blendTime_ / blendLength_);
}

// True if a callback has deactivated the object or changed the controller. The rest of the step must then be skipped.
bool Animator::isInterrupted() const {
  // A callback that calls set or get after a deactivation lets prepare reset the animator, after
  // which the counts match again. Then only started_ still shows it.
  return !started_ || deactivations_ != object().deactivationCount() || prepared_ != controller_;
}

void Animator::advance(Playing& playing, double seconds) {
  const ControllerState& state = controller_->states()[playing.state];
  const Clip& clip = *state.clip;
  // The time before the step is kept for the exit times in tryTransition.
  const double from = playing.before = playing.time;
  const double to = playing.time += seconds * state.speed;
  if (!clip.events.empty() && to > from) {
    // If the clip has looped several times since the last step, only sends the events of the last loop.
    const double start = clip.loop ? std::max(from, to - clip.length) : from;
    // An event exactly at the start was sent by the step before, except when the state has just
    // been entered.
    const bool entering = std::exchange(playing.entering, false) && start == from;
    const auto sendEvents = [&](double pass) {
      for (const AnimationEvent& event : clip.events) {
        const double at = pass + event.time;
        if (at > to || at < start || (at == start && !entering)) continue;
        object().send(event.operation, event.text);
        if (isInterrupted()) return false;
      }
      return true;
    };
    // With a looping clip of 2 seconds, going from 1.5 to 2.5 gives pass 2. The events after 1.5
    // are sent for the pass from 0, the behaviours run at 2, and the events up to 0.5 follow for
    // the new pass.
    const double pass = clip.loop ? std::floor(to / clip.length) * clip.length : 0;  // start of the current loop
    // If a loop ends in this step, the behaviours run before the events of the next loop.
    if (pass > start && !(sendEvents(pass - clip.length) && stepBehaviours({playing.state, pass}))) return;
    if (!sendEvents(pass)) return;
  }
  stepBehaviours(playing);
}

// Runs the state's behaviours. Returns false if one of them has deactivated the object or changed the controller.
bool Animator::stepBehaviours(Playing now) {
  for (std::size_t i = 0; i < behaviours_.size(); ++i) {
    if (behaviours_[i].state != now.state) continue;
    runGuarded("animation state", [&] { behaviours_[i].behaviour->onStateStep(*this, info(now)); });
    if (isInterrupted()) return false;
  }
  return true;
}

void Animator::startTransition() {
  const Transition* taken = nullptr;
  for (const Transition& transition : controller_->transitionsFromAnyState()) {
    // A transition from any state is skipped while its target is current, as it would otherwise
    // restart that state for as long as its conditions hold. Trying ends at the first success
    // because tryTransition uses up triggers.
    if (transition.target != current_.state && tryTransition(transition)) {
      taken = &transition;
      break;
    }
  }
  if (!taken) {
    for (const Transition& transition : controller_->states()[current_.state].transitions) {
      if (tryTransition(transition)) {
        taken = &transition;
        break;
      }
    }
  }
  if (!taken) return;
  if (taken->duration > 0) {
    blendTime_ = 0;
    blendLength_ = taken->duration;
    // The current state is not exited yet; step does that once the blend is over.
    enterState(next_, taken->target, 0);
    return;
  }
  exitState(current_);
  if (!isInterrupted()) enterState(current_, taken->target, 0);
}

bool Animator::tryTransition(const Transition& transition) {
  for (const Condition& condition : transition.conditions) {
    const float value = values_[condition.parameter];
    const bool holds = condition.comparison == Comparison::Equal      ? value == condition.value
                       : condition.comparison == Comparison::NotEqual ? value != condition.value
                       : condition.comparison == Comparison::Greater  ? value > condition.value
                                                                      : value < condition.value;
    if (!holds) return false;
  }
  if (transition.exitTime) {
    const Clip& clip = *controller_->states()[current_.state].clip;
    const double now = current_.time / clip.length - *transition.exitTime;
    const double before = current_.before / clip.length - *transition.exitTime;
    // A looping clip passes its exit time once per loop. With exit time 0.75, going from 1.7 to
    // 1.8 gives 0.95 and 1.05 and passes, while 1.8 to 1.9 stays above the same whole number and
    // doesn't.
    if (now < 0 || (clip.loop && before >= 0 && std::floor(now) == std::floor(before))) return false;
  }
  // Triggers are used up only when everything else holds, so a transition that fails leaves them
  // set for others.
  for (const Condition& condition : transition.conditions) {
    if (controller_->parameters()[condition.parameter].kind == ParameterKind::Trigger) values_[condition.parameter] = 0;
  }
  return true;
}

void Animator::enterState(Playing& slot, int state, double time) {
  slot = {state, time, time, true};
  // A copy, since a callback may reset the slot.
  const Playing entered = slot;
  const ClipPtr& clip = controller_->states()[state].clip;
  const auto bound = [&](const CurveBinding& binding) { return binding.state() == state; };
  // Bindings are made on the first entry and reused until the controller changes.
  if (!clip->curves.empty() && std::none_of(bindings_.begin(), bindings_.end(), bound)) {
    for (const ClipCurve& curve : clip->curves) bindings_.emplace_back(object(), state, clip, curve);
  }
  for (std::size_t i = 0; i < behaviours_.size() && !isInterrupted(); ++i) {
    if (behaviours_[i].state != state) continue;
    runGuarded("animation state", [&] { behaviours_[i].behaviour->onStateEnter(*this, info(entered)); });
  }
}

void Animator::exitState(Playing playing) {
  for (std::size_t i = 0; i < behaviours_.size() && !isInterrupted(); ++i) {
    if (behaviours_[i].state != playing.state) continue;
    runGuarded("animation state", [&] { behaviours_[i].behaviour->onStateExit(*this, info(playing)); });
  }
}

void Animator::applyCurves(const Playing& playing, float weight) {
  if (bindings_.empty()) return;
  const Clip& clip = *controller_->states()[playing.state].clip;
  // A clip that doesn't loop holds its last moment.
  const double time = clip.loop ? std::fmod(playing.time, clip.length) : std::min<double>(playing.time, clip.length);
  // playing refers to a slot that a curve may cause to be reset, so the state is read before the
  // loop.
  const int state = playing.state;
  for (std::size_t i = 0; i < bindings_.size() && !isInterrupted(); ++i) {  // a curve may deactivate the object
    if (bindings_[i].state() == state) bindings_[i].apply(static_cast<float>(time), weight);
  }
}

void stepAnimators(World& world, float seconds) {
  world.service<Enabled<Animator>>().each(
      [seconds](Animator& animator) { runGuarded("animator", [&] { animator.step(seconds); }); });
}

REGISTER_COMPONENT(Animator);

}  // namespace talvora
