#pragma once

#include "client/state/rules/CartCargo.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// An entry of the cart's crew or cargo. A long press shows a tooltip.
class UICartInventoryElement : public Component {
 public:
  struct ElementInfo {
    CartCargo::LoadedType Type;
    std::int32_t Id;
    std::int64_t Count;
  };
  void Init(const ElementInfo& info);

 private:
  enum class Frame { Striker, Shooter, Tanker, Healer, Piggy, Goods };

  void ShowItem(std::int32_t id);
  void ShowBabyPiggy();
  void ShowPiggy(std::int32_t id);
  void ShowBird(std::int32_t id);
  void ShowFrame(Frame frame);

  // Indexed by `Frame`.
  std::vector<std::string> SpriteBG;
  std::vector<Colour> ColorName;  // the name's outline
  Ref<Image> ImageBG, ImageIcon;
  Ref<Text> TextCount, TextName;
  Ref<UIToolTipController> ToolTip;

  DESCRIBE(FIELDS(SpriteBG, ColorName, ImageBG, ImageIcon, TextCount, TextName, ToolTip))
};

}  // namespace talvora
