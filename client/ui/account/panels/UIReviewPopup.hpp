#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Asks whether the player likes the game, and leads him to the store or to the maker's ear.
class UIReviewPopup : public Screen<UIReviewPopup, Layer::Popup> {
 public:
  // How often he has put it off. Level-ups ask again while it is stored and not DONE.
  enum class State { DONE, NEXT_1, NEXT_2, NEXT_3 };
  static constexpr const char* KeyGoodReview = "GoodReview";
  static constexpr std::string_view Path = "UI/Options/";
  static UIShow Entrance() { return {.dim = UIDimType::Full}; }

 private:
  void OnShown() override;
  void OnClickClose() { Close({}); }
  void OnClickLater();
  void OnClickYes();
  void OnClickNo();
  void Thank();

  Ref<RectTransform> Question, Thanks;

  DESCRIBE(FIELDS(Question, Thanks), OPERATIONS(OnClickClose, OnClickLater, OnClickYes, OnClickNo))
};

}  // namespace talvora
