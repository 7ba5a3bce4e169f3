#include "client/tools/gallery/UIGalleryButton.hpp"

#include "client/sdk/device/GameSettings.hpp"
#include "client/tools/gallery/EffectGallery.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {

void UIGalleryButton::OfferInDevelopment() {
  if (GameSettings::Instance().IsDevelopment) GameControl::Instance().Starting.Add([] { Open().nextRoom_ = 0; });
}

void UIGalleryButton::OnClickGallery() {
  using EffectGallery::Room;
  if (nextRoom_ == EnumNames<Room>.size()) return GameControl::Instance().Restart();
  if (nextRoom_ == 0) {
    GameControl::Instance().Stop();
    UIManager::Instance().HideDim();
    UIManager::Instance().DeactivateAll();
    Open();
  }
  EffectGallery::Open(static_cast<Room>(nextRoom_++));
}

}  // namespace talvora
