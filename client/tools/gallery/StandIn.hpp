#pragma once

#include <string>
#include <vector>

#include "client/fx/animevents/FxOwners.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Describe.hpp"

namespace talvora {

class Animator;

// Does to a model what its building, site, cart or fighter would, over and over.
class StandIn : public Component, public IFxBuilding, public IFxConstruction {
 public:
  std::vector<std::string> Flags;  // parameters that are true from the start
  float Every = 2;                 // seconds between its turns; with 0 it takes one only
  // In each turn:
  std::string Trigger;
  std::vector<std::string> Plays;    // the next of these states
  std::vector<std::int32_t> States;  // the next of these for the parameter "State", and 0 in the turn's second half

  std::int32_t Level() const override { return level_; }
  std::int32_t Size() const override { return size_; }
  void ActiveObject(std::string_view objectName, bool isActive) override;

  void onStart() override;
  static void Describe(TypeInfo<StandIn>& type);

 private:
  void ShowLevel();
  Routine Act(Ref<Animator> animator);

  std::int32_t level_ = 1, size_ = 1;
};

}  // namespace talvora
