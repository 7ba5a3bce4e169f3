#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Stands beside a camera, and moves it so that a model of any size fits into a part of the screen.
class ModelEye : public Component {
 public:
  void LookAt(const Object& model);

 private:
  Ref<RectTransform> Window;

  DESCRIBE(FIELDS(Window))
};

}  // namespace talvora
