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

// Adds behaviour to an object. Derive from this class and override the hooks that you need. Exceptions that a hook
// throws are logged.
class Component : public Tracked {
 public:
  // Called as soon as the component has its object and fields, even on an inactive object.
  virtual void onAttached() {}
  // Called after a template or an animation has set a field.
  virtual void onFieldSet() {}
  // Called once, when the component is added or cloned or, on an inactive object, when the object is first activated.
  virtual void onCreated() {}
  // Called once, before the first update.
  virtual void onStart() {}
  // Called when isActiveAndEnabled() changes.
  virtual void onEnabled() {}
  virtual void onDisabled() {}
  virtual void onFixedStep() {}
  virtual void onUpdate() {}
  virtual void onLateUpdate() {}
  // Called once, if onCreated was called.
  virtual void onDestroyed() {}

  // Called before one of the operations is called by name, for example by a button. Return false to ignore the call.
  virtual bool acceptsCall(std::string_view /*operation*/) const { return true; }

  // Components with a lower number are updated first. To change it: `static constexpr int UpdateOrder = 10;`
  static constexpr int UpdateOrder = 0;

  Object& object() const { return *object_; }
  World& world() const;
  const TypeData& type() const { return *type_; }

  // The component's own switch. isActiveAndEnabled() is also false while the object is inactive.
  bool isEnabled() const { return enabledSelf_; }
  void setEnabled(bool enabled);
  bool isActiveAndEnabled() const { return enabledNow_; }

  // Destroys the component at the end of the frame.
  void destroy();

 private:
  friend class Object;
  friend class World;
  template <class T>
  friend class Enabled;

  // An enabled component can be in four lists: three of World, and one for its own type (see Enabled).
  enum class Listing { FixedSteps, Updates, LateUpdates, OwnKind };

  void refreshEnabled();

  Object* object_ = nullptr;
  const TypeData* type_ = nullptr;
  std::array<std::uint32_t, 4> indices_{};  // the component's index in each list
  bool enabledSelf_ = true;
  bool enabledNow_ = false;
  bool created_ = false;
  bool started_ = false;
  bool destroyed_ = false;
  bool ending_ = false;  // being destroyed: hooks can't enable it again
};

}  // namespace talvora
