/*
 * Lets birds and monsters act on their own in the simulated world and checks how they move,
 * attack, suffer buffs, die and return. The tests place fighters, disturb them with a wall, a
 * debuff or a kill, and then wait for a state or a loss of hit points instead of calling the steps
 * themselves. Fixed waits are used where the time itself matters.
 */
#include <glm/geometric.hpp>

#include "client/battle/fighters/DriverUnit.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "tests/client/battle/fighters/FieldTest.hpp"

namespace talvora {
namespace {

using namespace Fighters;

class Fighting : public FieldTest {
 protected:
  void UntilIn(const Fighter& fighter, State state) {
    Until([&] { return fighter.GetState() == state; });
  }
  // The hit points are captured at the call, so two calls in a row need two separate losses.
  void UntilHurtAgain(const Fighter& fighter) {
    Until([&, before = fighter.GetHp()] { return fighter.GetHp() < before; });
  }
};

TEST_F(Fighting, ABirdRunsAroundANewWall) {
  Monster& raccoon = Dummy(Raccoon, {0, 0, 40});
  Unit& robin = group->Deploy(Robin, {0, 0, -20});
  // The robin is already on its way when the wall appears, so it has to change a path that it has
  // begun.
  Wait(0.8);
  auto& wall = World::current().create("Wall").add<NavObstacle>();
  wall.object().setPosition({0, 0, 15});
  // The wall is 40 wide around x = 0 and ends at -20 and 20. Carving cuts it out of the ground's
  // mesh, so the robin must come near one of the ends to pass.
  wall.shape = NavObstacleShape::Box, wall.size = {40, 6, 2}, wall.carving = true;

  float widest = 0;
  Until([&] {
    widest = std::max(widest, std::abs(robin.object().position().x));
    return Lost(raccoon) > 0;
  });
  EXPECT_GT(widest, 19);
  // The wait ends with the first loss, so both numbers stand for a single hit.
  EXPECT_EQ(Lost(raccoon), 18);
  EXPECT_EQ(group->TotalMonsterHpChange, 18);
}

TEST_F(Fighting, ABirdCatchesAMonsterThatKeepsMoving) {
  Monster& raccoon = Dummy(Raccoon, {0, 0, 10});
  group->Deploy(Robin, Vec3(0));
  Until([&] {
    // The target moves a little with each check, so a path to its first position isn't enough.
    raccoon.object().setPosition(raccoon.object().position() + Forward * 0.02f);
    return Lost(raccoon) > 0;
  });
}

TEST_F(Fighting, ABirdWithoutATargetStopsAfterItsFirstStep) {
  Dummy(Raccoon, {0, 0, 10});
  Unit& dove = group->Deploy(Dove, Vec3(0));
  Wait(0.8);
  EXPECT_TRUE(dove.object().getInChildren<Animator>()->currentState().is("Base Layer.Idle"));
  EXPECT_NEAR(dove.object().position().z, 1, 0.1);
}

TEST_F(Fighting, ABirdContinuesWhenItsRestrictionEndsDuringAnAction) {
  Monster& raccoon = Dummy(Raccoon, {0, 0, 3});
  Unit& robin = group->Deploy(Robin, Vec3(0));
  UntilIn(robin, State::Action1);
  // The restriction is over after 0.2 seconds, while the action is still running. The first loss
  // may come from that action, and the second shows that the robin attacks again.
  Afflict(robin, BuffSort::Restriction, 0.2f);
  UntilHurtAgain(raccoon);
  UntilHurtAgain(raccoon);
}

TEST_F(Fighting, AStunEndsTheCoolTimeButNotTheHit) {
  Unit& goose = Still(group->Deploy(Goose, {0, 0, 12}));
  Monster& raccoon = group->Place(Raccoon, Vec3(0));
  UntilIn(raccoon, State::Action1);
  Afflict(raccoon, BuffSort::Stun, 1);
  // The stun begins before the hit of the running action, which must land all the same.
  Wait(0.6);
  EXPECT_GT(Lost(goose), 0);

  UntilIn(raccoon, State::Action1);
  // Idle after an action is the cool time. The stun now lasts 4 seconds, so the raccoon must not
  // have moved after 3.5, and it attacks again later.
  UntilIn(raccoon, State::Idle);
  Afflict(raccoon, BuffSort::Stun, 4);
  const Vec3 place = raccoon.object().position();
  Wait(3.5);
  EXPECT_EQ(raccoon.object().position(), place);
  UntilHurtAgain(goose);
}

TEST_F(Fighting, APoisonedBirdLosesHitPointsAndReturnsToThePoolAfterItsDeath) {
  Dummy(Raccoon, {0, 0, 90});
  Unit& robin = group->Deploy(Robin, Vec3(0));
  // Each dose is 50% of 81, cut to 40. The first works at once, so 100 hit points become 60 and
  // then 20.
  Afflict(robin, BuffSort::PoisonOrBurn, 9, 50, 81);
  EXPECT_EQ(robin.GetHp(), 60);
  Wait(1.5);
  EXPECT_EQ(robin.GetHp(), 20);
  // The robin must be able to die and return to the pool even when its record has already been
  // removed.
  Battlefield().RemoveMapObjectUnits(group->UniqueId);

  UntilIn(robin, State::Dead);
  const Vec3 place = robin.object().position();
  Wait(1.5);
  EXPECT_EQ(robin.object().position(), place);
  EXPECT_EQ(group->GetUnitCount(), 0);
  // The third dose takes only the 20 points that are left, so the total is 100 and not 120.
  EXPECT_EQ(group->TotalUnitHpChange, 100);
  // The body stays in place at first and is back in the pool at the latest 2.2 seconds after the
  // death.
  Wait(0.7);
  EXPECT_TRUE(InstancePoolManager::Instance().IsReturned(robin.object()));
}

TEST_F(Fighting, BuffsApplyUnlessResistedAndKillIgnoresShields) {
  Monster& bear = Dummy(Bear, Vec3(0));
  Battlefield().GetMapObjectMonster(group->UniqueId, bear.UniqueId)->Str = 7;
  Afflict(bear, BuffSort::Stun, 5);
  // The bear resists the stun although the row's success rate is 100.
  EXPECT_FALSE(bear.GetBuffDebuff(BuffSort::Stun));
  Afflict(bear, BuffSort::StrUp, 5, 50);
  // 7 raised by 50% is 10.5, cut to 10.
  EXPECT_EQ(bear.GetStr(), 10);
  Afflict(bear, BuffSort::Frozen, 5, 50);
  bear.SetState(State::Run);
  EXPECT_EQ(bear.object().get<NavAgent>()->speed, bear.GetRunSpeed() / 2);
  Afflict(bear, BuffSort::ReduceDamageWithAggro, 5, 30);
  bear.TakeDamage(15);
  // 30% less than 15 is 10.5, and the bear loses 11.
  EXPECT_EQ(Lost(bear), 11);

  bear.Kill();
  EXPECT_TRUE(bear.IsDead());
  EXPECT_EQ(bear.GetStr(), 7);
  // Kill takes the remaining 989 points despite the shield, and the 11 from before make it 1000.
  // The strength is back at 7 because the buffs end with the death.
  EXPECT_EQ(group->TotalMonsterHpChange, 1000);
}

TEST_F(Fighting, ADeadMonsterDisappearsAndCanBeRevivedButAnObstacleCannot) {
  Monster& raccoon = group->Place(Raccoon, {10, 0, 0});
  Monster& barricade = group->Place(Barricade, {-10, 0, 0});
  barricade.Kill();
  EXPECT_FALSE(barricade.object().isActive());
  barricade.Regen();
  raccoon.Kill();
  Wait(0.8);
  EXPECT_TRUE(raccoon.IsDiying());
  Until([&] { return !raccoon.object().isActive(); });
  // RegenHp must not bring back a dead monster. Only the wisp's revival below does.
  raccoon.RegenHp();
  EXPECT_EQ(raccoon.GetHp(), 0);

  Dummy(Hedgehog, {0, 0, -10});  // the wisp doesn't attack while another monster is alive
  Still(group->Deploy(Goose, {0, 0, 90}));
  group->Place(Wisp, Vec3(0));
  Until([&] { return group->Revivals == 1; });
  EXPECT_TRUE(raccoon.object().isActive());
  EXPECT_EQ(raccoon.GetHp(), 32);
  UntilIn(raccoon, State::Run);
  EXPECT_EQ(barricade.GetState(), State::Idle);
}

TEST_F(Fighting, APatrolVisitsEveryWayPointAndAGuardReturnsToItsPosition) {
  Monster& guard = group->Place(Raccoon, {0, 0, -30});
  Unit& robin = Still(group->Deploy(Robin, {0, 0, -60}));
  UntilHurtAgain(robin);
  robin.Kill();
  // The fight has drawn the guard away from its post. After a second Init it must still end up
  // within 3.5 units of where it was placed.
  guard.Init(group->UniqueId, guard.UniqueId);
  UntilIn(guard, State::Idle);
  EXPECT_LT(glm::distance(guard.object().position(), {0, 0, -30}), 3.5f);

  NewGroup();
  group->IsPatrol = true;
  group->WayPoints = {{8, 0, 0}, {0, 0, 8}, {-8, 0, 0}};
  Monster& walker = group->Place(Raccoon, Vec3(0));
  // The points must be reached in their order, because each wait starts only when the one before
  // it has ended.
  for (const Vec3 point : group->WayPoints)
    Until([&] { return glm::distance(walker.object().position(), point) < 3.5f; });
}

TEST_F(Fighting, TheGriffinWaitsForItsEntranceAndRemainsVisibleWhenDead) {
  Monster& griffin = group->Place(Griffin, Vec3(0));
  Animator& animator = *griffin.object().getInChildren<Animator>();
  Wait(1);
  EXPECT_TRUE(animator.currentState().is("Base Layer.introscene"));
  // The entrance stands at its first frame even after a second, until something sets the
  // animator's speed.
  EXPECT_EQ(animator.currentState().normalizedTime, 0);
  EXPECT_TRUE(griffin.object().child("Model/Link_Camera_Point") && griffin.object().child("Model/Link_Camera_Target"));

  // The animator has to run for the dying to come to its end. Unlike the raccoon above, the
  // griffin then stays active.
  animator.speed = 1;
  griffin.Kill();
  Until([&] { return !griffin.IsDiying(); });
  EXPECT_TRUE(griffin.object().isActive());
}

TEST_F(Fighting, TheDriverCoolsDownAfterCasting) {
  auto& driver = *AssetManager::Instance().Instantiate("Character/Bird/Driver_Goose", false)->get<DriverUnit>();
  driver.SetState(DriverUnit::State::SkillCasting);
  Wait(0.5);
  // Nothing is called after the casting starts, so the driver must change to the cool time by
  // itself.
  EXPECT_EQ(driver.GetState(), DriverUnit::State::SkillCasting);
  Until([&] { return driver.GetState() == DriverUnit::State::SkillCooltime; });
}

}  // namespace
}  // namespace talvora
