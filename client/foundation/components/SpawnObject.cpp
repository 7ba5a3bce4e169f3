/*
 * Creates a copy of a template under a parent when SpawnObjectPath is called. The path, parent,
 * position and angle come from the described fields, and the described operation lets data call
 * the method by name.
 */
#include "client/foundation/components/SpawnObject.hpp"

#include "client/foundation/assets/AssetManager.hpp"

namespace talvora {

void SpawnObject::SpawnObjectPath() {
  AssetManager::Instance().Instantiate(objectPath_, parent_.get(), position_, fromEuler(angle_), false);
}

void SpawnObject::Describe(TypeInfo<SpawnObject>& type) {
  type.field("ObjectPath", &SpawnObject::objectPath_)
      .field("Parent", &SpawnObject::parent_)
      .field("Position", &SpawnObject::position_)
      .field("Angle", &SpawnObject::angle_)
      .operation("SpawnObjectPath", &SpawnObject::SpawnObjectPath);
}

REGISTER_COMPONENT(SpawnObject);

}  // namespace talvora
