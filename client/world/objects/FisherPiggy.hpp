#pragma once

#include "client/world/objects/FishingFloat.hpp"
#include "client/world/objects/Piggy.hpp"

namespace talvora {

// A piggy that stands on the shore and fishes. The model's child "Link_Fish" is the tip of the rod.
class FisherPiggy : public Piggy {
 public:
  // Children of a fishing spot that mark where the piggy stands and where the float lands.
  static constexpr const char* StandName = "FishingPoint";
  static constexpr const char* WaterName = "F_Cube";

  void SetState(State state) override;
  void StartWork(Object& target) override;
  void ResetWork(Object& target) override;
  void CompleteWork() override;

  Vec3 GetFishingLinePoint() const { return (rodTip_ ? *rodTip_ : object()).position(); }

  void onCreated() override;
  void onDisabled() override;

 private:
  void OnWorkStarted() override;
  Vec3 GetSpotPosition(const char* child) const;
  void CreateFloat(Vec3 position);

  Ref<Object> rodTip_;
  Ref<FishingFloat> float_;

  DESCRIBE()
};

}  // namespace talvora
