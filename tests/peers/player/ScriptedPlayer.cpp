/*
 * Plays random moves in the village through the client's own actions. Act draws one action and
 * runs it, and the helpers below pick buildings, spots, products and guild tasks for it. Choices
 * may be impossible, as the client's checks are expected to turn them down, and false then simply
 * means that nothing was done. Actions that wait for the server go through IsGranted, which also
 * marks the client for a restart if no answer came.
 */
#include "tests/peers/player/ScriptedPlayer.hpp"

#include "client/actions/carts/Cargo.hpp"
#include "client/actions/social/Guild.hpp"
#include "client/actions/social/Mail.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Bushes.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/PiggyState.hpp"
#include "client/state/village/UncalledPiggyFunctions.hpp"
#include "client/state/village/UnitState.hpp"

namespace talvora {

using namespace Actions;

bool ScriptedPlayer::Act(GameClient& client) {
  constexpr std::int32_t SackOfBarley = 204;
  auto& piggies = Piggies();
  // Without birds this is a default id, which is left to the action's check to refuse.
  const auto anyBird = [&] { return AnyOf(Units().GetUnitUniqueIdList()); };
  const auto anyMissing = [&] { return AnyOf<Missing>({Missing::Refuse, Missing::BuyForGems}); };
  const auto granted = [&](const auto& reply) { return IsGranted(client, reply); };
  // Tries the action on all buildings, starting with a random one, until it succeeds.
  const auto onBuilding = [&](const auto& act) {
    // Works on a copy, so the rotation doesn't reorder the client's own list. With five buildings
    // and a start at 2, the order is 2, 3, 4, 0, 1.
    auto buildings = Buildings().BuildingDatas();
    std::ranges::rotate(buildings, buildings.begin() + Below(std::ssize(buildings)));
    return std::ranges::any_of(buildings, [&](const auto& building) { return bool(act(*building)); });
  };

  // Each entry is wrapped in a function, so that only the drawn action runs and its random
  // arguments are chosen at that moment.
  const std::vector<std::function<bool()>> actions{
      [&] { return Build(); },
      [&] { return onBuilding([&](Building& building) { return Upgrade(building, anyMissing()); }); },
      [&] { return onBuilding(Finish); },
      [&] { return onBuilding(Enable); },
      [&] { return onBuilding([&](Building& building) { return Move(building); }); },
      [&] { return onBuilding(MoveToInventory); },
      [&] { return onBuilding(AddSlot); },
      [&] { return onBuilding([&](Building& bottle) { return granted(ShootStar(bottle)); }); },
      [&] { return onBuilding([&](Building& factory) { return MakeAnything(factory); }); },
      [&] { return onBuilding(FinishMaking); },
      [&] { return onBuilding(CollectItems); },
      [&] { return ClearLand(client); },
      [&] { return bool(OrderBirds(anyBird())); },
      [&] { return bool(FinishOrder()); },
      [&] { return bool(CollectBirds()); },
      [&] { return bool(LevelUpBird(anyBird())); },
      [&] { return bool(LevelUpSkill(anyBird())); },
      [&] { return bool(GrowPiggy(AnyOf<PiggyType>({PiggyType::COLLECT, PiggyType::MAKE}))); },
      [&] { return granted(FinishGrowth(AnyOf(piggies.GetPiggyGrowUpIdList()))); },
      [&] { return bool(FeedPiggy(AnyOf(GetMakePiggyList(piggies)), AnyOf(GetMakePiggyList(piggies)))); },
      [&] { return bool(SellPiggies({{AnyOf(GetCollectPiggyList(piggies)), 1}})); },
      [&] { return bool(Unload(*Carts().GetCartArray().at(0))); },
      [&] { return granted(BuyInShop(SackOfBarley)); },
      [&] { return granted(ClaimAllMail(CommunityTables::Mail::MailKind::Bonus)); },
      [&] { return ServeGuild(client); },
      [&] { return Gather(client); },
      [&] { return TradeAtStand(client); },
  };
  // Each entry has the same chance, however often it turns out to be impossible.
  return AnyOf(actions)();
}

// Returns a random position, mostly on the free ground of a new village.
Spot ScriptedPlayer::AnySpot() { return {Below(36) - 42, Below(26) - 22, Building::Rotate{Below(4)}}; }

// Picks only from buildings that the player may get now, then tries up to five random spots for
// the same building. Most failures are due to the spot, so one attempt would rarely be enough.
bool ScriptedPlayer::Build() {
  std::vector<std::int32_t> offered;
  for (const auto& [id, row] : BuildingRows().BuildingDatas())
    if (CanGetBuilding(id)) offered.push_back(id);
  // If nothing is offered, AnyOf returns 0 as the id. The loop below therefore checks `building`
  // before using it. The position 0, 0 is replaced before each attempt.
  const auto building =
      Buildings().CreateBuilding(AnyOf(offered), 1, Building::State::Prepare, Building::Rotate::Rotate0, 0, 0);
  for (int attempt = 0; building && attempt < 5; ++attempt) {
    AnySpot().ApplyTo(*building);
    if (Place(building)) return true;
  }
  return false;
}

bool ScriptedPlayer::Move(Building& building) {
  // The old spot has to be saved first, because ApplyTo overwrites it and ConfirmMove needs to
  // know where the building came from.
  const Spot from = Spot::Of(building);
  AnySpot().ApplyTo(building);
  return bool(ConfirmMove(building, from));
}

bool ScriptedPlayer::MakeAnything(const Building& factory) {
  // A factory whose item group has no products leads to item id 0, which Make has to refuse.
  const auto& products = ItemRows().GetManufactureItemIdList(factory.MasterDataBuilding()->ItemGroupId);
  return bool(Make(factory, AnyOf(products)));
}

// Opens a box if it can, and otherwise clears a bush. It returns right after the first action, so
// a loop never goes on over a list that the action may have changed.
bool ScriptedPlayer::ClearLand(GameClient& client) {
  for (const auto& [id, box] : Bushes().BushItemBoxDatas())
    if (CanOpenBox(id)) return IsGranted(client, OpenBox(id));
  for (const auto& bush : VillageRows().GetBushDatas(MapRows().GetMapMyVillageId()))
    if (CanClearBush(bush->BushId)) return IsGranted(client, ClearBush(bush->BushId));
  return false;
}

// Creates a guild if that is possible. Otherwise it refreshes the guild and its missions,
// completes the first finished mission, and donates only if there is none.
bool ScriptedPlayer::ServeGuild(GameClient& client) {
  if (CanCreateGuild()) return IsGranted(client, CreateGuild("Owls", "", false));
  // The missions are requested only after the guild has arrived. Without both, the checks below
  // would use old data.
  if (!IsGranted(client, FetchOwnGuild()) || !IsGranted(client, FetchGuildMissions())) return false;
  for (const auto& mission : Guilds().GetGuildQuests())
    if (CanCompleteGuildMission(mission->GetId())) return IsGranted(client, CompleteGuildMission(mission->GetId()));

  // The server refuses a donation that exceeds the guild's limit. This costs nothing.
  const Outcome<> donation = client.Await(Donate(90 + Below(70)));
  // IsGranted can't be used here, as it reports each refusal by the server as a test failure. A
  // positive code is an accepted refusal; a negative one means that no answer came, so the game
  // must be restarted.
  if (donation.Code < 0) client.lastError.first = Error::NoResponse;
  return bool(donation);
}

}  // namespace talvora
