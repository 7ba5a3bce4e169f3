#pragma once

#include <cstdint>

#include "client/fx/effects/EffectPlayer.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

// The life of an effect, on its root: it plays when it is switched on, and unless it loops it ends once its animations
// have played and its particles have died.
class Effect : public Component {
 public:
  bool IsLoop = false;
  bool AutoDestroy = false;  // at its end it goes back to its pool or is destroyed; otherwise it only hides
  std::int32_t AnimationRepeatTime = 1;

  void Play();
  void Stop();

  void onCreated() override { player_.Gather(object()); }
  void onEnabled() override { Play(); }
  void onDisabled() override { Stop(); }
  void onUpdate() override;

 private:
  EffectPlayer player_;

  DESCRIBE(FIELDS(IsLoop, AutoDestroy, AnimationRepeatTime), OPERATIONS(Play, Stop))
};

}  // namespace talvora
