#pragma once

#include "engine/ui/Graphic.hpp"

namespace talvora {

class Camera;

// Shows a 3D object inside the UI, with a camera that fits it into the rectangle. To show the model only here, make it
// a child of the view's object.
class ModelView : public Graphic {
 public:
  void setModel(Object* model) { model_ = model; }
  Object* model() const { return model_.get(); }
  void setYaw(float degrees) { turn_ = degrees; }  // direction that the model faces; 180 is towards the viewer

  void paint(UiPainter& painter) override;
  bool isAnimated() const override { return true; }
  static void Describe(TypeInfo<ModelView>& type);

 private:
  Camera& viewCamera();  // created when first needed

  Ref<Object> model_;
  Ref<Camera> eye_;
  float turn_ = 180, tilt_ = 12, zoom_ = 1;
};

}  // namespace talvora
