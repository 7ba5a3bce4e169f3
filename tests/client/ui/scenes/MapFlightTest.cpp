/*
 * Follows a reward that drops onto the map as an item and is credited to the player once its
 * pieces are gone. A stub item lets the test set each state by hand, and every change is passed to
 * the handler that the flight code gave it. Gold counts as pending until then. The tests also
 * cover items that are removed early, a missing template and a restart during the flight.
 */
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "tests/client/ui/framework/UiFixture.hpp"

namespace talvora {
namespace {

constexpr const char* MapItemPath = "UI/Common/UIMapItem";

// A map item whose states the test sets.
struct MapItem : Component, IMapItem {
  void Init(Object& gravityTarget, const Rewards::Reward& carried, Handler, Handler onItemStateChange) override {
    target = gravityTarget;
    reward = carried;
    changed = std::move(onItemStateChange);
  }
  void SetState(State next) override {
    state = next;
    // The state is stored first, because the handler may read it or call SetState again. That
    // happens when Live is answered with Pop.
    changed(*this);
  }
  State GetState() const override { return state; }
  const Rewards::Reward& GetReward() const override { return reward; }
  // A pooled item keeps its component, so the handler is dropped here to stop a returned item from
  // reporting to its old flight.
  void onDisabled() override { changed = nullptr; }

  // Makes a further item with a share of the reward. It gets the same target and handler, so its
  // changes reach the same flight.
  MapItem& Piece(std::int32_t count) const {
    auto& piece = *InstancePoolManager::Instance().PopOrInstantiateFromResources(MapItemPath, true)->get<MapItem>();
    piece.Init(*target, {reward.RewardType, reward.RewardId, count}, {}, changed);
    return piece;
  }

  Ref<Object> target;
  Rewards::Reward reward{RewardType::None, 0, 0};
  Handler changed;
  State state = State::None;
};

class MapFlightTest : public UiFixture {
 protected:
  MapFlightTest() { GameData::Instance().Init(); }
  MapItem& Launch(std::int32_t gold) {
    const auto original = std::make_shared<Template>(app.world(), "UIMapItem");
    original->root().add<MapItem>();
    // Registers the stub under the path that the flight code loads. A test that skips Launch
    // therefore has no map item at all.
    AssetManager::Instance().AddToDictionary(MapItemPath, Asset(original));
    RewardFlights::Instance().ItemToInventoryWorldAction({RewardType::Gold, 0, gold}, {3, 0, 4}, false);
    return *app.world().findFirst<MapItem>();
  }
  static std::int64_t Gold() { return Self().Gold(); }
  static std::int64_t Pending() { return Self().CheckGoodsPending(Currency::Gold); }
};

TEST_F(MapFlightTest, AMapItemRisesAndPopsAndEachPieceCreditsItsShare) {
  MapItem& item = Launch(25);
  EXPECT_EQ(item.state, IMapItem::State::Born);
  EXPECT_EQ(item.object().position(), Vec3(3, 0, 4));
  // The target starts 20 units above the landing point, which makes the item rise.
  EXPECT_EQ(item.target->position(), Vec3(3, 20, 4));
  item.SetState(IMapItem::State::Live);
  // Live was set, but Pop is found: the flight reacted within the call.
  EXPECT_EQ(item.state, IMapItem::State::Pop);

  // The shares 13 and 12 add up to the full 25. Both pieces are taken before the original goes
  // back to the pool, as Piece reads its target and handler.
  MapItem &first = item.Piece(13), &second = item.Piece(12);
  InstancePoolManager::Instance().Return(item.object());
  first.SetState(IMapItem::State::Move);
  Frames(0.02f);
  // Both pieces had the same target, so its removal shows on the second one too.
  EXPECT_FALSE(second.target);
  EXPECT_EQ(Gold(), 0);
  EXPECT_EQ(Pending(), 25);
  first.SetState(IMapItem::State::Dead);
  EXPECT_EQ(Gold(), 13);
  second.SetState(IMapItem::State::Dead);
  // Destroying pieces that are already credited must not credit them again, so the total stays at
  // 25.
  InstancePoolManager::Instance().DestroyAllFromResources();
  Frames(0.02f);
  EXPECT_EQ(Gold(), 25);
  EXPECT_EQ(Pending(), 0);
}

TEST_F(MapFlightTest, AMapItemRemovedBeforeItPopsIsStillCredited) {
  MapItem& item = Launch(5);
  // Returning the item disables it before any piece exists. The flight must notice and credit all
  // 5 at once.
  InstancePoolManager::Instance().Return(item.object());
  EXPECT_EQ(Gold(), 5);
  Frames(0.02f);
  EXPECT_FALSE(item.target);
}

TEST_F(MapFlightTest, WithoutAMapItemTheRewardIsCreditedImmediately) {
  RewardFlights::Instance().ItemToInventoryWorldAction({RewardType::Gold, 0, 5}, {}, false);
  EXPECT_EQ(Gold(), 5);
}

TEST_F(MapFlightTest, ARestartDoesntCreditTheRewardAgain) {
  MapItem& item = Launch(5);
  GameData::Instance().Init();
  // Gold must stay at 0, so the old item's end may add neither its own 5 nor the 9 announced after
  // the restart.
  Self().RewardAsync({RewardType::Gold, 0, 9}, true, false);
  item.SetState(IMapItem::State::Dead);
  EXPECT_EQ(Gold(), 0);
}

}  // namespace
}  // namespace talvora
