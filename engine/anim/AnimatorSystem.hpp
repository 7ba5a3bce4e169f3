#pragma once

#include <vector>

namespace talvora {

class Animator;

// The animators of a world that are active, in the order in which they became so.
class AnimatorSystem {
 public:
  void add(Animator& animator);
  void remove(Animator& animator);
  void step(float seconds);

 private:
  std::vector<Animator*> animators_;  // none where one left
  bool holes_ = false;
};

}  // namespace talvora
