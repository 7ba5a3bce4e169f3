/*
 * Plays whole fights without a player to check which carts of birds beat which camps at which
 * levels. Each call of Wins builds a new group, sends the birds on a fixed schedule and advances
 * the world second by second until the fight is decided. Levels and driver skills are set on
 * Units() beforehand and stay for the later fights of the same test, so the order of training and
 * fights matters.
 */
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/village/UnitState.hpp"
#include "tests/client/battle/fighters/FieldTest.hpp"

namespace talvora {
namespace {

using namespace Fighters;

class Balance : public FieldTest {
 protected:
  static void TrainBirds(std::int32_t level) {
    for (const std::int32_t kind : {Goose, Robin, Heron, Dove}) Units().GetUnit(kind)->SetLevel(level);
  }

  // Sends a bird of each kind as soon as its cool time is over, from the second `start` on. Uses the driver's skill of
  // the kind `caster` whenever it is ready, if that kind is in the cart. Returns true if the boss or all monsters are
  // defeated.
  bool Wins(std::int32_t camp, std::int32_t level, std::vector<std::pair<std::int32_t, int>> cart,
            std::int32_t caster = 0, int start = 0) {
    NewGroup();
    group->PlaceCamp(camp, level);
    for (const auto& monster : group->GetMonsterList()) {
      if (monster->GetState() != State::Intro) continue;  // only a dungeon's boss has an entrance
      // The entrance would otherwise hold the boss in Intro, so its animation is set running and
      // the state moves on to Idle at once.
      monster->object().getInChildren<Animator>()->speed = 1;
      monster->SetState(State::Idle);
    }
    // A dead monster of a higher tier than NormalMonster wins alone, even while its helpers live.
    // This needs dead monsters to stay in the group's list.
    const auto isWon = [&] {
      return group->GetAliveMonsterCount() == 0 || std::ranges::any_of(group->GetMonsterList(), [](const auto& one) {
               return one->IsDead() && one->GetTier() != Fighter::Tier::NormalMonster;
             });
    };
    // The earliest second for the driver's skill. Each use adds the cool time to it.
    float skillTime = 6;
    for (int second = 0; second < 300 && !isWon(); ++second) {
      // Counts drop as birds leave, so the skill is available only until the last bird of the
      // caster's kind is sent. With two robins and start 0, these leave at seconds 0 and 6, and
      // the single use falls in second 6, just before the second robin leaves.
      const bool isAboard =
          std::ranges::any_of(cart, [&](const auto& load) { return load.first == caster && load.second > 0; });
      if (isAboard && second >= skillTime) {
        const std::int32_t skill = UnitRows().GetUnitSkillUpgrade(caster, 1)->SkillId;
        group->ApplyUnitSkill(caster, skill, group->GetMonsterList().front()->object().position());
        skillTime += SkillRows().GetSkill(skill)->GetCoolTime();
      }
      bool isCartEmpty = true;
      for (auto& [kind, count] : cart) {
        // Sends one bird of each kind every 6 seconds: four robins leave at 0, 6, 12 and 18. A
        // start that isn't a multiple of 6 waits for the next one. Each kind has its own
        // direction, 195 degrees for the goose and 210 for the robin.
        if (count > 0 && second >= start && second % 6 == 0)
          group->Deploy(kind, DirectionOf(180.0f + 15 * kind) * 22.0f), --count;
        isCartEmpty &= count == 0;
      }
      // With no birds left in the cart or on the field the fight can't turn any more, so the
      // remaining seconds are saved.
      if (isCartEmpty && group->GetUnitCount() == 0) break;
      Wait(1);
    }
    return isWon();
  }
};

constexpr std::int32_t NutThieves = 2001, HedgePatrol = 2002, CampRaiders = 2003, LampLighters = 2004, HoneyBear = 2005,
                       StubbornHedgehog = 2006;
constexpr std::int32_t BananaGang = 3002, PricklyGarden = 4002, CellarGriffin = 5001;

TEST_F(Balance, ANewPlayersBirdsWinTheFirstCampsAndLoseAtTheBear) {
  EXPECT_TRUE(Wins(NutThieves, 1, {{Robin, 1}}));
  EXPECT_TRUE(Wins(HedgePatrol, 2, {{Goose, 1}, {Robin, 2}}));
  EXPECT_TRUE(Wins(CampRaiders, 3, {{Goose, 2}, {Robin, 4}}));
  EXPECT_FALSE(Wins(HoneyBear, 1, {{Goose, 2}, {Robin, 4}}));
  EXPECT_FALSE(Wins(HoneyBear, 1, {{Robin, 6}}));
}

TEST_F(Balance, TheStubbornHedgehogLosesToSeveralKindsOrToTrainedBirds) {
  EXPECT_FALSE(Wins(StubbornHedgehog, 3, {{Goose, 1}, {Robin, 2}}));
  EXPECT_FALSE(Wins(StubbornHedgehog, 3, {{Robin, 6}}));
  EXPECT_FALSE(Wins(StubbornHedgehog, 3, {{Goose, 4}}));
  EXPECT_TRUE(Wins(StubbornHedgehog, 3, {{Goose, 2}, {Robin, 4}}));
  TrainBirds(2);
  EXPECT_TRUE(Wins(StubbornHedgehog, 3, {{Goose, 2}, {Robin, 2}}));
}

TEST_F(Balance, AFewLevelsAndASecondCartBeatTheBear) {
  TrainBirds(4);
  EXPECT_TRUE(Wins(LampLighters, 6, {{Goose, 2}, {Robin, 3}, {Heron, 2}, {Dove, 1}}));
  EXPECT_TRUE(Wins(HoneyBear, 7, {{Goose, 2}, {Robin, 3}, {Heron, 2}, {Dove, 1}}));
}

TEST_F(Balance, ATrainedDriversSkillWinsALostFight) {
  TrainBirds(3);
  EXPECT_FALSE(Wins(HoneyBear, 13, {{Goose, 2}, {Robin, 2}, {Heron, 2}}, Robin));
  // The cart and the caster are the same in both fights, so only the level of the driver's skill
  // can make the difference.
  Units().GetUnit(Robin)->SetDriverSkillLevel(6);
  EXPECT_TRUE(Wins(HoneyBear, 13, {{Goose, 2}, {Robin, 2}, {Heron, 2}}, Robin));
}

TEST_F(Balance, TheLaterMapsNeedMoreThanTwoBirds) {
  TrainBirds(3);
  EXPECT_FALSE(Wins(BananaGang, 7, {{Goose, 1}, {Robin, 1}}));
  EXPECT_TRUE(Wins(BananaGang, 7, {{Goose, 1}, {Robin, 2}, {Heron, 1}}));
  TrainBirds(5);
  EXPECT_TRUE(Wins(PricklyGarden, 12, {{Goose, 2}, {Robin, 3}, {Heron, 1}}));
}

TEST_F(Balance, TheGriffinNeedsAFullCartOfTrainedBirds) {
  TrainBirds(3);
  Units().GetUnit(Robin)->SetDriverSkillLevel(3);
  EXPECT_FALSE(Wins(CellarGriffin, 8, {{Goose, 1}, {Robin, 2}, {Heron, 1}}));
  // The robins stay in the cart until second 222, so the driver can use the skill again and again
  // before the first bird leaves. After that, 78 of the 300 seconds remain.
  EXPECT_FALSE(Wins(CellarGriffin, 8, {{Goose, 1}, {Robin, 2}, {Heron, 1}}, Robin, 222))
      << "only patience was needed, because the griffin doesn't heal between two uses of the skill";
  TrainBirds(5);
  EXPECT_TRUE(Wins(CellarGriffin, 12, {{Goose, 3}, {Robin, 4}, {Heron, 2}, {Dove, 1}}));
}

}  // namespace
}  // namespace talvora
