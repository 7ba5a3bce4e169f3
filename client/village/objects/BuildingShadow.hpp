#pragma once

#include <string>

#include "engine/scene/Object.hpp"

namespace talvora {

// The dark patch under a building or a site, which stands in for real shadows at the middle performance level.
class BuildingShadow : public Component {
 public:
  static bool IsWanted();  // at the present level

  // Shows the template of that name in "Building/Shadow/". Nothing happens for an empty name.
  void UpdateShadow(const std::string& shadowName, Vec3 scale);
  void SetActive(bool isActive);
  void DestroyShadow();

 private:
  Ref<Object> objectShadow_;
  std::string shadowName_;

  DESCRIBE()
};

}  // namespace talvora
