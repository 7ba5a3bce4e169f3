/*
 * Plays fights against monster camps and a dungeon boss in a simulated game, and checks what the
 * player sees, what the game state records and what happens if the server refuses a request. A
 * test enters with a prepared player, travels to a map, looks the group up by id and sends birds
 * in, directly or by scripted drags. Kills and clock jumps then push the group through its modes,
 * while Wait and Until let simulated time run.
 */
#include <glm/ext/matrix_transform.hpp>

#include "apps/playthrough/player/Script.hpp"
#include "apps/playthrough/runner/Entering.hpp"
#include "client/battle/Shorthands.hpp"
#include "client/battle/fighters/Unit.hpp"
#include "client/battle/groups/BattleEvidence.hpp"
#include "client/battle/groups/BattleManager.hpp"
#include "client/battle/groups/MonsterGroup.hpp"
#include "client/battle/groups/PiggyPrison.hpp"
#include "client/battle/groups/TreasureBox.hpp"
#include "client/battle/ui/UIBattleController.hpp"
#include "client/battle/ui/UIBattleResult.hpp"
#include "client/carts/Cart.hpp"
#include "client/state/map/BattlefieldState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "engine/visual/Camera.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using GroupState = MonsterGroup::State;

constexpr std::int32_t GooseKind = 1, RobinKind = 2, HeronKind = 3;
constexpr std::int32_t NutThieves = 2001, HoneyBear = 2005, CellarGriffin = 5001;

TEST(BattleEvidence, KeepsTheMaximumOfEachKind) {
  BattleEvidence evidence;
  evidence.AddVerifyBattleMonster(7, 800);
  evidence.AddVerifyBattleMonster(7, 500);
  evidence.AddVerifySkill(7, true, 11, 120);
  evidence.AddVerifySkill(7, true, 11, 90);
  // Monster 8 has no hp on record, so its skill adds no second entry to Monsters. Number 3, on the
  // other side, does get an entry although it has no hp either.
  evidence.AddVerifySkill(8, true, 11, 90);
  evidence.AddVerifySkill(3, false, 12, 40);

  const Actions::BattleProof proof = evidence.TakeProof();
  ASSERT_EQ(proof.Monsters.size(), 1u);
  EXPECT_EQ(proof.Monsters[0].hp, 800);
  EXPECT_EQ(proof.Monsters[0].skills.at(0).skilldamage, 120);
  EXPECT_EQ(proof.Units.at(0).hp, 0) << "the driver was never on the field";
  EXPECT_TRUE(evidence.TakeProof().Units.empty());
}

class MonsterGroupTest : public GameFixture {
 protected:
  void GoTo(const std::string& map) {
    Servers().PrepareNextPlayer("like settled");
    Enter();
    playthrough::TravelTo(simulation, map);
    Wait(3);
  }
  // The id must belong to a group in the current world, because the search result is dereferenced
  // directly. The reference points at the group itself, so it outlives the local list.
  static MonsterGroup& Group(std::int32_t id) {
    const auto groups = World::current().findAll<MonsterGroup>();
    return **std::ranges::find(groups, id, &MonsterGroup::Id);
  }
  // Puts a bird on the group's edge without the drag that Play would perform. It is read back as
  // the last unit, which relies on SpawnUnit appending it at once.
  static Fighter& Send(MonsterGroup& group, std::int32_t kind) {
    group.SpawnUnit(kind, group.GetEdgePoint(Vec3(0)));
    return *group.GetUnitList().back();
  }
  void Play(const std::string& script) { playLines(script, Player()); }
  // Defeats the camp, which leaves its chest.
  MonsterGroup& Beat(std::int32_t id) {
    MonsterGroup& camp = Group(id);
    camp.OnBattle();
    Send(camp, GooseKind);
    // Killing the front monster is enough, since the rest of the group falls with it.
    camp.GetMonsterList().front()->Kill();
    Until([&] { return camp.GetMode() == MonsterGroup::Mode::Disappear; });
    return camp;
  }
};

