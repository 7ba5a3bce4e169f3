#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/scene/Ref.hpp"

namespace talvora {

class Object;
class World;
class TypeData;
class Value;

// What an object does. Derive from it, override the hooks that are needed and leave them public: only
// overridden ones are called. Errors thrown by a hook are logged, and the frame goes on.
class Component : public Tracked {
 public:
  // For components that act on inactive objects too: when the component has its object and fields.
  virtual void onAttached() {}
  // A field was set by its name: by a template that is being read, or by an animation.
  virtual void onFieldSet() {}
  // Once: inside add or clone, or at the object's first activation.
  virtual void onCreated() {}
  // Once, before the first update.
  virtual void onStart() {}
  // Each time that the component begins or ceases to be enabled on an object active in its hierarchy.
  virtual void onEnabled() {}
  virtual void onDisabled() {}
  virtual void onFixedStep() {}
  virtual void onUpdate() {}
  virtual void onLateUpdate() {}
  // Once, if it was created.
  virtual void onDestroyed() {}

  // Asked before one of its operations is called by name; one that is refused is dropped without a word.
  virtual bool acceptsCall(std::string_view /*operation*/) const { return true; }

  // Updates run by ascending order, then by registration: `static constexpr int UpdateOrder = 10;`
  static constexpr int UpdateOrder = 0;

  Object& object() const { return *object_; }
  World& world() const;
  const TypeData& type() const { return *type_; }

  // The component's own switch, apart from its object's.
  bool isEnabled() const { return enabledSelf_; }
  void setEnabled(bool enabled);
  bool isActiveAndEnabled() const { return enabledNow_; }

  // The component goes at the end of this frame.
  void destroy();

 private:
  friend class Object;
  friend class World;
  template <class T>
  friend class Enabled;

  // The lists of World and, for the systems of the engine, one of its own kind: see Enabled.
  enum class Listing { FixedSteps, Updates, LateUpdates, OwnKind };

  void refreshEnabled();

  Object* object_ = nullptr;
  const TypeData* type_ = nullptr;
  std::array<std::uint32_t, 4> places_{};  // in those lists
  bool enabledSelf_ = true;
  bool enabledNow_ = false;
  bool created_ = false;
  bool started_ = false;
  bool destroyed_ = false;
  bool ending_ = false;  // being destroyed: no hook can enable it again
};

}  // namespace talvora
