#pragma once

#include <memory>
#include <vector>

#include "engine/scene/World.hpp"

namespace talvora {

class Sound;

// Hands the sounds of its scene to the SoundManager, and then destroys its object.
class SoundAdditive : public Component {
 public:
  std::vector<std::shared_ptr<const Sound>> BGM;
  std::vector<int> BGMChannel;  // how many copies of each can be heard at once
  std::vector<std::shared_ptr<const Sound>> Effect;
  std::vector<int> EffectChannel;

  void onCreated() override;

  DESCRIBE(FIELDS(BGM, BGMChannel, Effect, EffectChannel))
};

}  // namespace talvora
