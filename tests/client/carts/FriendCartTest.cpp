/*
 * Sends a friend's cart from one cleared bush to another over the fixture's islands and follows it
 * from appearing to leaving. Init picks or receives start and goal, Appear starts the visit, and
 * the state then shows whether the visitor waits, stops or leaves.
 */
#include "client/carts/FriendCart.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/world/stage/MapStage.hpp"
#include "tests/client/carts/Islands.hpp"

namespace talvora {
namespace {

class FriendCartTest : public Islands {
 protected:
  using State = FriendCart::State;
  void UntilItIs(State state) {
    Until([&] { return visitor->GetState() == state; });
  }

  // The base constructor has already built the islands when this runs.
  const Ref<FriendCart> visitor = Model(On(0, 100, 20)).add<FriendCart>();
};

TEST_F(FriendCartTest, DrivesFromOneClearedBushToAnother) {
  const FriendCart::ClearedBush west{1, On(0, 150, 150)}, east{2, On(1, 50, 20)}, apart{3, On(3, 50, 50)};
  EXPECT_FALSE(visitor->Init(WobblyBarrow, {west}));
  EXPECT_FALSE(visitor->Init(WobblyBarrow, {west, east, apart}));
  Join(On(0, 180, 150), On(1, 20, 20));
  ASSERT_TRUE(visitor->Init(WobblyBarrow, {west, east, apart}));
  // The sum 3 fits bushes 1 and 2 in either order; bush 3 on its unlinked island would make it
  // larger.
  ASSERT_EQ(visitor->GetAppearWorldBushId() + visitor->GetDisappearWorldBushId(), 3);
  const auto [start, goal] = visitor->GetAppearWorldBushId() == 1 ? std::pair(west, east) : std::pair(east, west);

  const FriendState::FriendCart& record = Friends().GetFriendCart();
  int leavings = 0;
  // The record must be marked as disappeared by the time Gone fires, or this adds 0.
  visitor->Gone.Add([&] { leavings += record.IsDisappeared; });
  visitor->Appear();
  Wait(0.2);
  // A continued visit begins at the stored position, so that must not be under the ground.
  EXPECT_LT(glm::distance(record.Position, start.Position), 1);
  UntilItIs(State::Disappear);
  EXPECT_TRUE(IsAt(*visitor, goal.Position));
  Until([&] { return !visitor; });
  EXPECT_EQ(leavings, 1);
}

TEST_F(FriendCartTest, WaitsWhileThePlayerIsNearAndNotFighting) {
  ASSERT_TRUE(visitor->Init(WobblyBarrow, {{1, On(0, 180, 20)}, {2, On(0, 5, 40)}}, 1, 2));
  visitor->Appear();
  UntilItIs(State::Pause);
  Wait(1);
  EXPECT_NEAR(glm::distance(visitor->GetPosition(), cart->GetPosition()), 40, 1);
  MapStage::Instance().Mode = MapMode::Battle;
  UntilItIs(State::Disappear);
}

TEST_F(FriendCartTest, StopsIfItsGoalIsNotAClearedBush) {
  ASSERT_TRUE(visitor->Init(WobblyBarrow, {{1, On(0, 180, 20)}, {2, On(0, 100, 180)}}, 1, 7));
  visitor->Appear();
  UntilItIs(State::Idle);
  // The visitor still stands where the fixture created it, not at bush 1.
  EXPECT_TRUE(IsAt(*visitor, On(0, 100, 20)));
}

}  // namespace
}  // namespace talvora
