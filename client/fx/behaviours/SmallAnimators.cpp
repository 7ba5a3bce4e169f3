/*
 * Small independent animators that write straight to rotation, texture offset or animation state
 * on their callbacks and share no state.
 */
#include "client/fx/behaviours/SmallAnimators.hpp"

#include <algorithm>

#include "client/fx/effects/FxSupport.hpp"
#include "engine/anim/Animator.hpp"
#include "engine/visual/Camera.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

void BillBoard::onUpdate() {
  const Camera* camera = Camera::main(world());
  if (!camera) return;
  Vec3 toCamera = camera->object().position() - object().position();
  if (BillBoardType == Type::X) toCamera.x = 0;
  if (BillBoardType == Type::Y) toCamera.y = 0;
  object().setRotation(lookAlong(toCamera, camera->object().up()));
}

void TextureOffsetAnimation::onEnabled() {
  if (!_renderer) _renderer = object().get<MeshRenderer>();
}

void TextureOffsetAnimation::onUpdate() {
  if (!_renderer || _renderer->materials.empty() || !_renderer->materials.front()) return;
  // The offset comes from the total time, not from a running sum, so it doesn't depend on the
  // frame rate. A speed of 0.5 gives 1.5 after 3 seconds.
  const auto offset = [&](float speed) { return static_cast<float>(world().time().now * std::max(speed, 0.0f)); };
  _renderer->materials.front()->textureOffset = {offset(_scrollSpeedX), offset(_scrollSpeedY)};
}

void RandomAnimPlayer::onStart() {
  if (_anim.empty()) return;
  for (Animator* animator : object().getAllInChildren<Animator>()) {
    // Each animator draws its own number, so several under one object also start at different
    // points.
    if (animator->hasState(_anim)) animator->play(_anim, RandomBetween({0, 1}));
  }
}

}  // namespace talvora
