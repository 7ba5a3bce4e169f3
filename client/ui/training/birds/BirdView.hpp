#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/ModelView.hpp"

namespace talvora {

// A live bird on a screen. Its model is borrowed from the pool that battles use too, and goes back as it came.
class BirdView : public ScreenPart {
 public:
  enum class Pose : std::int32_t { Active_UI = 9, Drag_UI = 10 };  // values of the animator's "State"

  // Of the model in the pool; empty for a kind that the tables lack.
  static std::string ModelPath(std::int32_t unitId);

  // At the level that his birds of the kind have.
  void Show(std::int32_t unitId, Pose pose);
  void Clear();

 private:
  void OnHidden() override;

  Ref<ModelView> View;
  Ref<Object> model_;

  DESCRIBE(FIELDS(View))
};

}  // namespace talvora
