#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class ItemRow;

// The frame of an item: by grade where it can be made, else brown. With "_S" it is the small one, with "_D" the dark.
std::string ItemFrameOf(const ItemRow& item);

// "3/5", with the first number in red where it is too small.
std::string HeldOfNeeded(std::int64_t held, std::int64_t needed);

// One thing that something costs: its picture in a frame, how much the player has of how much, and a tooltip.
// The template is UI/Parts/CostSlot. Each Show hides the slot where the tables don't know the thing.
class CostSlot : public Component {
 public:
  void ShowItem(std::int32_t itemId, std::int64_t needed);
  void ShowPiggy(std::int32_t piggyId, std::int64_t needed);
  void ShowGoods(Currency currency, std::int64_t price, std::string toolTip = {});  // the price alone
  void Hide();
  // After a Show, for a screen that puts it its own way.
  void SetIcon(const std::string& sprite);
  void SetAmount(std::string_view amount) { TextAmount->setText(amount); }

  bool IsShort() const { return isShort_; }

 private:
  void Show(const std::string& frame, const std::string& icon, const std::string& amount, bool isShort);

  Ref<Image> ImageFrame, ImageIcon;
  Ref<Text> TextAmount;
  Ref<Object> Dim;  // over what he lacks
  Ref<UIToolTipController> ToolTip;
  bool isShort_ = false;

  DESCRIBE(FIELDS(ImageFrame, ImageIcon, TextAmount, Dim, ToolTip))
};

}  // namespace talvora
