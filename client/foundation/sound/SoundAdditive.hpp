#pragma once

#include <memory>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

class Sound;

// Registers the sounds of its scene with the SoundManager, then destroys its object.
class SoundAdditive : public Component {
 public:
  std::vector<std::shared_ptr<const Sound>> BGM;
  std::vector<int> BGMChannel;  // how many copies of each sound can play at the same time
  std::vector<std::shared_ptr<const Sound>> Effect;
  std::vector<int> EffectChannel;

  void onCreated() override;

  DESCRIBE(FIELDS(BGM, BGMChannel, Effect, EffectChannel))
};

}  // namespace talvora
