/*
 * Runs the gathering cycle of map resources and keeps records of resource states and piggy counts
 * for all maps. A MapObjectResource goes from Ready through Collect, Complete and Regen back to
 * Ready. Each SetState copies the state and finish time into the MapResourceInfo for the same id
 * and adds or removes OnUpdate, which ends the timed states. The times must therefore be set
 * before SetState is called. The yield is worked out on request from the table row, the piggy's
 * level, the rare find and the cart.
 */
#include "client/state/map/ResourceState.hpp"

#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/state/GameState.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Growth.hpp"
#include "client/state/village/PiggyState.hpp"

namespace talvora {

using MapObjectResource = ResourceState::MapObjectResource;
using MapResourceInfo = ResourceState::MapResourceInfo;
using MapResourceInfoManager = ResourceState::MapResourceInfoManager;
using MapPiggyInfoManager = ResourceState::MapPiggyInfoManager;

// Null if the piggy or its level row isn't found. Callers then use 100 as the working time value
// and 1 as the item multiplier.
static RowPtr<PiggyTables::PiggyLevelup> GetWorkerLevelRow(std::int32_t piggyId, std::int32_t level) {
  const auto piggy = PiggyRows().GetPiggy(piggyId);
  return piggy ? PiggyRows().GetPiggyLevelup(piggy->LevelUpId, level) : nullptr;
}

// Sets the state directly, without SetState, so a resource created in Collect or Regen has no
// update running until SetState or SetWorkInfo is called.
MapObjectResource::MapObjectResource(std::int32_t mapId, Sort sort, std::int64_t uniqueId, State state)
    : row_(MapRows().GetMapObjectResource(mapId, sort)),
      mapId_(mapId),
      sort_(sort),
      uniqueId_(uniqueId),
      state_(state) {
  const auto piggy = row_ ? PiggyRows().GetPiggyByItemGroupId(row_->GetItemGroupId()) : nullptr;
  if (piggy) workingPiggyId_ = piggy->Id;
}

std::uint64_t MapObjectResource::GetRemainTime() const {
  const std::uint64_t now = Timer::GetUnixTime();
  return stateFinishTime_ > now ? stateFinishTime_ - now : 0;
}

void MapObjectResource::SetState(State state) {
  state_ = state;
  // For Ready this removes the record instead of storing one.
  Resources().GetMapResourceInfoManager().SetMapResourceInfo(
      uniqueId_, state, static_cast<std::int32_t>(std::uint64_t{stateFinishTime_}));
  const auto onUpdate = Action<>::of<&MapObjectResource::OnUpdate>(this);
  if (state == State::Collect || state == State::Regen)
    UpdateEventManager::Instance().AddUpdate(onUpdate);
  else
    UpdateEventManager::Instance().SubstractUpdate(onUpdate);
}

void MapObjectResource::OnUpdate() {
  // The change happens in the finish second itself: with a finish time of 100, it is due at 100,
  // not 101.
  if (Timer::GetUnixTime() < stateFinishTime_) return;
  if (state_ == State::Collect) return SetState(State::Complete);
  if (state_ != State::Regen) return;
  // The state changes before the callback runs, so onRegen already sees a Ready resource whose
  // update has been removed.
  SetState(State::Ready);
  onRegen();
}

void MapObjectResource::SetWorkInfo(State state, std::uint64_t start, std::uint64_t end, std::int32_t piggyLevel) {
  stateStartTime_ = start;
  stateFinishTime_ = end;
  workingPiggyLevel_ = piggyLevel;
  SetState(state);
}

// Fixes the piggy's level for this job, so a later level-up changes neither the finish time nor
// the item count. Level 1 is used if the piggy isn't found.
void MapObjectResource::Collect(std::uint64_t start) {
  const auto piggy = Piggies().GetPiggy(workingPiggyId_);
  workingPiggyLevel_ = piggy ? piggy->GetLevel() : 1;

  const auto level = GetWorkerLevelRow(workingPiggyId_, workingPiggyLevel_);
  std::int32_t seconds = 0;
  // Without a table row the base time stays 0.
  if (row_) seconds = Self().Level() <= 1 ? row_->GetGatherSecondsTimeLevel1() : row_->GetGatherSecondsTime();
  const std::int32_t speedUp = Carts().GetCart() ? GatherSpeedUp(Carts().GetCart()->CartMasterId) : 0;
  stateStartTime_ = start;
  stateFinishTime_ = start + GatherSeconds(seconds, level ? level->GetWorkingTimeReduceValue100() : 100, speedUp);
  SetState(State::Collect);
}

// Regrowth counts from this call, not from the end of the work: a yield collected at 1000 with 300
// seconds of regrowth is ready at 1300. The start time is overwritten here, and HasRareBonus
// compares it with the apply time, so read the yield and credit the rare find first.
void MapObjectResource::Complete() {
  stateStartTime_ = Timer::GetUnixTime();
  stateFinishTime_ = stateStartTime_ + (row_ ? row_->GetRegenSecondsTime() : 0);
  Maps().SetAllResourceRegenCompleteTime(static_cast<std::int64_t>(std::uint64_t{stateFinishTime_}));
  SetState(State::Regen);
}

std::int32_t MapObjectResource::GetGatherItemId() const { return row_ ? row_->GetGatherItemId() : 0; }

// A row count of 5 with a multiplier of 2 gives 10. The rare find isn't included.
std::int32_t MapObjectResource::GetGatherItemCount() const {
  const auto level = GetWorkerLevelRow(workingPiggyId_, workingPiggyLevel_);
  return row_ ? row_->GetGatherItemCount() * (level ? level->GetWorkingResultMultiplyValue() : 1) : 0;
}

// The last value has 1 added for the working piggy itself, so it is 1 even without a rare find.
GatherYield MapObjectResource::GetYield() const {
  return {GetGatherItemCount() + GetRareGatherItemCount(), GetRareGatherBabyPiggyCount(), GetRareGatherUnitCount(),
          GetRareGatherPiggyCount() + 1};
}

// The items left behind are counted for the whole yield but taken off the ordinary items only.
// With 10 ordinary and 2 rare items, of which 3 don't fit, the result is 7. Without a cart nothing
// is taken off.
std::int32_t MapObjectResource::GetLoadableItemCount() const {
  const auto* cart = Carts().GetCart();
  const std::int64_t leftBehind = cart ? CountItemsLeftBehind(GetYield(), cart->CartMasterId) : 0;
  return GetGatherItemCount() - static_cast<std::int32_t>(leftBehind);
}

// Covers the ordinary items only; GatherRareItem credits the rare find separately.
std::int32_t MapObjectResource::GatherItem(bool isAddAtOnce, Vec3 position) const {
  const std::int32_t count = GetLoadableItemCount();
  if (!isAddAtOnce)
    Game().FlyReward({RewardType::Item, GetGatherItemId(), count}, position);
  else if (auto cart = Carts().GetCart())
    cart->AddLoadedItems(GetGatherItemId(), count);
  return count;
}

void MapObjectResource::GatherExp(bool isToScreen, Vec3 position) const {
  const Rewards::Reward reward(RewardType::Exp, 0, row_ ? row_->GetGatherExp() : 0);
  if (isToScreen)
    Game().FlyRewardOnScreen(reward, position);
  else
    Game().FlyReward(reward, position);
}

// Only stores the find. Whether the piggy gets it is decided on each read: with an apply time of
// 500, work started at 499 gets nothing and work started at 500 gets it.
void MapObjectResource::SetRare(std::uint64_t applyTime, RewardType type, std::int32_t id, std::int32_t count) {
  isRare_ = true;
  rareApplyTime_ = applyTime;
  rareRewardType_ = type;
  rareRewardId_ = id;
  rareRewardCount_ = std::max(count, 0);
}

// The reward type keeps its old value, which doesn't affect the yield because the rare counts are
// 0 while isRare_ is false.
void MapObjectResource::ResetRare() {
  isRare_ = false;
  rareApplyTime_ = 0;
  rareRewardId_ = 0;
  rareRewardCount_ = 0;
}

// A find has at most one cargo type, so at most one of the four rare counts is above 0. A find
// without a cargo type adds to none of them.
std::int32_t MapObjectResource::RareCountOf(LoadedType type) const {
  return HasRareBonus() && CargoTypeOfRareFind(rareRewardType_, rareRewardId_) == type ? std::int32_t{rareRewardCount_}
                                                                                       : 0;
}

// Doesn't clear the find, so a second call for the same job would credit it again.
std::int32_t MapObjectResource::GatherRareItem() const {
  if (!HasRareBonus()) return 0;
  const Rewards::Reward find(rareRewardType_, rareRewardId_, rareRewardCount_);
  Self().Reserve(find, !CargoTypeOfRareFind(find.RewardType, find.RewardId), true).Commit();
  // For exp, the returned amount includes the PlayerExp buff, although the reservation above was
  // given the plain count.
  if (find.RewardType != RewardType::Exp) return find.RewardCount;
  return static_cast<std::int32_t>(ApplyBuff(find.RewardCount, Self().GetBuffValue01(BuffType::PlayerExp)));
}

std::int32_t MapResourceInfo::MapId() const { return MapIdOf(ResourceId); }

MapResourceInfo::Sort MapResourceInfo::GetSort() const {
  const auto layout = MapRows().GetMapObjectComposition(MapId());
  return layout ? layout->GetResourceSort(ResourceId) : Sort::None;
}

// Moves at most one step per call, and an end time equal to `now` counts as reached. A negative
// end time is treated as 0, so it has always passed. An entry that becomes Ready here stays in its
// manager's map.
void MapResourceInfo::UpdateState(std::uint64_t now) {
  if (static_cast<std::uint64_t>(std::max<std::int32_t>(EndTime, 0)) > now) return;
  if (Status == State::Regen)
    Status = State::Ready;
  else if (Status == State::Collect)
    Status = State::Complete;
}

void MapResourceInfoManager::SetMapResourceInfo(std::int64_t id, MapObjectResource::State state, std::int32_t endTime) {
  if (state == MapObjectResource::State::Ready) return RemoveMapResourceInfo(id);
  const MapResourceInfo info{id, state, endTime};
  // The map and sort are derived from the id, so the lookups below find the same group from the id
  // alone. An existing entry is replaced.
  infos_[{info.MapId(), info.GetSort()}].insert_or_assign(id, info);
}

// A group that becomes empty is kept, so GetMapResources then returns an empty map, not null.
void MapResourceInfoManager::RemoveMapResourceInfo(std::int64_t id) {
  const MapResourceInfo info{id};
  if (Infos* infos = GetMapResources(info.MapId(), info.GetSort())) infos->erase(id);
}

MapResourceInfo* MapResourceInfoManager::GetMapResourceInfo(std::int64_t id) {
  const MapResourceInfo sought{id};
  Infos* infos = GetMapResources(sought.MapId(), sought.GetSort());
  const auto info = infos ? infos->find(id) : Infos::iterator();
  // `infos` must be tested first, because without a group the iterator is default-constructed and
  // can't be compared.
  return infos && info != infos->end() ? &info->second : nullptr;
}

MapResourceInfoManager::Infos* MapResourceInfoManager::GetMapResources(std::int32_t mapId,
                                                                       MapObjectResource::Sort sort) {
  const auto infos = infos_.find({mapId, sort});
  return infos == infos_.end() ? nullptr : &infos->second;
}

void MapPiggyInfoManager::Init() {
  working_.clear();
  completed_.clear();
}

std::int32_t MapPiggyInfoManager::CountIn(const Counts& counts, std::int32_t mapId, std::int32_t piggyId) {
  const auto count = counts.find({mapId, piggyId});
  return count == counts.end() ? 0 : count->second;
}

// The keys are ordered by map first, so one kind of piggy is spread over the whole map and every
// entry must be checked. Counts of 2 on one map and 1 on another give 3.
std::int32_t MapPiggyInfoManager::GetWorkingPiggyCount(std::int32_t piggyId) const {
  std::int32_t total = 0;
  for (const auto& [key, count] : working_)
    if (key.second == piggyId) total += count;
  return total;
}

// Uses find, not the index operator, so that an unknown key doesn't create an entry with a
// negative count.
void MapPiggyInfoManager::Decrease(Counts& counts, std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
  const auto held = counts.find({mapId, piggyId});
  if (held != counts.end()) held->second -= count;
}

void ResourceState::ResetResources() {
  resourceInfos_.Init();
  piggyInfos_.Init();
  resources_.Clear();
}

// Replaces the records and working counts with the answer, and empties the completed counts too.
// Resources already added to the current map aren't changed.
void ResourceState::SetMapInformation(const QueryMapInformationResponse& answer) {
  piggyInfos_.Init();
  // Amounts for the same map and piggy add up, so the old counts must be cleared first: entries of
  // 2 and 3 give 5.
  for (const Proto_WorkPiggy& piggy : answer.Piggies)
    piggyInfos_.IncreaseMapWorkingPiggyCount(piggy.MapIndex, piggy.PiggyID, piggy.Amount);
  resourceInfos_.Init();
  for (const Proto_MapResourceInfoEx& resource : answer.Resources)
    resourceInfos_.SetMapResourceInfo(resource.ID, MapObjectResource::State{resource.Status}, resource.EndTime);
}

MapObjectResource& ResourceState::AddMapObjectResource(std::int32_t mapId, MapObjectResource::Sort sort,
                                                       std::int64_t uniqueId, MapObjectResource::State state) {
  // Indexing creates an empty slot for a new id, which is filled at once. For a known id the other
  // arguments are ignored, including `state`.
  auto& resource = resources_[uniqueId];
  if (!resource) resource = std::make_unique<MapObjectResource>(mapId, sort, uniqueId, state);
  return *resource;
}

MapObjectResource* ResourceState::GetMapObjectResource(std::int64_t uniqueId) const {
  return resources_.Get(uniqueId).get();
}

}  // namespace talvora
