#pragma once

#include <map>
#include <memory>

#include "client/masterdata/OrderedMap.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "client/state/rules/Gathering.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class MapResourceRow;
struct QueryMapInformationResponse;

// The resources on the maps, and the piggies that gather them.
class ResourceState {
 public:
  // A resource of the current map.
  class MapObjectResource : public Tracked {
   public:
    using Sort = MapResourceSort;
    enum class State : std::int32_t {
      Ready = 0,
      Collect = 1,   // a piggy is working
      Complete = 2,  // the yield can be collected
      Regen = 3,
      Max = 4,
      Min = 0,
    };

    MapObjectResource(std::int32_t mapId, Sort sort, std::int64_t uniqueId, State state);

    // Called when the resource has regrown.
    Action<> onRegen;

    std::int32_t GetMapId() const { return mapId_; }
    Sort GetSort() const { return sort_; }
    std::int64_t GetUniqueId() const { return uniqueId_; }
    State GetState() const { return state_; }
    // The kind of piggy that gathers this resource, and its level when the work started.
    std::int32_t GetWorkingPiggyId() const { return workingPiggyId_; }
    std::int32_t GetWorkingPiggyLevel() const { return workingPiggyLevel_; }

    // Times are in Unix seconds. The remaining time is in seconds.
    std::uint64_t GetStateStartTime() const { return stateStartTime_; }
    std::uint64_t GetStateFinishTime() const { return stateFinishTime_; }
    std::uint64_t GetRemainTime() const;

    // At the finish time, Collect changes to Complete, and Regen to Ready.
    void SetState(State state);
    void SetWorkInfo(State state, std::uint64_t start, std::uint64_t end, std::int32_t piggyLevel);
    // Call when a piggy starts to work.
    void Collect(std::uint64_t start);
    // Call when the yield has been collected. The resource starts to regrow.
    void Complete();

    std::int32_t GetGatherItemId() const;
    std::int32_t GetGatherItemCount() const;
    // What the piggy brings, including the rare find.
    GatherYield GetYield() const;
    // Like GetGatherItemCount, but without the items that stay behind because the current cart is too small for them.
    std::int32_t GetLoadableItemCount() const;
    // Give the yield to the player. It flies from `position`, unless `isAddAtOnce` puts the items into the cart
    // immediately.
    std::int32_t GatherItem(bool isAddAtOnce, Vec3 position) const;
    void GatherExp(bool isToScreen, Vec3 position) const;

    // Sets the rare find. A piggy only gets it if it starts to work at `applyTime` or later.
    void SetRare(std::uint64_t applyTime, RewardType type, std::int32_t id, std::int32_t count);
    void ResetRare();
    bool IsRare() const { return isRare_; }
    std::uint64_t GetRareApplyTime() const { return rareApplyTime_; }
    RewardType GetRareRewardType() const { return rareRewardType_; }
    std::int32_t GetRareRewardId() const { return rareRewardId_; }
    std::int32_t GetRareRewardCount() const { return rareRewardCount_; }
    // Return how many items, piggies or birds the rare find adds to the current yield.
    std::int32_t GetRareGatherItemCount() const { return RareCountOf(LoadedType::Item); }  // 0 for disposable items
    std::int32_t GetRareGatherBabyPiggyCount() const { return RareCountOf(LoadedType::BabyPiggy); }
    std::int32_t GetRareGatherPiggyCount() const { return RareCountOf(LoadedType::Piggy); }
    std::int32_t GetRareGatherUnitCount() const { return RareCountOf(LoadedType::Unit); }
    // Credits the rare find and returns its amount.
    std::int32_t GatherRareItem() const;

   private:
    using LoadedType = CartCargo::LoadedType;

    void OnUpdate();
    bool HasRareBonus() const { return isRare_ && stateStartTime_ >= rareApplyTime_; }
    std::int32_t RareCountOf(LoadedType type) const;

    RowPtr<MapResourceRow> row_;
    std::int32_t mapId_;
    Sort sort_;
    Masked<std::int64_t> uniqueId_;
    Masked<std::int32_t> workingPiggyId_, workingPiggyLevel_;
    bool isRare_ = false;
    Masked<std::uint64_t> rareApplyTime_;
    RewardType rareRewardType_ = RewardType::None;
    Masked<std::int32_t> rareRewardId_, rareRewardCount_;
    Masked<std::uint64_t> stateStartTime_, stateFinishTime_;
    State state_;
  };

