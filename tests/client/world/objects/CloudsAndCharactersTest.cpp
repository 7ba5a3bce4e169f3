/*
 * Plays the first map with its clouds and with Hazel, who gives quests. A cloud blocks the
 * navigation mesh, hides names and map icons and changes where a cart stops or appears, until it
 * has been cleared and has faded. Hazel's icon follows her quest from the offer to the countdown
 * for the next one. The actions change the records at once while the objects follow in their own
 * time, hence the waits between the checks.
 */
#include "client/actions/map/Clouds.hpp"
#include "client/actions/quests/Quests.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/home/markers/UIMapIcon.hpp"
#include "client/ui/home/markers/UIMapObjectName.hpp"
#include "client/world/objects/QuestNpc.hpp"
#include "client/world/objects/WorldBush.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/visual/renderers/Renderer.hpp"
#include "tests/client/world/objects/FirstMap.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using CloudTest = FirstMap;
using CharacterTest = FirstMap;

// Returns null if no such object is in the world, so the tests dereference the result only where
// the object has to exist.
template <class Thing>
Thing* WithId(std::int32_t id) {
  for (Thing* thing : World::current().findAll<Thing>())
    if (thing->Id == id) return thing;
  return nullptr;
}

TEST_F(CloudTest, BlocksTheWayWhileFloatingAndUntilItHasFaded) {
  constexpr std::int32_t Meadow = 2001, Creek = 2002, Heights = 2003;
  Arrive();
  EXPECT_FALSE(WithId<WorldBush>(Meadow));
  WorldBush& cloud = *WithId<WorldBush>(Creek);
  const Vec3 rest = cloud.object().position();
  const auto& ground = World::current().service<NavMesh>();
  // The cloud's middle counts as covered when the mesh has no point within 30 units of it.
  const auto isCovered = [&] { return !ground.findNearest(rest, 30); };
  for (const Vec3 side : {Forward, Right, -Forward, -Right})
    EXPECT_FALSE(ground.findNearest(rest + side * 88.0f, 2)) << "a cart would stand under the fog";
  Cart& cart = *Cart::Instance();
  // The order to drive into the cloud is accepted, but the goal is moved out to its front edge.
  ASSERT_TRUE(cart.Move(rest));
  Until([&] { return cart.GetState() == Cart::State::Idle; });
  EXPECT_LT(glm::distance(cart.GetPosition(), rest - Forward * 96.0f), 5)
      << "in front of the cloud, where the cart is visible";
  ASSERT_TRUE(cart.Move(rest - Right * 80.0f));
  EXPECT_LT(glm::distance(*cart.GetDestination(), rest - Right * 93.0f), 5)
      << "near the cloud's edge, the cart stops beside the cloud";

  const auto hiddenNames = [] {
    return std::ranges::count_if(World::current().findAll<UIMapObjectName>(), [](const UIMapObjectName* plate) {
      return !plate->object().getInChildren<Text>(true)->isEnabled();
    });
  };
  // Other clouds hide names too, so the number is compared before and after instead of being
  // expected to reach zero.
  const auto hiddenAtFirst = hiddenNames();

  MapObjectResource& tree = At(rest);
  // Puts the cart where it could not drive, right next to the tree, so that distance can't be the
  // reason for the missing icon.
  PutCartAt(rest);
  EXPECT_FALSE(tree.IsShowMapIcon()) << "the cart can't reach the tree";

  cloud.Highlight();
  Wait(3.1);
  EXPECT_FLOAT_EQ(cloud.object().position().y, rest.y + 10);
  // A raised cloud still blocks the way; only clearing opens it.
  EXPECT_TRUE(isCovered());
  cloud.Highlight();
  // Lowering the cloud right after raising it must win, so it ends at its old height.
  cloud.Normalize();
  Wait(3.1);
  EXPECT_NEAR(cloud.object().position().y, rest.y, 1e-3);

  EXPECT_EQ(Actions::ClearCloud(Heights).Why, Verdict::Reason::PlayerLevel);
  ASSERT_TRUE(Actions::ClearCloud(Creek));
  EXPECT_FALSE(Actions::ClearCloud(Creek)) << "a second tap";
  // Clearing costs 200 and brings back 50, so 750 remain. The call refused for the level and the
  // second tap must not change that.
  EXPECT_EQ(Self().Gold(), 900 - 200 + 50);
  cloud.ClearSmooth();
  // Taps pass through at once, but the mesh stays closed until the fade ends. Half the opacity
  // after half a second means a fade of about one second, which is over after 1.2.
  EXPECT_FALSE(cloud.object().getInChildren<Collider>()->isEnabled());
  Wait(0.5);
  EXPECT_NEAR(cloud.object().getInChildren<Renderer>()->tint().a, 0.5, 0.07);
  Wait(0.7);
  EXPECT_FALSE(isCovered());
  EXPECT_TRUE(tree.IsShowMapIcon());
  EXPECT_LT(hiddenNames(), hiddenAtFirst);
  EXPECT_GT(hiddenNames(), 0) << "the names below the other cloud stay hidden";

  Agree();
  EXPECT_FALSE(WithId<WorldBush>(Creek));
  EXPECT_TRUE(WithId<WorldBush>(Heights));
}

