#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/hud/panels/SlideGroup.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Shows how full one of the village's storages is. Visible only while something flies to it.
class UIMainStoreCounter : public Component {
 public:
  Ref<Object> DropPosition;

  void Set(std::int64_t count, std::int64_t withPending, std::int64_t size);

 private:
  Ref<SlideGroup> Slide;
  Ref<Image> ImageFill;
  Ref<Text> TextCount;

  DESCRIBE(FIELDS(DropPosition, Slide, ImageFill, TextCount))
};

// The main display's panel in the player's own village.
class UIMainMyVillage : public ScreenPart {
 public:
  Ref<UIMainStoreCounter> Material, Product, Piggy, Bird;

 private:
  void OnShown() override;

  DESCRIBE(FIELDS(Material, Product, Piggy, Bird))
};

}  // namespace talvora
