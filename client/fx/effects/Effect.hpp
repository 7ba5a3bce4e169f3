#pragma once

#include <cstdint>

#include "client/fx/effects/EffectPlayer.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// The root component of an effect. Plays the effect when enabled. Unless it loops, the effect ends when its animations
// have played and its particles have died.
class Effect : public Component {
 public:
  bool IsLoop = false;
  bool AutoDestroy = false;  // if true, the object is pooled or destroyed at the end; if false, it is hidden
  std::int32_t AnimationRepeatTime = 1;

  void Play();
  void Stop();

  void onCreated() override { player_.CollectParts(object()); }
  void onEnabled() override { Play(); }
  void onDisabled() override { Stop(); }
  void onUpdate() override;

 private:
  EffectPlayer player_;

  DESCRIBE(FIELDS(IsLoop, AutoDestroy, AnimationRepeatTime), OPERATIONS(Play, Stop))
};

}  // namespace talvora
