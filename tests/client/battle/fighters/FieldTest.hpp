/*
 * Gives each test a loaded world, empty ground and a first group, along with helpers that make
 * fights predictable. Dummy and Still take away a fighter's own actions while it can still be hit,
 * so that changes in its hit points come from the fighter under test.
 */
#pragma once

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/masterdata/Buffs.hpp"
#include "client/protocol/messages/masterdata/Skills.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "tests/client/battle/fighters/BareField.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {

class FieldTest : public GameFixture {
 protected:
  using State = Fighter::State;
  using BuffSort = Fighter::BuffSort;

  void SetUp() override {
    Enter();
    BareGroup::LoadField(200);
    // The scene must have loaded before a group is created in it.
    Wait(0.1);
    NewGroup();
  }

  void NewGroup() {
    // The old group goes before the new one comes, and the new id keeps its records apart from
    // those of earlier groups in the battlefield state.
    if (group) group->object().destroy();
    group = BareGroup::Create(++groupCount_);
  }

  // Places a monster with 1000 hit points that never acts.
  Monster& Dummy(std::int32_t id, Vec3 place) {
    Monster& monster = group->Place(id, place);
    auto* record = Battlefield().GetMapObjectMonster(group->UniqueId, monster.UniqueId);
    record->MaxHp = record->Hp = 1000;
    return Still(monster);
  }
  template <class Kind>
  Kind& Still(Kind& fighter) {
    // The state is set first, so that the fighter is disabled while idle and not in the middle of
    // an action.
    fighter.SetState(State::Idle);
    fighter.setEnabled(false);
    return fighter;
  }
  static std::int32_t Lost(const Fighter& fighter) { return fighter.GetMaxHp() - fighter.GetHp(); }

  // Adds a debuff that always succeeds, unlike those of the sample world.
  static void Afflict(Fighter& fighter, BuffSort sort, float seconds, float parameter = 0, std::int32_t str = 0) {
    Master_SkillBuffDebuffs table;
    auto& row = table.Data.emplace_back();
    // Each sort gets its own id, starting from 900.
    row.BuffDebuffId = 900 + static_cast<std::int32_t>(sort);
    row.BuffDebuffType = static_cast<std::int32_t>(sort);
    row.SuccessRate = 100;
    row.Time = seconds;
    row.ApplyFactor = parameter;
    row.ApplyRate = 1;
    row.Renewal = 1;
    MasterData::Instance().SetSkillBuffDebuffData(table);
    fighter.AddBuffDebuff(row.BuffDebuffId, str);
  }

  Ref<BareGroup> group;

 private:
  std::int64_t groupCount_ = 0;
};

}  // namespace talvora
