/*
 * Performs tutorial actions through the event action manager in a settled village and on the map,
 * and compares what they report to their callback. Some actions report at once, others after a
 * camera move or a tap, and the fixture keeps the latest report in one field for both kinds. The
 * tests also cover what outlives an action: the stored camera view, a mask that waits for its
 * target, locks, and effects that stay on screen.
 */
#include "apps/playthrough/runner/Entering.hpp"
#include "client/events/EventActionTarget.hpp"
#include "client/state/GameState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/tutorial/EventActionManager.hpp"
#include "client/tutorial/TutorialUi.hpp"
#include "client/ui/framework/core/BackButtonManager.hpp"
#include "client/ui/framework/core/GameControl.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/village/map/Map.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using GameEventSystem::ActionCall;
using GameEventSystem::EventAction;

class EventActionManagerTest : public GameFixture {
 protected:
  // Differs from the 0 and 1 that the actions report, so it can mean that the callback hasn't run
  // yet.
  static constexpr std::int32_t Nothing = -1;

  EventActionManagerTest() {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\n");
    Enter();
  }

  // Returns the action's immediate result.
  std::int32_t Perform(const ActionCall& call) {
    // Must be reset before the action starts, because the callback may run inside Action() and a
    // later reset would erase its report. A late report from an earlier action would land in the
    // same field.
    result = Nothing;
    EventActionManager::Instance().Action(call, [this](std::int32_t reported) { result = reported; });
    return result;
  }
  // Waits for the action's result.
  std::int32_t Await(const ActionCall& call) {
    // An action that reports at once fails here, so this is for those that need some frames to
    // finish.
    EXPECT_EQ(Perform(call), Nothing);
    Until([this] { return result != Nothing; });
    return result;
  }

  std::int32_t result = Nothing;
};

TEST_F(EventActionManagerTest, ActionsCheckTheirSceneAndParameters) {
  using enum EventAction;
  // Each action has two expected immediate results, one for the village and one for the map.
  // CameraFocusReturn, for example, gives no report yet in the village but 0 on the map, while
  // WaitForCartMoveStop is the other way round.
  const struct {
    ActionCall Call;
    std::int32_t InVillage, OnMap;
  } cases[]{
      {{UIObjectActivate, {}, {}, {"UIMain"}}, 1, 1},
      {{UIObjectActivate, {}, {}, {"Nobody"}}, 0, 0},
      {{UIObjectActivate, {}, {}, {""}}, 0, 0},
      {{WorldObjectActivate, {}, {}, {"UIMain"}}, 0, 0},
      {{EnableScrollRect, {}, {}, {"UIMain"}}, 0, 0},
      {{UIDialogue, {0, 1001}, {}, {"MASTERDATA_TUTORIAL_1"}}, 0, 0},
      {{WorldObjectClickThroughRect, {}, {9, 9, 0}, {"Bird_Camp"}}, 0, 0},
      {{WorldObjectClickMe, {}, {}, {"Bird_Camp"}}, 1, 0},
      {{UIObjectDragMe, {}, {}, {"UIMain", "Nobody"}}, 0, 0},
      {{WorldObjectDragMe, {}, {}, {"Bird_Camp", "Piggy_Camp"}}, 1, 0},
      {{WolrdObjectSwipe, {}, {90, 0}, {"Bird_Camp"}}, 1, 0},
      {{UIObjectSwipe, {}, {90, 0}, {"UIMain"}}, 1, 1},
      {{CameraFocusOnBuilding, {999}}, 0, 0},
      {{CameraFocusReturn}, Nothing, 0},
      {{CameraFocusOnSpace}, Nothing, 0},
      {{CameraPositionSaveLock}, 1, 0},
      {{CartMoveOnlyTutorialAreaOn}, 0, 1},
      {{WaitForCartMoveStop}, 0, Nothing},
      {{StopCart}, 0, 1},
      {{HideUiUnlockBushLock}, 1, 1},
      {{PlaySoundOnce}, 0, 0},
      {{PlaySoundLoop, {}, {}, {"EffectNpcAction"}}, 1, 1},
      {{StopSound, {}, {}, {"EffectNpcAction"}}, 1, 1},
      {{UIReviewPopup}, 1, 1},
      {{UIAchievementAdd}, 1, 1},
      {{InstantiateEffectOnUIPosition, {}, {}, {"../Village/fx_touch_grass", "UIMain"}}, 0, 0},
      {{EventAction{43}}, Nothing, Nothing},
      {{EventAction{70}}, Nothing, Nothing},
  };
  // The printed number is the row's index in the table, counted from zero.
  for (const auto& one : cases) EXPECT_EQ(Perform(one.Call), one.InVillage) << &one - cases;
  EXPECT_FALSE(IsShown("UIButtonClickThrough"));
  playthrough::TravelTo(simulation, "Mossy_Hollow");
  for (const auto& one : cases) EXPECT_EQ(Perform(one.Call), one.OnMap) << &one - cases;
  EXPECT_TRUE(EventActionManager::FindEventActionTarget("TUTORIAL_ACTION_CART", true)) << "also searches the UI";
  EXPECT_EQ(Await({CameraFocusOnWorldObject, {}, {}, {"TUTORIAL_ACTION_NPC"}}), 1);
  EXPECT_EQ(Await({CameraZoomOut, {}, {1}}), 1);
}

