#pragma once

#include "client/state/rules/VillageGrid.hpp"
#include "client/state/village/BushState.hpp"
#include "client/village/objects/VillageObject.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// What a cleared bush has left on a cell: a box, or a lost piggy. A tap opens it.
class BushItemBox : public VillageObject {
 public:
  void Init(const BushState::BushItemBox& record);
  std::int32_t UniqueId() const override { return uniqueId_; }

 private:
  void OnClickMyVillage(Vec2 position) override;
  Routine Open();

  Ref<Object> RewardPosition;
  float MoveTime = 0.5f;  // the share of the opening after which the rewards come out

  std::int32_t uniqueId_ = 0;
  GridPoint cell_;
  bool isOpen_ = false;

  DESCRIBE(FIELDS(RewardPosition, MoveTime))
};

}  // namespace talvora
