/*
 * Takes battles on the map and in dungeons from their start to their rewards, and also handles
 * driver skills, dungeon entry and chests. The steps share the battlefield stored in the player's
 * record and the status that MonsterGroups keeps for each group of monsters. On the map a victory
 * takes two requests: WinBattle draws and stores the result, and End later pays the spoils from it
 * and starts the regeneration. In a dungeon, WinDungeon does all of this at once and notes when
 * the dungeon opens again. Updates that arrive after a battle has ended are ignored rather than
 * refused.
 */
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/MonsterTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Battles.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/state/rules/Battle.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Map.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/player/Board.hpp"
#include "peers/player/MonsterGroups.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Require.hpp"
#include "peers/server/StoredFields.hpp"

namespace talvora {
namespace {

using ActionTypes = ActingPlayer::ActionTypes;
using LoadedType = ActingPlayer::LoadedType;
using Status = MonsterGroups::Status;

RowPtr<DungeonTables::Dungeon> RequireDungeonRow(std::int32_t mapId) {
  return RequireRow(DungeonRows().GetDungeon(mapId), "no such dungeon");
}

// Returns a reference into the record, so what WinBattle writes to it is kept. Code that has to
// tolerate a battle that is already over calls Find itself instead.
Proto_BattleField& RequireBattleField(ActingPlayer& player, std::int64_t id) {
  if (Proto_BattleField* field = player.Record.Battles.BattleFields.Find(id)) return *field;
  throw Refusal(NetworkResultCode::MISSING_OBJECT, "no such battle");
}

// Some requests spell the field ID and others Id. The choice is made at compile time for each
// request type, which lets one handler serve both the map and the dungeon request.
std::int64_t GroupIdOf(const auto& request) {
  if constexpr (requires { request.ID; })
    return request.ID;
  else
    return request.Id;
}

// The lists are stored in the player's record as they arrive, so this limits how much a single
// request can add. A list of 1000 passes, one of 1001 is refused.
void CheckFighterCount(const auto& fighters) {
  constexpr std::size_t MaxFighters = 1000;  // far more than fit on a battlefield
  if (fighters.size() > MaxFighters) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "too many fighters");
}

// Stores the state of the monsters, unless the battle is over.
void StoreMonsters(ActingPlayer& player, const auto& request) {
  // The size is checked before the lookup, so a list that is too long is refused even if the
  // battle is over. Otherwise the new list replaces the stored one as a whole; nothing is merged.
  CheckFighterCount(request.Monsters);
  if (auto* field = player.Record.Battles.BattleFields.Find(GroupIdOf(request))) field->Monsters = request.Monsters;
}

// Does nothing if the battle has already ended.
void GiveUpBattle(ActingPlayer& player, std::int64_t id) {
  MonsterGroups groups(player);
  // Only a battle still being fought is reset. After WinBattle the status is BattleComplete, so a
  // late request to give up can't take away the spoils that End has yet to pay.
  if (groups.InfoOf(id, player.Session.Now).Status == ToNumber(Status::Battle)) groups.Reset(id);
}

// For each RandomGold reward that the monsters drop, draws an amount from 1 to its count.
std::int32_t DrawRandomGold(ActingPlayer& player, const Proto_BattleField& field,
                            const MonsterTables::MonsterGroup& row) {
  // StarCount and Rate must already be set. Stars count from 1 and the drop ids from 0, so three
  // stars use index 2. If there is no drop row, the loop doesn't run and the gold is 0.
  const auto drop = MonsterRows().GetMonsterGroupDrop(row.GetRewardDropId(field.StarCount - 1), field.Rate);
  std::int64_t gold = 0;
  for (std::int32_t i = 0; drop && i < drop->GetRewardTypeCount(); ++i) {
    // The range excludes its upper end, so a count of 50 draws 0 to 49, and the 1 added makes it 1
    // to 50. A count of 0 has to be skipped, because the added 1 would pay gold for it. Several
    // rewards add up: counts of 50 and 20 give 2 to 70.
    if (drop->GetRewardType(i) == RewardType::RandomGold && drop->GetRewardCount(i) > 0)
      gold += 1 + player.Dice.range(std::int64_t{0}, std::int64_t{drop->GetRewardCount(i)});
  }
  return static_cast<std::int32_t>(gold);
}

// Keeps the surviving birds in the record until the player collects the spoils.
void WinBattle(ActingPlayer& player, const RegisterBattleEndTimeRequest& request,
               RegisterBattleEndTimeResponse& answer) {
  constexpr std::int64_t Sides = 100;
  // Dungeon battles are paid in full by WinDungeon, so they must not leave spoils for End as well.
  if (DungeonRows().GetDungeon(MapIdOf(request.ID))) {
    throw Refusal(NetworkResultCode::INVALID_OBJECT_TYPE, "this request isn't for dungeons");
  }
  Require(Actions::CanWinBattle(request.ID));
  MonsterGroups groups(player);
  groups.CheckBattleFought(request.ID);
  // The stars and the stored end time both use this one time, so they can't contradict each other.
  const std::int64_t end = player.ResolveActionTime(request.EndTime);
  Proto_BattleField& field = RequireBattleField(player, request.ID);
  // The order of these three steps matters, because DrawRandomGold finds the drop row through the
  // stars and the rate.
  field.StarCount = groups.StarsFor(request.ID, end);
  // Draws 0 to 99. The number is stored, so the spoils can be worked out later from the same draw
  // that the client is told about.
  field.Rate = static_cast<std::int32_t>(player.Dice.range(std::int64_t{0}, Sides));
  field.RandomGold = DrawRandomGold(player, field, *groups.RequireRow(request.ID));
  Proto_MapResourceInfo& info = groups.InfoOf(request.ID, end);
  // From here on GiveUpBattle leaves the group alone.
  info.Status = ToNumber(Status::BattleComplete);
  info.EndTime = end;
  answer.StarCount = field.StarCount;
  answer.RandomRate = field.Rate;
  answer.RandomGold = field.RandomGold;
}

// Reads the stars from the battlefield, so it has to run before the group is reset. A missing
// battlefield is refused before anything is paid.
void ClaimSpoils(ActingPlayer& player, std::int64_t groupId) {
  const MonsterGroups groups(player);
  player.IncreaseGoods(Currency::BottleExp,
                       BottleExpFor(*groups.RequireRow(groupId), RequireBattleField(player, groupId).StarCount));
  for (const Rewards::Reward& reward : groups.SpoilsOf(groupId)) {
    player.RewardAtLocation(reward);
    // Piggies found in the spoils also advance an action count, by the number of piggies rather
    // than by the number of rewards.
    if (reward.RewardType == RewardType::Piggy)
      player.Count(ActionTypes::BabyPiggyGetCount_FromWorld, -1, reward.RewardCount);
  }
}

void End(ActingPlayer& player, const EndBattleRequest& request, EndBattleResponse&) {
  Require(Actions::CanCollectSpoils(request.ID));
  MonsterGroups groups(player);
  // The spoils and the kill are taken from the group's data, so both come before Reset.
  ClaimSpoils(player, request.ID);
  groups.CountKill(*groups.RequireRow(request.ID));
  groups.Reset(request.ID);
  const std::int64_t time = player.ResolveActionTime(request.Time);
  Proto_MapResourceInfo& info = player.Record.MapObjects.MapResources[request.ID];
  // Written after Reset, so that Reset can't undo it. The regeneration is timed from the moment of
  // collection, not from the victory.
  info.Status = ToNumber(Status::Regen);
  info.StartTime = time;
}

void ListBattles(ActingPlayer& player, const QueryBattleStatusDataRequest& request,
                 QueryBattleStatusDataResponse& answer) {
  // The battlefields of all maps share one container. The map is derived from the group's id,
  // which is also the key in the answer.
  for (const auto& [id, field] : player.Record.Battles.BattleFields)
    if (MapIdOf(id) == request.mapIndex) answer.BattleFields[id] = field;
}

void UseDriverSkill(ActingPlayer& player, const UseDriverSkillRequest& request, UseDriverSkillResponse& answer) {
  const std::int64_t now = player.ResolveActionTime(request.StartTime);
  Require(Actions::CanUseDriverSkill(request.UnitId));
  UserDataResponse& user = player.Record.User;
  // The row for the driver's present level decides which skill is used and how many birds it
  // costs.
  const auto row = UnitRows().GetUnitSkillUpgrade(request.UnitId,
                                                  static_cast<std::uint32_t>(Acting().GetSkillLevel(request.UnitId)));
  const auto skill = SkillRows().GetSkill(row->SkillId);
  const Proto_Cart& cart = player.CurrentCart();
  const std::int64_t loaded = player.GetLoaded(cart.CartId, LoadedType::Unit, request.UnitId);
  // The skill is paid with birds of the driver's own kind from the current cart: with 40 loaded
  // and 15 required, 25 remain.
  player.SetLoaded(cart.CartId, LoadedType::Unit, request.UnitId, loaded - row->SkillRequiredUnitCount);
  // Action times are in seconds, but these two fields hold milliseconds. A skill used at second
  // 5000 with a cool time of 60 is ready again at 5060000.
  user.DriverSkill_StartTime = now * 1000;
  user.DriverSkill_RegenTime = (now + static_cast<std::int64_t>(skill->GetCoolTime())) * 1000;
  answer.info.DriverSkill_Id = row->SkillId;
  answer.info.DriverSkill_StartTime = user.DriverSkill_StartTime;
  answer.info.DriverSkill_RegenTime = user.DriverSkill_RegenTime;
}

void EnterDungeon(ActingPlayer& player, const DungeonEnterRequest& request, DungeonEnterResponse& answer) {
  Require(Actions::CanEnterDungeon(request.CartId, request.MapId));
  // Select the cart, but keep its position on the map, because the player returns there from the dungeon.
  player.Record.User.CartId = player.RequireIdleCart(request.CartId).CartId;
  player.Count(ActionTypes::DungeonEnterCount, -1);
  answer.MapId = request.MapId;
}

void WinDungeon(ActingPlayer& player, const EndDungeonBattleRequest& request, EndDungeonBattleResponse& answer) {
  const std::int32_t mapId = MapIdOf(request.Id);
  Require(Actions::CanWinBattle(request.Id));
  // Refuses groups that don't belong to a dungeon, the counterpart of the check in WinBattle. It
  // comes before any change to the record.
  const auto dungeon = RequireDungeonRow(mapId);
  MonsterGroups groups(player);
  groups.CheckBattleFought(request.Id);
  const auto row = groups.RequireRow(request.Id);
  const std::int64_t end = player.ResolveActionTime(request.Time);
  answer.StarCount = groups.StarsFor(request.Id, end);
  // A victory at 5000 with a cool time of 3600 reopens the dungeon at 8600.
  answer.RegenTime = end + dungeon->GetCoolTime();

  auto& dungeons = player.Record.Dungeons.dungeonlist;
  // Removing the old entry first leaves one entry per dungeon, however often it is won.
  std::erase_if(dungeons, [mapId](const Proto_Dungeon& each) { return each.MapId == mapId; });
  Proto_Dungeon& record = dungeons.emplace_back();
  record.MapId = mapId;
  record.Status = 1;
  record.StartTime = end;
  record.RegenTime = answer.RegenTime;

  // Unlike on the map, the rewards are paid right here, since no later request collects them.
  player.IncreaseGoods(Currency::BottleExp, BottleExpFor(*row, answer.StarCount));
  player.RewardAtLocation(DungeonChest(*row, answer.StarCount));
  player.Count(ActionTypes::MonsterKillCount_DungeonId, mapId);
  PostProgress(player, Board::PostType::DungeonClear, mapId);
  groups.CountKill(*row);
  // Comes last, after the row and the stars have been used for the rewards and the kill count.
  groups.Reset(request.Id);
}

void ReopenDungeon(ActingPlayer& player, const DungeonRegenRequest& request, DungeonRegenResponse& answer) {
  player.ResolveActionTime(request.CurrentTime);
  Require(Actions::CanReopenDungeon(request.MapIndex));
  // The price is worked out once, so the amount charged and the amount reported are the same.
  answer.decreased_gem = Actions::PriceToReopenDungeon(request.MapIndex);
  player.Pay(Currency::Gem, answer.decreased_gem);
  // Removes the entry that WinDungeon added, and with it the time until which the dungeon stays
  // closed.
  std::erase_if(player.Record.Dungeons.dungeonlist,
                [&](const Proto_Dungeon& each) { return each.MapId == request.MapIndex; });
  answer.MapIndex = request.MapIndex;
  // Read after the payment, so the client gets the new balance.
  answer.totalgem = player.Record.User.Gem;
}

// Numbers the player's chests for the seed in OpenChest, so that successive chests have different
// contents. Fields hands out a reference to the count, which lets the base class write it as well
// as read it.
struct OpenedChests final : StoredFields<OpenedChests> {
  static constexpr const char* Name = "opened chests";
  std::int32_t Count = 0;
  auto Fields() { return std::tie(Count); }
};

// Draws the chest's contents from the drop table with the item's id. If the attempt fails, the next one has the same
// result, so that players can't retry for better contents.
void OpenChest(ActingPlayer& player, const OpenDungeonDropBoxRequest& request, OpenDungeonDropBoxResponse& answer) {
  Require(Actions::CanOpenChest(request.cartId, request.itemId));
  player.SetLoaded(request.cartId, LoadedType::Item, request.itemId,
                   player.GetLoaded(request.cartId, LoadedType::Item, request.itemId) - 1);
  answer.cartId = request.cartId;
  answer.itemId = request.itemId;
  Random dice(static_cast<std::uint64_t>(player.Session.MemberId));
  // The count is used before it is raised, so the first chest adds 0 and the next one adds 1.
  dice = Random(dice.bits() + static_cast<std::uint64_t>(player.Session.State<OpenedChests>().Count++));
  // The contents are drawn by a temporary player with the same session and record but with the
  // seeded dice. The player's own dice would give other contents at the next attempt.
  answer.rewards = player.Reward(ActingPlayer(player.Session, player.Record, dice).DrawRewards(request.itemId));
  // A reward of 10 of which only 7 could be added counts as too much.
  const auto tooMuch = std::ranges::find_if(
      answer.rewards, [](const Proto_RewardInfo& info) { return info.InventoryAddCount < info.RewardCount; });
  // The iterator points into the list that is about to be replaced, so the reward is copied into
  // the new list.
  if (tooMuch == answer.rewards.end()) return;
  // The error code keeps the chest closed. The client shows the reward for which there is no room.
  answer.rewards = {Proto_RewardInfo(*tooMuch)};
  answer.ResultCode = static_cast<std::int32_t>(NetworkResultCode::INVENTORY_FULL);
}

}  // namespace

