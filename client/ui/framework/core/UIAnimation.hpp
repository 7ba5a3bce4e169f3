#pragma once

#include <cstdint>
#include <memory>
#include <type_traits>

#include "engine/flow/Curve.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class RectTransform;

// Declared here to avoid including SoundClip.hpp everywhere.
enum class SoundClip : std::int32_t;
// Default sounds for animations, for questions and for alerts.
extern const SoundClip DefaultSound, PopupSound, AlertSound;

// How a screen opens or closes. Slides are named after the direction in which the screen moves.
enum class UIAnimationType : std::int32_t {
  None,
  SlideUp,
  SlideUpNormal,
  SlideDown,
  SlideLeft,
  SlideRight,
  PopScale,
  PopScale2,
  PopSlide,
  ScrollWave,
  Max,
};

// How the background of an open screen is dimmed. Invisible only blocks taps.
enum class UIDimType : std::int32_t { None, Invisible, Full, CenterHole, BlackOut, Max };

// Tells event scripts that a screen is being animated, until the last copy is released.
using UIAnimationMark = std::shared_ptr<void>;

// A callback for the end of a screen's animation. Event scripts wait until the animation's UIAnimationMark is released.
// The callback can keep a copy of the mark to make them wait longer.
class UICompletion {
 public:
  UICompletion() = default;
  // Constructed like an Action: from a closure that captures nothing, or from an owner and a closure or method.
  template <class Function>
    requires std::is_invocable_v<Function&> || std::is_invocable_v<Function&, UIAnimationMark>
  UICompletion(Function function) {
    if constexpr (std::is_invocable_v<Function&>)
      plain_ = std::move(function);
    else
      withMark_ = std::move(function);
  }
  template <class Owner, class Function>
  UICompletion(Owner&& owner, Function function) {
    if constexpr (std::is_constructible_v<Action<>, Owner, Function>)
      plain_ = {owner, std::move(function)};
    else
      withMark_ = {owner, std::move(function)};
  }
  void operator()(const UIAnimationMark& mark) const {
    plain_();
    withMark_(mark);
  }

 private:
  Action<> plain_;
  Action<const UIAnimationMark&> withMark_;
};

// How the dimmed background fades in or out. With a duration of 0, it appears or disappears immediately.
struct UIFade {
  Curve curve;
  float duration = 0;
};

// How to open a screen: ActivateUI<UIShop>({.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp})
struct UIShow {
  UIDimType dim = UIDimType::None;
  UIAnimationType anim = UIAnimationType::None;
  UICompletion onComplete;
  SoundClip sound = DefaultSound;
  // An object of the screen that slides in separately, from above, if extraAnim is ScrollWave.
  RectTransform* extraObject = nullptr;
  UIAnimationType extraAnim = UIAnimationType::None;

  // The usual settings for popups.
  static UIShow AsPopup(SoundClip sound = DefaultSound) {
    return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale2, .sound = sound};
  }
};

struct UIHide {
  UIAnimationType anim = UIAnimationType::None;
  UICompletion onComplete;
  SoundClip sound = DefaultSound;
};

}  // namespace talvora
