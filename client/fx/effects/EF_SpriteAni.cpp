/*
 * Maps a clock scaled by the playback speed to frames of a loop, each showing a tile or nothing.
 * onUpdate() lets the initial delay pass before ShowCurrentFrame() takes over. CanPlay() is
 * checked first on each update, because the later steps need a renderer and divide by the frame
 * and tile counts.
 */
#include "client/fx/effects/EF_SpriteAni.hpp"

#include <cmath>

#include "client/fx/effects/FxSupport.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

bool EF_SpriteAni::CanPlay() const {
  return renderer_ && m_LoopAllFrame > 0 && SpriteSheet{m_uvTileX, m_uvTileY}.Count() > 0;
}

void EF_SpriteAni::onStart() {
  renderer_ = object().get<MeshRenderer>();
  if (renderer_) renderer_->setEnabled(false);
  if (!CanPlay()) setEnabled(false);
}

void EF_SpriteAni::onUpdate() {
  if (!CanPlay()) return setEnabled(false);
  clock_ += world().time().delta * m_TimeGap;
  // Both sides contain the speed, so it doesn't change the delay: 15 frames take 0.5 seconds at
  // any positive speed.
  if (isWaiting_ && clock_ < m_TimeGap * m_FirstStartFrame / SpriteSheet::FramesPerSecond) {
    waited_ = clock_;
    return;
  }
  isWaiting_ = false;
  if (isPlaying_ && m_AniType >= AnimationType::Once && m_AniType <= AnimationType::Loop) ShowCurrentFrame();
}

void EF_SpriteAni::ShowCurrentFrame() {
  const float frames = (clock_ - waited_) * SpriteSheet::FramesPerSecond;
  const int frame = static_cast<int>(std::fmod(frames, static_cast<float>(m_LoopAllFrame)));
  const bool hasWrapped = frame < std::exchange(lastFrame_, frame);
  if (hasWrapped && m_AniType != AnimationType::Loop) {
    isPlaying_ = false;
    // For ClampForaver, this brings back the last tile shown, even after blank frames at the
    // loop's end.
    return renderer_->setEnabled(m_AniType == AnimationType::ClampForaver);
  }
  if (frame < m_LoopStartFrame) return renderer_->setEnabled(false);
  const SpriteSheet sheet{m_uvTileX, m_uvTileY};
  // With a loop start of 5 and a first tile of 2, frame 7 shows tile 4. Tiles beyond the sheet
  // give the blank frames at the end.
  const int tile = frame - m_LoopStartFrame + m_JumpStartFrame;
  renderer_->setEnabled(tile < sheet.Count());
  if (tile < sheet.Count()) sheet.Show(tile, renderer_->ownMaterial());
}

}  // namespace talvora
