/*
 * Keeps a list of functions that are due at a later game time and runs them from step(). Both
 * forms of call() append an entry with its due time. The list is unsorted, so step() searches for
 * the earliest entry before each run. Entries hold their owner as a handle, which cancelling
 * compares and step() uses to drop the calls of destroyed owners.
 */
#include "engine/flow/DelayedCalls.hpp"

#include <algorithm>

#include "engine/base/ExtractIf.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

void DelayedCalls::call(const Tracked& owner, Action<> action, float seconds, float every) {
  calls_.push_back({owner.handle(), {}, std::move(action), world_.time().now + seconds, every});
}

void DelayedCalls::call(Component& owner, std::string operation, float seconds, float every) {
  // The name is looked up now, so an unknown one is logged here and nothing is queued.
  const OperationData* found = owner.type().operation(operation);
  if (!found) {
    Log::error(owner.type().name, " has no operation ", operation, " to be called later");
    return;
  }
  Action<> action(owner, [&owner, found] { found->invoke(owner, {}); });
  calls_.push_back({owner.handle(), std::move(operation), std::move(action), world_.time().now + seconds, every});
}

void DelayedCalls::cancel(const Tracked& owner, std::string_view operation) {
  const auto cancelled =
      extractIf(calls_, [&](const Call& call) { return call.owner == owner.handle() && call.operation == operation; });
}

void DelayedCalls::cancelAll(const Tracked& owner) {
  const auto cancelled = extractIf(calls_, [&](const Call& call) { return call.owner == owner.handle(); });
}

bool DelayedCalls::isPending(const Tracked& owner, std::string_view operation) const {
  return std::any_of(calls_.begin(), calls_.end(),
                     [&](const Call& call) { return call.owner == owner.handle() && call.operation == operation; });
}

void DelayedCalls::step() {
  const double now = world_.time().now;
  extractIf(calls_, [](const Call& call) { return !call.owner.alive(); }).clear();
  // Runs one call at a time, the earliest first, because each may add or cancel others.
  for (std::size_t left = calls_.size(); left > 0; --left) {
    const auto next =
        std::min_element(calls_.begin(), calls_.end(), [](const Call& a, const Call& b) { return a.at < b.at; });
    if (next == calls_.end() || next->at > now) return;
    // Copies are needed, because the entry may be erased below and the action may add calls, which
    // can move the list's elements.
    const Action<> action = next->action;
    const Handle owner = next->owner;
    // A late repeat skips most missed runs: due at 10, every 1 and now 15 gives max(11, 14) = 14.
    if (next->every > 0)
      next->at = std::max(next->at + next->every, now - next->every);
    else
      calls_.erase(next);
    // The action of an earlier call in this step may have destroyed the owner.
    if (owner.alive()) runGuarded("delayed call", [&] { action(); });
  }
}

}  // namespace talvora
