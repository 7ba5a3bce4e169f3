/*
 * Maintains the scene tree: parent links, activity, transforms, components and operations called
 * by name. A local change marks matrices dirty down the tree, and worldMatrix() rebuilds them when
 * they are read. Activity flows from parent to child through refreshActive(), which also passes
 * the change on to the components. The tree is changed by unlink() followed by link(), since an
 * object's place is held both in its own fields and in its siblings' list.
 */
#include "engine/scene/Object.hpp"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_inverse.hpp>

#include "engine/scene/World.hpp"

namespace talvora {

Object::~Object() {
  // A deleted child doesn't remove itself from this list, so the loop is undisturbed. For the same
  // reason, a child that is deleted on its own must be unlinked first, or it would be deleted
  // twice.
  for (Object* child : children_) delete child;
}

void Object::setLayerRecursively(int number) {
  layer = number;
  for (Object* child : children_) child->setLayerRecursively(number);
}

void Object::setActive(bool active) {
  activeSelf_ = active;
  refreshActive();
}

void Object::refreshActive() {
  // A root object needs a root list other than the templates. Objects inside a template therefore
  // stay inactive, and their components don't get onCreated there.
  const bool isPlaced = parent_ ? parent_->activeInHierarchy_ : roots_ && roots_ != &world_.templates_;
  const bool active = activeSelf_ && isPlaced && !ending_;
  if (active == activeInHierarchy_) return;
  activeInHierarchy_ = active;
  if (!active) {
    ++deactivations_;
    if (watched_) world_.deactivated(*this);
  }
  // A hook may activate or deactivate the object again. The nested call then updates everything, so stop here.
  for (std::size_t i = 0; i < components_.size(); ++i) {
    // Accessed by index, because a hook may add components and reallocate the vector.
    components_[i]->refreshEnabled();
    if (activeInHierarchy_ != active) return;
  }
  // A copy, because hooks may add, move or reorder children during the loop. A child that has left
  // is skipped, as setParent() has already refreshed it.
  const std::vector<Object*> children = children_;
  for (Object* child : children) {
    if (child->parent_ == this) child->refreshActive();
    if (activeInHierarchy_ != active) return;
  }
}

void Object::destroy() {
  if (destroyed_) return;
  destroyed_ = true;
  world_.destroyedObjects_.push_back(this);
}

std::vector<Object*>& Object::siblings() const { return parent_ ? parent_->children_ : *roots_; }

void Object::link(Object* parent) {
  parent_ = parent;
  // Without a parent, roots_ must already hold the target list, because siblings() falls back to
  // it.
  if (parent) roots_ = nullptr;
  siblings().push_back(this);
  invalidatePlacement();
  if (placement_) placement_->onReordered();
}

void Object::unlink() {
  if (placement_) placement_->onReordered();
  std::vector<Object*>& list = siblings();
  list.erase(std::find(list.begin(), list.end(), this));
}

void Object::setParent(Object* parent, bool keepWorldPlacement) {
  if (parent == parent_) return;
  // isChildOf() is also true for the object itself, so this rejects making an object its own
  // parent too.
  if (parent && parent->isChildOf(*this)) throw std::logic_error("an object can't become its own descendant: " + name);
  // World values are read before unlinking, because they depend on the old parent.
  const Vec3 oldPosition = position();
  const Quat oldRotation = rotation();
  const Vec3 oldScale = scale(), oldAbove = parent_ ? parent_->scale() : Vec3(1);
  // Only a root object has a root list, so the topmost ancestor supplies it. An object that is
  // detached from its parent thus becomes a root in the same list as its former tree.
  const Object* root = this;
  while (root->parent_) root = root->parent_;
  std::vector<Object*>* rootList = root->roots_;

  unlink();
  roots_ = rootList;
  link(parent);
  if (keepWorldPlacement) {
    const Vec3 above = parent ? parent->scale() : Vec3(1);
    for (int i = 0; i < 3; ++i) {
      // A world scale of 6 under a parent scale of 2 gives a local scale of 3. If the new parent's
      // scale is 0, the world scale is stored undivided. If the old parent's was 0, the world
      // scale says nothing about the local one, which is kept.
      if (oldAbove[i] != 0) scale_[i] = above[i] == 0 ? oldScale[i] : oldScale[i] / above[i];
    }
    setRotation(oldRotation);
    setPosition(oldPosition);
  }
  refreshActive();
}

void Object::setSiblingIndex(int index) {
  std::vector<Object*>& list = siblings();
  unlink();
  // The object is already out of the list here. With A, B, C, moving A to index 9 clamps to 2 and
  // gives B, C, A.
  const int last = static_cast<int>(list.size());
  list.insert(list.begin() + std::clamp(index, 0, last), this);
  if (placement_) placement_->onReordered();
}

bool Object::isChildOf(const Object& ancestor) const {
  for (const Object* object = this; object; object = object->parent_) {
    if (object == &ancestor) return true;
  }
  return false;
}

Object* Object::child(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (Object* child : children_) {
    if (child->name != first) continue;
    if (slash == std::string_view::npos) return child;
    // Siblings may share a name, so if the rest of the path isn't found here, the search goes on
    // with the next match.
    if (Object* found = child->child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

Object* Object::descendant(std::string_view wanted, bool includeInactive) const {
  for (Object* child : children_) {
    if (!includeInactive && !child->activeInHierarchy_) continue;
    if (child->name == wanted) return child;
    // The search goes depth first, so a match below an earlier child wins over a later direct
    // child.
    if (Object* found = child->descendant(wanted, includeInactive)) return found;
  }
  return nullptr;
}

void Object::setLocalPosition(Vec3 position) {
  if (placement_) {
    placement_->setLocalPosition(position);
  } else {
    position_ = position;
  }
  invalidatePlacement();
}

void Object::setLocalRotation(const Quat& rotation) {
  rotation_ = rotation;
  invalidatePlacement();
}

void Object::setLocalScale(Vec3 scale) {
  scale_ = scale;
  invalidatePlacement();
}

void Object::setPlacement(Placement* placement) {
  placement_ = placement;
  invalidatePlacement();
}

// Stops at a dirty matrix, because the matrices of its descendants are already dirty.
void Object::invalidatePlacement() {
  if (matrixDirty_) return;
  matrixDirty_ = true;
  ++placementVersion_;
  if (placement_) placement_->onMoved();
  for (Object* child : children_) child->invalidatePlacement();
}

const Mat4& Object::worldMatrix() const {
  if (!matrixDirty_) return worldMatrix_;
  const glm::mat3 turn = glm::mat3_cast(rotation_);
  // Each of the first three columns is a rotated axis times its scale, so points are scaled, then
  // rotated, then moved.
  const Mat4 local(Vec4(turn[0] * scale_.x, 0), Vec4(turn[1] * scale_.y, 0), Vec4(turn[2] * scale_.z, 0),
                   Vec4(localPosition(), 1));
  // This also cleans the ancestors' matrices. A clean matrix therefore implies clean ancestors,
  // which is what lets invalidatePlacement() stop early.
  worldMatrix_ = parent_ ? parent_->worldMatrix() * local : local;
  matrixDirty_ = false;
  return worldMatrix_;
}

Quat Object::rotation() const { return parent_ ? parent_->rotation() * rotation_ : rotation_; }
Vec3 Object::scale() const { return parent_ ? parent_->scale() * scale_ : scale_; }

void Object::setPosition(Vec3 position) {
  // The current local position is the fallback, so an axis that the parent scales to 0 keeps its
  // coordinate.
  setLocalPosition(parent_ ? parent_->toLocal(position, localPosition()) : position);
}

void Object::setRotation(const Quat& rotation) {
  setLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation);
}

Vec3 Object::toLocal(Vec3 worldPoint, Vec3 fallback) const {
  const Mat4& matrix = worldMatrix();
  // A determinant that is zero, subnormal, infinite or NaN gives no usable inverse.
  if (std::isnormal(glm::determinant(glm::mat3(matrix)))) return Vec3(glm::affineInverse(matrix) * Vec4(worldPoint, 1));
  const Vec3 way = worldPoint - position();
  for (int i = 0; i < 3; ++i) {
    const Vec3 axis(matrix[i]);
    // Projects onto each remaining axis. With the axis (2, 0, 0) and a distance of (6, 0, 0), this
    // gives 12 / 4 = 3. A collapsed axis keeps its fallback.
    if (const float size = glm::dot(axis, axis); std::isnormal(size)) fallback[i] = glm::dot(way, axis) / size;
  }
  return fallback;
}

Component& Object::add(const TypeData& type) {
  for (const auto& known : components_) {
    if (type.onePerObject && known->type_ == &type) return *known;
  }
  if (!type.create) throw std::logic_error("components of type " + type.name + " can't be created by name");
  std::unique_ptr<Component> component = type.create();
  Component& added = *component;
  attach(std::move(component), type);
  return added;
}

void Object::attach(std::unique_ptr<Component> component, const TypeData& type) {
  Component& added = *component;
  added.object_ = this;
  added.type_ = &type;
  // Stored before the hooks run, so they can already find the component through get().
  components_.push_back(std::move(component));
  runGuarded(type.name, [&] { added.onAttached(); });
  added.refreshEnabled();
}

std::vector<std::string> Object::unboundFields() const {
  std::vector<std::string> names;
  for (const Component* component : getAllInChildren<Component>(true)) {
    for (const FieldData& field : component->type().fields) {
      if (field.required && !field.isBound(*component)) names.push_back(component->type().name + "." + field.name);
    }
  }
  return names;
}

bool Object::sendQuietly(std::string_view operation, const Value& argument) {
  if (!activeInHierarchy_) return false;
  bool received = false;
  for (std::size_t i = 0; i < components_.size(); ++i) {
    Component& component = *components_[i];
    const OperationData* found = component.destroyed_ ? nullptr : component.type_->operation(operation);
    if (!found) continue;
    // Counts as received even if acceptsCall() refuses, so a refused call logs no warning.
    received = true;
    if (component.acceptsCall(operation)) runGuarded(operation, [&] { found->invoke(component, argument); });
  }
  return received;
}

bool Object::send(std::string_view operation, const Value& argument) {
  const bool received = sendQuietly(operation, argument);
  if (!received) Log::warning("no receiver on \"", name, "\" for ", operation);
  return received;
}

bool Object::sendUpwards(std::string_view operation, const Value& argument) {
  bool received = false;
  // Doesn't stop at the first receiver, and inactive ancestors are passed over.
  for (Object* object = this; object; object = object->parent_) received |= object->sendQuietly(operation, argument);
  if (!received) Log::warning("no receiver above \"", name, "\" for ", operation);
  return received;
}

bool Object::broadcast(std::string_view operation, const Value& argument) {
  bool received = false;
  for (std::vector<Object*> waiting{this}; !waiting.empty();) {
    Object& object = *waiting.back();
    waiting.pop_back();
    if (!object.activeInHierarchy_ || !object.isChildOf(*this)) continue;  // an operation may have moved it elsewhere
    received |= object.sendQuietly(operation, argument);
    // Read after the call, so children that it added are included. They are pushed in reverse, so
    // the first child and its descendants come before the second.
    waiting.insert(waiting.end(), object.children_.rbegin(), object.children_.rend());
  }
  if (!received) Log::warning("no receiver below \"", name, "\" for ", operation);
  return received;
}

}  // namespace talvora
