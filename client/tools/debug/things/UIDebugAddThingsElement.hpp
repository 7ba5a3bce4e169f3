#pragma once

#include <cstdint>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// The types of things that can be added. The screen has a list for each type.
enum class ThingType : std::int32_t {
  Bird = 0,
  Piggy = 1,
  Material = 2,
  ProductNormal = 3,
  ProductRare = 4,
  ProductUnique = 5,
  Cart = 6,
  Max = 7,
};

// A list entry that shows how many of the thing the player has. A tap adds one more.
class UIDebugAddThingsElement : public ScreenPart {
 public:
  void Init(ThingType type, std::int32_t id);
  ThingType Type() const { return type_; }
  std::int32_t Id() const { return id_; }

 private:
  void OnClick();

  Ref<Image> ImageIcon;
  Ref<Text> TextAmount;

  ThingType type_ = ThingType::Max;
  std::int32_t id_ = 0;

  DESCRIBE(FIELDS(ImageIcon, TextAmount), OPERATIONS(OnClick))
};

}  // namespace talvora
