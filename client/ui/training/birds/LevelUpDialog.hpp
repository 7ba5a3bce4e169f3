#pragma once

#include <string>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Compares a value at the current level with the value at the next level.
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

// Base of the bird manager's level-up dialogs. The first popup offers the level-up, and the second shows its result.
class LevelUpDialog : public ScreenPart {
 public:
  // Closes the level-up offer or its result, whichever is open.
  void Dismiss();

 protected:
  // `callback` runs when the player closes the result.
  void ShowOffer(std::int32_t birdId, Action<> callback);
  void ShowResult();
  // True until the player accepts or declines the offer.
  bool IsOffering() const { return step_ == Step::Offer; }
  virtual bool CallsBackOnCancel() const = 0;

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
