/*
 * Takes a monster group through a battle and keeps the player's state and the server in step. A
 * group goes from Idle to Battle, and then to BattleComplete if the player wins or back to Idle if
 * the battle is given up. World maps and dungeons use different requests, chosen by the map id
 * within the group's unique id. A dungeon yields its spoils with the victory, while a world map
 * needs a second request, which puts the group into Regen. Spoils are handed over as a token and
 * credited only when it is committed.
 */
#include "client/actions/map/Battles.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/carts/Garage.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/masterdata/tables/SkillTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/state/map/DungeonState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/village/UnitState.hpp"
#include "engine/scene/World.hpp"

namespace talvora::Actions {
namespace {

using GroupState = MonsterGroup::State;

bool IsInDungeon(const MonsterGroup& group) {
  return DungeonRows().GetDungeon(MapIdOf(group.GetUniqueId())) != nullptr;
}

// The field for the group's id is called ID in requests for world maps, and Id in those for dungeons.
template <class Request>
Request MakeRequestForGroup(const MonsterGroup& group) {
  Request request;
  // Chosen at compile time, so the branch that names a missing field is never compiled.
  if constexpr (requires { request.ID; })
    request.ID = group.GetUniqueId();
  else
    request.Id = group.GetUniqueId();
  return request;
}

// Creates the request for a world map or for a dungeon, calls `fill` with it, and reports it.
template <class OnMap, class InDungeon, class Fill>
void ReportForGroup(const MonsterGroup& group, Fill fill) {
  // Compiled for both request types, so `fill` may use only fields that both have, or must test
  // for a field as StartBattle does. It runs exactly once per report, which is why callers can
  // move their lists into the request.
  const auto report = [&](auto request) {
    fill(request);
    Report(request);
  };
  if (IsInDungeon(group))
    report(MakeRequestForGroup<InDungeon>(group));
  else
    report(MakeRequestForGroup<OnMap>(group));
}

// Converts before dividing to keep the fraction: 1500 milliseconds become 1.5 seconds, not 1.
double PreciseNow() { return static_cast<double>(Timer::GetUnixMillisecondsTime()) / 1000; }

// A bird without a record is treated as having skill level 1.
RowPtr<UnitTables::UnitDriverSkillUpgrade> DriverSkillOf(std::int32_t unitId) {
  const auto* kind = Units().GetUnit(unitId);
  return UnitRows().GetUnitSkillUpgrade(unitId, kind ? kind->GetDriverSkillLevel() : 1);
}

// Counts the victory, and returns the token for the spoils. The token has its own copy of the group, because the player
// may leave the map before the token is committed. After a restart of the game, the token credits nothing, because the
// reloaded data already includes the spoils.
Reservation ClaimSpoils(const MonsterGroup& group) {
  Count(ActionTypes::MonsterGroupKillCount_All);
  Count(ActionTypes::MonsterGroupKillCount_GroupId, group.GetId());
  Count(ActionTypes::MonsterGroupKillCount_GroupType,
        static_cast<std::int32_t>(group.MasterDataMonsterGroup()->GetSort()));
  // The callback ignores the amount it is given and credits the whole reward of the copied group.
  return {group.GetBattleRewardCount(), [won = group, player = Ref(Self())](std::int64_t) {
            if (player && !World::current().isBeingDestroyed()) won.ReceiveBattleReward();
          }};
}

// Asks the server for the result of a won battle, and passes the response to `apply`. If `apply` returns nothing, the
// reply fails.
template <class Request, class Apply>
Reply<Reservation> AskForBattleResult(Request request, BattleProof proof, Apply apply) {
  request.monsters = std::move(proof.Monsters);
  request.units = std::move(proof.Units);
  return Ask(std::move(request), {.IsOnErrorRestart = true}, apply)
      .map([](const Outcome<std::optional<Reservation>>& answer) -> Outcome<Reservation> {
        // A failed request keeps its own code. An answer that `apply` rejected becomes a
        // ResponseError, so callers see one kind of failure for both.
        if (!answer) return {answer.Code};
        if (!answer.Value) return {static_cast<std::int32_t>(Error::ResponseError)};
        return {answer.Code, *answer.Value};
      });
}

}  // namespace

Reply<> EnterDungeon(const Cart& cart, std::int32_t dungeonId) {
  if (const Verdict verdict = CanEnterDungeon(cart, dungeonId); !verdict) return LogAndRefuse(verdict);
  DungeonEnterRequest request;
  request.MapId = dungeonId;
  request.CartId = cart.Id;
  return Ask(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
             [cartId = request.CartId](const DungeonEnterResponse&) {
               // The cart becomes current only after the server has answered. Deploy and
               // UseDriverSkill take their birds from the current cart.
               Carts().SetCart(cartId);
               Count(ActionTypes::DungeonEnterCount);
             });
}

// Checks the state of the group object itself in addition to the shared rules, which get only its
// id.
Verdict CanStartBattle(const MonsterGroup& group) {
  return AllOf({Check(group.GetState() == GroupState::Idle, Reason::WrongState), CanStartBattle(group.GetUniqueId())});
}

Verdict StartBattle(MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters) {
  if (const Verdict verdict = CanStartBattle(group); !verdict) return LogIfRefused(verdict);
  // Leaving Idle right away makes a second call fail the check above, without waiting for the
  // server.
  group.SetState(GroupState::Battle);
  ReportForGroup<StartBattleRequest, StartDungeonBattleRequest>(group, [&](auto& request) {
    request.Time = Timer::Now();
    request.Monsters = std::move(monsters);
    // Sets the level only in a request type that has this field.
    if constexpr (requires { request.Level; }) request.Level = static_cast<std::int32_t>(group.GetLevel());
  });
  return {};
}

BattlefieldState::MapObjectUnit* Deploy(MonsterGroup& group, std::int32_t unitId, Vec3 position, Vec3 rotation) {
  if (!LogIfRefused(CanDeploy(group, unitId))) return nullptr;
  Cart& cart = *Carts().GetCart();
  // The bird leaves the cart before its record is created, so it is never in both places. The
  // battlefield owns the record, and the returned pointer must not be used after the group's birds
  // have been removed, as GiveUpBattle and CollectSpoils do.
  cart.RemoveLoadedUnits(unitId, 1);
  auto& bird =
      Battlefield().AddMapObjectUnit(group.GetUniqueId(), {unitId, group.GetNextUnitIndex(), cart.CartMasterId});
  // Position and rotation must be set before the report, because SnapshotOf copies them.
  bird.Position = position;
  bird.Rotation = rotation;
  ReportForGroup<DeployUnitIntoBattleRequest, DeployUnitIntoDungeonBattleRequest>(group, [&](auto& request) {
    request.UpdateTime = static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
    request.Units = {SnapshotOf(bird)};
  });
  StartCoolTime(unitId);
  return &bird;
}

void StartCoolTime(std::int32_t unitId) {
  auto& birds = Units();
  const auto* kind = birds.GetUnit(unitId);
  // Stores the moment at which the cool time ends, with fractions: at 100.25 seconds, a cool time
  // of 8 ends at 108.25. A kind without a record uses level 1, and without a row no cool time
  // starts.
  if (const auto row = UnitRows().GetUnitUpgrade(unitId, kind ? kind->GetLevel() : 1))
    birds.SetUnitCoolTime(unitId, PreciseNow() + row->GetCooltime());
}

Verdict UseDriverSkill(std::int32_t unitId) {
  if (const Verdict verdict = CanUseDriverSkill(unitId); !verdict) return LogIfRefused(verdict);
  const auto row = DriverSkillOf(unitId);
  UseDriverSkillRequest request;
  request.UnitId = unitId;
  request.SkillId = row->SkillId;
  request.StartTime = Timer::Now();
  // The skill is paid for with birds of this kind from the current cart, in the number that the
  // skill's row demands.
  Carts().GetCart()->RemoveLoadedUnits(unitId, row->SkillRequiredUnitCount);
  // One end time applies to the player's driver skill, not one for each bird. The cast drops
  // fractions, so a start at 1000 and a cool time of 7.9 give 1007.
  Self().DriverUnitSkillCooltime =
      request.StartTime + static_cast<std::int64_t>(SkillRows().GetSkill(row->SkillId)->GetCoolTime());
  Report(request);
  return {};
}

void ReportMonsters(const MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters, std::int32_t hpLost) {
  ReportForGroup<UpdateMonsterStatusRequest, UpdateDungeonMonsterStatusRequest>(group, [&](auto& request) {
    request.Monsters = std::move(monsters);
    request.DamageDone = hpLost;
  });
}

void ReportBirds(const MonsterGroup& group, std::vector<Proto_DeployedUnit> birds, std::int32_t hpLost) {
  ReportForGroup<UpdateUnitStatusRequest, UpdateDungeonUnitStatusRequest>(group, [&](auto& request) {
    request.Units = std::move(birds);
    request.DamageReceived = hpLost;
  });
}

// Copies the values, so the bird can move or lose hit points afterwards without changing a report
// that is already built.
Proto_DeployedUnit SnapshotOf(const BattlefieldState::MapObjectUnit& bird) {
  Proto_DeployedUnit snapshot;
  snapshot.Index = bird.Index;
  snapshot.UnitId = bird.Id;
  snapshot.Level = bird.Level;
  snapshot.HP = bird.Hp;
  snapshot.CartId = static_cast<std::int16_t>(bird.CartId);
  SetTransform(snapshot, bird.Position, bird.Rotation);
  return snapshot;
}

// Doesn't report battles in dungeons, because they start anew on the next visit.
void GiveUpBattle(MonsterGroup& group) {
  group.SetState(GroupState::Idle);
  // The next battle with this group numbers its birds from the beginning again, which is possible
  // because the old records are removed below.
  group.InitNextUnitIndex();
  Battlefield().RemoveMapObjectUnits(group.GetUniqueId());
  if (IsInDungeon(group)) return;
  UpdateBattleFieldRequest request;
  BattleFieldInfo& field = request.fields.emplace_back();
  field.ID = group.GetUniqueId();
  field.Time = static_cast<std::int32_t>(Timer::Now());
  Report(request);
}

Reply<Reservation> WinBattle(MonsterGroup& group, BattleProof proof) {
  using Spoils = std::optional<Reservation>;
  if (const Verdict verdict = CanWinBattle(group); !verdict) return LogAndRefuse<Reservation>(verdict);
  // The state changes before the server has answered. If the reply then fails, nothing here sets
  // it back.
  group.SetState(GroupState::BattleComplete);
  group.SetBattleFinishTime(Timer::GetUnixTime());
  group.SetBattleResultRank(0);
  if (!IsInDungeon(group)) {
    auto request = MakeRequestForGroup<RegisterBattleEndTimeRequest>(group);
    request.EndTime = Timer::Now();
    return AskForBattleResult(
        request, std::move(proof), [group = Ref(group)](const RegisterBattleEndTimeResponse& won) {
          // If the player has left the map, the group is gone, but the victory still succeeds. The
          // token is empty in either case, because CollectSpoils fetches the spoils. Only a result
          // that an existing group rejects makes the reply fail.
          return !group || group->SetBattleResult(won.StarCount, won.RandomRate, won.RandomGold) ? Spoils(std::in_place)
                                                                                                 : Spoils();
        });
  }
  // In a dungeon the battle is over at this point, so the birds' records go now. On a world map
  // they stay until CollectSpoils.
  Battlefield().RemoveMapObjectUnits(group.GetUniqueId());
  auto request = MakeRequestForGroup<EndDungeonBattleRequest>(group);
  request.Time = Timer::Now();
  return AskForBattleResult(request, std::move(proof),
                            [group = Ref(group)](const EndDungeonBattleResponse& won) -> Spoils {
                              // Unlike on a world map, a missing group makes the reply fail,
                              // because the spoils are taken from it.
                              if (!group || !group->SetDungeonBattleResult(won.StarCount)) return {};
                              const std::int32_t dungeonId = MapIdOf(group->GetUniqueId());
                              Dungeons().GetDungeon(dungeonId)->Clear(static_cast<std::uint64_t>(won.RegenTime));
                              Count(ActionTypes::MonsterKillCount_DungeonId, dungeonId);
                              // Must come after SetDungeonBattleResult, because the token copies
                              // the group and its result as they are at this moment.
                              return ClaimSpoils(*group);
                            });
}

Reply<Reservation> CollectSpoils(MonsterGroup& group) {
  if (const Verdict verdict = CanCollectSpoils(group); !verdict) return LogAndRefuse<Reservation>(verdict);
  // Set before the request is built, so the copy that the callback holds is already in Regen.
  group.SetState(GroupState::Regen);
  Battlefield().RemoveMapObjectUnits(group.GetUniqueId());
  auto request = MakeRequestForGroup<EndBattleRequest>(group);
  request.Time = Timer::Now();
  // Captures a copy, because the player may have left the map when the response arrives.
  return Ask(request, {.IsOnErrorRestart = true}, [won = group](const EndBattleResponse&) { return ClaimSpoils(won); });
}

}  // namespace talvora::Actions
