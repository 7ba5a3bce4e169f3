#pragma once

#include "client/world/objects/FishingFloat.hpp"
#include "client/world/objects/Piggy.hpp"

namespace talvora {

// Works from the shore, with a float that it casts to the fishing spot. The tip of its rod is "Link_Fish".
class FisherPiggy : public Piggy {
 public:
  // The children of a fishing spot: where the piggy stands, and where the float lands.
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
  void BeginWork() override;
  Vec3 PointOfSpot(const char* child) const;
  void MakeFloat(Vec3 position);

  Ref<Object> rodTip_;
  Ref<FishingFloat> float_;

  DESCRIBE()
};

}  // namespace talvora
