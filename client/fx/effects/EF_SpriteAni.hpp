#pragma once

#include "engine/scene/Describe.hpp"

namespace talvora {

class MeshRenderer;

// Plays a sprite sheet at 30 frames per second by changing the texture offset of its own material. Unlike in
// SpriteAnimation, each loop can begin and end with blank frames.
class EF_SpriteAni : public Component {
 public:
  enum class AnimationType { Once = 0, ClampForaver = 1, Loop = 2 };

  AnimationType m_AniType = AnimationType::Once;
  float m_FirstStartFrame = 0;  // frames to wait before the first loop
  float m_TimeGap = 1;          // playback speed
  int m_LoopAllFrame = 0;       // frames per loop
  int m_LoopStartFrame = 0;     // blank frames at the beginning of each loop
  int m_JumpStartFrame = 0;     // index of the first tile
  int m_uvTileX = 1, m_uvTileY = 1;

  void Reset() { clock_ = 0; }

  void onStart() override;
  void onUpdate() override;

 private:
  bool CanPlay() const;
  void ShowCurrentFrame();

  Ref<MeshRenderer> renderer_;
  float clock_ = 0;
  float waited_ = 0;  // value of clock_ when the initial delay ended
  int lastFrame_ = 0;
  bool isWaiting_ = true, isPlaying_ = true;

  DESCRIBE(FIELDS(m_AniType, m_FirstStartFrame, m_TimeGap, m_LoopAllFrame, m_LoopStartFrame, m_JumpStartFrame,
                  m_uvTileX, m_uvTileY),
           OPERATIONS(Reset))
};

}  // namespace talvora
