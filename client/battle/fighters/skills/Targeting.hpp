#pragma once

#include <vector>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

using Candidates = std::vector<Fighter*>;

// The allies and enemies of the fighter that casts a skill.
struct Sides {
  const FighterList& Allies;
  const FighterList& Enemies;
  Fighter* Self = nullptr;  // null for the driver
};

// Fills `found` with the fighters that a skill of this type can target, in the order of their lists.
void GatherCandidates(SkillTables::Skill::TargetType type, const Sides& sides, Candidates& found);

// Returns the target chosen by `rule`, or null. `candidates` must not be empty; the function sorts and shortens it.
Fighter* PickTarget(const SkillTables::SkillTarget& rule, const Fighter& actor, FighterList& allies,
                    Candidates& candidates);

}  // namespace talvora
