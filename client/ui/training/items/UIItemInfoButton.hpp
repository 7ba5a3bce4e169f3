#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/CostSlot.hpp"

namespace talvora {

// Opens an item's details when tapped.
class UIItemInfoButton : public ScreenPart {
 public:
  void Init(std::int32_t id) { itemId_ = id; }

 private:
  void OnClick();

  std::int32_t itemId_ = 0;

  DESCRIBE(OPERATIONS(OnClick))
};

// Call only for slots with a UIItemInfoButton, such as those of UI/Parts/Training/ItemCost.
void ShowItemCost(CostSlot& slot, std::int32_t itemId, std::int64_t needed);

}  // namespace talvora
