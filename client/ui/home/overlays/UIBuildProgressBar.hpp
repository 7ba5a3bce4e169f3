#pragma once

#include "client/ui/home/overlays/VillageOverlay.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Fills while a finger holds a building, before that can be moved. Closing it early drops the completion.
class UIBuildProgressBar : public Screen<UIBuildProgressBar, Layer::World, VillageOverlay> {
 public:
  void Init(Action<> onComplete);

 private:
  Routine Fill(Action<> onComplete);

  Ref<Image> ImageBar;

  DESCRIBE(FIELDS(ImageBar))
};

}  // namespace talvora
