#pragma once

#include <cstdint>
#include <map>

#include "client/actions/map/Battles.hpp"

namespace talvora {

// What the server may check at the end of a fight: for each kind of fighter the most hit points that one had, and the
// most that one did with each hit.
class BattleEvidence {
 public:
  void AddVerifyBattleMonster(std::int32_t id, std::int32_t maxHp) { Raise(monsters_[id].hp, maxHp); }
  void AddVerifyBattleUnit(std::int32_t id, std::int32_t maxHp) { Raise(units_[id].hp, maxHp); }
  // A monster must have been added before. A bird needn't: the driver is never on the field.
  void AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage);

  // Nothing is left afterwards.
  Actions::BattleProof Take();

 private:
  struct BattleInfo {
    std::int32_t hp = 0;
    std::map<std::int32_t, std::int32_t> damage;  // by the id of the hit
  };
  using Kinds = std::map<std::int32_t, BattleInfo>;

  static void Raise(std::int32_t& most, std::int32_t value) { most = std::max(most, value); }
  static std::vector<VerifyBattle> Take(Kinds& kinds);

  Kinds monsters_, units_;
};

}  // namespace talvora