TEST_F(CloudTest, ACartStoredUnderACloudAppearsInFrontOfIt) {
  constexpr std::int32_t Creek = 2002;
  constexpr Vec3 Behind{515, 0, 450};
  Arrive();
  // Overwrites the stored position with a place under the cloud, then leaves the map and returns,
  // because that position is used on arrival.
  const auto comeBack = [&] {
    Maps().GetMapInfo(sample::MossyHollow).SetCartPosition(Behind);
    playthrough::TravelTo(simulation, "Home");
    playthrough::TravelTo(simulation, "Mossy_Hollow");
    UntilTheCartIsUp();
    return Cart::Instance()->GetPosition();
  };
  EXPECT_LT(comeBack().z, 285);
  EXPECT_TRUE(Cart::Instance()->Move(FirstMap::Shore));
  ASSERT_TRUE(Actions::ClearCloud(Creek));
  // With the cloud gone, the same stored position is used as it is.
  EXPECT_LT(glm::distance(comeBack(), Behind), 5);
}

TEST_F(CharacterTest, OffersHerQuestAndThenWaitsForIt) {
  constexpr std::int32_t Hazel = 1003;
  Arrive();
  QuestNpc& hazel = *WithId<QuestNpc>(Hazel);
  PutCartAt({205, 0, 125});  // out of Hazel's sight
  EXPECT_FALSE(hazel.UIMapIconItem());
  // Driving close to Hazel is what brings up her icon; from the first position there was none.
  Cart::Instance()->Move(hazel.object().position() - Vec3(12, 0, 4));
  Until([&] { return hazel.GetState() == QuestNpc::State::ShowStartIcon; });

  hazel.OnClickMapIcon();
  Tap("UINpcQuestInfo/ButtonAccept");
  Until([&] { return hazel.UIMapIconItem()->GetState() == UIMapIcon::State::InProgress; });
  EXPECT_TRUE(Quests().GetNPCQuest(Hazel)->Active());
  hazel.OnClickMapIcon();
  Until("UIDialogue/Right");

  // Switching her off has to remove both the icon and the name, which hang on the map's canvas and
  // not on her object.
  hazel.object().setActive(false);
  Wait(0.1);
  EXPECT_FALSE(hazel.UIMapIconItem());
  EXPECT_FALSE(IsShown("MapCanvas/Hazel"));
  Agree();
}

TEST_F(CharacterTest, CountsDownToHerNextQuest) {
  constexpr std::int32_t Hazel = 1003;
  const auto quest = [] { return Quests().GetNPCQuest(Hazel); };
  Servers().PrepareNextPlayer("like gatherer");
  Enter();
  ASSERT_TRUE(Actions::AcceptQuest(quest()->Serial()));
  // Deleting an accepted quest starts the waiting time for the next one. The reply has to be in
  // before the journey, or Hazel could be met in her old state.
  const Reply<> deletion = Actions::DeleteQuest(quest()->Serial());
  Until([&] { return !deletion.running(); });
  playthrough::TravelTo(simulation, "Mossy_Hollow");
  UntilTheCartIsUp();
  QuestNpc& hazel = *WithId<QuestNpc>(Hazel);
  PutCartAt(hazel.object().position() - Vec3(12, 0, 4));
  ASSERT_EQ(hazel.GetState(), QuestNpc::State::ShowRegen);
  hazel.OnClickMapIcon();
  Until("UIDialogue/Right");

  // Moves the clock by exactly the time that is left. She must then offer the quest by herself,
  // without another visit or tap.
  simulation.AdvanceClock(std::chrono::seconds(quest()->ValidAfter() - Timer::Now()));
  Wait(0.1);
  EXPECT_EQ(hazel.GetState(), QuestNpc::State::ShowStartIcon);
  EXPECT_EQ(hazel.UIMapIconItem()->GetState(), UIMapIcon::State::Ready);
}

}  // namespace
}  // namespace talvora
