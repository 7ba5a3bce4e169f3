/*
 * Declares a storage cell that remembers its item's id, so the count can be refreshed without
 * setting up the whole cell again.
 */
#pragma once

#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

// A stored item with its count.
class UIInventoryItemElement : public Component {
 public:
  void Init(std::int32_t itemId);
  void UpdateItemCount();
  std::int32_t GetId() const { return id_; }

 private:
  Ref<Image> ItemImage;
  Ref<Text> ItemCountText;
  Ref<UIToolTipController> controller;
  std::int32_t id_ = 0;

  DESCRIBE(FIELDS(ItemImage, ItemCountText, controller))
};

}  // namespace talvora
