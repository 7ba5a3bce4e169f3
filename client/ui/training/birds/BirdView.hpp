#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/ModelView.hpp"

namespace talvora {

// Shows an animated bird on a screen. Takes the model from the pool that battles also use.
class BirdView : public ScreenPart {
 public:
  enum class Pose : std::int32_t { Active_UI = 9, Drag_UI = 10 };  // values of the animator's "State"

  // Returns the asset path of the model, or an empty string if there is no such kind of bird.
  static std::string ModelPath(std::int32_t unitId);

  // Shows the bird as it looks at its current level.
  void Show(std::int32_t unitId, Pose pose);
  void Clear();

 private:
  void OnHidden() override;

  Ref<ModelView> View;
  Ref<Object> model_;

  DESCRIBE(FIELDS(View))
};

}  // namespace talvora
