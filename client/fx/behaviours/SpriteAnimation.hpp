#pragma once

#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/visual/Mesh.hpp"

namespace talvora {

class MeshRenderer;

// Plays a sprite sheet on a quad, thirty tiles a second: by a mesh for each tile, or by its material's window.
class SpriteAnimation : public Component {
 public:
  enum class AnimationType { Once = 0, ClampForaver = 1, Loop = 2 };

  AnimationType m_AniType = AnimationType::Once;
  int m_FirstStartFrame = 0;  // it waits for the time of so many tiles
  float m_TimeGap = 1;        // its speed
  int m_uvTileX = 1, m_uvTileY = 1;
  bool useUVAnimation = false;
  bool randomAngle = false;
  float minAngleValue = 0, maxAngleValue = 0;  // degrees about z
  bool randomScale = false;
  float minScaleValue = 1, maxScaleValue = 1;
  Ref<MeshRenderer> _meshFilter;  // its own object's unless set

  void Play();
  void Stop();
  bool IsStopped() const { return isStopped_; }

  void onCreated() override;
  void onUpdate() override;

 private:
  void BuildMeshes();
  void Reset();
  void Step(int tile);

  std::vector<MeshPtr> meshes_;  // none where there is nothing to play
  Vec3 originalScale_{1};
  float clock_ = 0;
  int delayFrame_ = -1;  // -1 once the wait is over
  int oldTile_ = -1;
  bool isStepping_ = true, isStopped_ = true;

  DESCRIBE(FIELDS(m_AniType, m_FirstStartFrame, m_TimeGap, m_uvTileX, m_uvTileY, useUVAnimation, randomAngle,
                  minAngleValue, maxAngleValue, randomScale, minScaleValue, maxScaleValue),
           OPTIONAL_FIELDS(_meshFilter), OPERATIONS(Play, Stop))
};

}  // namespace talvora
