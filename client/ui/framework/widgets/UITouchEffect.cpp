/*
 * Polls the touches once per update and plays the click effect for those that have just begun, so
 * holding or moving a finger adds no more.
 */
#include "client/ui/framework/widgets/UITouchEffect.hpp"

#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/input/Input.hpp"

namespace talvora {

void UITouchEffect::onUpdate() {
  for (const Touch& touch : Input::current().touches()) {
    if (touch.phase == TouchPhase::Began) makeParticle(touch.position);
  }
}

void UITouchEffect::makeParticle(Vec2 screenPosition) {
  const RectTransform& layer = UIManager::Instance().LayerRect(UIManager::Layer::Main);
  // The effect needs a world position, so the screen point goes through the main layer's local
  // space, at depth 0.
  const Vec3 place = layer.object().toWorld(Vec3(layer.fromScreen(screenPosition), 0));
  UIEffects::Play("Effect/UIeffect/fx_ui_click", object(), place);
}

}  // namespace talvora