TEST_F(MonsterGroupTest, AFightContinuesAfterARestartAndEndsAfterAnHour) {
  GoTo("Mossy_Hollow");
  // The dead goose keeps number 0 and the robin gets 1, so the goose sent later must be number 2
  // although just one other bird is on the field then.
  Send(Group(HoneyBear), GooseKind).Kill();
  Send(Group(HoneyBear), RobinKind);
  Wait(1);
  Fighter& bear = *Group(HoneyBear).GetBossMonster();
  bear.SetHp(300);
  // The victim must not be the boss, whose death would end the whole fight. Two of the three
  // monsters stay alive.
  Group(HoneyBear).GetMonsterList().at(1)->Kill();
  Group(HoneyBear).SetPause(true);
  Agree();

  MonsterGroup& camp = Group(HoneyBear);
  Fighter& boss = *camp.GetBossMonster();
  EXPECT_EQ(camp.GetAliveMonsterCount(), 2);
  EXPECT_LE(boss.GetHp(), 300);
  ASSERT_EQ(camp.GetUnitCount(), 1);
  simulation.AdvanceClock(10s);
  EXPECT_EQ(static_cast<Unit&>(Send(camp, GooseKind)).Index(), 2) << "the robin is number 1";

  for (const auto& bird : FighterList(camp.GetUnitList())) bird->Kill();
  Until([&] { return boss.GetHp() == boss.GetMaxHp(); });
  EXPECT_EQ(camp.GetAliveMonsterCount(), 2) << "resting doesn't revive dead monsters";
  simulation.AdvanceClock(1h);
  Wait(0.1);
  EXPECT_EQ(camp.GetAliveMonsterCount(), 3);
  Agree();
  EXPECT_EQ(Group(HoneyBear).GetState(), GroupState::Idle);
}

TEST_F(MonsterGroupTest, TheGroupDiesWithItsBossAndTheBirdsWaitByTheChest) {
  GoTo("Mossy_Hollow");
  EXPECT_EQ(Beat(HoneyBear).GetAliveMonsterCount(), 0);
  Wait(1);
  EXPECT_FLOAT_EQ(Camera::main(World::current())->fieldOfView, 20) << "the camera has returned to the wide view";
  Agree();

  MonsterGroup& camp = Group(HoneyBear);
  ASSERT_EQ(camp.GetUnitCount(), 1);
  EXPECT_LE(glm::distance(camp.GetUnitList()[0]->object().position(), camp.object().position()), 20.5f);
  camp.object().getInChildren<PiggyPrison>()->object().destroy();
  Wait(0.1);
  // Gold is read before the click, so that the reward of 600 can be awaited as a difference after
  // the player has left.
  const std::int64_t gold = Self().Gold();
  camp.CallbackClickMapIcon();
  Until("UIBattleResultBoss/Star3/Earned");
  EXPECT_EQ(camp.GetUnitCount(), 0);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));

  playthrough::TravelTo(simulation, "Home");  // while the result is still open
  Until([&] { return Self().Gold() == gold + 600; });
  Agree();
}

TEST_F(MonsterGroupTest, AChestShowsItsIconAfterASecondIfACartIsNear) {
  const auto offered = [] {
    return std::ranges::count(World::current().findAll<UIMapIcon>(), UIMapIcon::State::Complete, &UIMapIcon::GetState);
  };
  GoTo("Mossy_Hollow");
  Cart& cart = *Cart::Instance();
  const Vec3 farOff = cart.GetPosition();
  // Both rounds look 0.5 seconds after the victory, when no icon may show, and again 1 second
  // later. With the cart near the chest the count is then 1. With the cart moved away it is 0,
  // which also shows that the first camp's icon went when the cart left.
  for (const auto& [id, isWatched] : {std::pair(NutThieves, true), {HoneyBear, false}}) {
    MonsterGroup& camp = Group(id);
    cart.SetPosition(camp.GetEdgePoint(Vec3(0)));
    Wait(0.1);
    if (isWatched) camp.OnBattle();
    Send(camp, isWatched ? GooseKind : RobinKind);
    for (const auto& monster : FighterList(camp.GetMonsterList())) monster->Kill();
    Until([&] { return camp.GetMode() == MonsterGroup::Mode::Disappear; });
    Wait(0.5);
    EXPECT_EQ(offered(), 0);
    if (!isWatched) cart.SetPosition(farOff);
    Wait(1);
    EXPECT_EQ(offered(), isWatched);
  }
  constexpr std::int16_t BerryPicker = 201;  // a cart without room for birds
  Carts().GetCart()->CartMasterId = BerryPicker;
  cart.SetPosition(Group(HoneyBear).GetEdgePoint(Vec3(0)));
  Wait(0.1);
  // The count is 1 and not 2, because the cart stands by the second chest, out of reach of the
  // first.
  EXPECT_EQ(offered(), 1);
}

