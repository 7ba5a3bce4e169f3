#pragma once

#include <cstdint>
#include <vector>

#include "engine/scene/Object.hpp"

namespace talvora {

class Animator;
class Particles;

// The animators and particles at and below an object, played as one.
class EffectPlayer {
 public:
  void Gather(const Object& root);
  void Play();
  void Clear();
  // The animations have played so many times, and the particles have died.
  bool IsOver(std::int32_t repeats = 1) const;

 private:
  std::vector<Ref<Animator>> animators_;
  std::vector<Ref<Particles>> particles_;
};

}  // namespace talvora
