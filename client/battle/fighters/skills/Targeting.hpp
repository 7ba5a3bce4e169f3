#pragma once

#include <vector>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

using Candidates = std::vector<Fighter*>;

// The field as one who casts a skill sees it.
struct Sides {
  const FighterList& Allies;
  const FighterList& Enemies;
  Fighter* Self = nullptr;  // the driver has no body
};

// Fills `found` with those that a skill of this type is meant for, in the order of their lists.
void GatherCandidates(SkillTables::Skill::TargetType type, const Sides& sides, Candidates& found);

// The one that the rule picks, or none. It sorts and shortens the candidates, of which there must be some.
Fighter* PickTarget(const SkillTables::SkillTarget& rule, const Fighter& actor, FighterList& allies,
                    Candidates& candidates);

}  // namespace talvora
