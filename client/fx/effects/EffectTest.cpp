/*
 * Spawns effects on key presses and destroys each one when its time has run out. The list of
 * instances holds the countdowns, which onUpdate() advances.
 */
#include "client/fx/effects/EffectTest.hpp"

#include <cstdlib>

#include "client/foundation/pools/InstanceUtils.hpp"
#include "engine/input/Input.hpp"
#include "engine/visual/renderers/MeshRenderer.hpp"

namespace talvora {

Value ValueTraits<EffectData>::to(const EffectData& data) { return data.res + " " + std::to_string(data.playTime); }

EffectData ValueTraits<EffectData>::from(const Value& value) {
  const std::string text = value.asText();
  // Without a blank, the whole text is the path and the time is 0. The path itself can't contain a
  // blank, because the text is split at the first one.
  const std::size_t blank = std::min(text.find(' '), text.size());
  return {text.substr(0, blank), std::strtof(text.c_str() + blank, nullptr)};
}

void EffectTest::onStart() {
  if (auto* marker = object().get<MeshRenderer>()) marker->setEnabled(false);
}

void EffectTest::onUpdate() {
  constexpr Key Keys[] = {Key::Digit1, Key::Digit2, Key::Digit3, Key::Digit4, Key::Digit5};
  const auto key = std::ranges::find_if(Keys, [&](Key key) { return world().service<Input>().pressed(key); });
  const auto index = static_cast<std::size_t>(key - Keys);
  // An effect started here is already in the list below, so its countdown begins in the same
  // update.
  if (key != std::end(Keys) && index < effects.size()) PlayEffects(effects[index].res, effects[index].playTime);

  for (EffectInstance& instance : instances_) {
    instance.timeLeft -= world().time().delta;
    if (instance.timeLeft < 0 && instance.refObject) instance.refObject->destroy();
  }
  // Uses the same condition as the loop above, so an entry is dropped only after its object has
  // been destroyed. Erasing inside the loop would invalidate the iteration.
  std::erase_if(instances_, [](const EffectInstance& instance) { return instance.timeLeft < 0; });
}

void EffectTest::PlayEffects(const std::string& res, float seconds) {
  Object* instance = InstanceUtils::SpawnObject(res, nullptr, false);
  if (!instance) return;
  instance->setPosition(object().position());
  instance->setRotation(object().rotation());
  instances_.push_back({instance, seconds});
}

}  // namespace talvora
