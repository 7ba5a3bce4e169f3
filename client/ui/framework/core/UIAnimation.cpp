/*
 * Defines the shared sound constants; the header's extern declarations give these constexpr
 * variables external linkage.
 */
#include "client/ui/framework/core/UIAnimation.hpp"

#include "client/foundation/sound/SoundClip.hpp"

namespace talvora {

constexpr SoundClip DefaultSound = SoundClip::Default;
constexpr SoundClip PopupSound = SoundClip::EffectUiSmallPopupOpen;
constexpr SoundClip AlertSound = SoundClip::EffectUiAlertPopupOpen;

}  // namespace talvora
