/*
 * Collects the highest damage per hit id, in separate maps for monsters and units, and converts
 * both maps into records for the proof. Taking the proof empties them.
 */
#include "client/battle/groups/BattleEvidence.hpp"

#include <utility>

namespace talvora {

void BattleEvidence::AddVerifySkill(std::int32_t id, bool isMonster, std::int32_t skillHitId, std::int32_t damage) {
  if (isMonster && !monsters_.contains(id)) return;
  BattleInfo& kind = (isMonster ? monsters_ : units_)[id];
  // A new hit id starts with `damage` itself. Hits of 40, 25 and 60 leave 40, 40 and then 60.
  UpdateMax(kind.damage.try_emplace(skillHitId, damage).first->second, damage);
}

Actions::BattleProof BattleEvidence::TakeProof() { return {TakeProof(monsters_), TakeProof(units_)}; }

std::vector<VerifyBattle> BattleEvidence::TakeProof(Kinds& kinds) {
  std::vector<VerifyBattle> records;
  for (const auto& [id, kind] : std::exchange(kinds, {})) {
    VerifyBattle& record = records.emplace_back();
    record.id = id;
    record.hp = kind.hp;
    for (const auto& [hitId, damage] : kind.damage) {
      VerifySkill& skill = record.skills.emplace_back();
      skill.skillid = hitId;
      skill.skilldamage = static_cast<float>(damage);
    }
  }
  return records;
}

}  // namespace talvora
