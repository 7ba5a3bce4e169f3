#pragma once

#include "client/ui/home/overlays/VillageOverlay.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Fills during the long press that starts moving a building. If it closes early, `onComplete` isn't called.
class UIBuildProgressBar : public Screen<UIBuildProgressBar, Layer::World, VillageOverlay> {
 public:
  void Init(Action<> onComplete);

 private:
  Routine Fill(Action<> onComplete);

  Ref<Image> ImageBar;

  DESCRIBE(FIELDS(ImageBar))
};

}  // namespace talvora
