/*
 * Checks skills from the choice of a target to the last hit. Some tests call the selection and the
 * timing of steps directly, while others fire projectiles from fighters that stand still, wait
 * until none is in flight and compare the lost hit points or the records that the group has
 * collected. The driver's skills take the same way through the group instead of a bird. Since the
 * fighters don't act by themselves, each loss can be traced to one call.
 */
#include "client/battle/fighters/skills/Casting.hpp"
#include "client/battle/fighters/skills/SkillProjectile.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "tests/client/battle/fighters/FieldTest.hpp"

namespace talvora {
namespace {

using namespace Fighters;

class Skills : public FieldTest {
 protected:
  static constexpr std::int32_t ReedSpear = 103, ShinyStab = 106, MoonFeather = 108, BerryVolley = 202,
                                CloudLullaby = 204, NutToss = 302, WingDust = 304, ColdSpark = 315, LampBomb = 318;

  static std::vector<SkillProjectile*> InFlight() { return World::current().findAll<SkillProjectile>(); }
  void UntilAllHaveLanded() {
    Until([] { return InFlight().empty(); });
  }
  // Replaces all projectiles with `rows`, which get the effect and the hit of the heron's spear.
  static void SetProjectiles(std::vector<Master_SkillBullet> rows) {
    Master_SkillBullets table;
    table.Data = std::move(rows);
    for (Master_SkillBullet& row : table.Data) row.HitID = ReedSpear, row.BulletEffect = "fx_Reed_Spear_shot";
    MasterData::Instance().SetSkillProjectileData(table);
  }
  static Master_SkillBullet Shot(std::int32_t id, SkillTables::SkillProjectile::MoveType type, float speed) {
    Master_SkillBullet row;
    row.SkillBulletID = id;
    row.MoveType = static_cast<std::int32_t>(type);
    row.BulletSpeed = speed;
    return row;
  }
};

TEST_F(Skills, EachConditionPicksItsTarget) {
  Unit& goose = Still(group->Deploy(Goose, Vec3(0)));
  Unit& dove = Still(group->Deploy(Dove, {0, 0, -3}));
  // The bear is placed first, and the distances from the goose are 10 for the raccoon, 13 for the
  // wisp, 30 for the hedgehog, 35 for the squirrel and 40 for the bear. The cases below depend on
  // these numbers.
  Monster& bear = Dummy(Bear, {0, 0, 40});
  Monster& wisp = Dummy(Wisp, {0, 0, 13});
  Monster& near = Dummy(Raccoon, {0, 0, 10});
  Monster& shielded = Dummy(Hedgehog, {0, 0, 30});
  Monster& thrower = Dummy(Squirrel, {0, 0, 35});
  wisp.SetHp(100);
  bear.SetHp(500);
  shielded.AddBuffDebuff(Shielded, 1);
  thrower.SetTarget(&dove);

  using enum SkillTables::SkillTarget::Condition;
  using Condition = std::pair<SkillTables::SkillTarget::Condition, std::int32_t>;
  // The conditions have their own numbers for kinds of buffs: the hedgehog gets the buff with the
  // id 3, but the condition asks for 1.
  constexpr std::int32_t Tanker = 1, Healer = 5, Boss = 2, Shield = 1;
  // The second condition chooses among those that the first leaves. An error range of 3 allows 10
  // + 3 = 13 and so includes the wisp, while 2 leaves only the raccoon, which is then picked
  // although it is no healer. A range of 26 ends at 36, before the wounded bear, and leaves a
  // healer and monsters with full hit points, so nobody is picked. Without conditions it is the
  // bear, and without an attacker of a tanker it is the closest.
  const struct {
    Condition first, second;
    const Fighter* picked;
  } cases[] = {
      {{}, {}, &bear},
      {{ClosestDistanceWithErrorRange, 3}, {}, &near},
      {{ClosestDistanceWithErrorRange, 3}, {SpecificRole, Healer}, &wisp},
      {{ClosestDistanceWithErrorRange, 2}, {SpecificRole, Healer}, &near},
      {{LowestHp, 0}, {}, &wisp},
      {{LowestHpExceptHealer, 0}, {}, &bear},
      {{ClosestDistanceWithErrorRange, 26}, {LowestHpExceptHealer, 0}, nullptr},
      {{ClosestDistanceWithErrorRange, 99}, {SpecificTier, Boss}, &bear},
      {{ClosestCharacterAttackingClosestSpecificRoleAlly, Healer}, {}, &thrower},
      {{ClosestCharacterAttackingClosestSpecificRoleAlly, Tanker}, {}, &near},
      {{ClosestCharacterHavingBuff, Shield}, {}, &shielded},
      {{NoneTargetWhenSpecificRoleAllyExist, Healer}, {}, nullptr},
      {{NoneTargetWhenSpecificRoleAllyExist, 3}, {ClosestDistanceWithErrorRange, 0}, &near},
  };
  for (const auto& each : cases) {
    Master_SkillTargetting row;
    row.Target1 = static_cast<std::int32_t>(each.first.first), row.TargetParam1 = each.first.second;
    row.Target2 = static_cast<std::int32_t>(each.second.first), row.TargetParam2 = each.second.second;
    Candidates candidates;
    GatherCandidates(Fighter::Skill::TargetType::AllAliveEnemy, {goose.GetAllyList(), goose.GetEnemyList()},
                     candidates);
    EXPECT_EQ(PickTarget(SkillTables::SkillTarget(row), goose, goose.GetAllyList(), candidates), each.picked)
        << "case " << &each - cases;
  }
}

TEST_F(Skills, EachTargetTypeSelectsTheRightFighters) {
  Unit& goose = Still(group->Deploy(Goose, Vec3(0)));
  Monster& bear = Dummy(Bear, {0, 0, 40});
  Monster& moth = Dummy(Moth, {0, 0, 30});
  Monster& wisp = Dummy(Wisp, {0, 0, 13});
  // The dead wisp must appear in the lists of the dead and in none of the others.
  wisp.Kill();
  using enum Fighter::Skill::TargetType;
  // Allies and enemies are seen from the actor, so the same wisp is a dead ally for the bear and a
  // dead enemy for the goose.
  const struct {
    Fighter& Actor;
    Fighter::Skill::TargetType Type;
    Candidates Expected;
  } cases[] = {
      {bear, Self, {&bear}},        {bear, AliveAllyExceptSelf, {&moth}}, {bear, AllAliveAlly, {&bear, &moth}},
      {bear, AllDeadAlly, {&wisp}}, {bear, AllAliveEnemy, {&goose}},      {goose, AllDeadEnemy, {&wisp}},
  };
  for (const auto& each : cases) {
    Candidates found;
    // The actor itself is passed too, because Self and AliveAllyExceptSelf can't be answered from
    // the two lists alone.
    GatherCandidates(each.Type, {each.Actor.GetAllyList(), each.Actor.GetEnemyList(), &each.Actor}, found);
    EXPECT_EQ(found, each.Expected) << "type " << static_cast<int>(each.Type);
  }
}

TEST_F(Skills, ADungeonBossOnlyAttacksWithinReachAndAHealerWithoutTargetsUsesOtherSkills) {
  Monster& griffin = Dummy(Griffin, Vec3(0));
  Monster& wisp = Dummy(Wisp, {10, 0, 0});
  Unit& robin = Still(group->Deploy(Robin, {0, 0, 60}));
  EXPECT_EQ(griffin.SelectSkill().Target, nullptr);
  // The selection is repeated so that a choice that differs between calls would show. No ally is
  // wounded, so a healing skill would have no target.
  for (int draw = 0; draw < 20; ++draw) EXPECT_EQ(wisp.SelectSkill().Target, &robin);
  // The griffin finds no target at a distance of 60 but accepts the same robin at 8.
  robin.object().setPosition({0, 0, 8});
  EXPECT_EQ(griffin.SelectSkill().Target, &robin);
}

TEST_F(Skills, ALateStepDelaysTheNextSteps) {
  Master_SkillBase row;
  row.HitBulletSwitch1 = row.HitBulletSwitch2 = row.HitBulletSwitch3 = 1;
  row.HitBulletID1 = row.HitBulletID2 = row.HitBulletID3 = 1;
  // Each step waits for the difference to the time of the step before it. The first comes at 1,
  // the second would be due at 0.5 and follows without a wait, and the third comes 0.8 - 0.5 = 0.3
  // later, at 1.3.
  row.HitBulletTime1 = 1, row.HitBulletTime2 = 0.5f, row.HitBulletTime3 = 0.8f;
  const Time& time = World::current().time();
  const double begin = time.now;
  std::vector<double> times;
  const auto note = [&](std::int32_t) { times.push_back(time.now - begin); };
  start(*group, PlaySkillSteps(std::make_shared<const Fighter::Skill>(row), 0, note));
  Wait(2);
  ASSERT_EQ(times.size(), 3u);
  EXPECT_NEAR(times[0], 1, 0.05);
  // Compared exactly, because both steps must happen in the same frame.
  EXPECT_EQ(times[1], times[0]);
  EXPECT_NEAR(times[2], 1.3, 0.1);
}

TEST_F(Skills, AreaHitsAreReportedWithTheirBonusAndSingleHitsAreNot) {
  Monster& moth = Dummy(Moth, Vec3(0));
  Battlefield().GetMapObjectMonster(group->UniqueId, moth.UniqueId)->Str = 33;
  Unit& goose = Still(group->Deploy(Goose, {0, 0, 20}));
  // The area is centered on the goose: 7 units away is inside, and 8 units on the other side is
  // outside.
  Unit& magpie = Still(group->Deploy(Magpie, {7, 0, 20}));
  Unit& apart = Still(group->Deploy(Robin, {-8, 0, 20}));
  moth.ActionHit(WingDust, WingDust, 0, &goose, Vec3(0));
  EXPECT_EQ(group->Records, (std::vector<BareGroup::Verified>{{Moth, WingDust, 29}, {Moth, WingDust, 19}}));
  EXPECT_EQ(Lost(apart), 0);

  // The moth's hit has already wounded the magpie, so there is something that its own hit can
  // restore.
  const std::int32_t wound = Lost(magpie), total = group->TotalUnitHpChange;
  magpie.ActionHit(ShinyStab, ShinyStab, 0, &moth, Vec3(0));
  EXPECT_EQ(Lost(moth), 26);  // 115% of 23
  EXPECT_EQ(Lost(magpie), wound - 4);
  // The group's total is a balance: what a bird regains is subtracted from what the birds have
  // lost.
  EXPECT_EQ(group->TotalUnitHpChange, total - 4);
  // Still the two records of the area hit, so the stab has added none.
  EXPECT_EQ(group->Records.size(), 2u);
}

TEST_F(Skills, AnArcIsThreeTenthsAsHighAsLongAndStopsWhilePaused) {
  Monster& squirrel = Dummy(Squirrel, Vec3(0));
  Unit& goose = Still(group->Deploy(Goose, {0, 0, 20}));
  const float aimHeight = goose.GetHeight() / 2;
  // The nut starts at the height it aims for, so the top of its arc is 30% of the 20 units above
  // that, which is 6.
  squirrel.ActionFireProjectile(NutToss, NutToss, 0, Up * aimHeight, &goose);
  const Object& nut = InFlight().at(0)->object();
  group->PauseFighters(true);
  Wait(2);
  // Two seconds of pause must not move the nut at all.
  EXPECT_EQ(nut.position().z, 0);
  group->PauseFighters(false);

  float peak = 0;
  Until([&] {
    // The position counts only while the nut is active.
    if (nut.isActive()) peak = std::max(peak, nut.position().y);
    return Lost(goose) > 0;
  });
  EXPECT_NEAR(peak, aimHeight + 6, 0.3);
  EXPECT_TRUE(InFlight().empty());
}

TEST_F(Skills, ASpearHitsEveryEnemyInItsWayOnceAlsoForTheDriver) {
  Unit& heron = Still(group->Deploy(Heron, Vec3(0)));
  // The first two stand in the spear's way, the third is 8 units aside, and the fourth is too far
  // for the heron.
  const Monster* monsters[] = {&Dummy(Raccoon, {0, 0, 10}), &Dummy(Raccoon, {1, 0, 25}), &Dummy(Raccoon, {8, 0, 15}),
                               &Dummy(Raccoon, {0, 0, 45})};
  const auto losses = [&] {
    return std::vector{Lost(*monsters[0]), Lost(*monsters[1]), Lost(*monsters[2]), Lost(*monsters[3])};
  };
  // Without a target the spear flies straight ahead, and it goes on after a hit. A loss of 17 each
  // means that nobody was hit twice.
  heron.ActionFireProjectile(ReedSpear, ReedSpear, 0, Up, nullptr);
  UntilAllHaveLanded();
  EXPECT_EQ(losses(), (std::vector{17, 17, 0, 0}));

  // The kind of bird is passed only here, so this call has to come before the driver's shot.
  group->ApplyUnitSkill(Heron, 0, Vec3(0));
  group->UnitSkillActionFireProjectile(ReedSpear, ReedSpear, {0, 0, 20});
  UntilAllHaveLanded();
  // Aimed at z = 20, the driver's spear spares the raccoon at 10 and hits those at 25 and 45 for
  // 48 each.
  EXPECT_EQ(losses(), (std::vector{17, 17 + 48, 0, 48}));
}

TEST_F(Skills, ChainsContinueToTheNearestEnemyTheActorOrThePreviousTarget) {
  Unit& owl = Still(group->Deploy(Owl, Vec3(0)));
  Monster& first = Dummy(Wisp, {0, 0, 20});
  Monster& farther = Dummy(Raccoon, {12, 0, 20});
  Monster& nearer = Dummy(Raccoon, {-9, 0, 20});
  owl.ActionFireProjectile(MoonFeather, MoonFeather, 0, Up, &first);
  UntilAllHaveLanded();
  // From the wisp it is 9 units to one raccoon and 12 to the other. The feather goes on to the
  // nearer one with a weaker hit and ends there.
  EXPECT_EQ((std::vector{Lost(first), Lost(nearer), Lost(farther)}), (std::vector{28, 13, 0}));

  first.ActionFireProjectile(ColdSpark, ColdSpark, 0, Up, &owl);
  UntilAllHaveLanded();
  // The spark goes back to the wisp that fired it and restores 4 of its 28 lost points, as 4.8 is
  // cut.
  EXPECT_EQ(Lost(first), 28 - 4);  // 60% of 8

  // Cleared so that only the records of the next shot are compared.
  group->Records.clear();
  first.ActionFireProjectile(LampBomb, LampBomb, 0, Up, &owl);
  UntilAllHaveLanded();
  // The bomb's second part hits the owl again and is reported under its own hit id, 320 and not
  // 318.
  EXPECT_EQ(group->Records, (std::vector<BareGroup::Verified>{{Wisp, 320, 5}}));
}

TEST_F(Skills, AProjectileWithoutSpeedHitsImmediatelyAndALoopOfRowsEnds) {
  using enum SkillTables::SkillProjectile::MoveType;
  auto first = Shot(1, Curved, 0), second = Shot(2, Straight, 0);
  // The rows name each other as the next one. As neither has a speed, an endless chain would never
  // let the frame finish.
  first.NextBullet = 2, second.NextBullet = 1;
  first.NextTargetSelect = second.NextTargetSelect = 1;
  SetProjectiles({first, second});
  Monster& raccoon = Dummy(Raccoon, {0, 0, 30});
  // The second argument is the id of the projectile's row, so this fires the first of the two rows
  // above.
  Still(group->Deploy(Heron, Vec3(0))).ActionFireProjectile(ReedSpear, 1, 0, Up, &raccoon);
  Wait(0.1);
  // 17 is one hit of the spear, so the raccoon isn't hit a second time by the chain.
  EXPECT_EQ(Lost(raccoon), 17);
  EXPECT_TRUE(InFlight().empty());
}

TEST_F(Skills, AProjectileDoesNotHitANewBirdThatReusesTheTargetsModel) {
  Monster& squirrel = Dummy(Squirrel, Vec3(0));
  Unit& gone = group->Deploy(Goose, {0, 0, 20});
  gone.SetTarget(&squirrel);
  // The nut is in the air when its target goes back to the pool.
  squirrel.ActionFireProjectile(NutToss, NutToss, 0, Up, &gone);
  group->RemoveUnit(gone);
  gone.Disappear();

  Unit& next = Still(group->Deploy(Goose, {0, 0, 20}));
  // The rest proves something only if the pool has handed out the same object again.
  ASSERT_EQ(&next, &gone);
  // The squirrel is alive, so this shows that the new bird hasn't kept the old one's target.
  EXPECT_TRUE(next.IsTargetDead());
  UntilAllHaveLanded();
  EXPECT_EQ(Lost(next), 0);
}

TEST_F(Skills, TheDriverHitsTheGroundAndTheLullabyEndsOnlyDebuffs) {
  Monster& inside = Dummy(Raccoon, {17, 0, 0});
  Monster& outside = Dummy(Raccoon, {-19, 0, 0});
  Unit& goose = Still(group->Deploy(Goose, Vec3(0)));
  group->ApplyUnitSkill(Robin, BerryVolley, Vec3(0));
  UntilAllHaveLanded();
  // The raccoon at 17 is hit and the one at 19 isn't. The goose stands in the middle but is on the
  // driver's side.
  EXPECT_EQ((std::vector{Lost(inside), Lost(outside), Lost(goose)}), (std::vector{50, 0, 0}));
  EXPECT_EQ(group->Records, (std::vector<BareGroup::Verified>{{Robin, BerryVolley, 50}}));

  goose.AddBuffDebuff(Brave, 1);
  // The restriction would last 60 seconds, so only the lullaby can have ended it by the time of
  // the check.
  Afflict(goose, BuffSort::Restriction, 60);
  goose.TakeDamage(100);
  group->ApplyUnitSkill(Dove, CloudLullaby, Vec3(0));
  UntilAllHaveLanded();
  // The lullaby also restores 56 of the 100 lost points.
  EXPECT_EQ(Lost(goose), 100 - 56);
  EXPECT_FALSE(goose.GetBuffDebuff(BuffSort::Restriction));
  EXPECT_TRUE(goose.GetBuffDebuff(BuffSort::StrUp));
}

// Checks all birds, because a fixed projectile whose effect ends too early would never hit.
TEST_F(Skills, EveryBirdsSkillsHitAndReturnTheirEffectsToThePool) {
  for (const auto& bird : UnitRows().GetUnitList()) {
    const std::int32_t kind = bird->GetId();
    NewGroup();
    Fighter* subject = &Dummy(Raccoon, {0, 0, 12});
    // The dove heals, so its subject is a bird of its own side, wounded beforehand so that healing
    // can change its hit points.
    if (kind == Dove) (subject = &Still(group->Deploy(Goose, {0, 0, 12})))->TakeDamage(150);
    const auto changesHp = [&] {
      const std::int32_t before = subject->GetHp();
      Wait(2.5);
      return subject->GetHp() != before;
    };
    // The driver's skill is tested before the bird is deployed, so that the first change can't
    // come from the bird's own attacks.
    group->ApplyUnitSkill(kind, UnitRows().GetUnitSkillUpgrade(kind, 1)->SkillId, {0, 0, 12});
    EXPECT_TRUE(changesHp()) << "driver " << kind;
    Unit& unit = group->Deploy(kind, Vec3(0));
    EXPECT_TRUE(changesHp()) << "bird " << kind;
    // The bird has to go first, because it would keep attacking and creating new projectiles and
    // effects during the wait below.
    unit.Disappear();
    subject->RemoveAllBuffDebuff();
    Until([] { return InFlight().empty() && !World::current().findFirst<SkillEffect>(); });
  }
}

}  // namespace
}  // namespace talvora
