#pragma once

#include <vector>

#include "engine/anim/Animator.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

// A page of the story. Its actors start moving when Active is called.
class IntroPage : public Component {
 public:
  void Active() {
    for (const Ref<Animator>& actor : Actors) actor->setTrigger("active");
    SetParticles(true);
  }
  void SetParticles(bool areShown) {
    if (Particle) Particle->setActive(areShown);
  }

 private:
  std::vector<Ref<Animator>> Actors;
  Ref<Object> Particle;

  DESCRIBE(FIELDS(Actors), OPTIONAL_FIELDS(Particle))
};

}  // namespace talvora
