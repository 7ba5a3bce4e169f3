/*
 * Plays gathering on the first map, from sending a piggy out of the cart to storing what it brings
 * back. Each test begins with Arrive, whose lines set up the player, and then taps a resource or
 * lets the cart's crew act on several at once. A resource's record goes from Ready through Collect
 * to Complete, a second tap or the whistle collects the yield, and the resource regrows. Wait and
 * Until let the game run, while AdvanceClock jumps over long work and is followed by a short Wait
 * before the results are checked.
 */
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/ui/home/markers/UIMapPiggyIcon.hpp"
#include "client/world/objects/CartCrew.hpp"
#include "client/world/objects/CollectEffect.hpp"
#include "client/world/objects/FishingFloat.hpp"
#include "client/world/stage/MapStage.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/audio/Sound.hpp"
#include "tests/client/world/objects/FirstMap.hpp"
#include "tests/support/SampleIds.hpp"

namespace talvora {
namespace {

using GatheringTest = FirstMap;
using Work = MapObjectResource::Record::State;
using Step = Piggy::State;

// Records the game time at which each sound starts.
struct Ears : SilentBackend {
  explicit Ears(std::multimap<std::string, double>& into) : heard(into) {}
  void start(VoiceId, std::shared_ptr<const Sound> sound, bool, float) override {
    heard.emplace(sound->name, World::current().time().now);
  }
  // Belongs to the test, because the backend itself is handed over to the audio service. It has to
  // outlive the backend. Equal names stay in the order in which they were heard.
  std::multimap<std::string, double>& heard;
};

// Returns the name suffixes of the models that the resource shows.
std::string ModelsOf(const MapObjectResource& resource) {
  // Cuts each active child's name from "_Resource" up to the bracket, so "X_ResourceBase1(Clone)"
  // adds "_ResourceBase1". Without a bracket the count becomes huge and substr stops at the end of
  // the name. Several active models are joined in the order of the children.
  std::string shown;
  for (const Object* child : resource.object().children())
    if (const auto at = child->name.find("_Resource"); child->isActive() && at != std::string::npos)
      shown += child->name.substr(at, child->name.find('(') - at);
  return shown;
}

TEST_F(GatheringTest, AWoodcutterFellsATreeAndFollowsTheCart) {
  Arrive();
  std::multimap<std::string, double> heard;
  World::current().service<Audio>().setBackend(std::make_unique<Ears>(heard));
  MapObjectResource& tree = At(Trees[0]);
  // Both taps come before the next frame, so the second one meets a resource that has only just
  // been assigned.
  tree.CallbackClickMapIcon();
  tree.CallbackClickMapIcon();
  Wait(0.1);
  ASSERT_EQ(Piggies().size(), 1u) << "a second tap";
  EXPECT_EQ(Load().GetLoadedPiggyCount(Woodcutter), 2);

  Piggy& piggy = *Piggies()[0];
  const NavAgent& agent = *piggy.object().get<NavAgent>();
  // Remembered from the first trip, to compare with the second trip of the same piggy at the end.
  const float stoppingDistance = agent.stoppingDistance;
  Until([&] { return piggy.GetState() == Step::WorkStart; });
  const double arrival = World::current().time().now;
  EXPECT_LT(glm::distance(piggy.object().position(), tree.object().position()), 6);
  Until([&] { return piggy.GetState() == Step::WorkComplete; });
  // An assertion, because the lines below dereference the first and the second entry.
  ASSERT_EQ(heard.count("effectobjecttreesrooting"), 2u);
  const auto blow = heard.lower_bound("effectobjecttreesrooting");
  // The blows fall one second apart, about 0.46 and 1.46 seconds after the arrival. The tolerances
  // leave room for the length of a frame.
  EXPECT_NEAR(blow->second - arrival, 0.46, 0.07);
  EXPECT_NEAR(std::next(blow)->second - arrival, 1.46, 0.1);
  EXPECT_FALSE(tree.object().getInChildren<Animator>()->getBool("Select"));
  // The ears write into a local map, so they have to be replaced before the test returns and the
  // map is destroyed.
  World::current().service<Audio>().setBackend(std::make_unique<SilentBackend>());

  tree.CallbackClickMapIcon();
  tree.CallbackClickMapIcon();
  // The seat is filled again at the tap, although the piggy is still standing at the tree.
  EXPECT_EQ(Load().GetLoadedPiggyCount(Woodcutter), 3);
  EXPECT_EQ(ModelsOf(tree), "_ResourceBase1");
  // The cart drives off while the piggy is finishing, so the piggy has to follow a moving target.
  Cart::Instance()->Move(Vec3(125, 0, 215));
  Wait(0.4);
  EXPECT_EQ(piggy.GetState(), Step::WorkFinish);
  Wait(1.7);
  // About 2.1 seconds after the tap the felled model has replaced the one that was shown during
  // the work.
  EXPECT_EQ(ModelsOf(tree), "_ResourceBase2");
  EXPECT_EQ(piggy.GetState(), Step::BackToCart);
  // The timber is counted only when the piggy is back and the effect has ended. The result is four
  // logs, so the double tap hasn't collected twice.
  Until([] { return Piggies().empty() && !World::current().findFirst<CollectEffect>(); });
  EXPECT_EQ(Load().GetLoadedItemCount(sample::Timber), 4);

  PutCartAt({125, 0, 125});
  simulation.AdvanceClock(std::chrono::seconds(30));
  Wait(0.1);
  EXPECT_EQ(ModelsOf(tree), "_Resource");
  tree.CallbackClickMapIcon();
  Wait(0.1);
  // Compares addresses. The piggy and its agent survive in the pool, so the references taken on
  // the first trip are still valid, and a setting left over from the way back would show in the
  // two checks below.
  ASSERT_EQ(Piggies(), std::vector{&piggy}) << "reuses the pooled piggy";
  EXPECT_EQ(agent.stoppingDistance, stoppingDistance);
  EXPECT_TRUE(agent.avoidsOthers);
  Agree();
}

TEST_F(GatheringTest, APiggyWaitsAtTheShoreUntilTheCartReturnsThroughAWarp) {
  Arrive();
  At(Trees[0]).CallbackClickMapIcon();
  Wait(0.1);
  simulation.AdvanceClock(std::chrono::seconds(10));
  Wait(0.1);
  At(Trees[0]).CallbackClickMapIcon();
  // Nobody can walk to the island, so the piggy that was just called back has no complete path to
  // the cart.
  PutCartAt({335, 0, 285});  // to the island
  Wait(15);
  ASSERT_EQ(Piggies().size(), 1u);
  EXPECT_EQ(Piggies()[0]->GetState(), Step::BackToCart);
  EXPECT_EQ(Load().GetLoadedPiggyCount(Woodcutter), 3) << "the piggy can be sent again in the meantime";
  // The shore is on the same side of the water as the tree, so now the piggy can get aboard.
  PutCartAt(Shore);
  Until([] { return Piggies().empty(); });
}

TEST_F(GatheringTest, WorkIsOnlyCollectedIfTheCartHasRoomForEverything) {
  constexpr std::int32_t Baby = 1;
  Arrive("aboard Wobbly_Barrow item Timber 1\n");
  MapObjectResource& tree = At(Trees[0]);
  tree.CallbackClickMapIcon();
  Wait(0.1);
  simulation.AdvanceClock(std::chrono::seconds(10));
  Wait(0.1);
  // The cart carries five of six piggies and no bird. There is room for 23 more items, of which the timber uses four.
  const struct {
    RewardType Find;
    std::int32_t Id, Count;
    const char* Refusal;
  } cases[]{{RewardType::Piggy, Fisher, 1, "There's no seat left for a piggy. Let somebody off at home."},
            {RewardType::Unit, sample::Goose, 5,
             "There's no seat left for a bird. Let somebody off at home, or take another cart."},
            {RewardType::Piggy, Baby, 20,
             "There is no room for the baby piggy. Drive home?\nPiggies still at work here: 1. They'll wait for you."}};
  // The same tree serves all cases, because a refusal leaves its work complete and SetRare then
  // replaces the find. In the last case, 4 timber and 20 more make 24, just one above the 23 free
  // places.
  for (const auto& one : cases) {
    tree.GameDataMap()->SetRare(0, one.Find, one.Id, one.Count);
    tree.CallbackClickMapIcon();
    Until(one.Refusal);
    EXPECT_EQ(StateAt(Trees[0]), Work::Complete);
  }
}

TEST_F(GatheringTest, IconsDependOnTheSightAndThePlayersPiggies) {
  Arrive("aboard Wobbly_Barrow piggy Woodcutter 1\naboard Wobbly_Barrow piggy Fisher 0\n");
  // The sight ends between 44 and 46 units from the cart, and the two positions test either side
  // of that limit.
  PutCartAt(Trees[0] - Vec3(46, 0, 0));
  EXPECT_FALSE(At(Trees[0]).IsShowMapIcon());
  PutCartAt(Trees[0] - Vec3(44, 0, 0));
  EXPECT_TRUE(At(Trees[0]).IsShowMapIcon());

  At(Trees[0]).CallbackClickMapIcon();
  Wait(0.1);
  PutCartAt(Shore);
  // The pond is only about 25 units away, well within sight. Its icon is missing because the
  // player has no fisher.
  EXPECT_FALSE(At(Pond).IsShowMapIcon());
  // The tree is now some 143 units away, and the piggy working there gets an icon of its own until
  // the cart returns.
  EXPECT_EQ(World::current().findAll<UIMapPiggyIcon>().size(), 1u);

  PutCartAt({125, 0, 125});
  EXPECT_TRUE(World::current().findAll<UIMapPiggyIcon>().empty());
  // The only woodcutter is out at work. That is enough for the icon to show, but not for a tap to
  // send anybody.
  ASSERT_TRUE(At(Trees[1]).IsShowMapIcon()) << "the player has a woodcutter on this map";
  At(Trees[1]).CallbackClickMapIcon();
  Until("You need a woodcutter in the cart.");

  MapObjectResource& onTheIsland = At({355, 0, 275});
  onTheIsland.CallbackClickMapIcon();
  Until("The piggy can't get there.");
  EXPECT_EQ(onTheIsland.GameDataMap()->GetState(), Work::Ready);

  // This tree showed its icon from the same place a moment ago, so it is the battle that hides it.
  MapStage::Instance().Mode = MapMode::Battle;
  Cart::Instance()->SetBattleMode();
  EXPECT_FALSE(At(Trees[1]).IsShowMapIcon());
}

TEST_F(GatheringTest, EachKindShowsItsModelsWhileRegrowing) {
  Arrive();
  const struct {
    Vec3 Place;
    std::string Grown, Regrowing;
  } kinds[]{{Trees[0], "_Resource", "_ResourceBase2"},
            {{345, 0, 125}, "_Resource_ResourceBase1", "_ResourceBase1"},  // a rock
            {{305, 0, 205}, "_Resource", ""}};                             // a sheep
  // No frame runs inside this loop, so the models have to change within the calls themselves.
  for (const auto& kind : kinds) {
    MapObjectResource& resource = At(kind.Place);
    resource.Hide();
    EXPECT_EQ(ModelsOf(resource), "");
    resource.Init();
    EXPECT_EQ(ModelsOf(resource), kind.Grown);
    resource.GameDataMap()->Complete();
    resource.Show();
    EXPECT_EQ(ModelsOf(resource), kind.Regrowing);
  }
}

TEST_F(GatheringTest, AFisherCastsInAnArcAndContinuesAfterARestart) {
  Arrive();
  PutCartAt(Shore);
  At(Pond).CallbackClickMapIcon();
  // Searches anew each time, since the float comes and goes during the test. The result is null
  // while there is none.
  const auto theFloat = [] { return World::current().findFirst<FishingFloat>(); };
  const auto water = [] { return At(Pond).object().child("F_Cube")->position(); };
  Until([&] { return theFloat() != nullptr; });
  // By now the float exists but hasn't left the rod, so its position serves as the start of the
  // cast.
  Wait(0.55);
  const Vec3 rod = theFloat()->object().position();
  float highest = rod.y;
  // The condition also samples the height each time it is checked, which yields the top of the
  // flight.
  Until([&] {
    highest = std::max(highest, theFloat()->object().position().y);
    return theFloat()->GetState() == FishingFloat::State::Work;
  });
  // A straight throw would never rise above its higher end. With the rod 4 above the water and 20
  // away, the float has to pass 2 + 6 = 8.
  EXPECT_GT(highest, (rod.y + water().y) / 2 + glm::distance(rod, water()) * 0.3f);
  EXPECT_LT(glm::distance(theFloat()->object().position(), water()), 0.01f);

  Cart::Instance()->Stop(true);
  simulation.AdvanceClock(std::chrono::seconds(12));
  Wait(0.1);
  Agree();
  ASSERT_EQ(Piggies().size(), 1u);
  // The work ended during the jump in time, yet the piggy and the float stay in their complete
  // states until the tap below.
  EXPECT_EQ(Piggies()[0]->GetState(), Step::WorkComplete);
  ASSERT_TRUE(theFloat());
  EXPECT_EQ(theFloat()->GetState(), FishingFloat::State::WorkComplete);
  EXPECT_LT(glm::distance(theFloat()->object().position(), water()), 0.01f);

  Until("MAP_ICON_FISH_COMPLETE");
  At(Pond).CallbackClickMapIcon();
  Wait(0.3);
  EXPECT_FALSE(theFloat());
  ASSERT_TRUE(World::current().findFirst<CollectEffect>());
  // The effect is still running here, as just asserted. It has to disappear along with the cart it
  // belongs to.
  Cart::Instance()->object().setActive(false);
  Wait(0.1);
  EXPECT_FALSE(World::current().findFirst<CollectEffect>());
}

TEST_F(GatheringTest, AllPiggiesGoToTheNearestTreesAndTheWhistleCollectsWhatFits) {
  Arrive(
      "aboard Wobbly_Barrow piggy Woodcutter 2\naboard Wobbly_Barrow piggy Fisher 0\n"
      "aboard Wobbly_Barrow item Timber 19\nitem Silver_Whistle 0\n");
  const auto& player = Self();
  ICartCrew& crew = ICartCrew::Required();
  crew.SpawnAllPiggies();
  EXPECT_EQ(StateAt(Trees[0]), Work::Ready) << "the player has to confirm first";
  Tap("UIMainSpawnAllPiggiesPopup/ButtonConfirm");
  // Two woodcutters are aboard, so the two nearest trees are taken and the third stays free.
  EXPECT_EQ((std::vector{StateAt(Trees[0]), StateAt(Trees[1]), StateAt(Trees[2])}),
            (std::vector{Work::Collect, Work::Collect, Work::Ready}));
  crew.SpawnAllPiggies();
  Until("Nobody aboard can join in. Farmhands can only go one by one.");
  crew.Whistle();
  Until("No piggies are ready yet.");
  // Only the confirmed departure has cost its 5 gold. The two refused calls were free.
  EXPECT_EQ(player.Gold(), 900 - 5);

  simulation.AdvanceClock(std::chrono::seconds(10));
  Wait(0.1);
  crew.Whistle();
  Tap("UIMinimapWhistlePopup/ButtonConfirm");
  // A tree yields four logs and the cart holds 24 items. The first yield makes 19 + 4 = 23, the
  // second would make 27, so its piggy keeps waiting.
  EXPECT_EQ(Piggies().size(), 1u) << "there is only room for five logs";
  EXPECT_EQ(Load().GetLoadedItemCount(sample::Timber), 23);
  EXPECT_EQ(player.Gold(), 895 - 15);
  Agree();
}

TEST_F(GatheringTest, GoldNeedsOneConfirmationPerVisitAndGemsOneEachTime) {
  Arrive(
      "gold 14\ngems 4\nitem Silver_Whistle 9\naboard Wobbly_Barrow piggy Woodcutter 1\n"
      "aboard Wobbly_Barrow piggy Fisher 0\n");
  // The first five minutes complete the work and the second five let the trees regrow, so that
  // there is something to gather again. The nine whistles last for the whole test, which leaves
  // the gold to the departures.
  const auto goOutAgain = [this] {
    simulation.AdvanceClock(std::chrono::minutes(5));
    Wait(0.1);
    ICartCrew::Required().Whistle();
    simulation.AdvanceClock(std::chrono::minutes(5));
    Wait(0.1);
    ICartCrew::Required().SpawnAllPiggies();
    Wait(0.5);
  };
  ICartCrew::Required().SpawnAllPiggies();
  Tap("UIMainSpawnAllPiggiesPopup/ButtonCancel");
  Wait(1);
  EXPECT_EQ(Self().Gold(), 14);
  ICartCrew::Required().SpawnAllPiggies();
  Tap("UIMainSpawnAllPiggiesPopup/ButtonConfirm");
  simulation.AdvanceClock(std::chrono::minutes(5));
  Wait(0.1);
  ICartCrew::Required().Whistle();
  Tap("UIMinimapWhistlePopup/ButtonConfirm");  // only the first ticket needs a confirmation
  goOutAgain();
  // Two departures at 5 gold each leave 14 - 10 = 4. That is too little for a third, so the loop
  // below pays with 2 gems each time.
  EXPECT_EQ(Self().Gold(), 4);
  for (const int gemsLeft : {2, 0}) {
    goOutAgain();
    EXPECT_EQ(Self().Gem(), gemsLeft + 2) << "gems are only spent after a confirmation";
    Tap("UIMainSpawnAllPiggiesPopup/ButtonConfirm");
    Wait(1);
    EXPECT_EQ(Self().Gem(), gemsLeft);
  }
  Agree();
}

TEST_F(GatheringTest, TheWhistleImmediatelyFetchesTheNextRareFind) {
  // The find lies on the nearest tree, where the first woodcutter goes.
  Arrive("find Mossy_Hollow 145 135 gems 5\n");
  const auto rarePlaces = [] {
    return std::ranges::count_if(MapResources::Instance().All(),
                                 [](const MapObjectResource* each) { return each->GameDataMap()->IsRare(); });
  };
  ICartCrew::Required().SpawnAllPiggies();
  Tap("UIMainSpawnAllPiggiesPopup/ButtonConfirm");
  simulation.AdvanceClock(std::chrono::seconds(10));
  Wait(0.1);
  ICartCrew::Required().Whistle();
  Tap("UIMinimapWhistlePopup/ButtonConfirm");
  EXPECT_EQ(Self().Gem(), 20 + 5);
  // Arrive places three finds and this test a fourth. Collecting one leaves three, and half a
  // second later its successor has arrived.
  EXPECT_EQ(rarePlaces(), 3);
  Wait(0.5);
  EXPECT_EQ(rarePlaces(), 4);
  Agree();
}

}  // namespace
}  // namespace talvora
