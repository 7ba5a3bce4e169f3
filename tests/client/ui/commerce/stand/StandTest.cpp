/*
 * Tests how goods are priced, offered, bought and collected at trading stands, and how the
 * newspaper leads to them. The draft tests work on plain values, while the fixture drives the
 * screens of a running game by widget paths. Many tests go from the newspaper to a stranger's
 * stand and then compare widgets with the state behind Stands() and Self(). A refusal has to be
 * arranged before the tap that sends the request.
 */
#include "client/actions/Shorthands.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/trade/StandState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/ui/commerce/stand/StandDraft.hpp"
#include "client/ui/commerce/stand/StandManager.hpp"
#include "client/ui/commerce/stand/UIStand.hpp"
#include "client/ui/commerce/stand/UIStandMarket.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {
namespace {

using namespace std::chrono_literals;
using SlotStatus = StandState::StandSlot::SlotStatus;

TEST(StandDraftTest, PriceIsLimitedFromTheFirstChange) {
  // The start price of 40 may lie below the minimum of 50 until the first change. With two items
  // the limits are 2 x 50 = 100 and 2 x 80 = 160.
  StandDraft draft({.Start = 40, .Min = 50, .Max = 80}, 25);
  EXPECT_EQ(draft.Price(), 40);
  EXPECT_FALSE(draft.StepAmount(false));
  draft.StepAmount(true);
  EXPECT_EQ(draft.Price(), 100);
  EXPECT_FALSE(draft.StepPrice(false));
  draft.SetMaxPrice();
  EXPECT_EQ(draft.Price(), 160);
  EXPECT_FALSE(draft.StepPrice(true));
  draft.StepPrice(false);
  // One step down from 160 leaves less than 80 gold per item. The new total of 790 is 10 x 79, so
  // the price per item is carried over as a whole number. The amount stops at 10 although 25 are
  // in stock.
  draft.SetMaxAmount();
  EXPECT_EQ(std::pair(draft.Amount(), draft.Price()), std::pair(10L, 790L));
}

TEST(StandDraftTest, WithoutAMinimumThePriceStopsAtOneGold) {
  // A minimum of -1 stands for none, so the price can go from 2 to 1 and no further. The single
  // item in stock also rules out a larger amount.
  StandDraft draft({.Start = 2, .Min = -1, .Max = 9}, 1);
  EXPECT_TRUE(draft.StepPrice(false));
  EXPECT_FALSE(draft.StepPrice(false));
  EXPECT_FALSE(draft.StepAmount(true));
}

class StandTest : public GameFixture {
 protected:
  static constexpr std::int32_t Timber = 10000;

