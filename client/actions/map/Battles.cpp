#include "client/actions/map/Battles.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/carts/Garage.hpp"
#include "client/actions/map/Gathering.hpp"
#include "client/protocol/messages/gameplay/Dungeons.hpp"
#include "client/state/rules/Gathering.hpp"

namespace talvora::Actions {
namespace {

using GroupState = MonsterGroup::State;

bool IsInDungeon(const MonsterGroup& group) { return Tables().GetDungeon(MapIdOf(group.GetUniqueId())) != nullptr; }

Verdict NeedsState(const MonsterGroup& group, GroupState state) {
  return AllOf({Needs(group.MasterDataMonsterGroup() != nullptr, Reason::Unknown),
                Needs(group.GetState() == state && Data().GetCart(), Reason::WrongState)});
}

// A world map's requests say ID where a dungeon's say Id.
template <class Request>
Request AboutGroup(const MonsterGroup& group) {
  Request request;
  if constexpr (requires { request.ID; })
    request.ID = group.GetUniqueId();
  else
    request.Id = group.GetUniqueId();
  return request;
}

void TakeSpoils(const MonsterGroup& group) {
  Count(ActionTypes::MonsterGroupKillCount_All);
  Count(ActionTypes::MonsterGroupKillCount_GroupId, group.GetId());
  Count(ActionTypes::MonsterGroupKillCount_GroupType,
        static_cast<std::int32_t>(group.MasterDataMonsterGroup()->GetSort()));
  group.ReceiveBattleReward();
}

// An answer with stars that don't exist has failed.
template <class Request, class Apply>
Reply<> AskForStars(Request request, BattleProof proof, Apply apply) {
  request.monsters = std::move(proof.Monsters);
  request.units = std::move(proof.Units);
  return Ask(std::move(request), {.IsOnErrorRestart = true}, apply).map([](const Outcome<bool>& isTaken) {
    return Outcome<>{isTaken && !*isTaken ? static_cast<std::int32_t>(Error::ResponseError) : isTaken.Code};
  });
}

}  // namespace

Verdict CanEnterDungeon(const Cart& cart, std::int32_t dungeonId) {
  const auto* dungeon = Data().GetDungeonManager().GetDungeon(dungeonId);
  if (!dungeon) return {Reason::Unknown};
  return AllOf({CanEnterMap(dungeonId), Needs(dungeon->GetRemainTime() == 0, Reason::WrongState), NeedsIdle(cart)});
}

Reply<> EnterDungeon(const Cart& cart, std::int32_t dungeonId) {
  if (!CanEnterDungeon(cart, dungeonId)) return NotAllowed();
  DungeonEnterRequest request;
  request.MapId = dungeonId;
  request.CartId = cart.Id;
  return Ask(request, {.IsOnErrorRestart = true}, [cartId = request.CartId](const DungeonEnterResponse&) {
    Data().SetCart(cartId);
    Count(ActionTypes::DungeonEnterCount);
  });
}

Verdict CanStartBattle(const MonsterGroup& group) { return NeedsState(group, GroupState::Idle); }

Verdict StartBattle(MonsterGroup& group, std::vector<Proto_DeployedMonster> monsters) {
  if (const Verdict verdict = CanStartBattle(group); !verdict) return verdict;
  group.SetState(GroupState::Battle);
  const auto report = [&](auto request) {
    request.Time = Timer::Now();
    request.Monsters = std::move(monsters);
    if constexpr (requires { request.Level; }) request.Level = static_cast<std::int32_t>(group.GetLevel());
    Report(request);
  };
  if (IsInDungeon(group))
    report(AboutGroup<StartDungeonBattleRequest>(group));
  else
    report(AboutGroup<StartBattleRequest>(group));
  return {};
}

Verdict CanDeploy(const MonsterGroup& group, std::int32_t unitId) {
  if (const Verdict verdict = NeedsState(group, GroupState::Battle); !verdict) return verdict;
  const double now = static_cast<double>(Timer::GetUnixMillisecondsTime()) / 1000;
  return AllOf({Needs(Data().GetCart()->GetLoadedUnitCount(unitId) > 0, Reason::Bird, unitId, 1),
                Needs(now >= Data().GetUnitManager().GetUnitCoolTime(unitId), Reason::WrongState)});
}

Verdict Deploy(MonsterGroup& group, std::int32_t unitId, Vec3 position, Vec3 rotation) {
  if (const Verdict verdict = CanDeploy(group, unitId); !verdict) return verdict;
  Cart& cart = *Data().GetCart();
  cart.RemoveLoadedUnits(unitId, 1);
  auto& bird = Data().AddMapObjectUnit(group.GetUniqueId(), {unitId, group.GetNextUnitIndex(), cart.CartMasterId});
  bird.Position = position;
  bird.Rotation = rotation;

  const auto milliseconds = static_cast<std::int64_t>(Timer::GetUnixMillisecondsTime());
  if (const auto level = Tables().GetUnitUpgrade(unitId, bird.Level))
    Data().GetUnitManager().SetUnitCoolTime(unitId, static_cast<double>(milliseconds) / 1000 + level->GetCooltime());

  Proto_DeployedUnit record;
  record.Index = bird.Index;
  record.UnitId = unitId;
  record.Level = bird.Level;
  record.HP = bird.Hp;
  record.CartId = cart.CartMasterId;
  record.PosX = position.x, record.PosY = position.y, record.PosZ = position.z;
  record.RotX = rotation.x, record.RotY = rotation.y, record.RotZ = rotation.z;
  const auto report = [&](auto request) {
    request.UpdateTime = milliseconds;
    request.Units = {record};
    Report(request);
  };
  if (IsInDungeon(group))
    report(AboutGroup<DeployUnitIntoDungeonBattleRequest>(group));
  else
    report(AboutGroup<DeployUnitIntoBattleRequest>(group));
  return {};
}

Verdict CanWinBattle(const MonsterGroup& group) { return NeedsState(group, GroupState::Battle); }

Reply<> WinBattle(MonsterGroup& group, BattleProof proof) {
  if (!CanWinBattle(group)) return NotAllowed();
  group.SetState(GroupState::BattleComplete);
  group.SetBattleFinishTime(Timer::GetUnixTime());
  Data().RemoveMapObjectUnits(group.GetUniqueId());
  if (!IsInDungeon(group)) {
    auto request = AboutGroup<RegisterBattleEndTimeRequest>(group);
    request.EndTime = Timer::Now();
    return AskForStars(request, std::move(proof), [group = Ref(group)](const RegisterBattleEndTimeResponse& won) {
      return !group || group->SetBattleResult(won.StarCount, won.RandomRate, won.RandomGold);
    });
  }
  auto request = AboutGroup<EndDungeonBattleRequest>(group);
  request.Time = Timer::Now();
  return AskForStars(request, std::move(proof), [group = Ref(group)](const EndDungeonBattleResponse& won) {
    if (!group->SetDungeonBattleResult(won.StarCount)) return false;
    const std::int32_t dungeonId = MapIdOf(group->GetUniqueId());
    Data().GetDungeonManager().GetDungeon(dungeonId)->Clear(static_cast<std::uint64_t>(won.RegenTime));
    Count(ActionTypes::MonsterKillCount_DungeonId, dungeonId);
    TakeSpoils(*group);
    return true;
  });
}

Verdict CanCollectBattle(const MonsterGroup& group) {
  if (IsInDungeon(group)) return {Reason::Unknown};
  if (const Verdict verdict = NeedsState(group, GroupState::BattleComplete); !verdict) return verdict;
  const RewardType tooMuch = group.CheckBattleRewardReceivePossible();
  if (tooMuch == RewardType::None) return {};
  if (tooMuch == RewardType::Gem || tooMuch == RewardType::Gold) return {Reason::AtLimit};
  using LoadedType = CartCargo::LoadedType;
  return {Reason::CartRoom,
          static_cast<std::int32_t>(tooMuch == RewardType::Item ? LoadedType::Item : LoadedType::BabyPiggy)};
}

Reply<> CollectBattle(MonsterGroup& group) {
  if (!CanCollectBattle(group)) return NotAllowed();
  group.SetState(GroupState::Regen);
  auto request = AboutGroup<EndBattleRequest>(group);
  request.Time = Timer::Now();
  // A copy: the player may have left the map when the answer comes.
  return Ask(request, {.IsOnErrorRestart = true}, [won = group](const EndBattleResponse&) { TakeSpoils(won); });
}

}  // namespace talvora::Actions
