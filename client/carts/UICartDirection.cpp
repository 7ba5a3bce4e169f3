#include "client/carts/UICartDirection.hpp"

#include <algorithm>
#include <cmath>

#include "client/carts/Cart.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

constexpr float TrackInset = 12;
// The arrow moves along the edge of the screen, but avoids this area in the middle of the upper edge.
constexpr float NotchHalfWidth = 140, NotchDepth = 50;
// The size of the screen's lower right corner, which the arrow avoids because the map button is there.
constexpr float TakenCorner = 170;

}  // namespace

Vec2 UICartDirection::GetTrackPosition(Vec3 seen, Vec2 canvas) {
  const Vec2 centre = canvas / 2.0f, half = centre - TrackInset;
  Vec2 towards = Vec2(seen) * canvas - centre;
  if (seen.z < 0) towards = -towards;  // behind the camera
  const float across = std::abs(towards.x) / half.x, along = std::abs(towards.y) / half.y;
  Vec2 offset = towards / std::max(across, along);
  if (along > across && towards.y > 0) offset.y -= std::clamp(NotchHalfWidth - std::abs(offset.x), 0.0f, NotchDepth);
  if (offset.x > half.x - TakenCorner && offset.y < TakenCorner - half.y) {
    if (across > along)
      offset.y = TakenCorner - half.y;
    else
      offset.x = half.x - TakenCorner;
  }
  return centre + offset;
}

void UICartDirection::onLateUpdate() {
  const Cart* cart = Cart::Instance();
  const Camera* camera = Camera::main(world());
  if (!cart || !camera) return;
  const Vec3 seen = camera->toViewport(cart->GetPosition());
  if (IsInView(seen)) return;

  const UIManager& ui = UIManager::Instance();
  const Vec2 canvas(ui.GetCanvasWidth(), ui.GetCanvasHeight());
  const Vec2 place = GetTrackPosition(seen, canvas), outwards = place - canvas / 2.0f;
  const float turn = glm::degrees(std::atan2(outwards.y, outwards.x)) + 270;
  CartDirectionRectTransform->setAnchoredPosition(place);
  CartDirectionBackImage->setLocalRotation(fromEuler({0, 0, turn}));
  CartIconImage->setLocalRotation(fromEuler({0, 0, -turn}));
}

void UICartDirection::OnClickArrow() {
  const Cart* cart = Cart::Instance();
  if (!cart) return;
  cart->MoveCameraToCart();
  SoundManager::Instance().PlayOnce(SoundClip::EffectMyvilWorldCartReaction);
}

}  // namespace talvora
