#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BushState.hpp"
#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// A box or a lost piggy that a cleared bush has left behind. Opens when tapped.
class BushItemBox : public VillageObject {
 public:
  void Init(const BushState::BushItemBox& record);
  std::int32_t UniqueId() const override { return uniqueId_; }

 private:
  void OnClickMyVillage(Vec2 position) override;
  Routine Open();

  Ref<Object> RewardPosition;
  float MoveTime = 0.5f;  // fraction of the opening animation after which the rewards appear

  std::int32_t uniqueId_ = 0;
  GridPoint cell_;
  bool isOpen_ = false;

  DESCRIBE(FIELDS(RewardPosition, MoveTime))
};

}  // namespace talvora
