/*
 * Turns the touches of each frame into camera movement, zoom, cart movement or a tap on a cloud. A
 * single finger passes through the states of press_: it starts as Down, becomes Dragging once it
 * has moved far enough, and counts as a tap only if it is lifted while still Down. A second finger
 * cancels the press, and maxTouchCount_ keeps the finger left over from a pinch from starting
 * anything new. Taps are resolved by a ray into the scene, and the tag or parent of the object hit
 * decides what happens.
 */
#include "client/world/scene/input/MapInputManager.hpp"

#include <glm/geometric.hpp>

#include "client/battle/groups/MonsterGroup.hpp"
#include "client/carts/Cart.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/state/GameDataManager.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "client/world/stage/MapCameraControlManager.hpp"
#include "client/world/stage/MapNames.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/input/Gestures.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/ui/Refusal.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

// The minimum is 30 pixels on a screen 720 pixels high, and 45 pixels on one 1080 pixels high.
constexpr float DragShare = 30 / 720.0f;  // minimum length of a drag as a fraction of the screen's height
constexpr float ZoomPerPixel = 0.05f;
constexpr int TapsBetweenReports = 10;

bool HasEnded(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }
bool IsPointOnUI(Vec2 position) { return UIManager::Instance().IsPointOnUI(position); }

void ZoomCamera(float zoom) {
  MapCameraControlManager& camera = MapCameraControlManager::Instance();
  if (!camera.IsLocked()) camera.Zoom(zoom);
}

}  // namespace

void MapInputManager::onCreated() {
  clouds_ = object().add<CloudPrompt>();
  Maps().SetCartMoveOnlyTutorialAreaOff();
}

void MapInputManager::onUpdate() {
  const Input& input = Input::current();
  const std::vector<Touch>& touches = input.touches();
  if (touches.empty()) {
    maxTouchCount_ = 0;
    // Don't zoom while a screen is open, because the wheel scrolls its lists.
    if (input.wheel().y != 0 && !UIManager::Instance().IsAnythingOpen()) ZoomCamera(-input.wheel().y);
    return;
  }
  maxTouchCount_ = std::max(maxTouchCount_, input.touchCount());
  // Ignore the remaining finger after a pinch.
  if (input.touchCount() < maxTouchCount_ && std::ranges::none_of(touches, HasEnded)) return;
  if (touches.size() == 2) DoubleTouchMove(touches[0], touches[1]);
  if (touches.size() != 1) {
    press_ = Press::None;  // or lifting the last finger would move the cart
    return;
  }

  const Touch& touch = touches.front();
  if (touch.phase == TouchPhase::Began) SingleTouchBegin(touch.position);
  if (touch.phase == TouchPhase::Moved) SingleTouchMove(touch.position);
  if (HasEnded(touch)) SingleTouchEnd(touch.position);
}

void MapInputManager::SingleTouchBegin(Vec2 position) {
  // A touch that starts on the UI stays None until it ends, so it neither drags the map nor counts
  // as a tap, even if it leaves the UI.
  press_ = IsPointOnUI(position) ? Press::None : Press::Down;
  inputPosition_ = position;
}

void MapInputManager::SingleTouchMove(Vec2 position) {
  const float shortest = DragShare * world().service<Viewport>().size.y;
  // inputPosition_ is still the starting point here, so the first step of a drag covers the whole
  // distance since the touch began and the view doesn't lag behind the finger.
  if (press_ == Press::Down && glm::distance(position, inputPosition_) >= shortest) press_ = Press::Dragging;
  if (press_ == Press::Dragging) MoveCamera(std::exchange(inputPosition_, position), position);
}

void MapInputManager::SingleTouchEnd(Vec2 position) {
  if (std::exchange(press_, Press::None) == Press::Down) SinglePointClick(position);
}

