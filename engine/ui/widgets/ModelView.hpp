#pragma once

#include "engine/ui/Graphic.hpp"

namespace talvora {

class Camera;

// Shows a 3D object inside the UI, seen by a camera of its own that fits it into the rectangle. An object below the
// view's own one is seen only there; one elsewhere in the world is seen there as well.
class ModelView : public Graphic {
 public:
  void setModel(Object* model) { model_ = model; }
  Object* model() const { return model_.get(); }
  void setTurn(float degrees) { turn_ = degrees; }  // the way the model looks: 180 is at the viewer

  void paint(UiPainter& painter) override;
  bool isMoving() const override { return true; }
  static void Describe(TypeInfo<ModelView>& type);

 private:
  Camera& eye();  // made when it is needed

  Ref<Object> model_;
  Ref<Camera> eye_;
  float turn_ = 180, tilt_ = 12, zoom_ = 1;
};

}  // namespace talvora
