#pragma once

#include <cstdint>
#include <memory>
#include <type_traits>

#include "engine/flow/Curve.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class RectTransform;

// A source that names a sound includes SoundClip.hpp; whoever only opens screens need not know them all.
enum class SoundClip : std::int32_t;
// What is heard where no other is named: the sound of the animation, and those of popups that ask and that warn.
extern const SoundClip DefaultSound, PopupSound, AlertSound;

// How a screen comes and goes. The names say where it moves while it is shown.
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

// What lies behind a screen and catches taps beside it.
enum class UIDimType : std::int32_t { None, Invisible, Full, CenterHole, BlackOut, Max };

// The screen counts as being in animation until nobody holds this any more.
using UIAnimationMark = std::shared_ptr<void>;

// Runs when the animation has ended. Take the mark as an argument to keep it for longer.
class UICompletion {
 public:
  UICompletion() = default;
  // As an Action is made: of a closure that captures nothing, or of an owner and a closure or method.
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

// How a dim comes and goes; at once without a duration.
struct UIFade {
  Curve curve;
  float duration = 0;
};

// ActivateUI<UIShop>({.dim = UIDimType::Full, .anim = UIAnimationType::SlideUp})
struct UIShow {
  UIDimType dim = UIDimType::None;
  UIAnimationType anim = UIAnimationType::None;
  UICompletion onComplete;
  SoundClip sound = DefaultSound;
  // Slides into its own place from above, over the screen, with the animation ScrollWave.
  RectTransform* extraObject = nullptr;
  UIAnimationType extraAnim = UIAnimationType::None;

  // As most popups come.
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
