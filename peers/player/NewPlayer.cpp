/*
 * Fills the record of a player who has none yet, from the player settings, a few other tables and
 * the sample world's starting content. The profile is written first, then the village, the goods
 * and the piggies, and the first cart last. The cart step depends on the earlier ones, because it
 * looks up the parking lot among the buildings and expects a cart to be in the garage already.
 * Setting MemberNo also ends the record's IsNew() state, so the setup runs once per player.
 */
#include "peers/player/NewPlayer.hpp"

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "pipeline/world/SampleWorld.hpp"

namespace talvora {
namespace {

using BuildingStatus = ActingPlayer::BuildingStatus;

// Places the starting buildings and unlocks the starting bushes. A building whose table row is
// missing is still placed, with status Normal and no slots.
void SetUpVillage(ActingPlayer& player, const SampleWorld& content) {
  for (const StartBuilding& start : content.startBuildings()) {
    const auto row = BuildingRows().GetBuildingData(start.BuildingId);
    // Buildings with Activation 1 start disabled.
    const bool sleeps = row && row->Activation == 1;
    Proto_Building& building =
        player.AddBuilding(start.BuildingId, sleeps ? BuildingStatus::Disable : BuildingStatus::Normal);
    // AddBuilding returns a reference into the player's record, so these assignments change the
    // stored building directly.
    building.Level = static_cast<std::uint8_t>(start.Level);
    building.SlotCount = static_cast<std::uint8_t>(row ? row->GetSlotCount(start.Level) : 0);
    building.X = static_cast<std::int8_t>(start.X);
    building.Y = static_cast<std::int8_t>(start.Y);
    building.Rotate = static_cast<std::uint8_t>(start.Rotate);
  }
  for (const int bush : content.startBushes()) player.Record.Bushes.Bushes.push_back(static_cast<std::uint16_t>(bush));
}

// Parks the new player's cart, and loads the piggies that it starts with.
void SetUpFirstCart(ActingPlayer& player, const PlayerTables::PlayerSetting& settings) {
  auto& garage = player.Record.Garage;
  // The cart isn't created here, so without one there is nothing to park or load.
  if (garage.Carts.empty()) return;
  Proto_Cart& cart = garage.Carts.front();
  // Without a parking lot the cart keeps the BuildingUID that it has.
  if (const auto* parkingLot = player.FindBuilding(BuildingType::Parkinglot)) cart.BuildingUID = parkingLot->UID;
  for (const auto& [piggyId, count] : {std::pair(settings.StartCartPiggyId01, settings.PiggyCount01),
                                       std::pair(settings.StartCartPiggyId02, settings.PiggyCount02)}) {
    // A count of 0 in the settings means that this pair is unused.
    if (count <= 0) continue;
    player.Piggy(piggyId);
    player.SetLoaded(cart.CartId, CartCargo::LoadedType::Piggy, piggyId, count);
  }
}

}  // namespace

void SetUpNewPlayer(ActingPlayer& player, const SampleWorld& content) {
  const auto settings = PlayerRows().PlayerSettings();
  UserDataResponse& user = player.Record.User;
  user.MemberNo = player.Session.MemberId;
  user.CreateTime = player.Session.Now;
  user.Level = 1;
  user.Gem = settings->StartGem;
  user.Gold = settings->StartGoldStar;
  user.DriverId = 1;
  user.PlayerIcon = 1;
  user.WorldIndex = MapRows().GetMapMyVillageId();
  // If the gamble or the stand has no row, its count keeps the default of the record.
  if (const auto gamble = FunctionRows().GetGamble(0)) user.GambleRemainCount = gamble->GambleCountMax;
  if (const auto stand = MarketRows().GetStand()) user.MaxSlotCount = static_cast<std::int8_t>(stand->SlotCount);

  SetUpVillage(player, content);
  for (const StartGoods& goods : content.startGoods())
    player.Reward({static_cast<RewardType>(goods.RewardType), goods.Id, goods.Count});
  player.AddPiggy(settings->StartPiggyId, settings->PiggyCount);
  SetUpFirstCart(player, *settings);
}

}  // namespace talvora
