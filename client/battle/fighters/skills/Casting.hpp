#pragma once

#include <functional>
#include <string>

#include "client/battle/fighters/MapObjectBattleCharacter.hpp"
#include "client/masterdata/tables/SkillTables.hpp"

namespace talvora {

// Functions for the skills of birds and monsters in a fight, and of the bird that drives the player's cart.

// Does nothing if `name` is empty.
void PlaySkillSound(const std::string& name);

// Calls `play` with the index of each hit or projectile when it is due. `flowTime` is the number of seconds since the
// skill started.
Routine PlaySkillSteps(RowPtr<SkillTables::Skill> skill, float flowTime, std::function<void(std::int32_t)> play);

// The fighter or driver that causes a hit.
struct Striker {
  std::int32_t Id = 0;
  bool IsMonster = false;
  std::int32_t Str = 0;
  std::int32_t Level = 1;  // selects the effect
  bool IsVerified = true;  // whether the damage is reported to the server
};

// Plays the hit's sound. Some hits also shake the camera.
void PlayHitFeedback(const SkillTables::SkillHit& hit, FighterGroup& group);
// Applies damage or healing, then the buff, then shows the effect.
void ApplyHit(const SkillTables::Skill& skill, const SkillTables::SkillHit& hit, const Striker& striker,
              FighterGroup& group, Fighter& target);

// Returns `percent` of `str`, rounded towards zero.
std::int32_t PercentOf(std::int32_t str, std::int32_t percent);
// Overload for buffs, where `percent` can have a fraction.
std::int32_t PercentOf(std::int32_t amount, float percent);

}  // namespace talvora