  // The state of a resource on any map, not only on the current one.
  class MapResourceInfo {
   public:
    using State = MapObjectResource::State;
    using Sort = MapObjectResource::Sort;

    Masked<std::int64_t> ResourceId;
    State Status = State::Ready;
    Masked<std::int32_t> EndTime;  // Unix seconds

    std::int32_t MapId() const;
    Sort GetSort() const;
    // Advances the state if its time is up. Doesn't call any callbacks.
    void UpdateState(std::uint64_t now);
  };

  class MapResourceInfoManager {
   public:
    using Infos = std::map<std::int64_t, MapResourceInfo>;  // by resource id

    void Init() { infos_.clear(); }
    // Only resources that aren't ready have an entry. For State::Ready, removes it.
    void SetMapResourceInfo(std::int64_t id, MapObjectResource::State state, std::int32_t endTime);
    void RemoveMapResourceInfo(std::int64_t id);
    // Null if not found.
    MapResourceInfo* GetMapResourceInfo(std::int64_t id);
    // Null if no resource of this sort has been added on this map.
    Infos* GetMapResources(std::int32_t mapId, MapObjectResource::Sort sort);

   private:
    std::map<std::pair<std::int32_t, MapObjectResource::Sort>, Infos> infos_;
  };

  // Counts the piggies of each kind that work on each map, and those that have finished. Decreasing a count that was
  // never set has no effect.
  class MapPiggyInfoManager {
   public:
    void Init();

    void SetMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      working_[{mapId, piggyId}] = count;
    }
    std::int32_t GetMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId) const {
      return CountIn(working_, mapId, piggyId);
    }
    std::int32_t GetWorkingPiggyCount(std::int32_t piggyId) const;  // on all maps
    void IncreaseMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      working_[{mapId, piggyId}] += count;
    }
    void DecreaseMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      Decrease(working_, mapId, piggyId, count);
    }

    void SetMapCompletedPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      completed_[{mapId, piggyId}] = count;
    }
    std::int32_t GetMapCompletedPiggyCount(std::int32_t mapId, std::int32_t piggyId) const {
      return CountIn(completed_, mapId, piggyId);
    }
    void IncreaseMapCompletedPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      completed_[{mapId, piggyId}] += count;
    }
    void DecreaseMapCompletedPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      Decrease(completed_, mapId, piggyId, count);
    }

   private:
    using Counts = std::map<std::pair<std::int32_t, std::int32_t>, std::int32_t>;  // by map and piggy
    static std::int32_t CountIn(const Counts& counts, std::int32_t mapId, std::int32_t piggyId);
    static void Decrease(Counts& counts, std::int32_t mapId, std::int32_t piggyId, std::int32_t count);

    Counts working_, completed_;
  };

  MapResourceInfoManager& GetMapResourceInfoManager() { return resourceInfos_; }
  MapPiggyInfoManager& GetMapPiggyInfoManager() { return piggyInfos_; }
  void SetMapInformation(const QueryMapInformationResponse& answer);

  // Adding an id again keeps the existing record. All records are destroyed when the player leaves the map, so keep a
  // Ref.
  MapObjectResource& AddMapObjectResource(std::int32_t mapId, MapObjectResource::Sort sort, std::int64_t uniqueId,
                                          MapObjectResource::State state);
  MapObjectResource* GetMapObjectResource(std::int64_t uniqueId) const;  // null if not found
  // The resources are in the order in which they were added. The whistle recalls piggies in this order while the cart
  // has room.
  using MapObjectResources = OrderedMap<std::int64_t, std::unique_ptr<MapObjectResource>>;
  const MapObjectResources& GetMapObjectResourceDictionary() const { return resources_; }
  void RemoveAllMapObjectResource() { resources_.Clear(); }

 protected:
  void ResetResources();

 private:
  MapResourceInfoManager resourceInfos_;
  MapPiggyInfoManager piggyInfos_;
  MapObjectResources resources_;
};

ResourceState& Resources();

}  // namespace talvora
