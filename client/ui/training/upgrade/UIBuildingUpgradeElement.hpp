#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/ui/framework/widgets/UIToolTipController.hpp"

namespace talvora {

// Something that the next level of a building unlocks: a product, a piggy or a bird's level. The id 0 stands for more
// capacity.
class UIBuildingUpgradeElement : public Component {
 public:
  void Init(BuildingType type, std::int32_t id, std::uint32_t level);

 private:
  void ShowProduct(std::int32_t id);
  void ShowPiggy(std::int32_t id, std::uint32_t level);
  void ShowBird(std::int32_t id, std::uint32_t level);
  void Show(const std::string& picture, std::string title, std::string description);

  Ref<Image> rewardImage;
  Ref<Text> levelText;
  Ref<Object> NewMark, LockMark, LevelUpMark, CapacityCaption;
  Ref<UIToolTipController> controller;

  DESCRIBE(FIELDS(rewardImage, levelText, NewMark, LockMark, LevelUpMark, CapacityCaption, controller))
};

}  // namespace talvora
