#pragma once

#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

class MeshRenderer;

// Plays a sprite sheet on a quad, at 30 tiles per second. Uses a separate mesh for each tile or, with useUVAnimation,
// changes the material's texture offset.
class SpriteAnimation : public Component {
 public:
  enum class AnimationType { Once = 0, ClampForaver = 1, Loop = 2 };

  AnimationType m_AniType = AnimationType::Once;
  int m_FirstStartFrame = 0;  // delay before the start, in tiles
  float m_TimeGap = 1;        // playback speed
  int m_uvTileX = 1, m_uvTileY = 1;
  bool useUVAnimation = false;
  bool randomAngle = false;
  float minAngleValue = 0, maxAngleValue = 0;  // rotation about z, in degrees
  bool randomScale = false;
  float minScaleValue = 1, maxScaleValue = 1;
  Ref<MeshRenderer> _meshFilter;  // defaults to the object's own renderer

  void Play();
  void Stop();
  bool IsStopped() const { return isStopped_; }

  void onCreated() override;
  void onUpdate() override;

 private:
  void BuildMeshes();
  void Reset();
  void ShowTile(int tile);

  std::vector<MeshPtr> meshes_;  // one per tile; empty if there is nothing to play
  Vec3 originalScale_{1};
  float clock_ = 0;
  int delayFrame_ = -1;  // tiles to wait before the start; -1 after the delay
  int oldTile_ = -1;
  bool isStepping_ = true, isStopped_ = true;

  DESCRIBE(FIELDS(m_AniType, m_FirstStartFrame, m_TimeGap, m_uvTileX, m_uvTileY, useUVAnimation, randomAngle,
                  minAngleValue, maxAngleValue, randomScale, minScaleValue, maxScaleValue),
           OPTIONAL_FIELDS(_meshFilter), OPERATIONS(Play, Stop))
};

}  // namespace talvora
