/*
 * Takes room_ from none through EffectGallery, FlatShadows and LampShadows, one tap each; the tap
 * after that restarts the game.
 */
#include "client/tools/gallery/UIGalleryButton.hpp"

#include "client/sdk/device/GameSettings.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIGalleryButton::OfferInDevelopment() {
  if (GameSettings::Instance().IsDevelopment) GameControl::Instance().Starting.Add([] { Open().room_.reset(); });
}

void UIGalleryButton::OnClickGallery() {
  using EffectGallery::Room;
  if (room_ == Room::LampShadows) return GameControl::Instance().Restart();
  if (!room_) {
    GameControl::Instance().Stop();
    UIManager::Instance().HideDim();
    UIManager::Instance().DeactivateAll();
    // Opened again after DeactivateAll, because the button is needed in the rooms for the next
    // tap.
    Open();
  }
  room_ = room_ ? static_cast<Room>(static_cast<int>(*room_) + 1) : Room::EffectGallery;
  EffectGallery::Open(*room_);
}

}  // namespace talvora
