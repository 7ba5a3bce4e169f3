/*
 * Shows a collected amount that rises and fades above a point of the map, then returns itself to
 * the pool. A single tween drives it by lowering left_ from 1 to 0, and onLateUpdate derives both
 * the opacity and the height from that value.
 */
#include "client/ui/home/markers/UIMapCollectEffect.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/ui/RectTransform.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

// Indexed by IconType, so the order must match. Farm, the last one, shares the picture of Wood.
constexpr const char* CollectedSymbols[]{"Wood", "Mineral", "Fish", "Parts", "Sheep", "Mana", "Wood"};
constexpr float CollectedLift = 22, CollectedRise = 15;  // in units of the UI's canvas
constexpr float CollectedSeconds = 1;

}  // namespace

void UIMapCollectEffect::Init(Vec3 targetPosition, IconType iconType, std::int32_t num) {
  object().setParent(&UIManager::Instance().LayerRect(Layer::World).object(), false);
  targetPosition_ = targetPosition;
  left_ = 1;
  const std::string symbol = CollectedSymbols[static_cast<int>(iconType)];
  ImageExtension::ChangeSprite(*IconImage, "Map_Icon_Collect_Reward_" + symbol, true);
  NumText->setText(std::to_string(num));
  NumText->setColour({0, 1, 1, 1});

  // A leftover tween would return the object to the pool in the middle of its new use.
  fading_.cancel();
  Tween fade = Tween::value(1.0f, 0.0f, CollectedSeconds, [this](float left) { left_ = left; });
  fading_ = world().service<Tweens>().play(object(), fade.with(Ease::OutSine).then([this] { ReturnToPool(object()); }));
  // Puts the effect in place immediately, before it can be seen at an old position.
  onLateUpdate();
}

void UIMapCollectEffect::onLateUpdate() {
  FrameCanvasGroup->setOpacity(left_);
  const Camera* camera = Camera::main(world());
  if (!camera) return;
  // Converted again on each update, because the map's camera can move while the effect stays on
  // the UI's canvas.
  object().setPosition(UIManager::Instance().CameraViewportToWorldPoint(*camera, targetPosition_));
  const Vec3 position = object().localPosition();
  // The lift grows from 22 units at the start to 22 + 15 = 37 at the end.
  object().setLocalPosition({position.x, position.y + CollectedLift + (1 - left_) * CollectedRise, 0});
}

}  // namespace talvora
