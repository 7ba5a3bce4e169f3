#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/RectTransform.hpp"

namespace talvora {

// Asks whether the player likes the game, and opens the store for a review or a page for feedback.
class UIReviewPopup : public Screen<UIReviewPopup, Layer::Popup> {
 public:
  // How often the player has postponed the review. If the state isn't DONE, the popup opens again after the next
  // level-up.
  enum class State { DONE, NEXT_1, NEXT_2, NEXT_3 };
  static constexpr const char* KeyGoodReview = "GoodReview";
  static constexpr std::string_view Path = "UI/Options/";
  static UIShow DefaultShow() { return {.dim = UIDimType::Full}; }

 private:
  void OnShown() override;
  void OnClickClose() { Close({}); }
  void OnClickLater();
  void OnClickYes();
  void OnClickNo();
  void ShowThanks();

  Ref<RectTransform> Question, Thanks;

  DESCRIBE(FIELDS(Question, Thanks), OPERATIONS(OnClickClose, OnClickLater, OnClickYes, OnClickNo))
};

}  // namespace talvora
