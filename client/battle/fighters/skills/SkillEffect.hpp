#pragma once

#include <cstdint>
#include <string_view>

#include "client/fx/effects/EffectPlayer.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// On the root of a pooled effect: plays when it is shown, and goes back to the pool when it is over.
class SkillEffect : public Component {
 public:
  void onCreated() override { player_.Gather(object()); }
  void onEnabled() override { player_.Play(); }
  void onDisabled() override { player_.Clear(); }
  void onUpdate() override;

 private:
  EffectPlayer player_;

  DESCRIBE()
};

// "SkillEffect/NAME" from the pool, active and without a parent. None for an empty or unknown name.
Object* TakeSkillEffect(std::string_view name);
// The same, attached to a point of a model. Without a point it lies at `offset` in the world.
Object* ShowSkillEffect(std::string_view name, Object* point, Vec3 offset);

// An effect that its user may end early. By then it may have ended by itself, and be showing for somebody else.
class BorrowedEffect {
 public:
  explicit BorrowedEffect(Object* effect = nullptr)
      : effect_(effect), deactivations_(effect ? effect->deactivations() : 0) {}
  void GiveBack();

 private:
  Ref<Object> effect_;
  std::uint32_t deactivations_;
};

}  // namespace talvora
