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

// Decides an object's local position in place of the stored one: UI rectangles place themselves by it.
class Placement {
 public:
  virtual ~Placement() = default;
  virtual Vec3 localPosition() const = 0;
  virtual void setLocalPosition(Vec3 position) = 0;
  // Around the object's origin: where its children place themselves.
  virtual Rect area() const = 0;
  // The object or one above it has moved since its matrix was last asked for.
  virtual void onMoved() = 0;
  // The object is about to leave its parent or its place among the children, or has come to a new one.
  virtual void onReordered() = 0;
};

// A named place in the world with children and components. Made by World::create and World::clone.
class Object final : public Tracked {
 public:
  ~Object() override;

  std::string name;
  std::string tag;
  int layer = 0;  // see Layers
  void setLayerRecursively(int number);

  World& world() const { return world_; }

  // The object's own switch, and whether all of its ancestors are on as well.
  void setActive(bool active);
  bool isActiveSelf() const { return activeSelf_; }
  bool isActive() const { return activeInHierarchy_; }

  // The object, its children and all components go at the end of this frame.
  void destroy();
  bool isDestroyed() const { return destroyed_; }

  // Takes effect at once. The place in the world stays unless keepWorldPlacement is false.
  void setParent(Object* parent, bool keepWorldPlacement = true);
  Object* parent() const { return parent_; }
  const std::vector<Object*>& children() const { return children_; }
  void setSiblingIndex(int index);               // from 0; beyond the end means last
  bool isChildOf(const Object& ancestor) const;  // of itself as well

  // A direct child by name, or a descendant by path ("Panel/Title").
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
  Vec3 scale() const;  // exact as long as no turned object is scaled unevenly
  void setPosition(Vec3 position);
  void setRotation(const Quat& rotation);
  Vec3 forward() const { return rotation() * Forward; }
  Vec3 right() const { return rotation() * Right; }
  Vec3 up() const { return rotation() * Up; }
  const Mat4& worldMatrix() const;
  Vec3 toWorld(Vec3 localPoint) const { return Vec3(worldMatrix() * Vec4(localPoint, 1)); }
  // On an axis on which the object has no size, every point is `otherwise`.
  Vec3 toLocal(Vec3 worldPoint, Vec3 otherwise = Vec3(0)) const;
  // Changes with each move of the object or of an ancestor.
  std::uint32_t placementVersion() const { return placementVersion_; }
  void setPlacement(Placement* placement);
  const Placement* placement() const { return placement_; }
  void placementChanged();

  template <class T, class... Arguments>
  T& add(Arguments&&... arguments) {
    std::unique_ptr<Component> component(new T(std::forward<Arguments>(arguments)...));
    T& added = static_cast<T&>(*component);
    attach(std::move(component), TypeTable::add<T>());
    return added;
  }
  Component& add(const TypeData& type);

  // The first component of a type, which may be a base or an interface.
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
  // On this object or its nearest ancestor that has one.
  template <class T>
  T* getInParents() const {
    for (const Object* object = this; object; object = object->parent_) {
      if (T* found = object->get<T>()) return found;
    }
    return nullptr;
  }
  // On this object and below, in hierarchy order.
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

  // Calls the operation of that name on each active component that has it. True if one had; a missing
  // receiver is only logged.
  bool send(std::string_view operation, const Value& argument = {});
  bool sendUpwards(std::string_view operation, const Value& argument = {});
  bool broadcast(std::string_view operation, const Value& argument = {});

  // The required fields that refer to nothing, on this object and below: "UIShop.TextGold".
  std::vector<std::string> unboundFields() const;

  // Counts how often the object ceased to be active in its hierarchy.
  std::uint32_t deactivations() const { return deactivations_; }
  // World::deactivated reports this object.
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
  std::vector<Object*>* roots_ = nullptr;  // the list of the scene that a root object belongs to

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
  bool ending_ = false;  // being destroyed: no hook can activate it again
  bool watched_ = false;
};

}  // namespace talvora
