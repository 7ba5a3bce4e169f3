/*
 * Checks the markers that float above the map: icons with timers, health gauges and short notices.
 * They are spawned from pools and initialized with a target or a place, after which time alone
 * changes them. The tests therefore set up a marker, let the game run, and compare its texts, its
 * position or its return to the pool.
 */
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/ui/home/markers/UIMapCollectEffect.hpp"
#include "client/ui/home/markers/UIMapHpGauge.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/home/markers/UIMapObjectName.hpp"
#include "client/ui/home/markers/UIMapPiggyExp.hpp"
#include "tests/client/ui/home/world/OnMapFixture.hpp"

namespace talvora {
namespace {

using MarkersTest = OnMapFixture;

TEST_F(MarkersTest, IconsShowTheirTimerAndChangeWhenItEnds) {
  using enum UIMapIcon::Sort;
  using enum UIMapIcon::State;
  UIMapIcon& icon = *MapMarker::Spawn<UIMapIcon>();
  // A reference, so later checks see each change of the name without looking it up again.
  const std::string& name = icon.object().getInChildren<EventActionTarget>()->Name;
  ResourceState::MapObjectResource& tree = AnyTree();
  const auto show = [&](UIMapIcon::Sort sort, int id, UIMapIcon::State state, std::uint64_t seconds) {
    // Read anew for each call, because the waits between the calls would otherwise use up part of
    // the duration.
    const std::uint64_t now = Timer::GetUnixTime();
    EXPECT_TRUE(icon.Init(id, tree.GetUniqueId(), sort, state, now, now + seconds, {}, UIMapIcon::Motion::Appear));
    return name + " " + TextsOf(icon.object());
  };
  // A running job counts in minutes and seconds, even beyond an hour: 6000 s are 100 : 00.
  // Regrowth shows just its largest unit, rounded down, so 3599 s are 59m.
  EXPECT_EQ(show(Resource, 7, InProgress, 125), "MAP_ICON_FARM_INPROGRESS 02 : 05");
  EXPECT_EQ(show(Resource, 4, InProgress, 6000), "MAP_ICON_SHEEP_INPROGRESS 100 : 00");
  EXPECT_EQ(show(Resource, 2, Regen, 3600), "MAP_ICON_MINERAL_REGEN 1h");
  EXPECT_EQ(show(Battle, 1, Regen, 3599), "MAP_ICON_BATTLE_REGEN 59m");
  EXPECT_EQ(show(FriendCart, 0, AddFriendComplete, 0), "MAP_ICON_FRIEND_CART_COMPLETE ");
  EXPECT_EQ(show(Resource, 1, Regen, 2), "MAP_ICON_WOOD_REGEN 2s");
  Wait(2.1);
  EXPECT_EQ(name, "MAP_ICON_WOOD_READY");

  show(DailyQuest, 0, InProgress, 0);
  Wait(0.1);
  EXPECT_EQ(name, "MAP_ICON_DAILY_QUEST_INPROGRESS") << "a quest has no timer";

  // Each treasure box must appear when it is due, even if the icon has already shown another box.
  for (int box = 0; box < 2; ++box) {
    // A new due time in the future turns the tree back into an ordinary one, so the icon first
    // shows wood again and must change by itself two seconds later.
    tree.SetRare(Timer::GetUnixTime() + 2, RewardType::Gold, 0, 5);
    EXPECT_EQ(show(Resource, 1, Ready, 0), "MAP_ICON_WOOD_READY ");
    Wait(2.1);
    EXPECT_EQ(name, "MAP_ICON_RANDOM_BOX_READY");
  }

  EXPECT_FALSE(icon.Init(1, 42, Resource, Ready, 0, 0, {}, UIMapIcon::Motion::Stop));
  ReturnToPool(icon.object());
  EXPECT_EQ(name, "");
}

TEST_F(MarkersTest, GaugesFollowTheirFighterAndNoticesDisappear) {
  Object& fighter = World::current().create("Fighter");
  auto& gauge = *MapMarker::Spawn<UIMapHpGauge>();
  gauge.Init(UIMapHpGauge::Sort::FinalBossMonster, fighter, 7, 30, 120);
  auto& learned = *MapMarker::Spawn<UIMapPiggyExp>();
  learned.Init(fighter, UIMapPiggyExp::PiggyExpType::Exp, 12);
  auto& notice = *MapMarker::Spawn<UIMapObjectName>();
  notice.Init(UIMapObjectName::MapObjectType::ResistBuffDebuff, "BATTLE_RESIST_BUFFDEBUFF", &fighter, {0, 2, 0});
  auto& collected = *MapMarker::Spawn<UIMapCollectEffect>();
  collected.Init({125, 0, 125}, UIMapCollectEffect::IconType::Farm, 3);

  // Moved after all markers are initialized, to tell those that follow from those that don't.
  fighter.setPosition({10, 0, 0});
  Wait(0.9);
  // The gauge keeps its height of 7 above the fighter, and 30 of 120 points fill a quarter of the
  // bar.
  EXPECT_NEAR(glm::distance(gauge.object().position(), Vec3(10, 7, 0)), 0, 0.01);
  EXPECT_FLOAT_EQ(gauge.object().descendant("Bar", false)->get<Image>()->fillAmount(), 0.25f);
  EXPECT_EQ(TextsOf(learned.object()), "+12exp");
  EXPECT_EQ(TextsOf(collected.object()), "3");
  // The notice stays at x = 0, where the fighter was at first, and rises from its offset of 2 to
  // about 7.6.
  EXPECT_NEAR(glm::distance(notice.object().position(), Vec3(0, 2 + 10 * std::sin(0.6f), 0)), 0, 0.3);
  Wait(0.7);
  // Returned markers are kept by the pool, so these references can still be used.
  EXPECT_TRUE(InstancePoolManager::Instance().IsReturned(notice.object()));
  EXPECT_TRUE(InstancePoolManager::Instance().IsReturned(collected.object()));
}

}  // namespace
}  // namespace talvora
