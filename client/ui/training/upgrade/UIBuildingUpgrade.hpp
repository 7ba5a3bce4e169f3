#pragma once

#include <span>
#include <vector>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

// Offers the next level of a factory or a camp. Shows what it costs and what it unlocks.
class UIBuildingUpgrade : public Screen<UIBuildingUpgrade> {
 public:
  static constexpr std::string_view Path = "UI/Village/";

  static void OpenForBuilding(std::int32_t uniqueId);
  // Shows the building's next level. Changes nothing if there is none.
  void Init(std::int32_t uniqueId);
  std::int32_t GetBuildingUID() const { return uniqueId_; }

 private:
  using Row = BuildingUpgradeRow;

  void OnShown() override;
  void OnHidden() override { NotEnoughLayer->setActive(false); }
  void OnCompleteActiveAnimation() { RewardView->setEnabled(true); }
  void ShowRewards(const BuildingState::Building& building, const Row& next);
  // Shows the required piggies and items in `slots`. Returns false if the player lacks any of them.
  static bool ShowRequirements(const Row& row, std::span<const Ref<CostSlot>> slots);
  void OpenNotEnoughItemPopup(const Row& row);
  void Leave();

  void OnClickUpgrade();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Image> currentBuildingImage, nextBuildingImage;
  Ref<Text> TitleText, currentLevelText, nextLevelText, upgradeTimeText, lockLevelText;
  Ref<InfiniteScroll> rewardScroll;
  Ref<ScrollRect> RewardView;
  Ref<CostSlot> Price;
  std::vector<Ref<CostSlot>> Requirements, PopupRequirements;
  Ref<Object> buttonDimImage, lockLevelObject, NotEnoughLayer;
  Ref<RectTransform> NotEnoughPopup;
  std::int32_t uniqueId_ = 0;

  DESCRIBE(FIELDS(currentBuildingImage, nextBuildingImage, TitleText, currentLevelText, nextLevelText, upgradeTimeText,
                  lockLevelText, rewardScroll, RewardView, Price, Requirements, PopupRequirements, buttonDimImage,
                  lockLevelObject, NotEnoughLayer, NotEnoughPopup),
           OPERATIONS(OnClickUpgrade, OnClickClose, OnClickDim))
};

}  // namespace talvora
