// Small pictures of items for lists.
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// An item that opens its details when tapped. Products are dimmed if materials are missing.
class UIItemInfoElement : public ScreenPart {
 public:
  // Without a callback, a tap opens UIItemInfoPopup.
  void Init(std::int32_t itemId, Action<std::int32_t> clickCallback);

 private:
  void OnClick();

  Ref<Image> imageBack, itemImage;
  Ref<Object> Dim;
  std::int32_t itemId_ = 0;
  Action<std::int32_t> clickCallback_;

  DESCRIBE(FIELDS(imageBack, itemImage, Dim), OPERATIONS(OnClick))
};

// Calls back with the item's id and the finger's position on the screen when pressed, and with zeros when released.
class UIItemElement : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  void Init(std::int32_t itemId, Action<std::int32_t, Vec2> toolTipCallback);
  std::int32_t GetItemId() const { return itemId_; }

  void onPointerDown(PointerEvent& event) override;
  void onPointerUp(PointerEvent& event) override;

 private:
  std::int32_t itemId_ = 0;
  Action<std::int32_t, Vec2> toolTipCallback_;

  DESCRIBE()
};

// Shows only an item's picture.
class UIManufactureNextItemElement : public Component {
 public:
  void Init(std::int32_t itemId);

 private:
  Ref<Image> ItemImage;

  DESCRIBE(FIELDS(ItemImage))
};

}  // namespace talvora
