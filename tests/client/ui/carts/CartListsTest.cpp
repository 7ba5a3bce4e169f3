/*
 * Operates the cart and bird lists directly in the garage and the preparation screen, through a
 * settled player's first cart. The tests change that cart's type or the list's type in the running
 * game and check what the lists and tabs show after a refresh or a reopening.
 */
#include "client/state/map/CartState.hpp"
#include "client/ui/carts/CartManager.hpp"
#include "client/ui/carts/garage/UIGarage.hpp"
#include "client/ui/carts/loading/UICartPrepare.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

// Behaviour of the lists that no screen uses at present.
class CartListsTest : public GameFixture {
 protected:
  void SetUp() override {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\n");
    Enter();
    Until("ButtonBuilding");
  }
  static CartState::Cart& FirstCart() { return *Carts().GetCartArray().front(); }
  void OpenPrepare() {
    constexpr std::int32_t MossyHollow = 2;
    CartManager::Instance().OpenCartPreparation(FirstCart().Id, MossyHollow, {});
  }
};

TEST_F(CartListsTest, CartListRefreshesWhenTheServerAnswers) {
  Tap("CartLab");
  Until("UIGarage/Sell");
  UICartList& list = *UIGarage::Find()->object().getInChildren<UICartList>();
  ASSERT_FALSE(IsShown("Grade 3"));
  // Changes the game's own data, but the list keeps its old picture until the server has answered
  // the request below.
  FirstCart().CartMasterId = 103;  // the cart called "Blue Roof"
  start(list, list.RequestGetAllCartList());
  Until("Grade 3");
  Until([this] { return !IsShown("UINetwork"); });
}

TEST_F(CartListsTest, DriverListContainsEachBirdOnce) {
  OpenPrepare();
  auto& list = *UICartPrepare::Find()->object().descendant("HomeBirds")->getInChildren<UICartPrepareList>();
  // Sets the field by its name through the type table, and before Refresh(), which builds the list
  // for that type.
  TypeTable::add<UICartPrepareList>().field("Type")->set(list, Value("Driver"));
  list.Refresh();
  const auto elements = list.object().getAllInChildren<UICartPrepareElement>();
  ASSERT_GE(elements.size(), 4u);
  for (const UICartPrepareElement* element : elements)
    EXPECT_EQ(element->object().descendant("Count")->get<Text>()->text(), "x1");
}

TEST_F(CartListsTest, WithoutRoomForBirdsThePiggyTabIsFirst) {
  const auto placeOf = [](const char* tab) {
    return rectOf(*UICartPrepare::Find()->object().descendant(tab))->toScreen(Vec2(0)).x;
  };
  OpenPrepare();
  Wait(1);
  // The place of the first tab with the original cart is the measure for the piggy tab after the
  // cart has changed.
  const float first = placeOf("TabBirds");
  ASSERT_GT(placeOf("TabPiggies"), first);
  FirstCart().CartMasterId = 201;  // the cart called "Berry Picker"
  OpenPrepare();
  Wait(1);
  EXPECT_NEAR(placeOf("TabPiggies"), first, 10);
}

}  // namespace
}  // namespace talvora
