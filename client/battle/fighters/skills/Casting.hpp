#pragma once

#include <functional>
#include <string>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

// What the skills of fighters and of the driver have in common.

// Nothing for an empty name.
void PlaySkillSound(const std::string& name);

// Calls `play` with the index of each step when its delay has come on the skill's own clock, which starts at
// `flowTime`. A step that is overdue comes at once and sets that clock back: those after it keep their distance to it.
Routine PlaySkillSteps(Record<SkillTables::Skill> skill, float flowTime, std::function<void(std::int32_t)> play);

// Whose hit it is.
struct Striker {
  std::int32_t Id = 0;
  bool IsMonster = false;
  std::int32_t Str = 0;
  std::int32_t Level = 1;  // picks the effect
  bool IsVerified = true;  // the server is told of its largest amount
};

// The sound and the shake, which come whether or not it finds anybody.
void AnnounceHit(const SkillTables::SkillHit& hit, FighterGroup& group);
// Damage or healing, then the buff, then the effect.
void ApplyHit(const SkillTables::Skill& skill, const SkillTables::SkillHit& hit, const Striker& striker,
              FighterGroup& group, Fighter& target);

// Whole percents of a strength, rounded towards zero.
std::int32_t PercentOf(std::int32_t str, std::int32_t percent);
// The same for the parameter of a buff, which may have a fraction.
std::int32_t PercentOf(std::int32_t amount, float percent);

}  // namespace talvora
