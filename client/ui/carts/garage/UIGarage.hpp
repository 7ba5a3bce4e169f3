#pragma once

#include "client/state/map/CartState.hpp"
#include "client/ui/carts/common/UICartInfomation.hpp"
#include "client/ui/carts/garage/UICartList.hpp"
#include "client/ui/carts/garage/UIExtend.hpp"
#include "client/ui/framework/popups/GemPrompt.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

// The cart lab's screen. Lists the player's carts beside the details of the selected cart, or beside the lab's upgrade.
class UIGarage : public Screen<UIGarage>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  void OpenForBuilding(std::int32_t buildingId) override;
  // Opens the garage again as the player left it. Called by screens that were opened from the garage.
  static UIGarage& Return();
  void OnCompleteActivateUI(UIAnimationMark mark);

  void Init(std::int32_t buildingId);
  // Pass `reset` after carts have been bought or sold, to rebuild the list.
  void InitWithDetails(bool reset);
  void InitWithExtend(bool reset);
  void SetReturnFocus(bool returnFocus) { returnFocus_ = returnFocus; }
  void SetCart(std::int16_t cartId);
  void StopParticle() { CartInfomation->StopParticle(); }

 private:
  void OnShown() override;
  void OnHidden() override;
  CartState::Cart* ShownCart() const;
  void ShowTitle();
  void ShowExtension(bool shows);
  void InitList(bool reset);
  void OnSelectCart(std::int16_t cartId);
  void OnExtended(std::int32_t before, std::int32_t after);
  void RefreshButtons();
  Routine RefreshUpgradeState();

  void OnClickButtonLock(bool isLock);
  void OnClickButtonSell();
  Routine Sell(std::int16_t cartId);
  void OnClickButtonUpgrade();
  void OnClickButtonUpgradeImmediatly();
  Routine FinishUpgradeForGems(std::int16_t cartId);
  void OnClickButtonExtend() { InitWithExtend(false); }
  void OnClickButtonCartCatalog();
  void OnClickButtonBuyNewCart();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Text> TextTitle, TextUpgradeImmediatlyPrice, TextUpgradeLock;
  Ref<RectTransform> SubLayer;
  Ref<Object> Details, ButtonUpgradeImmediatly, ImageUpgradeLock;
  Ref<UICartInfomation> CartInfomation;
  Ref<UICartList> CartList;
  Ref<UIExtend> Extension;
  Ref<Button> ButtonSell, ButtonSellLock, ButtonSellUnlock, ButtonUpgrade;

  std::int32_t buildingId_ = 0;
  bool returnFocus_ = true;
  GemPrompt finishPrompt_;

  DESCRIBE(FIELDS(TextTitle, TextUpgradeImmediatlyPrice, TextUpgradeLock, SubLayer, Details, ButtonUpgradeImmediatly,
                  ImageUpgradeLock, CartInfomation, CartList, Extension, ButtonSell, ButtonSellLock, ButtonSellUnlock,
                  ButtonUpgrade),
           OPERATIONS(OnClickButtonLock, OnClickButtonSell, OnClickButtonUpgrade, OnClickButtonUpgradeImmediatly,
                      OnClickButtonCartCatalog, OnClickButtonBuyNewCart, OnClickClose, OnClickDim))
};

}  // namespace talvora
