/*
 * Decides whom a skill is aimed at, in two stages. GatherCandidates() filters the two sides by
 * target type, and PickTarget() applies a rule's conditions in order until one of them settles the
 * choice. The conditions work on the same list, so a later one sees what the earlier ones have
 * removed or sorted. If none decides, the first fighter left in the list is the target.
 */
#include "client/battle/fighters/skills/Targeting.hpp"

#include <algorithm>
#include <cmath>

#include "client/battle/fighters/skills/HitShapes.hpp"

namespace talvora {
namespace {

// `List` can contain pointers or Refs.
template <class List, class Test>
Fighter* FindFirst(const List& fighters, Test test) {
  const auto found = std::ranges::find_if(fighters, [&](const auto& one) { return one && test(*one); });
  // `**found` goes through the iterator and then the pointer or Ref, so both kinds of list give a
  // plain pointer.
  return found == fighters.end() ? nullptr : &**found;
}

template <class List>
void SortByDistance(List& fighters, Vec3 from) {
  std::ranges::sort(fighters, {}, [from](const auto& one) {
    // Moves empty entries to the end of the list.
    return one ? GroundDistanceSquared(from, one->object().position()) : INFINITY;
  });
}

// Keeps the candidates that are at most `tolerance` further away than the closest one. With
// distances 3, 4 and 7 and a tolerance of 2, the limit is 5, so 3 and 4 remain. A negative
// tolerance counts as 0. The list must not be empty.
void RemoveAllButClosest(Candidates& candidates, Vec3 from, float tolerance) {
  const auto distance = [from](const Fighter* one) {
    return std::sqrt(GroundDistanceSquared(from, one->object().position()));
  };
  // This runs each frame for every chasing fighter, so remove most candidates before sorting.
  const float limit = distance(std::ranges::min(candidates, {}, distance)) + std::max(tolerance, 0.0f);
  std::erase_if(candidates, [&](const Fighter* one) { return distance(one) > limit; });
  SortByDistance(candidates, from);
}

// Drops unhurt fighters first, so the result is null if nobody is wounded.
Fighter* FindMostWounded(Candidates& candidates) {
  std::erase_if(candidates, [](const Fighter* one) { return one->GetHp() == one->GetMaxHp(); });
  return candidates.empty() ? nullptr : std::ranges::min(candidates, {}, &Fighter::GetHpPercent);
}

Fighter* FindAttackerOfClosestAlly(Fighter::Role role, Vec3 from, FighterList& allies, Candidates& candidates) {
  // This reorders the caller's list of allies, not a copy.
  SortByDistance(allies, from);
  const Fighter* ward = FindFirst(allies, [role](const Fighter& ally) { return ally.GetRole() == role; });
  if (!ward) return nullptr;
  SortByDistance(candidates, from);
  return FindFirst(candidates,
                   [ward](const Fighter& one) { return one.GetSkillTargetMapObjectBattleCharacter() == ward; });
}

}  // namespace

void GatherCandidates(SkillTables::Skill::TargetType type, const Sides& sides, Candidates& found) {
  const auto gather = [&](const FighterList& side, bool isDead, const Fighter* except = nullptr) {
    for (const Ref<Fighter>& entry : side) {
      if (Fighter* one = entry.get(); one && one != except && one->IsDead() == isDead) found.push_back(one);
    }
  };
  // `gather` appends, and callers reuse the buffer.
  found.clear();
  switch (type) {
    using enum SkillTables::Skill::TargetType;
    case Self:
      if (sides.Self) found.push_back(sides.Self);
      break;
    case AliveAllyExceptSelf:
      if (sides.Self && sides.Allies.size() >= 2) gather(sides.Allies, false, sides.Self);
      break;
    case AllAliveAlly:
      gather(sides.Allies, false);
      break;
    case AllDeadAlly:
      gather(sides.Allies, true, sides.Self);
      break;
    case AllAliveEnemy:
      gather(sides.Enemies, false);
      break;
    case AllDeadEnemy:
      gather(sides.Enemies, true);
      break;
    default:
      break;
  }
}

Fighter* PickTarget(const SkillTables::SkillTarget& rule, const Fighter& actor, FighterList& allies,
                    Candidates& candidates) {
  const Vec3 from = actor.object().position();
  for (std::int32_t i = 0; i < rule.GetConditionCount(); ++i) {
    const std::int32_t parameter = rule.GetParameter(i);
    const auto hasRole = [parameter](const Fighter& one) { return one.GetRole() == Fighter::Role{parameter}; };
    Fighter* picked = nullptr;
    switch (rule.GetCondition(i)) {
      using enum SkillTables::SkillTarget::Condition;
      case ClosestDistanceWithErrorRange:
        RemoveAllButClosest(candidates, from, static_cast<float>(parameter));
        // Decides only if a single fighter is left. Otherwise the following conditions choose
        // among those that are about equally close, now sorted by distance.
        if (candidates.size() == 1) picked = candidates.front();
        break;
      case LowestHpExceptHealer:
        std::erase_if(candidates, [](const Fighter* one) { return one->GetRole() == Fighter::Role::Healer; });
        [[fallthrough]];
      case LowestHp:
        // Returns even a null result, because the list may be empty by now and the last line of
        // this function needs an entry.
        return FindMostWounded(candidates);
      case SpecificTier:
        picked = FindFirst(candidates, [&](const Fighter& one) { return one.GetTier() == Fighter::Tier{parameter}; });
        break;
      case SpecificRole:
        picked = FindFirst(candidates, hasRole);
        break;
      case ClosestCharacterAttackingClosestSpecificRoleAlly:
        picked = FindAttackerOfClosestAlly(Fighter::Role{parameter}, from, allies, candidates);
        break;
      case ClosestCharacterHavingBuff:
        SortByDistance(candidates, from);
        picked =
            FindFirst(candidates, [&](const Fighter& one) { return one.GetBuffDebuff(Fighter::BuffSort{parameter}); });
        break;
      case NoneTargetWhenSpecificRoleAllyExist:
        // Ends the whole rule without a target, whatever conditions follow.
        if (FindFirst(allies, [&](const Fighter& ally) { return !ally.IsDead() && hasRole(ally); })) return nullptr;
        break;
      default:
        break;
    }
    if (picked) return picked;
  }
  // The list still has an entry here: the distance condition keeps at least the closest fighter,
  // and the conditions that can empty the list have returned.
  return candidates.front();
}

}  // namespace talvora
