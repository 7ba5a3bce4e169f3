// Short names for use in the source files of screens.
#pragma once

#include <string>
#include <string_view>

#include "client/foundation/helpers/ExpandMethods.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
// The namespace is inline, so code in talvora can use these names without a using directive.
inline namespace Shorthands {

using ExpandMethods::ToMoneyString;

inline void SetSprite(Image& image, const std::string& name) { ImageExtension::ChangeSprite(image, name, false); }
inline void PlayClip(SoundManager::Clip clip) { SoundManager::Instance().PlayOnce(clip); }
// Shows only a Confirm button and takes no callback, so the caller can't wait for the player's
// answer.
inline void Alert(std::string_view message) { Popups::ShowAlertPopup(Popups::ButtonType::Confirm, message); }
// Does nothing if there is no current village, so screens can call it anywhere.
inline void ReturnVillageFocus() {
  if (IVillage* village = IVillage::Current()) village->ReturnFocus({});
}

}  // namespace Shorthands
}  // namespace talvora
