#pragma once

#include <cstdint>
#include <string>

#include "client/masterdata/Currency.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class ItemRow;

// Returns the sprite of an item's frame: coloured by grade if the item can be made, otherwise brown. Append "_S" for
// the small frame or "_D" for the dark one.
std::string ItemFrameOf(const ItemRow& item);

// Returns a text such as "3/5", with the first number in red if it is smaller.
std::string FormatOwnedOfNeeded(std::int64_t held, std::int64_t needed);

// One item of a price: its picture, how many the player has and needs, and a tooltip. The template is
// UI/Parts/CostSlot. ShowItem and ShowPiggy hide the slot if the id is unknown.
class CostSlot : public Component {
 public:
  void ShowItem(std::int32_t itemId, std::int64_t needed);
  void ShowPiggy(std::int32_t piggyId, std::int64_t needed);
  void ShowGoods(Currency currency, std::int64_t price, std::string toolTip = {});  // without the owned amount
  void Hide();
  // Replace the picture or the text that a Show function has set.
  void SetIcon(const std::string& sprite);
  void SetAmount(std::string_view amount) { TextAmount->setText(amount); }

  bool IsInsufficient() const { return isInsufficient_; }

 private:
  void Show(const std::string& frame, const std::string& icon, const std::string& amount, bool isShort);

  Ref<Image> ImageFrame, ImageIcon;
  Ref<Text> TextAmount;
  Ref<Object> Dim;  // covers the slot if the player doesn't have enough
  Ref<UIToolTipController> ToolTip;
  bool isInsufficient_ = false;

  DESCRIBE(FIELDS(ImageFrame, ImageIcon, TextAmount, Dim, ToolTip))
};

}  // namespace talvora
