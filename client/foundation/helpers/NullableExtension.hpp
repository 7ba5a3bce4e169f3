// Currently unused, except by tests.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

// Functions that find components or send messages, for a receiver that may be null or destroyed. The receiver is an
// object or a component, by Ref or by pointer. Without a receiver, the functions do nothing and return null or an empty
// list.
namespace detail {

// These overloads reduce a receiver to an object pointer or null, so each function below needs
// only one check. A component stands for the object it belongs to.
inline Object* ObjectOf(Object* object) { return object; }
inline Object* ObjectOf(Component* component) { return component ? &component->object() : nullptr; }
// Unwraps the reference, and leaves the choice between object and component to the overloads
// above.
template <class T>
Object* ObjectOf(const Ref<T>& reference) {
  return ObjectOf(reference.get());
}

// Returns matches in the order of the object's component list. The object keeps ownership of them.
template <class T>
std::vector<T*> ComponentsOf(const Object& object) {
  std::vector<T*> found;
  // The cast also finds components of classes derived from T.
  for (const auto& component : object.components())
    if (auto* matching = dynamic_cast<T*>(component.get())) found.push_back(matching);
  return found;
}

}  // namespace detail

// T is named by the caller and Receiver is deduced, as in
// GetComponentIfNotNull<Rotate>(reference).
template <class T, class Receiver>
T* GetComponentIfNotNull(const Receiver& receiver) {
  const Object* object = detail::ObjectOf(receiver);
  return object ? object->template get<T>() : nullptr;
}
template <class T, class Receiver>
T* GetComponentInChildrenIfNotNull(const Receiver& receiver) {
  const Object* object = detail::ObjectOf(receiver);
  return object ? object->template getInChildren<T>() : nullptr;
}
template <class T, class Receiver>
T* GetComponentInParentIfNotNull(const Receiver& receiver) {
  const Object* object = detail::ObjectOf(receiver);
  return object ? object->template getInParents<T>() : nullptr;
}
template <class T, class Receiver>
std::vector<T*> GetComponentsIfNotNull(const Receiver& receiver) {
  const Object* object = detail::ObjectOf(receiver);
  return object ? detail::ComponentsOf<T>(*object) : std::vector<T*>();
}
// Searches the receiver's object and its ancestors, nearest first.
template <class T, class Receiver>
std::vector<T*> GetComponentsInParentIfNotNull(const Receiver& receiver) {
  std::vector<T*> found;
  // Components of the same object stay together: first the receiver's own, then its parent's, then
  // its grandparent's. Inactive ancestors are searched too. The loop ends after the root, and is
  // never entered without a receiver.
  for (const Object* object = detail::ObjectOf(receiver); object; object = object->parent())
    for (T* component : detail::ComponentsOf<T>(*object)) found.push_back(component);
  return found;
}
// Inactive objects are left out unless the caller asks for them.
template <class T, class Receiver>
std::vector<T*> GetComponentsInChildrenIfNotNull(const Receiver& receiver, bool includeInactive = false) {
  const Object* object = detail::ObjectOf(receiver);
  return object ? object->template getAllInChildren<T>(includeInactive) : std::vector<T*>();
}
// Doesn't look for an existing T first. Callers that want only one should try
// GetComponentIfNotNull before.
template <class T, class Receiver>
T* AddComponentIfNotNull(const Receiver& receiver) {
  Object* object = detail::ObjectOf(receiver);
  return object ? &object->template add<T>() : nullptr;
}

// A missing receiver matches no tag, not even an empty one.
template <class Receiver>
bool CompareTagIfNotNull(const Receiver& receiver, std::string_view tag) {
  const Object* object = detail::ObjectOf(receiver);
  return object && object->tag == tag;
}
template <class Receiver>
void SetActiveIfNotNull(const Receiver& receiver, bool active) {
  if (Object* object = detail::ObjectOf(receiver)) object->setActive(active);
}
// Destroys the whole object, even if the receiver is just one of its components.
template <class Receiver>
void DestroyInstance(const Receiver& receiver) {
  if (Object* object = detail::ObjectOf(receiver)) object->destroy();
}
// Returns the renamed object, so that a caller with a component or reference can go on with the
// object itself.
template <class Receiver>
Object* SetName(const Receiver& receiver, std::string_view name) {
  Object* object = detail::ObjectOf(receiver);
  if (object) object->name = name;
  return object;
}
// The three message functions differ only in the call they forward to. Without a value, they pass
// a default one.
template <class Receiver>
void SendMessageIfNotNull(const Receiver& receiver, std::string_view methodName, const Value& value = {}) {
  if (Object* object = detail::ObjectOf(receiver)) object->send(methodName, value);
}
template <class Receiver>
void SendMessageUpwardsIfNotNull(const Receiver& receiver, std::string_view methodName, const Value& value = {}) {
  if (Object* object = detail::ObjectOf(receiver)) object->sendUpwards(methodName, value);
}
template <class Receiver>
void BroadcastMessageIfNotNull(const Receiver& receiver, std::string_view methodName, const Value& value = {}) {
  if (Object* object = detail::ObjectOf(receiver)) object->broadcast(methodName, value);
}

}  // namespace talvora
