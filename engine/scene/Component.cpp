/*
 * Combines a component's own switch, its object's activity and its destruction flags into one
 * enabled state, and runs hooks and World registration only when that state changes.
 */
#include "engine/scene/Component.hpp"

#include "engine/base/Log.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

World& Component::world() const { return object_->world(); }

void Component::setEnabled(bool enabled) {
  enabledSelf_ = enabled;
  // Before attach() sets object_, only the switch is stored; attach() applies it later.
  if (object_) refreshEnabled();
}

void Component::destroy() {
  if (destroyed_) return;
  destroyed_ = true;
  world().destroyedComponents_.push_back(this);
}

void Component::refreshEnabled() {
  if (!created_ && object_->isActive() && !destroyed_) {
    created_ = true;
    runGuarded(type_->name, [&] { onCreated(); });
  }
  const bool enabled = enabledSelf_ && created_ && !ending_ && object_->isActive();
  if (enabled == enabledNow_) return;
  // Stored before the hooks run, so a nested refresh compares against the new state.
  enabledNow_ = enabled;
  if (enabled) {
    world().registerHooks(*this);
    runGuarded(type_->name, [&] { onEnabled(); });
  } else {
    world().unregisterHooks(*this);
    runGuarded(type_->name, [&] { onDisabled(); });
  }
}

}  // namespace talvora
