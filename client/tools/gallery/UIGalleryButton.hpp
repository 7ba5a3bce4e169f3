#pragma once

#include <optional>

#include "client/tools/gallery/EffectGallery.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

// The way through the effect gallery. The first tap stops the game, each leads to the next room, and the last one
// starts the game anew.
class UIGalleryButton : public Screen<UIGalleryButton, Layer::Debug> {
 public:
  // It shows whenever a map is ready. Nothing happens outside development.
  static void OfferInDevelopment();

 private:
  void OnClickGallery();

  std::optional<EffectGallery::Room> room_;  // none while the game runs

  DESCRIBE(OPERATIONS(OnClickGallery))
};

}  // namespace talvora
