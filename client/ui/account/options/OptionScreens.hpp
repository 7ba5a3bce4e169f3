// The base class of the popups in the options.
#pragma once

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

inline void PlayButtonSound() { SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction); }

// A popup over the options that closes without an animation.
template <class T>
class OptionPopup : public Screen<T, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Options/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }

  void OnClose() { this->Close({}); }
};

}  // namespace talvora
