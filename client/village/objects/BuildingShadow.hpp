#pragma once

#include <string>

#include "engine/scene/Object.hpp"

namespace talvora {

// A dark patch under a building or construction site. Replaces real shadows at the medium performance level.
class BuildingShadow : public Component {
 public:
  static bool AreShadowsEnabled();  // true at the medium performance level

  // Shows the template "Building/Shadow/" + shadowName. Does nothing if the name is empty.
  void UpdateShadow(const std::string& shadowName, Vec3 scale);
  void SetActive(bool isActive);
  void DestroyShadow();

 private:
  Ref<Object> objectShadow_;
  std::string shadowName_;

  DESCRIBE()
};

}  // namespace talvora