TEST_F(MonsterGroupTest, ACartSentToATreeBehindACampStopsAtTheTree) {
  GoTo("Mossy_Hollow");
  const Vec3 tree{415, 0, 155};
  Cart& cart = *Cart::Instance();
  cart.SetPosition({468, 0, 290});
  cart.MoveBeside(tree);
  EXPECT_NEAR(glm::distance(cart.GetDestination().value(), tree), 12, 1);
}

TEST_F(MonsterGroupTest, MonstersThatRegrowBeforeThePiggyIsFreeDontLockTheScreen) {
  GoTo("Mossy_Hollow");
  MonsterGroup& camp = Beat(HoneyBear);
  Wait(2);
  camp.CallbackClickMapIcon();
  Wait(0.5);
  EXPECT_TRUE(UIManager::Instance().IsUIDimActive(""));
  // The monsters regrow while the chest is still being opened. The dimming that the click caused
  // has to be lifted on this path too.
  simulation.AdvanceClock(48h);
  Wait(5);
  EXPECT_EQ(camp.GetState(), GroupState::Idle);
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
}

TEST_F(MonsterGroupTest, AChestRefusedByTheServerGivesNothing) {
  GoTo("Mossy_Hollow");
  MonsterGroup& camp = Beat(NutThieves);
  const std::int64_t gold = Self().Gold();
  // The click sends this request, so the refusal must be in place first. Without the server's
  // consent neither gold nor kill count may change.
  Refuse("EndBattleRequest", 8210);
  simulation.GetErrorChecker().AllowStop();
  camp.CallbackClickMapIcon();
  Wait(5);
  EXPECT_FALSE(UIBattleResult::Shown());
  EXPECT_FALSE(UIManager::Instance().IsUIDimActive(""));
  EXPECT_EQ(Self().Gold(), gold);
  EXPECT_EQ(History().GetActionCount(HistoryState::ActionTypes::MonsterGroupKillCount_All, -1), 0);
}

TEST_F(MonsterGroupTest, AVictoryRefusedByTheServerLeavesNoChest) {
  GoTo("Mossy_Hollow");
  MonsterGroup& camp = Group(NutThieves);
  // The steps of Beat are written out because Beat ends by waiting for Disappear, whereas here the
  // mode has to end at Normal.
  camp.OnBattle();
  Send(camp, GooseKind);
  Refuse("RegisterBattleEndTimeRequest", 8210);
  simulation.GetErrorChecker().AllowStop();
  camp.GetMonsterList().front()->Kill();
  Wait(3);
  EXPECT_EQ(camp.GetMode(), MonsterGroup::Mode::Normal) << "the player can use the map again";
  EXPECT_FALSE(camp.object().getInChildren<TreasureBox>());
  EXPECT_FALSE(Actions::CanCollectSpoils(*camp.GetRecord()));
}

TEST_F(MonsterGroupTest, ADungeonVictoryRefusedByTheServerGivesNothingAndKeepsTheDungeonOpen) {
  GoTo("Griffin_Cellar");
  Until("UIBattleController/Main");
  MonsterGroup& group = Group(CellarGriffin);
  Send(group, GooseKind);
  Refuse("EndDungeonBattleRequest", 8210);
  simulation.GetErrorChecker().AllowStop();
  group.GetBossMonster()->Kill();
  Wait(6);
  EXPECT_FALSE(IsShown("UIBattleResultDungeon/Win"));
  EXPECT_EQ(Dungeons().GetDungeon(501)->GetRemainTime(), 0);
  EXPECT_EQ(History().GetActionCount(HistoryState::ActionTypes::MonsterGroupKillCount_All, -1), 0);
}

