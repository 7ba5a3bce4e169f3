#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Stands beside a camera, and moves it so that a model of any size fits into a part of the screen.
class ModelEye : public Component {
 public:
  void LookAt(Object& model);

  void onUpdate() override;

 private:
  Ref<Object> model_;
  Vec2 windowSize_{0};  // as it was when it looked

  Ref<RectTransform> Window;

  DESCRIBE(FIELDS(Window))
};

}  // namespace talvora
