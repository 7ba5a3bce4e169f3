#pragma once

#include <string>
#include <vector>

#include "client/fx/animevents/FxOwners.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

class Animator;

// Animates a model for the effect gallery, in place of its building, construction site, cart or fighter.
class StandIn : public Component, public IFxBuilding, public IFxConstruction {
 public:
  std::vector<std::string> Flags;  // animator parameters that are always true
  float Every = 2;                 // seconds between turns; 0 for a single turn
  // Applied in each turn:
  std::string Trigger;
  std::vector<std::string> Plays;    // the next of these states is played
  std::vector<std::int32_t> States;  // the next value of the parameter "State", which is reset to 0 after half the turn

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
