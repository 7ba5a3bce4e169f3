#pragma once

#include <cstdint>
#include <string_view>

#include "client/fx/effects/EffectPlayer.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// The root component of a pooled effect. Plays the effect when shown, and returns it to the pool when it ends.
class SkillEffect : public Component {
 public:
  void onCreated() override { player_.CollectParts(object()); }
  void onEnabled() override { player_.Play(); }
  void onDisabled() override { player_.Clear(); }
  void onUpdate() override;

 private:
  EffectPlayer player_;

  DESCRIBE()
};

// Returns the effect "SkillEffect/NAME" from the pool, active and without a parent. Null if `name` is empty or unknown.
Object* SpawnSkillEffect(std::string_view name);
// Shows an effect at a point of a model, or at `offset` in the world if `point` is null.
Object* ShowSkillEffect(std::string_view name, Object* point, Vec3 offset);

// A reference to a pooled effect. End() does nothing if the effect has already ended, even if its object is in use
// again.
class BorrowedEffect {
 public:
  explicit BorrowedEffect(Object* effect = nullptr)
      : effect_(effect), deactivations_(effect ? effect->deactivationCount() : 0) {}
  void End();

 private:
  Ref<Object> effect_;
  std::uint32_t deactivations_;
};

}  // namespace talvora
