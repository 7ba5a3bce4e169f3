#pragma once

#include "client/tools/debug/things/UIDebugAddThingsElement.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"

namespace talvora {

// Lists birds, piggies, items and carts. A tap on an entry gives one to the player.
class UIDebugAddThings : public Screen<UIDebugAddThings, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Tools/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideDown}; }

  void OnClickElement(const UIDebugAddThingsElement& element);

 private:
  using Type = ThingType;

  void OnShown() override;
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }
  InfiniteScroll& ListOf(Type type);

  Ref<InfiniteScroll> Unit, Piggy, Material, ProductNormal, ProductRare, ProductUnique, Cart;

  DESCRIBE(FIELDS(Unit, Piggy, Material, ProductNormal, ProductRare, ProductUnique, Cart),
           OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
