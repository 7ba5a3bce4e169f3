/*
 * Runs the two-popup sequence that the level-up dialogs share. step_ moves from Closed to Offer,
 * then to Result if the derived class calls ShowResult, and back to Closed in Dismiss. The popups'
 * animations outlast these changes, so code that runs later must check step_ again.
 */
#include "client/ui/training/birds/LevelUpDialog.hpp"

#include <utility>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

void LevelComparison::Show(const std::string& now, const std::string& next, const std::string& change) {
  Now->setText(now);
  Next->setText(next);
  Change->setText(change);
  // Equal texts show the change in the plain colour of the current value. Otherwise it gets the
  // colour that was read in onCreated.
  Change->setColour(now == next ? Now->colour() : colourOfChange_);
}

void LevelComparison::ShowGain(std::int64_t now, std::int64_t next) {
  Show(std::to_string(now), std::to_string(next), formatText("(+{0})", next - now));
}

void LevelUpDialog::ShowOffer(std::int32_t birdId, Action<> callback) {
  id_ = birdId;
  levelUpCallback_ = std::move(callback);
  step_ = Step::Offer;
  object().setActive(true);
  UIManager::Instance().AnimateIn(*LevelUpPopup, {.anim = UIAnimationType::PopScale2});
}

void LevelUpDialog::ShowResult() {
  step_ = Step::Result;
  UIManager::Instance().AnimateOut(*LevelUpPopup, {.anim = UIAnimationType::PopScale2});
  PlayClip(SoundClip::EffectUiLevelUp);
  UIManager::Instance().AnimateIn(*ResultPopup, {.anim = UIAnimationType::PopScale2});
}

void LevelUpDialog::Dismiss() {
  // The step is closed before the callback runs, so a second Dismiss does nothing and the callback
  // can't run twice for one offer.
  const Step left = std::exchange(step_, Step::Closed);
  if (left == Step::Closed) return;
  if (left == Step::Result || CallsBackOnCancel()) levelUpCallback_();
  const auto hide = [this] {
    // The dialog may have been offered again during the closing animation. Then step_ is Offer,
    // and the object must stay active.
    if (step_ == Step::Closed) object().setActive(false);
  };
  UIManager::Instance().AnimateOut(left == Step::Offer ? *LevelUpPopup : *ResultPopup,
                                   {.anim = UIAnimationType::PopScale2, .onComplete = {this, hide}});
}

void LevelUpDialog::OnHidden() {
  step_ = Step::Closed;
  for (Object* part : {&LevelUpPopup->object(), &ResultPopup->object(), &object()}) part->setActive(false);
}

}  // namespace talvora
