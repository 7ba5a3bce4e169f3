/*
 * Keeps an arrow at the screen's edge, on the line from the middle of the canvas to a piggy out of
 * view. Each update projects the piggy into the viewport and scales the result to the canvas.
 * PositionFor then finds where the line meets the inset frame, and one of the four edge functions
 * bends that point around the corners. The arrow is turned to point outwards from the middle.
 */
#include "client/ui/home/overlays/UIPiggyDirection.hpp"

#include <cmath>
#include <glm/trigonometric.hpp>

#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float FrameInset = 12;

// Each of these functions takes a position on one edge of the screen, and moves it away from the controls in the
// corners.
Vec2 AvoidCornersOnLeftEdge(Vec2 position, Vec2 canvas) {
  // k grows from 0 at the corner area's border to 1 at the canvas's end, so the arrow slides along
  // a slanted line without a jump. For example, (12, 80) gives k = 0.5 and becomes (67, 135).
  if (const float k = (160 - position.y) / 160; k > 0) position = {position.x + 110 * k, 160 - 50 * k};
  if (const float k = (position.y - (canvas.y - 190)) / 190; k > 0)
    position = {position.x + 330 * k, canvas.y - 190 + 50 * k};
  return position;
}

Vec2 AvoidCornersOnRightEdge(Vec2 position, Vec2 canvas) {
  if (const float k = (160 - position.y) / 160; k > 0) position = {position.x - 110 * k, 160 - 50 * k};
  if (const float k = (position.y - (canvas.y - 100)) / 100; k > 0)
    position = {position.x - 170 * k, canvas.y - 100 + 50 * k};
  return position;
}

Vec2 AvoidCornersOnTopEdge(Vec2 position, Vec2 canvas) {
  if (const float k = (380 - position.x) / 380; k > 0) position = {380 - 50 * k, position.y - 140 * k};
  if (const float k = (position.x - (canvas.x - 220)) / 220; k > 0)
    position = {canvas.x - 220 + 50 * k, position.y - 50 * k};
  return position;
}

Vec2 AvoidCornersOnBottomEdge(Vec2 position, Vec2 canvas, float barWidth) {
  // The area to avoid grows with the menu: a barWidth of 300 keeps the arrow off the edge up to x
  // = 350.
  const float clear = barWidth + 50;
  if (const float k = (clear - position.x) / clear; k > 0) position = {clear - 50 * k, position.y + 110 * k};
  if (const float k = (position.x - (canvas.x - 160)) / 160; k > 0)
    position = {canvas.x - 160 + 50 * k, position.y + 110 * k};
  return position;
}

}  // namespace

Vec2 UIPiggyDirection::PositionFor(Vec2 target, Vec2 canvas, float barWidth) {
  const Vec2 middle = canvas / 2.0f, way = target - middle;
  const Vec2 reach = glm::abs(way) / (middle - FrameInset);  // 1 at the edge
  // Shortens the way until its longer reach is 1. On a 1000 x 600 canvas, the target (1500, 300)
  // has a reach of about 2.05 in x, and the crossing is (988, 300). The target must not be the
  // middle itself, or this divides by zero.
  const Vec2 crossing = middle + way / std::max(reach.x, reach.y);
  if (reach.x >= reach.y)
    return way.x < 0 ? AvoidCornersOnLeftEdge(crossing, canvas) : AvoidCornersOnRightEdge(crossing, canvas);
  return way.y > 0 ? AvoidCornersOnTopEdge(crossing, canvas) : AvoidCornersOnBottomEdge(crossing, canvas, barWidth);
}

void UIPiggyDirection::Init(Object& piggyCatch) {
  piggy_ = piggyCatch;
  onUpdate();
}

void UIPiggyDirection::onUpdate() {
  if (!piggy_) return Close();  // destroyed with its village
  const Camera* camera = Camera::main(world());
  if (!camera) return;
  const Vec3 seen = camera->toViewport(piggy_->position());
  if (seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1) return;
  // Behind the camera, the projection comes out mirrored through the middle, so it is flipped
  // back.
  const Vec2 share = seen.z < 0 ? 1.0f - Vec2(seen) : Vec2(seen);

  const UIManager& ui = UIManager::Instance();
  const Vec2 canvas{ui.GetCanvasWidth(), ui.GetCanvasHeight()};
  const UIMain* display = UIMain::Find();
  const Vec2 position = PositionFor(share * canvas, canvas, display ? display->GetLeftBottomWidth() : 0);
  const Vec2 outwards = position - canvas / 2.0f;
  // The arrow's image points up when unrotated: straight up is 90 degrees here, and 90 + 270 is a
  // full turn.
  const float angle = glm::degrees(std::atan2(outwards.y, outwards.x)) + 270;
  Arrow->setAnchoredPosition(position);
  Arrow->object().setLocalRotation(fromEuler({0, 0, angle}));
  Face->setLocalRotation(fromEuler({0, 0, -angle}));
}

void UIPiggyDirection::OnClick() {
  if (!piggy_) return;
  IVillage::Required().SetLookAtPosition(piggy_->position(), true, {});
  SoundManager::Instance().PlayOnce(SoundClip::EffectMyvilWorldCartReaction);
}

}  // namespace talvora
