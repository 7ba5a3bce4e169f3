#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// A part of the main display that slides off the screen, by its animator (UI/Parts/Slide) and that one's
// "isHide". It rests at the anchored position 0.
class SlideGroup : public Component {
 public:
  static constexpr float HideDelay = 0.8f;  // seconds for which a counter stays after a gain has landed

  Action<> OnSlideEnd;

  bool IsHidden() const { return IsHide; }
  void Show();
  // One that waits for a gain leaves when that has landed.
  void Hide(bool isGainPending = false);
  // For a counter, whenever its goods change: between Hide and Show it comes in for as long as a gain is on its way.
  void FollowGain(bool isPending);

  void onCreated() override { isAway_ = IsHide; }
  void onEnabled() override;
  void onFieldSet() override;

 private:
  void SetHidden(bool isHidden);
  void Leave() { SetHidden(true); }
  void EndSlide() { OnSlideEnd(); }

  Vec2 Way{0};          // from its place to where it can't be seen
  float Out = 0;        // how much of that it has gone; the animator moves this
  bool IsHide = false;  // kept here, since an animator forgets when it is deactivated
  bool isAway_ = false;

  DESCRIBE(FIELDS(Way, Out, IsHide), OPERATIONS(Leave, EndSlide))
};

}  // namespace talvora
