#pragma once

#include <string>
#include <vector>

#include "client/fx/animevents/FxOwners.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

class Animator;

// Animates a model in the effect gallery, where the building, cart or fighter that usually does this is missing.
class StandIn : public Component, public IFxBuilding, public IFxConstruction {
 public:
  std::vector<std::string> Flags;  // animator parameters that are always true
  float Every = 2;                 // seconds until the animation repeats; 0 to play it once
  // The animator trigger that starts the animation. Can be empty.
  std::string Trigger;
  std::vector<std::string> Plays;    // states to play, one per repetition
  std::vector<std::int32_t> States;  // values of "State", one per repetition; reset to 0 after half the time

  std::int32_t Level() const override { return level_; }
  std::int32_t Size() const override { return size_; }
  void ActiveObject(std::string_view objectName, bool isActive) override;

  void onStart() override;
  static void Describe(TypeInfo<StandIn>& type);

 private:
  void ShowLevel();
  Routine Animate(Ref<Animator> animator);

  std::int32_t level_ = 1, size_ = 1;
};

}  // namespace talvora
