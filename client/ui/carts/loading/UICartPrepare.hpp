#pragma once

#include "client/actions/Gains.hpp"
#include "client/state/map/CartState.hpp"
#include "client/ui/carts/loading/UICartPrepareList.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// Lets the player choose a cart's crew and driver before the cart leaves. Sends the crew to the server once, when the
// player leaves the screen.
class UICartPrepare : public Screen<UICartPrepare> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Village | GameArea::Map};

  // `mapId` can also be the id of a dungeon. `onStart` receives true for a trip without the player, and must close this
  // screen.
  void Init(std::int16_t cartId, std::int32_t mapId, Action<bool> onStart);

 private:
  using LoadedType = CartState::Cart::LoadedType;
  enum Tab { BirdTab, PiggyTab };

  void OnShown() override;
  void OnHidden() override;
  CartState::Cart* LoadedCart() const;
  bool IsWorldMap() const;

  void ChooseFirstTab(const CartCapacity& capacity);
  void ShowTab(int tab);
  void Refresh();
  void ShowDriver();
  void SetDriver(std::int32_t id);
  void OnClickNextDriver();
  void OnClickPrevDriver();

  void AddCrew(LoadedType type, const UICartPrepareElement& element);
  void RemoveCrew(LoadedType type, const UICartPrepareElement& element);
  void AnimateTransfer(const ActionResult& done, Vec3 from, UICartPrepareList& list, Object& otherwise);
  void ShowCrewChange(const Verdict& verdict);
  void OnClickAutoLoad();
  void ExplainMissingGatherers(const CartState::Cart& cart) const;
  void OnClickClear();
  void OnCompleteNotEnoughInventoryPopup(UICommonPopup::ButtonResult result);

  Routine RequestLoadPassengerIfChanged();
  void RequestLoadPassenger();
  Routine OnClickStart();
  Routine OnClickAutoPlay();
  Routine OnClickClose();
  Routine OnClickDim() { return OnClickClose(); }

  Ref<TabStrip> Tabs;
  Ref<Object> TabBird;  // if the template deactivates it, the screen shows only piggies
  Ref<UICartPrepareList> BirdsAtHome, PiggyAtHome, BirdsAtCart, PiggyAtCart;
  Ref<Text> TextTopTitle, TextMapName, TextCartCapacity, TextDriver;
  Ref<Button> ButtonPrev, ButtonNext;
  Ref<Image> ButtonAutoPlay, ImageDriver;
  Ref<Object> MovePointBottomBird, MovePointBottomPiggy;

  std::int16_t cartId_ = 0;
  std::int32_t mapId_ = 0;
  bool changed_ = false;  // true if the crew still has to be sent to the server
  Action<bool> onStart_;

  DESCRIBE(FIELDS(Tabs, TabBird, BirdsAtHome, PiggyAtHome, BirdsAtCart, PiggyAtCart, TextTopTitle, TextMapName,
                  TextCartCapacity, TextDriver, ButtonPrev, ButtonNext, ButtonAutoPlay, ImageDriver,
                  MovePointBottomBird, MovePointBottomPiggy),
           OPERATIONS(OnClickNextDriver, OnClickPrevDriver, OnClickAutoLoad, OnClickClear, OnClickStart,
                      OnClickAutoPlay, OnClickClose, OnClickDim))
};

}  // namespace talvora
