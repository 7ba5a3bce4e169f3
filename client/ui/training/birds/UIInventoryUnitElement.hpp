#pragma once

#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

// A kind of bird in the camp's strip. Locked kinds have a padlock on their picture.
class UIInventoryUnitElement : public Component {
 public:
  void Init(std::int32_t id);
  void UpdateAmount();
  void UpdateLevel(std::int32_t id);  // does nothing if `id` is another kind
  bool IsLock() const { return isLock_; }
  std::int32_t GetUnitId() const { return id_; }

 private:
  Ref<Object> ActivePart;
  Ref<Image> activeUnitImage, inactiveUnitImage, unitTypeImage;
  Ref<Text> unitLevelText, unitCountText;
  Ref<UIToolTipController> controller;
  std::int32_t id_ = 0;
  bool isLock_ = false;

  DESCRIBE(FIELDS(ActivePart, activeUnitImage, inactiveUnitImage, unitTypeImage, unitLevelText, unitCountText,
                  controller))
};

}  // namespace talvora