  void SetUp() override {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\n");
    Enter();
    Until("ButtonBuilding");
  }
  void OpenNewspaper() {
    UIStandMarket::Open().Init(false);
    Until("UIStandMarket/Left");
  }
  // Opens the stand of the first stranger in the newspaper. Returns the first offer that the player can buy.
  StandState::StandSlot OpenAStand() {
    OpenNewspaper();
    Tap("UIStandMarket/Left");
    Until("UIStand/Goods");
    // The slot is returned as a copy, so a test can put it back after the stand has changed.
    for (const auto& [id, slot] : Stands().GetFriendStandSlots())
      if (Actions::CanBuyAtStand(id, slot.ItemId)) return slot;
    throw std::logic_error("the stand has no offer that the player can buy");
  }
  void Buy(const StandState::StandSlot& offer) {
    Tap("UIStand/Slot" + std::to_string(offer.SlotId));
    Tap("UICommonPopup/Confirm");
  }
};

TEST_F(StandTest, BuyingRequiresThePriceIncludingTheFee) {
  const auto offer = OpenAStand();
  // The bare price is too little, since the buyer pays GetBuyPrice(), which includes the fee. With
  // exactly that amount the gold ends at 0.
  Self().SetGoods(Currency::Gold, offer.Price);
  EXPECT_EQ(Actions::CanBuyAtStand(offer.SlotId, offer.ItemId).Why, Verdict::Reason::Goods);
  Self().SetGoods(Currency::Gold, offer.GetBuyPrice());
  Buy(offer);
  Until([] { return Self().Gold() == 0; });
}

TEST_F(StandTest, MissingOfferCostsNothing) {
  const auto offer = OpenAStand();
  const std::string slot = "UIStand/Slot" + std::to_string(offer.SlotId);
  for (const auto& [code, alert, isDrawn] :
       {std::tuple(8210, "It's already sold.", true), std::tuple(8207, "That offer is gone.", false)}) {
    // The previous refusal has changed the slot, so the copy restores it before the next round.
    Stands().GetFriendStandSlot(offer.SlotId)->SetSlot(offer);
    Refuse("BuyGoodsRequest", code);
    Buy(offer);
    Until(alert);
    EXPECT_EQ(IsShown(slot + "/Goods"), isDrawn);
    EXPECT_EQ(IsShown(slot + "/Sold"), isDrawn);
    Tap("UICommonPopup/Confirm");
    Until([&] { return !IsShown("UICommonPopup"); });
  }
  Agree();
}

TEST_F(StandTest, UnknownSellerIsRemovedFromTheNewspaper) {
  OpenNewspaper();
  const std::size_t listed = Stands().GetMarketStands().size();
  Refuse("GetStandInfoRequest", 410);
  Tap("UIStandMarket/Left");
  Tap("UICommonPopup/Confirm");
  Until("UIStandMarket");
  EXPECT_EQ(Stands().GetMarketStands().size(), listed - 1);
  EXPECT_FALSE(Stands().GetMarketStandWithUserId(UIStand::Find()->GetUserId()));
}

TEST_F(StandTest, RefusedVisitKeepsTheStandOpen) {
  OpenAStand();
  Refuse("FriendTownDecoDataRequest", 8217);
  Tap("UIStand/TitleOther");
  Tap("UICommonPopup/Confirm");
  Tap("UIStand/Close");
  Until("UIStandMarket");
  EXPECT_TRUE(Game().IsMyVillage());
}

TEST_F(StandTest, WaitSignIsHiddenEvenIfTheSecondFetchFails) {
  const auto offered = Actions::Offer({.ItemId = Timber, .Amount = 3, .Price = 15});
  Until([&] { return !offered.running(); });
  UIStand::Open().Init(Self().MemberId, "");
  Until("UIStand/Slot0/Goods");
  // Cancelling is refused first, then the fetch that follows it. A wait sign left over from either
  // would block the later taps.
  Refuse("CancelGoodsRequest", 8210);
  Refuse("GetStandInfoRequest", 8193);
  Tap("UIStand/Slot0");
  Tap("UICommonPopup/Confirm");
  Until("It's already sold.");
  Tap("UICommonPopup/Confirm");
  Tap("UIStand/Close");
  EXPECT_EQ(Self().Gem(), 150);
}

TEST_F(StandTest, CharacterBuysTheOfferAndLeavingTheStandKeepsTheGold) {
  const auto offered = Actions::Offer({.ItemId = Timber, .Amount = 3, .Price = 12});
  Until([&] { return !offered.running(); });
  simulation.AdvanceClock(6h);
  const auto& stand = *Buildings().GetOwnBuilding(BuildingType::ItemStand_Register);
  Until([&] { return stand.ProcessCompleteCount() == 1; });
  UIStand::Open().Init(Self().MemberId, "");
  Until("UIStand/Slot0/Bram");
  Tap("UIStand/Slot0");
  // Closing right after the tap must not lose the payment: 12,000 + 12 gold, the offer's price
  // without the fee.
  UIStand::Find()->Close({});
  Until([] { return Self().Gold() == 12'012; });
  EXPECT_EQ(stand.ProcessCompleteCount(), 0);
  Agree();
}

TEST_F(StandTest, AnswerForAnotherStandIsIgnored) {
  const auto offer = OpenAStand();
  StandManager& manager = StandManager::Instance();
  // The second refresh starts without waiting for the first answer. The player has nothing on
  // offer, so an occupied slot would come from the stranger's stand.
  manager.StartRefresh(offer.Seller);
  manager.StartRefresh(Self().MemberId);
  Until([&] { return !manager.IsPending(); });
  for (const auto& [id, slot] : Stands().GetStandSlots()) EXPECT_EQ(slot.Status, SlotStatus::NotRegistered);
}

TEST_F(StandTest, NewspaperIsFetchedOnlyWhenDueAndNotAfterAFailure) {
  OpenNewspaper();
  const auto printed = Stands().GetMarketStandsRefreshedTime();
  Tap("UIStandMarket/Close");
  Wait(1);
  OpenNewspaper();
  Wait(1);
  EXPECT_EQ(Stands().GetMarketStandsRefreshedTime(), printed);

  // Refuse affects a single request, so a retry after the failure would succeed and fill the
  // newspaper. The list has to stay empty and the countdown at 00:00.
  Refuse("GetGoodsListRequest", 8193);
  simulation.AdvanceClock(60s);
  Tap("UICommonPopup/Confirm");
  Wait(3);
  EXPECT_TRUE(IsShown("UIStandMarket/NoItem"));
  EXPECT_TRUE(IsShown("UIStandMarket/00:00"));
}

}  // namespace
}  // namespace talvora
