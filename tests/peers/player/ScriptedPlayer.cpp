#include "tests/peers/player/ScriptedPlayer.hpp"

#include <gtest/gtest.h>

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/community/GuildMembers.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/GuildQueries.hpp"
#include "client/protocol/messages/community/Mail.hpp"
#include "client/protocol/messages/gameplay/Buildings.hpp"
#include "client/protocol/messages/gameplay/Items.hpp"
#include "client/protocol/messages/gameplay/Piggies.hpp"
#include "client/protocol/messages/gameplay/Shop.hpp"
#include "client/protocol/messages/gameplay/Units.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameDataManager.hpp"

namespace talvora {
namespace {

using ActionTypes = GameEventSystem::ActionTypes;
using Building = BuildingState::Building;
using BuildingType = BuildingTables::Building::BuildingType;
using PiggyType = PiggyTables::PiggyType;
using State = Building::State;

PlayerState::Player& Self() { return Data().PlayerData(); }
const MasterData& Tables() { return MasterData::Instance(); }
void Take(const Rewards::Reward& reward) { Self().Reserve(reward, true, true).Commit(); }

std::vector<Building*> Buildings(const std::function<bool(const Building&)>& fits) {
  std::vector<Building*> found;
  for (const auto& building : Data().BuildingDatas())
    if (fits(*building)) found.push_back(building.get());
  return found;
}

std::vector<Building*> Factories() {
  return Buildings([](const Building& building) {
    const auto& row = building.MasterDataBuilding();
    return row && row->Type == BuildingType::Factory && building.Status == State::Normal;
  });
}

void TakeRewards(Building& building) {
  for (std::int32_t i = 0; i < building.GetRewardItemCount(); ++i) Take(*building.GetRewardItem(i));
}

// His own guild, as the guild screen fetches it. He founds one first.
GuildState::GuildInfoPtr FetchGuild(GameClient& client) {
  if (!Self().HasJoinedGuild) {
    CreateGuildRequest founding;
    founding.Name = "Owls";
    const std::int64_t price = Tables().GetGuildCreation()->GetPrice();
    const auto founded = Self().Gold() >= price ? AskOrStop(client, founding) : std::nullopt;
    if (!founded) return nullptr;
    Self().DecreaseGoods(Currency::Gold, price);
    Self().HasJoinedGuild = true;
    Self().GuildGUID = founded->CreatedGuildGUID;
  }
  QueryGuildInfoRequest query;
  query.GUID = Self().GuildGUID;
  const auto answer = AskOrStop(client, query);
  if (!answer) return nullptr;
  Data().GetGuildManager().SetMyGuildInfo(std::make_shared<GuildState::GuildInfo>(answer->GuildInfo));
  return Data().GetGuildManager().GetMyGuildInfo();
}

}  // namespace

bool ScriptedPlayer::Act(GameClient& client) {
  const std::vector<std::function<bool()>> actions{[&] { return Build(); },
                                                   [&] { return Upgrade(); },
                                                   [&] { return FinishBuilding(); },
                                                   [&] { return MoveBuilding(); },
                                                   [&] { return StoreBuilding(); },
                                                   [&] { return PlaceStored(); },
                                                   [&] { return AddSlot(); },
                                                   [&] { return MakeItem(); },
                                                   [&] { return FinishItemForGems(); },
                                                   [&] { return CollectItems(); },
                                                   [&] { return SummonBirds(); },
                                                   [&] { return FinishBirdsForGems(); },
                                                   [&] { return CollectBirds(); },
                                                   [&] { return RaiseBird(); },
                                                   [&] { return GrowPiggy(); },
                                                   [&] { return FinishPiggy(client); },
                                                   [&] { return FeedPiggy(); },
                                                   [&] { return SellPiggy(); },
                                                   [&] { return BuyInShop(client); },
                                                   [&] { return Donate(client); },
                                                   [&] { return DoGuildMission(client); },
                                                   [&] { return TakeMail(client); },
                                                   [&] { return Gather(client); },
                                                   [&] { return TradeAtStand(client); }};
  return (*AnyOf(actions))();
}

bool ScriptedPlayer::Build() {
  std::vector<std::int32_t> possible;
  for (const auto& [id, row] : Tables().BuildingDatas())
    if (row->IsBuild() == BuildingTables::Building::BuildResult::Success &&
        row->Buy != BuildingTables::Building::BuyType::None)
      possible.push_back(id);
  const auto id = AnyOf(possible);
  if (!id || Data().GetBuildingInventory(*id)) return false;
  const auto building =
      Data().CreateBuilding(*id, 1, State::Prepare, Building::Rotate::Rotate90,
                            static_cast<std::int32_t>(random_.range(std::int64_t{-40}, std::int64_t{40})), 7);
  if (!building->CanPurchase()) return false;
  const bool isDone = building->GetSetupCompleteTime() < 1;
  building->SetStatus(isDone ? State::Normal : State::Setup);
  if (isDone) TakeRewards(*building);
  Data().AddBuildingData(building);
  building->DecreaseCurreny();
  BuildingPurchaseRequest request;
  request.BuildingId = static_cast<std::uint16_t>(*id);
  request.Rotate = static_cast<std::uint8_t>(building->RotateAngle);
  request.X = static_cast<std::int8_t>(building->X);
  request.Y = static_cast<std::int8_t>(building->Y);
  request.StartTime = building->StartTime;
  Report(request);
  return true;
}

bool ScriptedPlayer::Upgrade() {
  const auto chosen = AnyOf(Buildings([](const Building& building) {
    const auto row = building.MasterDataBuildingUpgrade();
    return building.Status == State::Normal && row && row->UpgradePriceType == Currency::Gold && row->Time > 0 &&
           !building.IsMaxLevel() && row->IsUpgrade() && Self().Level() >= row->PlayerLevelLimit;
  }));
  if (!chosen) return false;
  Building& building = **chosen;
  const auto row = building.MasterDataBuildingUpgrade();
  std::int64_t gems = 0;
  for (const auto& item : row->UpgradeItems) {
    const auto missing = item.Count - Data().GetItemManager().GetItemCount(item.Id);
    if (item.Id != 0 && missing > 0) gems += missing * Tables().GetItem(item.Id)->GetGem();
  }
  if (gems > Self().Gem() || row->UpgradePiggyCount > 0) return false;
  Self().DecreaseGoods(row->UpgradePriceType, row->UpgradePrice);
  Self().DecreaseGoods(Currency::Gem, gems);
  for (const auto& item : row->UpgradeItems) Data().GetItemManager().RemoveItem(item.Id, item.Count);
  building.SetStatus(State::Upgrading);
  BuildingUpgradeRequest request;
  request.UID = static_cast<std::uint16_t>(building.UniqueId);
  request.StartTime = building.StartTime;
  request.Gem = static_cast<std::int32_t>(gems);
  Report(request);
  Data().IncreaseActionCount(ActionTypes::BuildingUpgradeCount_All, -1, 1);
  Data().IncreaseActionCount(ActionTypes::BuildingUpgradeCount_BuildingId, building.BuildingId, 1);
  return true;
}

bool ScriptedPlayer::FinishBuilding() {
  const std::int32_t now = Timer::Now();
  const auto chosen = AnyOf(Buildings([&](const Building& building) {
    return (building.Status == State::Setup || building.Status == State::Upgrading) &&
           building.GetCompletePriceLeftTime(now) <= Self().Gem();
  }));
  if (!chosen) return false;
  Building& building = **chosen;
  const std::int32_t gems = building.GetCompletePriceLeftTime(now);
  Self().DecreaseGoods(Currency::Gem, gems);
  const auto finish = [&](auto request) {
    request.UID = static_cast<std::uint16_t>(building.UniqueId);
    request.CompleteTime = now;
    request.Gem = gems;
    Report(request);
  };
  if (building.Status == State::Setup) {
    TakeRewards(building);
    finish(BuildingSetUpCompleteRequest());
  } else {
    for (const auto& reward : building.MasterDataBuildingUpgrade()->RewardItems) Take(reward);
    building.LevelUp();
    finish(BuildingUpgradeCompleteRequest());
  }
  building.SetStatus(State::Normal);
  return true;
}

bool ScriptedPlayer::MoveBuilding() {
  Building& building = **AnyOf(Buildings([](const Building& each) { return each.Status == State::Normal; }));
  building.RotateBuilding();
  building.Move(1, 0);
  BuildingMoveRequest request;
  request.UID = static_cast<std::uint16_t>(building.UniqueId);
  request.Rotate = static_cast<std::uint8_t>(building.RotateAngle);
  request.X = static_cast<std::int8_t>(building.X);
  request.Y = static_cast<std::int8_t>(building.Y);
  Report(request);
  return true;
}

bool ScriptedPlayer::StoreBuilding() {
  const auto chosen = AnyOf(Buildings([](const Building& building) {
    return building.Status == State::Normal && building.MasterDataBuilding()->IsDeco();
  }));
  if (!chosen) return false;
  BuildingRemoveRequest request;
  request.UID = static_cast<std::uint16_t>((*chosen)->UniqueId);
  Report(request);
  (*chosen)->SetStatus(State::Inventory);
  return true;
}

bool ScriptedPlayer::PlaceStored() {
  const auto chosen = AnyOf(Buildings([](const Building& building) { return building.Status == State::Inventory; }));
  if (!chosen) return false;
  Building& building = **chosen;
  building.SetPosition(3, 4);
  building.SetStatus(State::Normal);
  BuildingSetUpRequest request;
  request.UID = static_cast<std::uint16_t>(building.UniqueId);
  request.Rotate = static_cast<std::uint8_t>(building.RotateAngle);
  request.X = 3;
  request.Y = 4;
  Report(request);
  return true;
}

bool ScriptedPlayer::AddSlot() {
  const auto chosen = AnyOf(Factories());
  if (!chosen) return false;
  Building& building = **chosen;
  const auto row = building.MasterDataBuildingUpgrade();
  const std::int64_t price = building.GetSlotAddPrice();
  if (building.SlotCount >= row->SlotMax || !Self().CheckGoods(row->SlotAddPriceType, price)) return false;
  Self().DecreaseGoods(row->SlotAddPriceType, price);
  ++building.SlotCount;
  BuildingSlotAddRequest request;
  request.UID = static_cast<std::uint16_t>(building.UniqueId);
  request.Gem = static_cast<std::int32_t>(price);
  Report(request);
  Data().IncreaseActionCount(ActionTypes::FactorySlotAddCount_All, -1, 1);
  return true;
}

bool ScriptedPlayer::MakeItem() {
  const auto chosen = AnyOf(Factories());
  if (!chosen) return false;
  const Building& factory = **chosen;
  auto& items = Data().GetItemManager();
  const auto group = factory.MasterDataBuilding()->ItemGroupId;
  const auto itemId = AnyOf(Tables().GetManufactureItemIdList(group));
  const std::int32_t slot = items.GetEmptySlot(factory.UniqueId);
  auto* worker = Data().GetPiggyManager().GetPiggyByItemGroupId(group);
  if (!itemId || slot < 0 || !worker || !items.IsManufacturePossible(*itemId)) return false;
  const auto item = Tables().GetItem(*itemId);
  if (item->GetBuildingLevel() > factory.Level) return false;
  const auto level = Tables().GetPiggyLevelup(Tables().GetPiggyByItemGroupId(group)->LevelUpId, worker->GetLevel());
  ItemMakeRequest request;
  request.SlotNo = static_cast<std::uint8_t>(slot);
  request.BuildingUID = static_cast<std::uint16_t>(factory.UniqueId);
  request.PiggyLevel = static_cast<std::uint8_t>(worker->GetLevel());
  request.ItemId = *itemId;
  request.Amount = level->GetCountValue();
  request.StartTime = items.GetStartTime(factory.UniqueId, slot);
  Report(request);
  items.AddItemMake(request);
  for (std::int32_t i = 0; i < item->GetManufactureRequiredItemsCount(); ++i)
    items.RemoveItem(item->GetManufactureRequiredItemId(i),
                     std::int64_t{item->GetManufactureRequiredItemQuantity(i)} * level->GetMaterialValue());
  return true;
}

bool ScriptedPlayer::FinishItemForGems() {
  auto& items = Data().GetItemManager();
  for (const Building* factory : Factories()) {
    const std::int32_t gems = items.GetCompletePrice(factory->UniqueId);
    const Proto_ItemMake* job = items.GetItemMake(factory->UniqueId, 0);
    if (!job || gems > Self().Gem() || job->StartTime + ItemMaking::GetMakingSeconds(*job) <= Timer::Now()) continue;
    if (items.GetProductItemInventoryEmptySpace() < job->Amount) continue;
    const auto item = Tables().GetItem(job->ItemId);
    items.Complete(factory->UniqueId, gems, Timer::Now(), job->StartTime, true);
    Take({RewardType::Exp, 0, item->GetManufactureExp()});
    return true;
  }
  return false;
}

bool ScriptedPlayer::CollectItems() {
  auto& items = Data().GetItemManager();
  for (const Building* factory : Factories()) {
    const auto records = items.GetItemCompleteList(factory->UniqueId);
    if (records.empty()) continue;
    ItemCompleteRemoveRequest request;
    request.BuildingUID = static_cast<std::uint16_t>(factory->UniqueId);
    Report(request);
    for (const auto& record : records) {
      const auto item = Tables().GetItem(record->ItemId);
      const auto taken = Self().Reserve({RewardType::Item, record->ItemId, record->Amount}, true, true);
      if (taken.Amount() > 0) {
        Take({RewardType::Exp, 0, item->GetManufactureExp()});
        Data().IncreaseActionCount(ActionTypes::ItemCount_GroupId, static_cast<std::int32_t>(item->GetGroupId()),
                                   taken.Amount());
        Data().IncreaseActionCount(ActionTypes::ItemCount_Grade, static_cast<std::int32_t>(item->GetGrade()),
                                   taken.Amount());
      }
      record->Amount -= static_cast<std::int32_t>(taken.Amount());
      if (record->Amount > 0) break;
      items.RemoveItemComplete(factory->UniqueId, record);
    }
    return true;
  }
  return false;
}

bool ScriptedPlayer::SummonBirds() {
  auto& units = Data().GetUnitManager();
  const std::int32_t slot = units.GetEmptySlot();
  const auto unit = AnyOf(units.GetUnitUniqueIdList());
  if (slot < 0 || !unit || !units.IsUnlock(*unit)) return false;
  const auto row = Tables().GetUnitUpgrade(*unit, static_cast<std::uint32_t>(units.GetUnit(*unit)->GetLevel()));
  if (Self().Gold() < std::int64_t{row->GetProducePrice()} * row->GetUnitMakingCount()) return false;
  units.AddUnitMake(slot, *unit);
  return true;
}

bool ScriptedPlayer::FinishBirdsForGems() {
  auto& units = Data().GetUnitManager();
  const Proto_UnitMake* batch = units.GetUnitMakeInfo(0);
  if (!batch || batch->StartTime + UnitState::UnitManager::GetSummonSeconds(*batch) <= Timer::Now()) return false;
  const std::int32_t gems = units.GetCompletePrice();
  if (gems > Self().Gem() || units.GetUnitInventoryEmptySpace() < batch->Amount) return false;
  units.Complete(gems, Timer::Now(), batch->StartTime, true);
  return true;
}

bool ScriptedPlayer::CollectBirds() {
  auto& units = Data().GetUnitManager();
  if (!units.GetUnitCompleteInfo()) return false;
  Report(UnitCompleteRemoveRequest());
  while (const auto record = units.GetUnitCompleteInfo()) {
    const auto taken = Self().Reserve({RewardType::Unit, record->UnitId, record->Amount}, true, true);
    if (taken.Amount() > 0) {
      Data().IncreaseActionCount(ActionTypes::BirdCount_UnitId, record->UnitId, taken.Amount());
      Data().IncreaseActionCount(ActionTypes::BirdCount_All, -1, taken.Amount());
    }
    record->Amount -= static_cast<std::int32_t>(taken.Amount());
    if (record->Amount > 0) break;
    units.RemoveUnitComplete(record);
  }
  return true;
}

bool ScriptedPlayer::RaiseBird() {
  auto& units = Data().GetUnitManager();
  const auto id = AnyOf(units.GetUnitUniqueIdList());
  auto* unit = id ? units.GetUnit(*id) : nullptr;
  const auto row = unit ? Tables().GetUnitUpgrade(*id, static_cast<std::uint32_t>(unit->GetLevel())) : nullptr;
  if (!row || !Tables().GetUnitUpgrade(*id, row->GetLevel() + 1) ||
      !Self().CheckGoods(row->GetUpgradeCurrency(), row->GetUpgradePrice()))
    return false;
  Self().DecreaseGoods(row->GetUpgradeCurrency(), row->GetUpgradePrice());
  Take({RewardType::Exp, 0, row->GetUpgradeExp()});
  unit->SetLevel(unit->GetLevel() + 1);
  Data().IncreaseActionCount(ActionTypes::BirdLevelUpCount_All, -1, 1);
  UnitUpgradeRequest request;
  request.UnitId = *id;
  Report(request);
  return true;
}

bool ScriptedPlayer::GrowPiggy() {
  auto& piggies = Data().GetPiggyManager();
  if (piggies.GetPiggyCount(1, true) < 1) return false;
  piggies.RemovePiggy(1, 1);
  piggies.AddPiggyGrowUp(1,
                         random_.range(std::int64_t{0}, std::int64_t{2}) == 0 ? PiggyType::COLLECT : PiggyType::MAKE);
  return true;
}

bool ScriptedPlayer::FinishPiggy(GameClient& client) {
  auto& piggies = Data().GetPiggyManager();
  const auto id = AnyOf(piggies.GetPiggyGrowUpIdList());
  if (!id || piggies.GetCompletePrice(*id) > Self().Gem()) return false;
  if (piggies.IsPiggyInventoryFull(PiggyType{piggies.GetPiggyGrowUp(*id)->Type})) return false;
  PiggyGrowUpCompleteRequest request;
  request.Id = *id;
  request.CompleteTime = Timer::Now();
  request.Gem = piggies.GetCompletePrice(*id);
  const auto answer = AskOrStop(client, request);
  if (!answer) return false;
  piggies.SetPiggy(answer->PiggyId, answer->Amount);
  Self().SetGem(answer->Gem);
  piggies.Complete(answer->Id);
  Data().IncreaseActionCount(ActionTypes::PiggyCount_FromCamp_All, -1, 1);
  Data().IncreaseActionCount(ActionTypes::PiggyCount_FromCamp_PiggyId, answer->PiggyId, 1);
  return true;
}

bool ScriptedPlayer::FeedPiggy() {
  auto& piggies = Data().GetPiggyManager();
  const auto id = AnyOf(piggies.GetMakePiggyList());
  auto* piggy = id ? piggies.GetPiggy(*id) : nullptr;
  if (!piggy || piggy->IsMaxLevel() || piggies.GetPiggyCount(*id, true) < 1) return false;
  const auto row = Tables().GetPiggy(*id);
  const auto price = Tables().GetPiggyLevelup(row->LevelUpId, piggy->GetLevel());
  if (!Self().CheckGoods(price->GetPriceType(), price->GetPrice())) return false;
  piggies.RemovePiggy(*id, 1);
  piggy->IncreaseExp(row->MaterialExp_Same);
  Self().DecreaseGoods(price->GetPriceType(), price->GetPrice());
  Take({RewardType::Exp, 0,
        Tables().GetPiggyLevelup(row->LevelUpId, piggy->GetLevel())->GetPlayerExpPerPiggyMaterial()});
  PiggyLevelUpRequest request;
  request.PiggyId = request.MaterialId = *id;
  Report(request);
  return true;
}

bool ScriptedPlayer::SellPiggy() {
  auto& piggies = Data().GetPiggyManager();
  const auto id = AnyOf(piggies.GetCollectPiggyList());
  if (!id || piggies.GetPiggyCount(*id, true) < 1) return false;
  PiggySellRequest request;
  Proto_PiggySellInfo& sale = request.Piggies.emplace_back();
  sale.PiggyId = *id;
  sale.Amount = 1;
  piggies.RemovePiggy(*id, 1);
  Self().IncreaseGoods(Currency::Gold, Tables().GetPiggy(*id)->SellPrice, true);
  Report(request);
  return true;
}

bool ScriptedPlayer::BuyInShop(GameClient& client) {
  constexpr std::int32_t SackOfBarley = 204;
  const auto item = Tables().GetShopItem(SackOfBarley);
  if (Self().Gold() < item->GetPrice() || !Self().CheckRewards([&] {
        Rewards rewards;
        rewards.Add(item->ShopRewardType, item->RewardId, static_cast<std::int32_t>(item->RewardCount));
        return rewards;
      }()))
    return false;
  ShopPurchaseRequest request;
  request.Id = SackOfBarley;
  const auto answer = AskOrStop(client, request);
  if (!answer) return false;
  Self().DecreaseGoods(item->CurrencyType, item->GetPrice());
  Self().Reward(Rewards(answer->RewardInfos));
  Data().AddShopPurchaseInfo(SackOfBarley, Timer::GetUtcDateTime());
  return true;
}

// He doesn't look whether the guild has room for it: the server refuses some, and those cost nothing.
bool ScriptedPlayer::Donate(GameClient& client) {
  const auto gold = static_cast<std::int32_t>(random_.range(std::int64_t{90}, std::int64_t{160}));
  if (!FetchGuild(client) || Self().Gold() < gold) return false;
  const auto result = client.Await(GameDataManager::Instance().RequestGuildDonation(gold));
  if (result.Code < 0) client.lastError.first = Error::NoResponse;
  return bool(result);
}

bool ScriptedPlayer::DoGuildMission(GameClient& client) {
  const auto missions = FetchGuild(client) ? AskOrStop(client, RefreshGuildMissionProgressRequest()) : std::nullopt;
  if (!missions) return false;
  auto& guilds = Data().GetGuildManager();
  guilds.SetGuildQuests(missions->MissionsInProgress);
  for (const auto& mission : guilds.GetGuildQuests()) {
    const auto row = Tables().GetGuildQuest(mission->GetId());
    const std::int64_t held = Data().GetItemManager().GetItemCount(row->GetTargetItemId());
    if (mission->IsCompleted() || held < row->GetTargetItemCount()) continue;
    CompleteGuildMissionRequest request;
    request.MissionId = mission->GetId();
    request.Time = Timer::Now();
    const auto answer = AskOrStop(client, request);
    if (answer) guilds.CompleteGuildQuest(answer->MissionId);
    return answer.has_value();
  }
  return false;
}

// Rewards that had found no room.
bool ScriptedPlayer::TakeMail(GameClient& client) {
  MailAllReceiveRequest request;
  request.MailKind = static_cast<std::uint8_t>(MasterData::Mail::MailKind::Bonus);
  const auto answer = AskOrStop(client, request);
  if (!answer) return false;
  for (const Proto_MailReward& mail : answer->Rewards) Self().Reward(Rewards(mail.RewardInfo));
  return !answer->Rewards.empty();
}

std::map<std::string, std::int64_t> ScriptedPlayer::Describe() {
  std::map<std::string, std::int64_t> facts = DescribeMap();
  const auto note = [&](const std::string& name, std::int64_t value) {
    if (value != 0) facts[name] = value;
  };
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
  for (const auto& row : Tables().GetDungeonList())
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
    for (const auto& [id, row] : Tables().BuildingDatas()) count(id);
    for (const auto& [id, price] : Tables().GetItemPrices()) count(id);
  }
  return facts;
}

}  // namespace talvora
