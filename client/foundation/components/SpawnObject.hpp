#pragma once

#include <string>

#include "engine/scene/World.hpp"

namespace talvora {

// Instantiates a template when an animation event or a button calls SpawnObjectPath.
class SpawnObject : public Component {
 public:
  void SpawnObjectPath();
  static void Describe(TypeInfo<SpawnObject>& type);

 private:
  std::string objectPath_;
  Ref<Object> parent_;
  Vec3 position_{0};
  Vec3 angle_{0};  // degrees
};

}  // namespace talvora
