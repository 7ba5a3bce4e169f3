/*
 * OnShown starts a routine that refreshes the texts once per Frequency, not in every frame. The
 * frame rate is therefore an average over that period.
 */
#include "client/tools/debug/display/UIFPSDisplay.hpp"

#include <malloc.h>

#include <cmath>

#include "client/foundation/assets/AssetManager.hpp"
#include "client/startup/GameSystem.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {
namespace {

std::string MemoryText() {
  constexpr double Megabyte = 1e6;
  const struct mallinfo2 heap = mallinfo2();
  // Blocks that malloc maps separately (hblkhd) aren't part of the arena, so they are added to
  // both the used and the reserved size.
  return formatText("Mem(Used/Reserved):{0:F2}MB/{1:F2}MB", static_cast<double>(heap.uordblks + heap.hblkhd) / Megabyte,
                    static_cast<double>(heap.arena + heap.hblkhd) / Megabyte);
}

}  // namespace

void UIFPSDisplay::OnShown() { start(*this, Measure()); }

Routine UIFPSDisplay::Measure() {
  while (true) {
    // This must be a copy, so that it keeps the values from before the wait.
    const Time begin = world().time();
    co_await forSeconds(Frequency);
    const Time& now = world().time();
    ServerIp->setText(GameSystem::Instance().GameServerUrl());
    BundleIp->setText(AssetManager::Instance().BundleServer().address);
    TextMemory->setText(MemoryText());
    const double seconds = now.unscaledNow - begin.unscaledNow;
    // For example, 30 frames in 0.5 seconds give 60. If no time has passed, the previous result
    // stays, which avoids a division by zero.
    if (seconds > 0) framesPerSec_ = static_cast<int>(std::nearbyint((now.frame - begin.frame) / seconds));
    TextFps->setText(formatText("FPS:{0}", framesPerSec_));
  }
}

}  // namespace talvora