void AddBattleHandlers(PlayerHandlers& handlers) {
  // Maps and dungeons have separate requests with the same contents.
  const auto start = [](ActingPlayer& player, const auto& request, auto&) {
    const std::int64_t time = player.ResolveActionTime(request.Time);
    Require(Actions::CanStartBattle(GroupIdOf(request)));
    // Start has to come before StoreMonsters, which silently drops the monsters if it finds no
    // battlefield.
    MonsterGroups(player).Start(GroupIdOf(request), time);
    StoreMonsters(player, request);
  };
  const auto deploy = [](ActingPlayer& player, const auto& request, auto&) {
    // UpdateTime is in milliseconds and is divided to get seconds, while Deploy takes it
    // undivided.
    player.ResolveActionTime(request.UpdateTime / 1000);
    for (const auto& unit : request.Units) {
      // Each unit is checked just before it is deployed, so the check for the second unit already
      // sees the first one on the field.
      Require(Actions::CanDeploy(GroupIdOf(request), unit.UnitId));
      MonsterGroups(player).Deploy(GroupIdOf(request), unit, request.UpdateTime);
    }
  };
  const auto updateMonsters = [](ActingPlayer& player, const auto& request, auto&) { StoreMonsters(player, request); };
  const auto updateUnits = [](ActingPlayer& player, const auto& request, auto&) {
    CheckFighterCount(request.Units);
    // Like the monsters, the units are replaced as a whole, and an update for a finished battle
    // has no effect.
    if (auto* field = player.Record.Battles.BattleFields.Find(GroupIdOf(request))) field->Units = request.Units;
  };
  handlers.On<StartBattleRequest>(start);
  handlers.On<StartDungeonBattleRequest>(start);
  handlers.On<DeployUnitIntoBattleRequest>(deploy);
  handlers.On<DeployUnitIntoDungeonBattleRequest>(deploy);
  handlers.On<UpdateMonsterStatusRequest>(updateMonsters);
  handlers.On<UpdateDungeonMonsterStatusRequest>(updateMonsters);
  handlers.On<UpdateUnitStatusRequest>(updateUnits);
  handlers.On<UpdateDungeonUnitStatusRequest>(updateUnits);
  // Despite the request's name, the battles listed in it are given up; nothing else in the fields
  // is used.
  handlers.On<UpdateBattleFieldRequest>([](ActingPlayer& player, const UpdateBattleFieldRequest& request, auto&) {
    for (const BattleFieldInfo& field : request.fields) GiveUpBattle(player, field.ID);
  });
  handlers.On<RemoveBattleRequest>([](ActingPlayer& player, const RemoveBattleRequest& request, auto&) {
    GiveUpBattle(player, request.battlefield);
  });
  handlers.On<RemoveDungeonRequest>([](ActingPlayer& player, const RemoveDungeonRequest& request, auto&) {
    GiveUpBattle(player, request.battlefield);
  });
  handlers.On<RegisterBattleEndTimeRequest>(WinBattle);
  handlers.On<EndBattleRequest>(End);
  handlers.On<QueryBattleStatusDataRequest>(ListBattles);
  handlers.On<UseDriverSkillRequest>(UseDriverSkill);
  handlers.On<DungeonEnterRequest>(EnterDungeon);
  handlers.On<EndDungeonBattleRequest>(WinDungeon);
  handlers.On<DungeonRegenRequest>(ReopenDungeon);
  handlers.On<OpenDungeonDropBoxRequest>(OpenChest);
}

}  // namespace talvora
