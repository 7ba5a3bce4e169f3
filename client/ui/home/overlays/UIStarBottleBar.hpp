#pragma once

#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/overlays/VillageOverlay.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows how many stars (experience from battles) the star bottle holds, and how many it needs for its next level.
class UIStarBottleBar : public Screen<UIStarBottleBar, Layer::World, VillageOverlay> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Home};

  void Init(const BuildingState::Building& bottle);

 private:
  void OnClickBackground() { Close(); }

  Ref<Image> ImageBar;
  Ref<Text> TextCount, TextLevel;

  DESCRIBE(FIELDS(ImageBar, TextCount, TextLevel), OPERATIONS(OnClickBackground))
};

}  // namespace talvora
