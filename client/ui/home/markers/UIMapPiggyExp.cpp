/*
 * Holds a marker at a fixed height above a piggy, showing either the gained experience or the
 * level-up image.
 */
#include "client/ui/home/markers/UIMapPiggyExp.hpp"

#include "engine/base/Format.hpp"

namespace talvora {
namespace {

constexpr float ExpHeight = 15, ExpScale = 0.15f;

}  // namespace

void UIMapPiggyExp::Init(Object& piggy, PiggyExpType type, std::int32_t exp) {
  piggy_ = piggy;
  ExpNumText->setText(formatText("+{0}exp", exp));
  ExpNumText->object().setActive(type == PiggyExpType::Exp);
  LevelUpImage->setActive(type == PiggyExpType::LevelUp);
  AlignToCamera();
  object().setLocalScale(Vec3(ExpScale));
  // Places the marker at once, so that it needn't wait for the next late update.
  onLateUpdate();
}

void UIMapPiggyExp::onLateUpdate() {
  if (piggy_) object().setPosition(piggy_->position() + Up * ExpHeight);
}

}  // namespace talvora
