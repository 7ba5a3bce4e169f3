#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Carts.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "tests/peers/player/PlayerServerTest.hpp"

namespace talvora {
namespace {

template <class Request, class... Values>
MessagePtr Make(std::pair<Values Request::*, std::type_identity_t<Values>>... fields) {
  auto request = std::make_unique<Request>();
  ((request.get()->*fields.first = fields.second), ...);
  return request;
}

// A new player asks for what he may not have. Nothing of it may change his state.
TEST_F(PlayerServerTest, WhatAPlayerMayNotDoIsRefusedAndChangesNothing) {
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
  auto sale = std::make_unique<PiggySellRequest>();
  Proto_PiggySellInfo& sold = sale->Piggies.emplace_back();
  sold.PiggyId = 1;
  sold.Amount = -100;
  auto batch = std::make_unique<UnitMakeAddRequest>();
  batch->UnitMake.UnitId = 12'345;

  struct Case {
    const char* What;
    MessagePtr Request;
    NetworkResultCode Code;
  };
  std::vector<Case> cases;
  const auto add = [&](const char* what, MessagePtr request, NetworkResultCode code) {
    cases.push_back({what, std::move(request), code});
  };
  using Purchase = BuildingPurchaseRequest;
  add("a building that doesn't exist", Make<Purchase, std::uint16_t>({&Purchase::BuildingId, 7}), MISSING_OBJECT);
  add("one for later", Make<Purchase, std::uint16_t>({&Purchase::BuildingId, Workshop}), MIN_REQUIREMENT_NOT_MET);
  add("a second barn", Make<Purchase, std::uint16_t>({&Purchase::BuildingId, Barn}), MISSING_OBJECT);
  add("a fifth quarter turn",
      Make<Purchase, std::uint16_t, std::uint8_t>({&Purchase::BuildingId, Lumbermill}, {&Purchase::Rotate, 4}),
      INVALID_PARAMETER);
  using Complete = BuildingUpgradeCompleteRequest;
  add("the end of no upgrade", Make<Complete, std::uint16_t>({&Complete::UID, idOf(BirdCamp)}), INVALID_OBJECT_STATE);
  using Move = BuildingMoveRequest;
  add("to move what he hasn't", Make<Move, std::uint16_t>({&Move::UID, 9999}), MISSING_OBJECT);
  using MakeItem = ItemMakeRequest;
  add("a spoon from the bird camp",
      Make<MakeItem, std::uint16_t, std::int32_t>({&MakeItem::BuildingUID, idOf(BirdCamp)}, {&MakeItem::ItemId, 20001}),
      MISSING_OBJECT);
  add("gold for less than no piggies", std::move(sale), MISSING_OBJECT);
  add("birds that nobody knows", std::move(batch), MISSING_OBJECT);
  using GrownUp = PiggyGrowUpCompleteRequest;
  add("a piggy that doesn't grow", Make<GrownUp, std::int32_t>({&GrownUp::Id, 5}), MISSING_OBJECT);
  using SellCart = SellCartRequest;
  add("gold for the cart on the parking lot", Make<SellCart, std::int16_t>({&SellCart::Cart_Gid, 1}),
      INVALID_OBJECT_STATE);
  using BuyCart = BuyCartRequest;
  add("a cart of a higher level", Make<BuyCart, std::int32_t>({&BuyCart::MasterCartId, 102}), MISSING_OBJECT);
  using Cheat = CheatCommandRequest;
  add("a cart as if he were a developer", Make<Cheat, std::string>({&Cheat::CheatCommand, "cart 1"}), FORBIDDEN);
  using Gift = ItemAddRequest;
  add("a gift, likewise", Make<Gift, std::int32_t, std::int32_t>({&Gift::ItemId, 10000}, {&Gift::ItemCount, 1}),
      FORBIDDEN);

  for (const Case& refused : cases) {
    std::optional<int> code;
    client.Network().Request(
        refused.Request->Clone(),
        NetworkManager::RequestCallback([&](std::int32_t result, XDR::IMessage*) { code = result; }));
    client.StepUntil([&] { return code.has_value(); });
    EXPECT_EQ(*code, static_cast<int>(refused.Code)) << refused.What;
  }
  Change([&](PlayerRecord& player) { EXPECT_EQ(player.Save(), before); });
}

TEST_F(PlayerServerTest, WorkDoesNotBeginInThePast) {
  client.Ask(UserDataRequest());
  BuildingPurchaseRequest purchase;
  purchase.BuildingId = 1000;
  purchase.X = -23;
  purchase.Y = -16;
  purchase.StartTime = 1;
  const auto bought = client.Ask(purchase);
  ASSERT_EQ(bought.ResultCode, 0);
  EXPECT_GT(bought.Building.Variable, peers.Game().Now());
}

}  // namespace
}  // namespace talvora
