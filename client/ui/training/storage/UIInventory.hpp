/*
 * Declares the storage screen, which serves both materials and products: the type of the building
 * in storage_ decides which sort is listed. The click operations and fields named in DESCRIBE are
 * its links to the scene, while storage_ is set in code by Init.
 */
#pragma once

#include <vector>

#include "client/actions/Costs.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/kit/CostSlot.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

// Shows the contents of the storage for materials or for products, beside an offer to extend it.
class UIInventory : public Screen<UIInventory>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void OpenForBuilding(std::int32_t buildingId) override;
  void Init(std::int32_t uniqueId);
  // The sort listed follows the current storage, and it is materials if there is none.
  IdList GetItemList() const;  // sorted by id

 private:
  void OnShown() override;
  void CompleteActiveUI(UIAnimationMark mark);
  // Puts the panel at `from` at once, then moves it to `to`.
  void Slide(RectTransform& panel, Vec2 from, Vec2 to, float seconds, UIAnimationMark mark = {});
  ItemSort StoredSort() const;
  void SetItemList();
  void ShowExtension();
  void UpgradeBuilding(Actions::Missing missing);

  void OnClickExtend();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<RectTransform> GridPanel, ExtensionPanel;
  Ref<GridList> infiniteContents;
  Ref<Text> titleText, inventorySizeText, currentSizeText, nextSizeText, extandPriceText;
  Ref<Image> inventoryGaugeImage;
  Ref<Object> EmptyNote;
  std::vector<Ref<CostSlot>> Requirements;
  // Null if the building wasn't found or lacks master data; redrawing and extending then do
  // nothing.
  Ref<BuildingState::Building> storage_;

  DESCRIBE(FIELDS(GridPanel, ExtensionPanel, infiniteContents, titleText, inventorySizeText, currentSizeText,
                  nextSizeText, extandPriceText, inventoryGaugeImage, EmptyNote, Requirements),
           OPERATIONS(OnClickExtend, OnClickClose, OnClickDim))
};

}  // namespace talvora
