#pragma once

#include "engine/scene/Describe.hpp"

namespace talvora {

class MeshRenderer;

// Plays a sprite sheet by moving the window of its object's own material. Frames are thirtieths of a second. Unlike
// SpriteAnimation, a pass has a length of its own and may begin and end with nothing to see.
class EF_SpriteAni : public Component {
 public:
  enum class AnimationType { Once = 0, ClampForaver = 1, Loop = 2 };

  AnimationType m_AniType = AnimationType::Once;
  float m_FirstStartFrame = 0;  // frames before the first pass
  float m_TimeGap = 1;          // the speed of its clock
  int m_LoopAllFrame = 0;       // frames of a pass
  int m_LoopStartFrame = 0;     // of those, the first ones that show nothing
  int m_JumpStartFrame = 0;     // the tile that is shown first
  int m_uvTileX = 1, m_uvTileY = 1;

  void Reset() { clock_ = 0; }

  void onStart() override;
  void onUpdate() override;

 private:
  bool CanPlay() const;
  void ShowStep();

  Ref<MeshRenderer> renderer_;
  float clock_ = 0;
  float waited_ = 0;  // the clock in the last frame of the wait
  int lastFrame_ = 0;
  bool isWaiting_ = true, isPlaying_ = true;

  DESCRIBE(FIELDS(m_AniType, m_FirstStartFrame, m_TimeGap, m_LoopAllFrame, m_LoopStartFrame, m_JumpStartFrame,
                  m_uvTileX, m_uvTileY),
           OPERATIONS(Reset))
};

}  // namespace talvora
