/*
 * Shows a fighter's health in the bar chosen for its rank, and follows the fighter on each late
 * update.
 */
#include "client/ui/home/markers/UIMapHpGauge.hpp"

namespace talvora {

void UIMapHpGauge::Init(Sort sort, Object& fighter, float offset, float hp, float maxHp) {
  fighter_ = fighter;
  offset_ = offset;
  maxHp_ = maxHp;
  // If no bar matches, SetHp does nothing instead of changing the bar of an earlier use.
  bar_ = nullptr;
  for (int style = 0; style < std::ssize(Bars); ++style) {
    const bool isChosen = style == static_cast<int>(sort);
    Bars[style]->object().parent()->setActive(isChosen);
    if (isChosen) bar_ = Bars[style];
  }
  SetHp(hp);
  AlignToCamera();
  onLateUpdate();
}

void UIMapHpGauge::SetHp(float hp) {
  // 50 of 200 fills a quarter. A maximum of 0 gives an empty bar instead of a division by zero.
  if (bar_) bar_->setFillAmount(maxHp_ > 0 ? hp / maxHp_ : 0);
}

void UIMapHpGauge::onLateUpdate() {
  if (fighter_) object().setPosition(fighter_->position() + Up * offset_);
}

}  // namespace talvora
