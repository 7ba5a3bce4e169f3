#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// One value at the present level and at the next.
class LevelComparison : public Component {
 public:
  void Show(const std::string& now, const std::string& next, const std::string& change);
  void ShowGain(std::int64_t now, std::int64_t next);

  void onCreated() override { colourOfChange_ = Change->colour(); }

 private:
  Ref<Text> Now, Next, Change;
  Colour colourOfChange_;

  DESCRIBE(FIELDS(Now, Next, Change))
};

// Two popups in turn, over the bird manager: an offer, and after the level-up its result.
class LevelUpDialog : public ScreenPart {
 public:
  // Leaves whichever of the two is shown.
  void Dismiss();

 protected:
  // `callback` runs when the player leaves the result.
  void ShowOffer(std::int32_t birdId, Action<> callback);
  void ShowResult();
  // False as soon as he has decided, while the offer is still shrinking.
  bool IsOffering() const { return step_ == Step::Offer; }
  virtual bool ReportsCancel() const = 0;

  std::int32_t id_ = 0;

 private:
  enum class Step { Closed, Offer, Result };

  void OnHidden() override;
  void OnClickOk() { Dismiss(); }
  void OnClickCancle() { Dismiss(); }

  Ref<RectTransform> LevelUpPopup, ResultPopup;
  Action<> levelUpCallback_;
  Step step_ = Step::Closed;

  DESCRIBE(FIELDS(LevelUpPopup, ResultPopup), OPERATIONS(OnClickOk, OnClickCancle))
};

}  // namespace talvora
