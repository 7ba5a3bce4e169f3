/*
 * Steps through the tiles of a sprite sheet with a clock that advances in onUpdate(). Creation
 * prepares one mesh per tile, and their number also limits the tile index when the texture offset
 * is animated instead. Reset() begins a run with the quad hidden, onUpdate() turns the clock into
 * a tile, and ShowTile() displays it or ends the run.
 */
#include "client/fx/behaviours/SpriteAnimation.hpp"

#include <cmath>

#include "client/fx/effects/FxSupport.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

void SpriteAnimation::onCreated() {
  originalScale_ = object().localScale();
  if (!_meshFilter) _meshFilter = object().get<MeshRenderer>();
  BuildMeshes();
  if (meshes_.empty()) return Stop();
  // The tile index in onUpdate() wraps at the number of meshes, so a longer delay would never end.
  // With 8 meshes, 10 becomes 2. The return above prevents a division by zero.
  m_FirstStartFrame %= static_cast<int>(meshes_.size());
  Reset();
}

void SpriteAnimation::BuildMeshes() {
  if (!_meshFilter || !_meshFilter->mesh) return;
  const SpriteSheet sheet{m_uvTileX, m_uvTileY};
  for (int tile = 0; tile < sheet.Count(); ++tile) {
    const Rect window = sheet.GetTileRect(tile);
    // Edit a copy, so that the renderer's original mesh keeps its texture coordinates.
    const auto mesh = std::make_shared<Mesh>(*_meshFilter->mesh);
    std::vector<MeshVertex> corners = mesh->vertices();
    for (std::size_t i = 0; i < corners.size() && i < 4; ++i)
      corners[i].uv = window.min + window.size * Vec2(i % 2, i / 2);
    mesh->setVertices(std::move(corners));
    meshes_.push_back(mesh);
  }
}

void SpriteAnimation::Reset() {
  isStopped_ = false;
  isStepping_ = true;
  // No tile has this index, so the first tile counts as a change and is shown.
  oldTile_ = -1;
  clock_ = 0;
  delayFrame_ = std::max(m_FirstStartFrame, 0);
  if (randomAngle) {
    const Vec3 angles = toEuler(object().localRotation());
    object().setLocalRotation(fromEuler({angles.x, angles.y, RandomBetween({minAngleValue, maxAngleValue})}));
  }
  if (randomScale) {
    const float factor = RandomBetween({minScaleValue, maxScaleValue});
    // Scale from the original, so that replays don't multiply the factors.
    object().setLocalScale(originalScale_ * Vec3(factor, factor, 1));
  }
  _meshFilter->setEnabled(false);
}

void SpriteAnimation::Play() {
  if (meshes_.empty() || !_meshFilter) return;
  setEnabled(true);
  Reset();
}

void SpriteAnimation::Stop() {
  if (_meshFilter) _meshFilter->setEnabled(false);
  setEnabled(false);
  isStopped_ = true;
}

void SpriteAnimation::onUpdate() {
  if (isStopped_ || !_meshFilter) return;
  if (meshes_.size() == 1) return object().setActive(false);
  const float seconds = world().time().delta;
  clock_ += seconds;
  const float tiles = std::max(clock_ * m_TimeGap * SpriteSheet::FramesPerSecond, 0.0f);
  int tile = static_cast<int>(std::fmod(tiles, static_cast<float>(meshes_.size())));
  if (delayFrame_ >= 0) {
    if (tile < delayFrame_) return;
    _meshFilter->setEnabled(true);
    // The delay used the same clock, so restart it to begin the animation at tile 0.
    delayFrame_ = -1;
    tile = 0;
    clock_ = seconds;
  }
  if (tile == oldTile_ || !isStepping_ || m_AniType < AnimationType::Once || m_AniType > AnimationType::Loop) return;
  ShowTile(tile);
  oldTile_ = tile;
}

void SpriteAnimation::ShowTile(int tile) {
  // A smaller index means that the clock has wrapped, as from 7 to 0 with 8 tiles. ClampForaver
  // then keeps the last tile visible.
  if (tile < oldTile_ && m_AniType != AnimationType::Loop) {
    isStepping_ = false;
    if (m_AniType == AnimationType::Once) Stop();
  } else if (useUVAnimation) {
    SpriteSheet{m_uvTileX, m_uvTileY}.Show(tile, _meshFilter->ownMaterial());
  } else {
    _meshFilter->mesh = meshes_[static_cast<std::size_t>(tile)];
  }
}

}  // namespace talvora
