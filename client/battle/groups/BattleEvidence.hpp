#pragma once

#include <cstdint>
#include <map>

#include "client/actions/map/Battles.hpp"

namespace talvora {

// Data that the server can check after a fight: for each kind of fighter, its maximum hit points, and the maximum
// damage of each of its hits.
class BattleEvidence {
 public:
  void AddVerifyBattleMonster(std::int32_t id, std::int32_t maxHp) { UpdateMax(monsters_[id].hp, maxHp); }
  void AddVerifyBattleUnit(std::int32_t id, std::int32_t maxHp) { UpdateMax(units_[id].hp, maxHp); }
  // Records the damage of a skill's hit. Keeps only the highest value for each `skillHitId`. Ignores monsters that
  // weren't added with AddVerifyBattleMonster.
  void AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage);

  // Returns the collected data and clears it.
  Actions::BattleProof TakeProof();

 private:
  struct BattleInfo {
    std::int32_t hp = 0;
    std::map<std::int32_t, std::int32_t> damage;  // by hit id
  };
  using Kinds = std::map<std::int32_t, BattleInfo>;

  static void UpdateMax(std::int32_t& most, std::int32_t value) { most = std::max(most, value); }
  static std::vector<VerifyBattle> TakeProof(Kinds& kinds);

  Kinds monsters_, units_;
};

}  // namespace talvora
