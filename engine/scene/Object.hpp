#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Math.hpp"
#include "engine/scene/Component.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

class Object;

// Computes an object's local position if the object doesn't store it itself. Implemented by UI rectangles.
class Placement {
 public:
  virtual ~Placement() = default;
  virtual Vec3 localPosition() const = 0;
  virtual void setLocalPosition(Vec3 position) = 0;
  // The area in which the object's children are laid out, relative to the object's origin.
  virtual Rect area() const = 0;
  // Called when the object or an ancestor has moved. Not called again until the object's matrix has been read.
  virtual void onMoved() = 0;
  // Called before and after the object's parent or sibling index changes.
  virtual void onReordered() = 0;
};

// A node of the scene, with a name, a position, children and components. Create it with World::create or World::clone.
class Object final : public Tracked {
 public:
  ~Object() override;

  std::string name;
  std::string tag;
  int layer = 0;  // see Layers
  void setLayerRecursively(int number);

  World& world() const { return world_; }

  // isActiveSelf() is the object's own switch. isActive() is only true if all ancestors are active, too.
  void setActive(bool active);
  bool isActiveSelf() const { return activeSelf_; }
  bool isActive() const { return activeInHierarchy_; }

  // Destroys the object, its children and all their components at the end of the frame.
  void destroy();
  bool isDestroyed() const { return destroyed_; }

  // Keeps the object's position, rotation and scale in the world or, if keepWorldPlacement is false, relative to the
  // parent.
  void setParent(Object* parent, bool keepWorldPlacement = true);
  Object* parent() const { return parent_; }
  const std::vector<Object*>& children() const { return children_; }
  void setSiblingIndex(int index);               // 0 is the first; an index that is too large means last
  bool isChildOf(const Object& ancestor) const;  // also true for the object itself

  // Returns a child by name, or a descendant by path ("Panel/Title"). Null if not found.
  Object* child(std::string_view path) const;
  Object* descendant(std::string_view name, bool includeInactive = true) const;

  Vec3 localPosition() const { return placement_ ? placement_->localPosition() : position_; }
  const Quat& localRotation() const { return rotation_; }
  const Vec3& localScale() const { return scale_; }
  void setLocalPosition(Vec3 position);
  void setLocalRotation(const Quat& rotation);
  void setLocalScale(Vec3 scale);

  Vec3 position() const { return Vec3(worldMatrix()[3]); }
  Quat rotation() const;
  Vec3 scale() const;  // inexact if an ancestor has different scales on its axes and the object is rotated
  void setPosition(Vec3 position);
  void setRotation(const Quat& rotation);
  Vec3 forward() const { return rotation() * Forward; }
  Vec3 right() const { return rotation() * Right; }
  Vec3 up() const { return rotation() * Up; }
  const Mat4& worldMatrix() const;
  Vec3 toWorld(Vec3 localPoint) const { return Vec3(worldMatrix() * Vec4(localPoint, 1)); }
  // If the scale of an axis is 0, returns the coordinate of `fallback` for that axis.
  Vec3 toLocal(Vec3 worldPoint, Vec3 fallback = Vec3(0)) const;
  // Increases when the object or an ancestor moves. The next move is only counted after a call of worldMatrix().
  std::uint32_t placementVersion() const { return placementVersion_; }
  void setPlacement(Placement* placement);
  const Placement* placement() const { return placement_; }
  void invalidatePlacement();

  template <class T, class... Arguments>
  T& add(Arguments&&... arguments) {
    std::unique_ptr<Component> component(new T(std::forward<Arguments>(arguments)...));
    T& added = static_cast<T&>(*component);
    attach(std::move(component), TypeTable::add<T>());
    return added;
  }
  Component& add(const TypeData& type);

  // Returns the first component of a type, which may be a base class or an interface. Null if there is none.
  template <class T>
  T* get() const {
    for (const auto& component : components_) {
      if (auto* found = dynamic_cast<T*>(component.get()); found && !component->destroyed_) return found;
    }
    return nullptr;
  }
  template <class T>
  T& getOrAdd() {
    T* found = get<T>();
    return found ? *found : add<T>();
  }
  // Searches this object, then its ancestors.
  template <class T>
  T* getInParents() const {
    for (const Object* object = this; object; object = object->parent_) {
      if (T* found = object->get<T>()) return found;
    }
    return nullptr;
  }
  // Searches this object and its descendants, in hierarchy order.
  template <class T>
  std::vector<T*> getAllInChildren(bool includeInactive = false) const {
    std::vector<T*> found;
    collect(found, includeInactive);
    return found;
  }
  template <class T>
  T* getInChildren(bool includeInactive = false) const {
    if (!includeInactive && !activeInHierarchy_) return nullptr;
    if (T* found = get<T>()) return found;
    for (const Object* child : children_) {
      if (T* found = child->getInChildren<T>(includeInactive)) return found;
    }
    return nullptr;
  }
  const std::vector<std::unique_ptr<Component>>& components() const { return components_; }

  // These call an operation by name on all components that have it, except on inactive objects. send() searches this
  // object, sendUpwards() also its ancestors, broadcast() also its descendants. They return false and log a warning if
  // there is no such component.
  bool send(std::string_view operation, const Value& argument = {});
  bool sendUpwards(std::string_view operation, const Value& argument = {});
  bool broadcast(std::string_view operation, const Value& argument = {});

  // Returns the required references that aren't set, on this object and its descendants, such as "UIShop.TextGold".
  std::vector<std::string> unboundFields() const;

  // Counts how many times the object has been deactivated, by itself or with an ancestor.
  std::uint32_t deactivationCount() const { return deactivations_; }
  // Makes World::deactivated report this object.
  void watchDeactivation() { watched_ = true; }

 private:
  friend class World;
  friend class Template;
  friend class Component;

  Object(World& world, std::string objectName) : name(std::move(objectName)), world_(world) {}

  template <class T>
  void collect(std::vector<T*>& found, bool includeInactive) const {
    if (!includeInactive && !activeInHierarchy_) return;
    for (const auto& component : components_) {
      if (auto* matching = dynamic_cast<T*>(component.get()); matching && !component->destroyed_)
        found.push_back(matching);
    }
    for (const Object* child : children_) child->collect(found, includeInactive);
  }
  void attach(std::unique_ptr<Component> component, const TypeData& type);
  void link(Object* parent);
  void unlink();
  std::vector<Object*>& siblings() const;
  void refreshActive();
  bool sendQuietly(std::string_view operation, const Value& argument);

  World& world_;
  Object* parent_ = nullptr;
  std::vector<Object*> children_;
  std::vector<std::unique_ptr<Component>> components_;
  std::vector<Object*>* roots_ = nullptr;  // for a root object, the list that contains it

  Vec3 position_{0};
  Quat rotation_{1, 0, 0, 0};
  Vec3 scale_{1};
  Placement* placement_ = nullptr;
  mutable Mat4 worldMatrix_{1};
  mutable bool matrixDirty_ = true;
  std::uint32_t placementVersion_ = 0;

  std::uint32_t deactivations_ = 0;
  bool activeSelf_ = true;
  bool activeInHierarchy_ = false;
  bool destroyed_ = false;
  bool ending_ = false;  // being destroyed: hooks can't activate it again
  bool watched_ = false;
};

}  // namespace talvora
