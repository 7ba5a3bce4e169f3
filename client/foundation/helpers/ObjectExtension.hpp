#pragma once

#include <string_view>

#include "engine/scene/World.hpp"

namespace talvora {

// Defines functions that change one coordinate of an object's transform, such as SetPositionX(object, 3) or
// AddLocalEulerAngleY(object, 90). Angles are in degrees.
#define TALVORA_AXIS_OPERATIONS(Name, get, set)                                                                     \
  inline void Set##Name##X(Object& object, float value) { set(object, Vec3(value, get(object).y, get(object).z)); } \
  inline void Set##Name##Y(Object& object, float value) { set(object, Vec3(get(object).x, value, get(object).z)); } \
  inline void Set##Name##Z(Object& object, float value) { set(object, Vec3(get(object).x, get(object).y, value)); } \
  inline void Add##Name##X(Object& object, float delta) { set(object, get(object) + Vec3(delta, 0, 0)); }           \
  inline void Add##Name##Y(Object& object, float delta) { set(object, get(object) + Vec3(0, delta, 0)); }           \
  inline void Add##Name##Z(Object& object, float delta) { set(object, get(object) + Vec3(0, 0, delta)); }

inline Vec3 GetPosition(const Object& object) { return object.position(); }
inline Vec3 GetLocalPosition(const Object& object) { return object.localPosition(); }
inline Vec3 GetLocalScale(const Object& object) { return object.localScale(); }
inline Vec3 GetEulerAngle(const Object& object) { return toEuler(object.rotation()); }
inline Vec3 GetLocalEulerAngle(const Object& object) { return toEuler(object.localRotation()); }

inline void SetPosition(Object& object, Vec3 position) { object.setPosition(position); }
inline void AddPosition(Object& object, Vec3 delta) { object.setPosition(object.position() + delta); }
inline void SetLocalPosition(Object& object, Vec3 position) { object.setLocalPosition(position); }
inline void SetLocalScale(Object& object, Vec3 scale) { object.setLocalScale(scale); }
inline void SetEulerAngle(Object& object, Vec3 angle) { object.setRotation(fromEuler(angle)); }
inline void SetLocalEulerAngle(Object& object, Vec3 angle) { object.setLocalRotation(fromEuler(angle)); }

TALVORA_AXIS_OPERATIONS(Position, GetPosition, SetPosition)
TALVORA_AXIS_OPERATIONS(LocalPosition, GetLocalPosition, SetLocalPosition)
TALVORA_AXIS_OPERATIONS(EulerAngle, GetEulerAngle, SetEulerAngle)
TALVORA_AXIS_OPERATIONS(LocalEulerAngle, GetLocalEulerAngle, SetLocalEulerAngle)
TALVORA_AXIS_OPERATIONS(LocalScale, GetLocalScale, SetLocalScale)
#undef TALVORA_AXIS_OPERATIONS

void ChangeLayersRecursively(Object& object, std::string_view layerName);
inline void ChangeLayersRecursively(Object& object, int layer) { object.setLayerRecursively(layer); }

// The children are only removed at the end of the frame.
void DestroyChildren(Object& object);

// The next three functions return null if nothing matches.
Object* GetChildActive(const Object& object, int childIndex);  // counts active children only
// Returns the direct child with this name, or else the first match in the whole hierarchy, including the object itself.
Object* GetChild(Object& object, std::string_view name, bool includeInactive);
Object* FindDeep(Object& object, std::string_view name, bool includeInactive);

// Returns the point on top of a model where effects and icons are attached.
Vec3 GetLinkTopPosition(Object& object, bool isLocal);
// Returns the average position of the object and its active descendants.
Vec3 GetCenterPositionInChild(const Object& object);
// Returns the duration in seconds of the longest particle effect on the object and its active descendants, or 0 if
// there is none.
float GetParticleDuration(const Object& object);

// True if the rectangles overlap or touch.
bool Contains(const Rect& rect1, const Rect& rect2);

// Sets the material of the object's mesh, if there is a mesh.
void ChangeMaterial(Object& object, std::string_view materialName);

}  // namespace talvora
