#pragma once

#include <string_view>

#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/overlays/VillageOverlay.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Counts down a construction or a cart's trip, and offers to finish it for gems. The callback receives the displayed
// price, and must charge the player.
class UIBuildTime : public Screen<UIBuildTime, Layer::World, VillageOverlay> {
 public:
  static constexpr ScreenPolicy Policy{.HidesOnLeaving = GameArea::Home};

  void Init(const BuildingState::Building& building, Action<int> onClickComplete);
  // `timeComplete` is in Unix seconds. `completePrice` is the price at the start, which falls as time passes. With
  // `isAutoComplete`, the callback also runs when the time is up.
  void Init(std::string_view title, int timeComplete, int timeDuration, int completePrice, bool isAutoComplete,
            Action<int> onClickComplete);

  void onUpdate() override;

 private:
  void OnHidden() override { onClickComplete_ = nullptr; }
  void ShowRemaining(std::int64_t seconds);
  void Complete();
  void OnClickComplete();
  void OnClickBackground() { Close(); }

  Ref<Image> ImageBar;
  Ref<Object> ButtonComplete, ButtonTutorial;
  Ref<Text> TextPrice, TextTime, TextTitle;

  int timeComplete_ = 0, timeDuration_ = 0, completePrice_ = 0;
  int price_ = 0;                  // the price currently shown
  std::int64_t shownSeconds_ = 0;  // the time currently shown
  bool isAutoComplete_ = false;
  Action<int> onClickComplete_;

  DESCRIBE(FIELDS(ImageBar, ButtonComplete, ButtonTutorial, TextPrice, TextTime, TextTitle),
           OPERATIONS(OnClickComplete, OnClickBackground))
};

}  // namespace talvora
