/*
 * Finds, measures and changes objects in a hierarchy. The searches by name build on FindDeep,
 * which tests the object itself before its descendants.
 */
#include "client/foundation/helpers/ObjectExtension.hpp"

#include <algorithm>

#include "client/foundation/assets/AssetManager.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"
#include "engine/visual/renderers/Particles.hpp"

namespace talvora {
namespace {

// Used for models that have neither of the two link objects.
constexpr Vec3 UsualTop{0, 26, 0};

// Stops at an inactive object, so everything below it is left out as well.
void CollectActive(const Object& object, std::vector<const Object*>& found) {
  if (!object.isActive()) return;
  found.push_back(&object);
  for (const Object* child : object.children()) CollectActive(*child, found);
}

}  // namespace

void ChangeLayersRecursively(Object& object, std::string_view layerName) {
  const int layer = Layers::number(layerName);
  // A negative number means that the name is unknown. The object then keeps its layers.
  if (layer < 0) return Log::error("there is no layer ", layerName);
  object.setLayerRecursively(layer);
}

void DestroyChildren(Object& object) {
  // Walks over a copy, so the loop doesn't depend on what destroy() does to the list of children.
  for (Object* child : std::vector(object.children())) child->destroy();
}

Object* GetChildActive(const Object& object, int childIndex) {
  for (Object* child : object.children()) {
    // The index is only counted down for active children. With index 1 and the children active,
    // inactive, active, the third one is returned.
    if (child->isActive() && childIndex-- == 0) return child;
  }
  return nullptr;
}

Object* GetChild(Object& object, std::string_view name, bool includeInactive) {
  // A direct child is taken whether it is active or not. `includeInactive` only matters for the
  // deeper search.
  const auto direct = std::ranges::find(object.children(), name, &Object::name);
  return direct != object.children().end() ? *direct : FindDeep(object, name, includeInactive);
}

Object* FindDeep(Object& object, std::string_view name, bool includeInactive) {
  if (object.name == name && (includeInactive || object.isActive())) return &object;
  return object.descendant(name, includeInactive);
}

Vec3 GetLinkTopPosition(Object& object, bool isLocal) {
  const Object* top = FindDeep(object, "LinkTop", true);
  if (!top) top = FindDeep(object, "Link_Fx_high", true);
  if (!top) return UsualTop;
  return isLocal ? top->localPosition() : top->position();
}

Vec3 GetCenterPositionInChild(const Object& object) {
  std::vector<const Object*> all;
  CollectActive(object, all);
  // The list is empty if the object itself is inactive. Returning here avoids a division by zero.
  if (all.empty()) return object.position();
  Vec3 sum(0);
  for (const Object* one : all) sum += one->position();
  return sum / static_cast<float>(all.size());
}

float GetParticleDuration(const Object& object) {
  float longest = 0;
  for (const Particles* particles : object.getAllInChildren<Particles>()) {
    longest = std::max(longest, particles->duration);
  }
  return longest;
}

bool Contains(const Rect& rect1, const Rect& rect2) {
  // Rectangles overlap unless one ends before the other begins on some axis. Ranges from 0 to 2
  // and from 2 to 5 touch, which counts.
  return rect1.max().x >= rect2.min.x && rect1.min.x <= rect2.max().x && rect1.max().y >= rect2.min.y &&
         rect1.min.y <= rect2.max().y;
}

void ChangeMaterial(Object& object, std::string_view materialName) {
  auto* renderer = object.get<MeshRenderer>();
  if (!renderer) return;
  // If the material can't be loaded, the mesh keeps its current ones. Otherwise the new one
  // replaces the whole list.
  if (const auto material = AssetManager::Instance().LoadAsset<Material>(materialName)) {
    renderer->materials = {material};
  }
}

}  // namespace talvora