void MapInputManager::DoubleTouchMove(const Touch& zero, const Touch& one) const {
  // During a fight, don't zoom if a finger started on the UI, because it may be dragging a bird.
  if (MapStage::Instance().Mode != MapMode::Normal && (IsPointOnUI(zero.start) || IsPointOnUI(one.start))) return;
  // Each component is positive if both fingers moved the same way along that axis. Movements (3,
  // 2) and (4, 1) give (12, 2), which is no pinch. Movements (-3, 0) and (3, 0) give (-9, 0) and
  // zoom.
  const Vec2 agreement = zero.delta * one.delta;
  if (agreement.x > 0 && agreement.y > 0) return;
  // Subtracting the movement gives the fingers' previous positions. If their distance grows from
  // 200 to 220 pixels, the zoom is (200 - 220) * 0.05 = -1, which brings the camera closer.
  const float before = glm::distance(zero.position - zero.delta, one.position - one.delta);
  ZoomCamera((before - glm::distance(zero.position, one.position)) * ZoomPerPixel);
}

// Moves the camera along the ground. Because the camera is tilted, a vertical drag covers a distance in both y and z.
// Both count as movement along z.
void MapInputManager::MoveCamera(Vec2 from, Vec2 to) const {
  MapCameraControlManager& control = MapCameraControlManager::Instance();
  const Camera* camera = Camera::main(world());
  if (!camera || control.IsLocked()) return;
  const float depth = control.GetZoomDistance();
  // Previous point minus new point, so the camera moves against the finger and the ground appears
  // to follow it.
  const Vec3 way = camera->fromScreen({from, depth}) - camera->fromScreen({to, depth});
  control.Move({way.x, 0, way.z + way.y});
}

void MapInputManager::SinglePointClick(Vec2 position) {
  const Camera* camera = Camera::main(world());
  // The UI is tested again, because the finger may have moved onto it, or an element may have
  // opened there, since the touch began.
  if (!camera || IsPointOnUI(position)) return;
  if (std::ranges::any_of(Gestures::current().fingers(), &Finger::missedUi))
    return Refusal::log("tap on the ground", "the UI element there has just disappeared");
  if (MapStage::Instance().Mode != MapMode::Normal) return Refusal::log("tap on the ground", "a fight is in progress");
  const auto hit = world().service<Physics>().raycast(camera->ray(position));
  if (!hit) return;
  const Object& touched = hit->collider->object();
  const bool isGround = touched.tag == MapTags::Terrain || touched.tag == MapTags::MonsterGroupRange;
  const bool isHeld = Maps().IsCartMoveOnlyTutorialAreaOn();
  // The order matters: tutorial ground accepts the cart even while the restriction is on, and
  // other ground only while it is off. A tap on a monster group sends the cart to the edge of its
  // range. Clouds are tested last, and the restriction doesn't affect them.
  if (touched.tag == MapTags::TutorialTerrain || (isGround && !isHeld))
    MoveCart(hit->point);
  else if (isGround)
    Refusal::log(touched, "the tutorial restricts the cart");
  else if (const auto* camp = touched.getInParents<MonsterGroup>(); camp && !isHeld && Cart::Instance())
    MoveCart(camp->GetEdgePoint(Cart::Instance()->GetPosition()));
  else if (const auto* bush = touched.getInParents<WorldBush>(); bush && touched.tag == MapTags::Bush)
    clouds_->OnClickBush(bush->Id);
}

void MapInputManager::MoveCart(Vec3 destination) {
  Cart* cart = Cart::Instance();
  if (!cart) return;
  if (cart->Move(destination)) SoundManager::Instance().PlayOnce(SoundClip::EffectCartMove);
  // The counter is tested before it is incremented, so taps 1, 11, 21 and so on report the
  // position. Taps that don't move the cart count too.
  if (cartTaps_++ % TapsBetweenReports != 0) return;
  const auto& maps = Maps();
  GameDataManager::Instance().RequestCartPositionUpdate(maps.GetCurrentMapId(), maps.GetCurrentCartId(),
                                                        cart->GetPosition(), true);
}

}  // namespace talvora
