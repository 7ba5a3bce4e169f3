#include "tests/peers/player/ScriptedPlayer.hpp"

#include "client/actions/carts/Cargo.hpp"
#include "client/actions/social/Guild.hpp"
#include "client/actions/social/Mail.hpp"
#include "client/actions/trade/Shop.hpp"
#include "client/actions/village/Birds.hpp"
#include "client/actions/village/Bushes.hpp"
#include "client/actions/village/Factories.hpp"
#include "client/actions/village/Piggies.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/state/GameData.hpp"

namespace talvora {

using namespace Actions;

bool ScriptedPlayer::Act(GameClient& client) {
  constexpr std::int32_t SackOfBarley = 204;
  using PiggyType = PiggyTables::PiggyType;
  GameData& data = Data();
  auto& piggies = data.GetPiggyManager();
  const auto anyBird = [&] { return AnyOf(data.GetUnitManager().GetUnitUniqueIdList()); };
  const auto anyMissing = [&] { return AnyOf<Missing>({Missing::Refuse, Missing::BuyForGems}); };
  const auto granted = [&](const auto& reply) { return IsGranted(client, reply); };
  // He tries it on each building in turn, from any one on.
  const auto onBuilding = [&](const auto& act) {
    auto buildings = data.BuildingDatas();
    std::ranges::rotate(buildings, buildings.begin() + Below(std::ssize(buildings)));
    return std::ranges::any_of(buildings, [&](const auto& building) { return bool(act(*building)); });
  };

  const std::vector<std::function<bool()>> actions{
      [&] { return Build(); },
      [&] { return onBuilding([&](Building& building) { return Upgrade(building, anyMissing()); }); },
      [&] { return onBuilding(Finish); },
      [&] { return onBuilding(Enable); },
      [&] { return onBuilding([&](Building& building) { return Move(building); }); },
      [&] { return onBuilding(PutAway); },
      [&] { return onBuilding(AddSlot); },
      [&] { return onBuilding([&](Building& bottle) { return granted(ShootStar(bottle)); }); },
      [&] { return onBuilding([&](Building& factory) { return MakeAnything(factory); }); },
      [&] { return onBuilding(FinishMaking); },
      [&] { return onBuilding(CollectItems); },
      [&] { return ClearLand(client); },
      [&] { return bool(OrderBirds(anyBird())); },
      [&] { return bool(FinishOrder()); },
      [&] { return bool(CollectBirds()); },
      [&] { return bool(RaiseBird(anyBird())); },
      [&] { return bool(RaiseSkill(anyBird())); },
      [&] {
        return bool(GrowPiggy(AnyOf<PiggyType>({PiggyType::COLLECT, PiggyType::MAKE})));
      },
      [&] { return granted(FinishGrowth(AnyOf(piggies.GetPiggyGrowUpIdList()))); },
      [&] { return bool(FeedPiggy(AnyOf(piggies.GetMakePiggyList()), AnyOf(piggies.GetMakePiggyList()))); },
      [&] {
        return bool(SellPiggies({{AnyOf(piggies.GetCollectPiggyList()), 1}}));
      },
      [&] { return bool(Unload(*data.GetCartArray().at(0))); },
      [&] { return granted(BuyInShop(SackOfBarley)); },
      [&] { return granted(TakeAllMail(MasterData::Mail::MailKind::Bonus)); },
      [&] { return ServeGuild(client); },
      [&] { return Gather(client); },
      [&] { return TradeAtStand(client); },
  };
  return AnyOf(actions)();
}

// Mostly on the free ground of a new village; the check turns down what isn't.
Spot ScriptedPlayer::AnySpot() { return {Below(36) - 42, Below(26) - 22, Building::Rotate{Below(4)}}; }

bool ScriptedPlayer::Build() {
  std::vector<std::int32_t> offered;
  for (const auto& [id, row] : MasterData::Instance().BuildingDatas())
    if (CanGetBuilding(id)) offered.push_back(id);
  const auto building =
      Data().CreateBuilding(AnyOf(offered), 1, Building::State::Prepare, Building::Rotate::Rotate0, 0, 0);
  for (int attempt = 0; building && attempt < 5; ++attempt) {
    AnySpot().Put(*building);
    if (Place(building)) return true;
  }
  return false;
}

bool ScriptedPlayer::Move(Building& building) {
  const Spot from = Spot::Of(building);
  AnySpot().Put(building);
  return bool(ConfirmMove(building, from));
}

bool ScriptedPlayer::MakeAnything(const Building& factory) {
  const auto& products = MasterData::Instance().GetManufactureItemIdList(factory.MasterDataBuilding()->ItemGroupId);
  return bool(Make(factory, AnyOf(products)));
}

bool ScriptedPlayer::ClearLand(GameClient& client) {
  const MasterData& tables = MasterData::Instance();
  for (const auto& [id, box] : Data().BushItemBoxDatas())
    if (CanOpenBox(id)) return IsGranted(client, OpenBox(id));
  for (const auto& bush : tables.GetBushDatas(tables.GetMapMyVillageId()))
    if (CanClearBush(bush->BushId)) return IsGranted(client, ClearBush(bush->BushId));
  return false;
}

bool ScriptedPlayer::ServeGuild(GameClient& client) {
  if (CanFoundGuild()) return IsGranted(client, FoundGuild("Owls", "", false));
  if (!IsGranted(client, LookAtOwnGuild()) || !IsGranted(client, LookAtGuildMissions())) return false;
  for (const auto& mission : Data().GetGuildManager().GetGuildQuests())
    if (CanCompleteGuildMission(mission->GetId())) return IsGranted(client, CompleteGuildMission(mission->GetId()));

  // The server refuses what the guild has no room for, and that costs nothing.
  const Outcome<> donation = client.Await(Donate(90 + Below(70)));
  if (donation.Code < 0) client.lastError.first = Error::NoResponse;
  return bool(donation);
}

std::map<std::string, std::int64_t> ScriptedPlayer::Describe() {
  std::map<std::string, std::int64_t> facts = DescribeMap();
  const auto note = [&](const std::string& name, std::int64_t value) {
    if (value != 0) facts[name] = value;
  };
  using ActionTypes = GameEventSystem::ActionTypes;
  using State = Building::State;
  const GameData& data = Data();
  note("level", data.PlayerData().Level());
  for (const Currency currency : {Currency::Gem, Currency::Gold, Currency::Exp, Currency::BottleExp})
    note("goods " + std::to_string(static_cast<int>(currency)), data.PlayerData().GetGoods(currency));

  const auto& items = data.GetItemManager();
  for (const auto sort :
       {ItemTables::Item::Sort::Material, ItemTables::Item::Sort::Product, ItemTables::Item::Sort::Disposable})
    for (const std::int32_t id : items.GetItemList(sort)) note("item " + std::to_string(id), items.GetItemCount(id));

  auto& piggies = data.GetPiggyManager();
  for (const auto& [id, count] : piggies.GetPiggyCounts()) {
    note("piggy " + std::to_string(id), count);
    if (piggies.GetPiggy(id)->GetLevel() > 1)
      note("piggy level " + std::to_string(id), piggies.GetPiggy(id)->GetLevel());
    note("piggy exp " + std::to_string(id), piggies.GetPiggy(id)->GetExp());
  }
  for (const Proto_PiggyGrowUp& growUp : piggies.GetPiggyGrowUpList())
    note("growing " + std::to_string(growUp.Id) + " type " + std::to_string(growUp.Type), growUp.CompleteTime);

  auto& units = data.GetUnitManager();
  for (const std::int32_t id : units.GetUnitUniqueIdList()) {
    note("bird " + std::to_string(id), units.GetUnitCount(id, true));
    note("bird level " + std::to_string(id), units.GetUnit(id)->GetLevel());
  }
  for (std::int32_t slot = 0; const Proto_UnitMake* batch = units.GetUnitMakeInfo(slot); ++slot)
    note("batch " + std::to_string(slot) + " of " + std::to_string(batch->UnitId), batch->StartTime);
  for (std::size_t i = 0; const auto& record : units.GetUnitCompleteList())
    note("birds waiting " + std::to_string(i++) + " " + std::to_string(record->UnitId), record->Amount);

  for (const auto& building : data.BuildingDatas()) {
    const std::string name = "building " + std::to_string(building->UniqueId) + " ";
    note(name + "id", building->BuildingId);
    note(name + "level", building->Level);
    note(name + "status", static_cast<std::int64_t>(building->Status));
    note(name + "slots", building->SlotCount);
    if (building->Status != State::Inventory) {
      note(name + "x", building->X);
      note(name + "y", building->Y);
      note(name + "rotation", static_cast<std::int64_t>(building->RotateAngle));
    }
    if (building->Status == State::Setup || building->Status == State::Upgrading)
      note(name + "end", building->Variable);
    for (std::int32_t slot = 0; const Proto_ItemMake* job = items.GetItemMake(building->UniqueId, slot); ++slot) {
      note(name + "job " + std::to_string(slot) + " of " + std::to_string(job->ItemId), job->StartTime);
      note(name + "amount " + std::to_string(slot), job->Amount);
    }
    for (std::size_t i = 0; const auto& record : items.GetItemCompleteList(building->UniqueId))
      note(name + "waiting " + std::to_string(i++) + " " + std::to_string(record->ItemId), record->Amount);
  }

  for (const CartState::Cart* cart : data.GetCartArray()) {
    const std::string name = "cart " + std::to_string(cart->Id) + " ";
    note(name + "row", cart->CartMasterId);
    note(name + "status", static_cast<std::int64_t>(cart->Status()));
    note(name + "lot", cart->ParkingLotBuildingUID);
    note(name + "map", cart->MapIndex);
    note(name + "lock", cart->Locked);
    note(name + "trip", cart->AutoPlayCompleteTime);
    using enum CartCargo::LoadedType;
    for (const auto type : {Item, Piggy, Unit, BabyPiggy})
      for (const auto& [id, count] : cart->Cargo().GetLoaded(type))
        note(name + "cargo " + std::to_string(static_cast<int>(type)) + " " + std::to_string(id), count);
  }
  for (const auto& row : MasterData::Instance().GetDungeonList())
    if (const auto* dungeon = data.GetDungeonManager().GetDungeon(row->GetId()))
      note("dungeon " + std::to_string(row->GetId()), static_cast<std::int64_t>(dungeon->GetRemainTime() > 0));
  if (data.PlayerData().HasJoinedGuild) note("guild " + data.PlayerData().GuildGUID, 1);
  note("wins in a row", data.PlayerData().GetGambleSuccessiveCount());

  for (std::int32_t type = 0; type <= static_cast<std::int32_t>(ActionTypes::FriendCount_All); ++type) {
    const auto count = [&](std::int32_t parameter) {
      note("action " + std::to_string(type) + " " + std::to_string(parameter),
           data.GetActionCount(ActionTypes{type}, parameter));
    };
    for (std::int32_t parameter = -1; parameter < 100; ++parameter) count(parameter);
    for (const auto& [id, row] : MasterData::Instance().BuildingDatas()) count(id);
    for (const auto& [id, price] : MasterData::Instance().GetItemPrices()) count(id);
  }
  return facts;
}

}  // namespace talvora
