/*
 * Declares a screen that opens for one cart id and one inventory type and closes by sliding up,
 * whether the player taps close or the dim behind it. It stores the cart's id and no pointer to
 * the cart; the helpers that draw the list and the capacity receive the cart as a const reference,
 * with isCrew choosing between crew and cargo. DESCRIBE lists the widgets and the click handlers,
 * while cartId_ stays out of it as plain run-time state.
 */
#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/UICartInfomation.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "engine/ui/widgets/Image.hpp"

namespace talvora {

// Shows what a cart carries: its crew on one tab, its cargo on the other.
class UICartInventory : public Screen<UICartInventory> {
 public:
  using InventoryType = ICartScreens::InventoryType;

  void Init(std::int16_t cartId, InventoryType type);
  void OnCompleteActivateUI(UIAnimationMark mark);
  void StopParticle() { CartInfomation->StopParticle(); }

 private:
  void OnShown() override;
  void Refresh();
  void ShowList(const CartState::Cart& cart, bool isCrew);
  void ShowCapacity(const CartState::Cart& cart, bool isCrew);
  void OnClickCatalog();
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;
  Ref<GridList> List;
  Ref<RectTransform> SubLayer;
  Ref<UICartInfomation> CartInfomation;
  Ref<Object> EmptyNote, BirdInfo, PiggyInfo;
  Ref<Object> ProgressIconBird, ProgressIconPiggy, ProgressIconBirdPiggy, ProgressIconItem;
  Ref<Image> ProgressBarBird, ProgressBarPiggy, ProgressBarItem;
  Ref<Text> BirdCount, PiggyCount, ProgressValue;
  std::int16_t cartId_ = 0;

  DESCRIBE(FIELDS(Tabs, List, SubLayer, CartInfomation, EmptyNote, BirdInfo, PiggyInfo, ProgressIconBird,
                  ProgressIconPiggy, ProgressIconBirdPiggy, ProgressIconItem, ProgressBarBird, ProgressBarPiggy,
                  ProgressBarItem, BirdCount, PiggyCount, ProgressValue),
           OPERATIONS(OnClickCatalog, OnClickClose, OnClickDim))
};

}  // namespace talvora
