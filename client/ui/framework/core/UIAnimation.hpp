#pragma once

#include <cstdint>
#include <memory>
#include <type_traits>

#include "engine/flow/Curve.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class RectTransform;

// Declared here, so that only sources that name a sound need to include SoundClip.hpp.
enum class SoundClip : std::int32_t;
// Default sounds for animations, for questions and for alerts.
extern const SoundClip DefaultSound, PopupSound, AlertSound;

// How a screen opens and closes. The direction is that of opening.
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

// The area behind a screen, which catches taps beside it.
enum class UIDimType : std::int32_t { None, Invisible, Full, CenterHole, BlackOut, Max };

// The screen counts as being in animation until the last copy is released.
using UIAnimationMark = std::shared_ptr<void>;

// Called when the animation has ended. The callback may accept the mark as an argument and keep it, which prolongs the
// animation for event scripts.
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

// How a dim fades in or out. Without a duration, it appears or disappears immediately.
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
