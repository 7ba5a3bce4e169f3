#pragma once

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Must be on a camera's object. Moves the camera so that a model fits into the rectangle `Window`.
class ModelEye : public Component {
 public:
  void LookAt(Object& model);

  void onUpdate() override;

 private:
  Ref<Object> model_;
  Vec2 windowSize_{0};  // at the last call of LookAt

  Ref<RectTransform> Window;

  DESCRIBE(FIELDS(Window))
};

}  // namespace talvora
