#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

class Animator;
class Particles;

// Plays all animators and particles of an object and its descendants together.
class EffectPlayer {
 public:
  void CollectParts(const Object& root);
  void Play();
  void Clear();
  // True if the animations have played `repeats` times and all particles have died.
  bool IsFinished(std::int32_t repeats = 1) const;

 private:
  std::vector<Ref<Animator>> animators_;
  std::vector<Ref<Particles>> particles_;
};

}  // namespace talvora
