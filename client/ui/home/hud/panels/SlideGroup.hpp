#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// A part of the main display that slides off the screen. The animator UI/Parts/Slide moves it, controlled by "isHide".
// When shown, its anchored position is 0.
class SlideGroup : public Component {
 public:
  static constexpr float HideDelay = 0.8f;  // seconds until a counter hides after a gain has arrived

  Action<> OnSlideEnd;

  bool IsHidden() const { return IsHide; }
  void Show();
  // Slides the part off the screen. If `isGainPending` is true, the part stays until the gain has arrived.
  void Hide(bool isGainPending = false);
  // Counters call this whenever their goods change. A hidden counter is shown while a gain is flying to it.
  void ShowDuringGain(bool isPending);

  void onCreated() override { isAway_ = IsHide; }
  void onEnabled() override;
  void onFieldSet() override;

 private:
  void SetHidden(bool isHidden);
  void Leave() { SetHidden(true); }
  void EndSlide() { OnSlideEnd(); }

  Vec2 Way{0};          // offset from the visible to the hidden position
  float Out = 0;        // fraction of Way that it has moved; set by the animator
  bool IsHide = false;  // kept here because deactivating an animator resets its parameters
  bool isAway_ = false;

  DESCRIBE(FIELDS(Way, Out, IsHide), OPERATIONS(Leave, EndSlide))
};

}  // namespace talvora
