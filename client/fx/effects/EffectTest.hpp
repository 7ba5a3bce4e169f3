#pragma once

#include <string>
#include <vector>

#include "engine/scene/Describe.hpp"
#include "engine/scene/Object.hpp"

namespace talvora {

struct EffectData {
  std::string res;     // the path of an effect
  float playTime = 0;  // seconds
};

// Templates write an EffectData as one string, such as "Effect/Common/fx_Bush_clear 2".
template <>
struct ValueTraits<EffectData> {
  static constexpr bool converts = true;
  static Value to(const EffectData& data);
  static EffectData from(const Value& value);
};

// For test scenes: the keys 1 to 5 play the first five effects at the object's position.
class EffectTest : public Component {
 public:
  std::vector<EffectData> effects;

  void PlayEffects(const std::string& res, float seconds);

  void onStart() override;
  void onUpdate() override;

 private:
  struct EffectInstance {
    Ref<Object> refObject;
    float timeLeft = 0;
  };
  std::vector<EffectInstance> instances_;

  DESCRIBE(FIELDS(effects))
};

}  // namespace talvora
