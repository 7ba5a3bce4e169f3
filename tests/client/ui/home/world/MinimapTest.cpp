/*
 * Checks the minimap on a real map: sending the cart by a tap, filtering, calling piggies back,
 * and the icon of a friend's cart. PixelOf turns a place on the map into the pixel to tap or
 * compare, and Part finds elements of the open minimap, so both need it to exist. Where piggies
 * are recalled, ScriptedCrew replaces the real crew to decide which resource each whistle
 * concerns.
 */
#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/ui/home/hud/UIMain.hpp"
#include "client/ui/home/world/minimap/UIMinimap.hpp"
#include "client/ui/scenes/ICartCrew.hpp"
#include "client/ui/scenes/IPlayerCart.hpp"
#include "tests/client/ui/home/world/OnMapFixture.hpp"

namespace talvora {
namespace {

class MinimapTest : public OnMapFixture {
 protected:
  using OnMapFixture::OnMapFixture;

  static Object& Part(std::string_view name) { return *UIMinimap::Find()->object().descendant(name); }

  static Vec2 PixelOf(Vec2 place) {
    const RectTransform& picture = *rectOf(Part("Picture"));
    // The place becomes a fraction of the map's size, then a point in the picture: half the map's
    // size gives the picture's centre.
    return picture.toScreen(picture.rect().min + place / IWorldMap::Required().GetMapSize() * picture.rect().size);
  }
};

// Recalls the piggies of one resource per whistle.
struct ScriptedCrew : Component, ICartCrew {
  std::vector<std::int64_t> Recalls;
  void SpawnAllPiggies() override {}
  void Whistle(Action<const std::set<std::int64_t>&> onRecall, float) override {
    // Takes the ids from the end, so the resource added last is recalled first. There must be an
    // id left for each whistle, since back() requires a vector that isn't empty.
    onRecall({Recalls.back()});
    Recalls.pop_back();
  }
};

TEST_F(MinimapTest, TappingTheMapSendsTheCartAndClosingItShowsTheDisplay) {
  Tap("ButtonMinimap");
  EXPECT_FALSE(UIMain::Shown());
  EXPECT_FALSE(Part("Bushes").children().empty());
  const Vec2 goal{100, 110}, beside = PixelOf(goal) - Vec2(400, 0);

  // A finger that moves 400 pixels before it is lifted drags the map, and must not send the cart
  // anywhere.
  Player().press(PixelOf(goal));
  Player().move(beside);
  Player().release();
  Wait(0.2);
  EXPECT_FALSE(IPlayerCart::Required().GetDestination());

  Player().tap(PixelOf(goal));
  Until([] { return IPlayerCart::Required().GetDestination().has_value(); });
  Wait(0.1);
  // The first child marks the destination. It is shown while the cart drives and disappears on
  // arrival, with the minimap still open.
  const Object& mark = *Part("Carts").children().front();
  EXPECT_TRUE(mark.isActive());
  EXPECT_LT(glm::distance(rectOf(mark)->toScreen({}), PixelOf(goal)), 3);
  Until([&] { return !mark.isActive(); });
  EXPECT_FALSE(UIMain::Shown());

  Tap("FilterMonster");
  const auto names = Part("Monsters").getAllInChildren<Text>();
  const auto hedgehog = std::ranges::find(names, std::string("The Stubborn Hedgehog"), &Text::text);
  ASSERT_NE(hedgehog, names.end());
  EXPECT_GT((*hedgehog)->object().localPosition().y, 0);  // below the icon, the name would overlap that of the raiders
  Tap("UIMinimap/Close");
  Until([] { return UIMain::Shown() && UIMain::Shown()->IsShow(); });  // the camera moves to the cart first
  EXPECT_TRUE(UIMinimap::Find()->object().getAllInChildren<UIMinimapIcon>(true).empty());
  // The filter chosen before closing is still set when the minimap opens again.
  EXPECT_EQ(UIMinimap::Open().GetState(), UIMinimap::State::Monster);
}

TEST_F(MinimapTest, PiggyIconsUpdateAndReturnAfterTwoQuickWhistles) {
  auto& crew = World::current().create("Crew").add<ScriptedCrew>();
  ICartCrew::SetProvider(crew);
  for (const auto& [id, resource] : Resources().GetMapObjectResourceDictionary()) {
    if (crew.Recalls.size() == 2) break;
    // The work takes two seconds, so the wait of 3.5 s below is enough to see the icons change to
    // Complete.
    resource->SetWorkInfo(ResourceState::MapObjectResource::State::Collect, Timer::GetUnixTime(),
                          Timer::GetUnixTime() + 2, 1);
    crew.Recalls.push_back(id);
  }
  UIMinimap::Open();
  const auto icons = Part("Piggies").getAllInChildren<UIMinimapIcon>();
  ASSERT_EQ(icons.size(), 2u);
  EXPECT_EQ(icons[0]->GetState(), UIMinimapIcon::State::InProgress);
  Wait(3.5);
  EXPECT_EQ(icons[0]->GetState(), UIMinimapIcon::State::Complete);

  for (int whistle = 0; whistle < 2; ++whistle) {
    UIMinimap::Find()->object().send("OnClickWhistle");
    Wait(0.3);
    // An icon leaves somewhat later than its whistle: both are still there 0.3 s after the first
    // one, and one is left 0.3 s after the second. The second recall thus begins while the first
    // is still in progress.
    EXPECT_EQ(Part("Piggies").children().size(), 2u - whistle);
  }
  Wait(0.7);
  EXPECT_TRUE(Part("Piggies").children().empty());
}

TEST_F(MinimapTest, GuideClosesWhenTappedAndRewardPopupOpens) {
  const UIMinimap& minimap = UIMinimap::Open();
  Part("Guide").setActive(true);
  Tap("UIMinimap/Guide");
  EXPECT_FALSE(IsShown("UIMinimap/Guide"));
  // The tap that closes the guide must not also reach the map below and send the cart.
  EXPECT_FALSE(IPlayerCart::Required().GetDestination());

  minimap.ShowWhistleReward();
  Tap("UIMinimapWhistleRewardPopup/ButtonConfirm");
  EXPECT_FALSE(IsShown("UIMinimapWhistleRewardPopup"));
}

class VisitedMinimapTest : public MinimapTest {
 protected:
  // These lines are appended to the fixture's own description of the player.
  VisitedMinimapTest() : MinimapTest("level 8\nopen Hollow_Creek\n") {}
};

TEST_F(VisitedMinimapTest, FriendCartIconPointsInItsDrivingDirection) {
  UIMinimap::Open();
  // The last child belongs to the friend's cart and stays inactive until the clock has moved on
  // far enough for a visit.
  const Object& icon = *Part("Carts").children().back();
  EXPECT_FALSE(icon.isActive());
  simulation.AdvanceClock(std::chrono::minutes(10));
  Until([&] { return icon.isActive(); });
  Wait(4);

  const Vec3 before = icon.position();
  Wait(0.1);
  // The icon's upward direction may differ from its movement by at most about 25 degrees. An icon
  // that stands still fails too, because normalizing a zero vector gives no usable direction.
  EXPECT_GT(glm::dot(glm::normalize(icon.position() - before), icon.up()), 0.9f);
}

}  // namespace
}  // namespace talvora
