#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

// A new player sends requests that aren't allowed. None of them may change the player's state.
TEST_F(PlayerServerTest, ForbiddenActionsAreRefusedAndChangeNothing) {
  using enum NetworkResultCode;
  client.Ask(UserDataRequest());
  Change([](PlayerRecord& player) { player.User.Level = 3; });
  Bytes before;
  Change([&](PlayerRecord& player) { before = player.Save(); });

  constexpr std::uint16_t Lumbermill = 1000, Workshop = 1100, Barn = 2400, BirdCamp = 1600;
  const auto idOf = [&](std::uint16_t buildingId) {
    std::uint16_t uid = 0;
    Change([&](PlayerRecord& player) {
      uid = std::ranges::find(player.Village.BuildingList, buildingId, &Proto_Building::BuildingId)->UID;
    });
    return uid;
  };
  const auto refused = [&](const char* what, const auto& request, NetworkResultCode code) {
    EXPECT_EQ(NetworkResultCode{client.Ask(request).ResultCode}, code) << what;
  };

  using Purchase = BuildingPurchaseRequest;
  refused("a building that doesn't exist", With(&Purchase::BuildingId, 7), MISSING_OBJECT);
  refused("a building for a higher level", With(&Purchase::BuildingId, Workshop), MIN_REQUIREMENT_NOT_MET);
  refused("a second barn", With(&Purchase::BuildingId, Barn), MISSING_OBJECT);
  refused("an invalid rotation", With(&Purchase::BuildingId, Lumbermill, &Purchase::Rotate, 4), INVALID_PARAMETER);
  refused("completing an upgrade that wasn't started", With(&BuildingUpgradeCompleteRequest::UID, idOf(BirdCamp)),
          INVALID_OBJECT_STATE);
  refused("moving a building that the player doesn't have", With(&BuildingMoveRequest::UID, 9999), MISSING_OBJECT);
  refused("making a spoon in the bird camp",
          With(&ItemMakeRequest::BuildingUID, idOf(BirdCamp), &ItemMakeRequest::ItemId, 20001), MISSING_OBJECT);
  const auto sold = With(&Proto_PiggySellInfo::PiggyId, 1, &Proto_PiggySellInfo::Amount, -100);
  refused("selling a negative number of piggies", With(&PiggySellRequest::Piggies, {sold}), MISSING_OBJECT);
  refused("an unknown kind of bird", With(&UnitMakeAddRequest::UnitMake, With(&Proto_UnitMake::UnitId, 12'345)),
          MISSING_OBJECT);
  refused("completing a piggy that isn't growing", With(&PiggyGrowUpCompleteRequest::Id, 5), MISSING_OBJECT);
  refused("selling a parked cart", With(&SellCartRequest::Cart_Gid, 1), INVALID_OBJECT_STATE);
  refused("a cart for a higher level", With(&BuyCartRequest::MasterCartId, 102), MISSING_OBJECT);
  refused("a developer's command for a cart", With(&CheatCommandRequest::CheatCommand, "cart 1"), FORBIDDEN);
  refused("a developer's command for an item", With(&ItemAddRequest::ItemId, 10000, &ItemAddRequest::ItemCount, 1),
          FORBIDDEN);
  Change([&](PlayerRecord& player) { EXPECT_EQ(player.Save(), before); });
}

TEST_F(PlayerServerTest, JobsCannotStartInThePast) {
  client.Ask(UserDataRequest());
  using Purchase = BuildingPurchaseRequest;
  const auto bought =
      client.Ask(With(&Purchase::BuildingId, 1000, &Purchase::X, -23, &Purchase::Y, -16, &Purchase::StartTime, 1));
  ASSERT_EQ(bought.ResultCode, 0);
  EXPECT_GT(bought.Building.Variable, peers.Game().Now());
}

}  // namespace
}  // namespace talvora
