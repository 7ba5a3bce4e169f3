#pragma once

#include <functional>
#include <string>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

// Shared by the skills of fighters and of the driver.

// Does nothing if `name` is empty.
void PlaySkillSound(const std::string& name);

// Calls `play` with the index of each step after the step's delay. `flowTime` is the time already passed. If a step is
// late, the later steps are delayed as well.
Routine PlaySkillSteps(RowPtr<SkillTables::Skill> skill, float flowTime, std::function<void(std::int32_t)> play);

// The source of a hit.
struct Striker {
  std::int32_t Id = 0;
  bool IsMonster = false;
  std::int32_t Str = 0;
  std::int32_t Level = 1;  // selects the effect
  bool IsVerified = true;  // whether the damage is reported to the server
};

// Plays the hit's sound and camera shake, even if it hits nobody.
void PlayHitFeedback(const SkillTables::SkillHit& hit, FighterGroup& group);
// Applies damage or healing, then the buff, then shows the effect.
void ApplyHit(const SkillTables::Skill& skill, const SkillTables::SkillHit& hit, const Striker& striker,
              FighterGroup& group, Fighter& target);

// Returns `percent` of `str`, rounded towards zero.
std::int32_t PercentOf(std::int32_t str, std::int32_t percent);
// For the parameters of buffs, which may have a fraction.
std::int32_t PercentOf(std::int32_t amount, float percent);

}  // namespace talvora
