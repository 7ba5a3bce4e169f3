#pragma once

#include "client/actions/carts/Crew.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Lists the conditions for sending a cart on a trip, and marks those that are met.
class UIAutoPlayConditionPopup : public Screen<UIAutoPlayConditionPopup, Layer::Popup> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }

  void Init(const CartCapacity& capacity, const Actions::AutoPlayConditions& conditions);

  void onCreated() override { colorCondition_ = TextCondition.front()->colour(); }

 private:
  void OnClickClose() { Close(); }
  void OnClickDim() { Close(); }

  std::vector<Ref<Object>> Contents, ImageCheck;
  std::vector<Ref<Text>> TextCondition;
  Colour colorCondition_;

  DESCRIBE(FIELDS(Contents, ImageCheck, TextCondition), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