TEST_F(MonsterGroupTest, ABirdDroppedOutsideTheNavigationMeshStillJoinsTheFight) {
  GoTo("Mossy_Hollow");
  MonsterGroup& camp = Group(NutThieves);
  // The hole is centred 30 from the camp along negative x. The robin is dropped 2 from the hole's
  // centre, well inside it, and must still reach the camp.
  const Vec3 pond = camp.object().position() + Vec3(-30, 0, 0);
  World::current().service<NavMesh>().carve({glm::translate(Mat4(1), pond), Vec3(20), true});
  camp.OnBattle();
  Wait(1);
  Play(formatText("drag Robin_Lv01 to {0},0,{1}", pond.x, pond.z - 2));
  Until([&] { return camp.GetAliveMonsterCount() == 0; });
}

TEST_F(MonsterGroupTest, ABirdLandsOnTheEdgeAndADragEndsWithTheFight) {
  GoTo("Mossy_Hollow");
  MonsterGroup& camp = Group(NutThieves);
  const Vec3 centre = camp.object().position();
  // This point is about 11.2 from the centre (the root of 5² + 10²), inside the ring of 16. The
  // bird must be moved outward to 16 but stay on the side where it was dropped.
  const std::string inRange = formatText("to {0},0,{1}", centre.x - 5, centre.z - 10);
  camp.OnBattle();
  Wait(1);
  Play("drag Goose_Lv01 " + inRange);
  const Vec3 landing = Battlefield().GetMapObjectUnitList(camp.UniqueId)->at(0)->Position;
  EXPECT_NEAR(glm::distance(landing, centre), 16, 0.01f);
  EXPECT_LT(landing.x, centre.x);

  Play("press Robin_Lv01");
  Play("move " + inRange);
  ASSERT_TRUE(IsShown("UIBattleController/Carried"));
  // The fight ends while the robin is still held. The release afterwards must not send it in: it
  // counts as aboard, and its model is back in the pool.
  camp.GetMonsterList().front()->Kill();
  Wait(0.1);
  Play("release");
  EXPECT_EQ(CountBirdsInCart(RobinKind), 3);
  EXPECT_EQ(InstancePoolManager::Instance().GetUsedPooledObjectCount("Character/Unit/Robin/Robin_Lv01"), 0);
}

TEST_F(MonsterGroupTest, ADungeonIsLostWithAllBirdsWhenTheTimeIsUp) {
  GoTo("Griffin_Cellar");
  Until("UIBattleController/Main");
  MonsterGroup& group = Group(CellarGriffin);
  const Fighter& goose = Send(group, GooseKind);
  // The limit is 300 seconds: after 150 the normalized time is 0.5, and the tolerance of 0.03
  // allows 9 seconds for what has passed since the start. The second jump uses up the rest, which
  // kills the goose but leaves the three monsters alive.
  simulation.AdvanceClock(150s);
  Wait(0.1);
  EXPECT_NEAR(BattleManager::Instance().GetNormalizedRemainTime(), 0.5f, 0.03f);
  EXPECT_FALSE(IsShown("UIBattleController/Star3/Earned"));
  simulation.AdvanceClock(150s);
  Wait(0.1);
  EXPECT_TRUE(goose.IsDead());
  EXPECT_EQ(group.GetAliveMonsterCount(), 3);
  Until("UIBattleResultDungeon/Lose");
}

TEST_F(MonsterGroupTest, TheDriversSkillCanWinADungeonWithoutBirds) {
  GoTo("Griffin_Cellar");
  Until("UIBattleController/Main");
  MonsterGroup& group = Group(CellarGriffin);
  for (const std::int32_t kind : {GooseKind, HeronKind})
    Carts().GetCart()->RemoveLoadedUnits(kind, CountBirdsInCart(kind));
  Carts().GetCart()->RemoveLoadedUnits(RobinKind, CountBirdsInCart(RobinKind) - 1);
  group.GetBossMonster()->SetHp(1);
  ASSERT_TRUE(group.UseDriverSkill(RobinKind, group.GetBossMonster()->object().position()));
  // With the last robin gone no birds are left, which alone must not mean defeat: the boss has 1
  // hp and falls to the skill.
  Carts().GetCart()->RemoveLoadedUnits(RobinKind, 1);
  EXPECT_FALSE(group.HasBirdsLeft());
  Until("UIBattleResultDungeon/Win");
}

}  // namespace
}  // namespace talvora
