#pragma once

#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

// A product that a factory can make. It is pale if materials are missing, and paler if it is locked.
class UIItemListElement : public Component {
 public:
  void Init(std::int32_t itemId, const BuildingState::Building& factory);
  bool IsLock() const { return isLock_; }
  std::int32_t GetItemId() const { return id_; }

 private:
  Ref<Image> itemImage, QuestMarkImage;
  Ref<Object> lockImage;
  Ref<UIToolTipController> controller;
  std::int32_t id_ = 0;
  bool isLock_ = false;

  DESCRIBE(FIELDS(itemImage, QuestMarkImage, lockImage, controller))
};

}  // namespace talvora
