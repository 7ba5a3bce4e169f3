#pragma once

#include "engine/ui/Graphic.hpp"

namespace talvora {

// Shows a 3D object inside the UI, seen by a camera of its own that fits it into the rectangle.
class ModelView : public Graphic {
 public:
  // The object stays where it is in the world; put it below the view's own object to hide it from the game.
  void setModel(Object* model);
  Object* model() const { return model_.get(); }
  void setTurn(float degrees);  // the way the model looks: 180 is at the viewer
  void setTilt(float degrees);  // how far the camera looks down
  void setZoom(float zoom);

  void paint(UiPainter& painter) override;
  bool isMoving() const override { return true; }
  static void Describe(TypeInfo<ModelView>& type);

 private:
  Ref<Object> model_;
  float turn_ = 180, tilt_ = 12, zoom_ = 1;
};

}  // namespace talvora
