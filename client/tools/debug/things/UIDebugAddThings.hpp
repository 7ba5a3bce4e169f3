#pragma once

#include "client/tools/debug/things/UIDebugAddThingsInfiniteScrollSetupImple.hpp"
#include "client/ui/framework/core/Screen.hpp"

namespace talvora {

class UIDebugAddThingsElement;

// Gives the developer birds, piggies, items and carts, one with each tap.
class UIDebugAddThings : public Screen<UIDebugAddThings, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Tools/";
  static UIShow Entrance() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }

  void OnClickElement(const UIDebugAddThingsElement& element);

 private:
  using Type = ThingType;
  using List = UIDebugAddThingsInfiniteScrollSetupImple;

  void OnShown() override;
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }
  List& ListOf(Type type);

  Ref<List> Unit, Piggy, Material, ProductNormal, ProductRare, ProductUnique, Cart;

  DESCRIBE(FIELDS(Unit, Piggy, Material, ProductNormal, ProductRare, ProductUnique, Cart),
           OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