TEST_F(EventActionManagerTest, TheCameraReturnsToTheStoredView) {
  using enum EventAction;
  const Village::CameraController& camera = *Village::Map::Instance().MapCamera;
  const Vec3 before = camera.LookAt;
  const auto birdCamp = static_cast<std::int32_t>(BuildingType::BirdCamp);
  EXPECT_EQ(Await({CameraFocusOnBuilding, {birdCamp}}), 1);
  EXPECT_NE(camera.LookAt, before);
  // Locks the stored view, so that the return below leads to the view from before the first focus
  // and not to the one at the bird camp.
  Perform({CameraPositionSaveLock});
  EXPECT_EQ(Await({CameraFocusOnSpace}), 1);
  EXPECT_EQ(Await({CameraFocusReturn}), 1);
  EXPECT_EQ(camera.LookAt, before);
}

TEST_F(EventActionManagerTest, AMaskWaitsForItsTargetUntilARestart) {
  using enum EventAction;
  // The hole is large enough to include the bird camp as well, so the test shows that the target
  // decides and not the area.
  const ActionCall mask{WorldObjectClickThroughCircleWithCallback, {}, {5000, 5000, 0, 0}, {"Piggy_Camp"}};
  EXPECT_EQ(Await({CameraFocusOnWorldObject, {}, {}, {"Bird_Camp"}}), 1);
  Perform({WorldObjectClickMe, {}, {}, {"Piggy_Camp"}});
  EXPECT_EQ(Perform(mask), Nothing);
  Tap("BirdCamp_01_02_03");
  Wait(2);
  EXPECT_FALSE(IsShown("UIBirdTrainingCamp")) << "only the target can be tapped, even inside the hole";
  Tap("PiggyCamp_01_02_03");
  EXPECT_EQ(result, 1);
  EXPECT_FALSE(IsShown("UIButtonClickThrough") || IsShown("UIClickMe"));

  for (const EventAction lock : {ClickLock, BackButtonLock}) Perform({lock});
  // Perform() resets the result, so the check at the end can show that the restart drops the
  // callback without calling it.
  Perform(mask);
  GameControl::Instance().Stop();
  GameControl::Instance().Restart();
  Enter();
  EXPECT_EQ(EventActionManager::Instance().GetEventActionTargetName(), std::nullopt);
  EXPECT_FALSE(BackButtonManager::Instance().IsBackButtonLock || UIManager::Instance().IsDimForTutorialActive());
  EXPECT_EQ(result, Nothing);
}

TEST_F(EventActionManagerTest, EffectsRemainUntilDestroyedAndProductionReportsHowItEnded) {
  using enum EventAction;
  EXPECT_EQ(Perform({InstantiateEffectOnUIPosition, {}, {}, {"fx_reward"}}), 0);
  EXPECT_TRUE(IsShown("UITutorialLayer/fx_reward"));
  EXPECT_EQ(Perform({InstantiateEffectOnWorldPosition, {0}, {0, 0, 0}, {"fx_ui_finish", "As written"}}), 1);
  EXPECT_TRUE(IsShown("As written"));
  EXPECT_EQ(Perform({DestroyEffect, {}, {}, {"fx_ui_finish"}}), 1);
  Wait(0.1);
  EXPECT_FALSE(IsShown("UITutorialLayer/fx_ui_finish") || IsShown("As written"));

  EXPECT_EQ(Perform({WaitForBuildingConstructComplete}), Nothing);
  // The number given here arrives unchanged at the waiting callback, so a result isn't limited to
  // 0 and 1.
  Buildings().OnWaitForBuildingConstructComplete(3);
  EXPECT_EQ(result, 3);
}

TEST_F(EventActionManagerTest, AnUnlockRuleChecksTheSelectedBuilding) {
  Game().Connect(std::make_shared<TutorialUi>());
  EventActionTarget& padlock = World::current().create("Padlock").add<EventActionTarget>();
  padlock.Name = "BirdCamp_Manage_Lock";
  Village::Map& village = Village::Map::Instance();
  village.SelectBuilding = village.GetVillageBuilding(BuildingType::BirdCamp);
  EXPECT_TRUE(padlock.ShouldHide());
  village.SelectBuilding = village.GetVillageBuilding(BuildingType::PiggyCamp);
  // With another building selected the rule gives no order, so neither hiding nor showing is asked
  // for.
  EXPECT_FALSE(padlock.ShouldHide() || padlock.ShouldShow());
}

}  // namespace
}  // namespace talvora
