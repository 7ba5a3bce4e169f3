#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/CostSlot.hpp"

namespace talvora {

// Makes an item's picture lead to what is known of the item.
class UIItemInfoButton : public ScreenPart {
 public:
  void Init(std::int32_t id) { itemId_ = id; }

 private:
  void OnClick();

  std::int32_t itemId_ = 0;

  DESCRIBE(OPERATIONS(OnClick))
};

// For a slot that has such a button, as those of UI/Parts/Training/ItemCost.
void ShowItemCost(CostSlot& slot, std::int32_t itemId, std::int64_t needed);

}  // namespace talvora
