#pragma once

#include <map>
#include <memory>

#include "client/masterdata/OrderedMap.hpp"
#include "client/masterdata/Record.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/state/rules/CartCargo.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

class MapResourceRow;
struct QueryMapInformationResponse;

// What grows on the maps, and the piggies that gather it.
class ResourceState {
 public:
  // A resource of the current map.
  class MapObjectResource : public Tracked {
   public:
    using Sort = MapResourceSort;
    enum class State : std::int32_t {
      Ready = 0,
      Collect = 1,   // a piggy is at work
      Complete = 2,  // what it gathered waits there
      Regen = 3,
      Max = 4,
      Min = 0,
    };

    MapObjectResource(std::int32_t mapId, Sort sort, std::int64_t uniqueId, State state);

    // When it has grown back.
    Action<> onRegen;

    std::int32_t GetMapId() const { return mapId_; }
    Sort GetSort() const { return sort_; }
    std::int64_t GetUniqueId() const { return uniqueId_; }
    State GetState() const { return state_; }
    // Of the kind of piggy that works here, and the level that it had when it began.
    std::int32_t GetWorkingPiggyId() const { return workingPiggyId_; }
    std::int32_t GetWorkingPiggyLevel() const { return workingPiggyLevel_; }

    // Unix seconds.
    std::uint64_t GetStateStartTime() const { return stateStartTime_; }
    std::uint64_t GetStateFinishTime() const { return stateFinishTime_; }
    std::uint64_t GetRemainTime() const;

    // By itself it goes on from Collect to Complete, and from Regen to Ready.
    void SetState(State state);
    void SetWorkInfo(State state, std::uint64_t start, std::uint64_t end, std::int32_t piggyLevel);
    // A piggy starts to work.
    void Collect(std::uint64_t start);
    // Its yield was taken.
    void Complete();

    std::int32_t GetGatherItemId() const;
    std::int32_t GetGatherItemCount() const;
    // Both give the yield to the player, if need be by a flight from its place. Returns how much it is.
    std::int32_t GatherItem(bool isAddAtOnce, Vec3 position) const;
    void GatherExp(bool isToScreen, Vec3 position) const;

    // A bonus that the server adds for works that start at `applyTime` or later.
    void SetRare(std::uint64_t applyTime, RewardType type, std::int32_t id, std::int32_t count);
    void ResetRare();
    bool IsRare() const { return isRare_; }
    std::uint64_t GetRareApplyTime() const { return rareApplyTime_; }
    RewardType GetRareRewardType() const { return rareRewardType_; }
    std::int32_t GetRareRewardId() const { return rareRewardId_; }
    std::int32_t GetRareRewardCount() const { return rareRewardCount_; }
    // What the present work brings of one kind, 0 for another.
    std::int32_t GetRareGatherItemCount() const { return RareCountOf(LoadedType::Item); }  // without disposable items
    std::int32_t GetRareGatherBabyPiggyCount() const { return RareCountOf(LoadedType::BabyPiggy); }
    std::int32_t GetRareGatherPiggyCount() const { return RareCountOf(LoadedType::Piggy); }
    std::int32_t GetRareGatherUnitCount() const { return RareCountOf(LoadedType::Unit); }
    // Returns how much the player got.
    std::int32_t GatherRareItem() const;

   private:
    using LoadedType = CartCargo::LoadedType;

    void OnUpdate();
    bool IsRareNow() const { return isRare_ && stateStartTime_ >= rareApplyTime_; }
    std::int32_t RareCountOf(LoadedType type) const;

    Record<MapResourceRow> row_;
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

  // What is known of a resource on any map, while it isn't ready.
  class MapResourceInfo {
   public:
    using State = MapObjectResource::State;
    using Sort = MapObjectResource::Sort;

    Masked<std::int64_t> ResourceId;
    State Status = State::Ready;
    Masked<std::int32_t> EndTime;  // Unix seconds

    std::int32_t MapId() const;
    Sort GetSort() const;
    // Moves on a state that has ended, without telling anyone.
    void UpdateState(std::uint64_t now);
  };

  class MapResourceInfoManager {
   public:
    using Infos = std::map<std::int64_t, MapResourceInfo>;  // by resource id

    void Init() { infos_.clear(); }
    // A resource that is ready is forgotten.
    void SetMapResourceInfo(std::int64_t id, MapObjectResource::State state, std::int32_t endTime);
    void RemoveMapResourceInfo(std::int64_t id);
    // Null for none.
    MapResourceInfo* GetMapResourceInfo(std::int64_t id);
    // Null if there never was one.
    Infos* GetMapResources(std::int32_t mapId, MapObjectResource::Sort sort);

   private:
    std::map<std::pair<std::int32_t, MapObjectResource::Sort>, Infos> infos_;
  };

  // How many piggies of each kind work on each map, and how many have finished there. A count that was never set or
  // increased doesn't decrease.
  class MapPiggyInfoManager {
   public:
    void Init();

    void SetMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId, std::int32_t count) {
      working_[{mapId, piggyId}] = count;
    }
    std::int32_t GetMapWorkingPiggyCount(std::int32_t mapId, std::int32_t piggyId) const {
      return CountIn(working_, mapId, piggyId);
    }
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

  // The first record of an id stays. Keep a Ref: all end when the player leaves the map.
  MapObjectResource& AddMapObjectResource(std::int32_t mapId, MapObjectResource::Sort sort, std::int64_t uniqueId,
                                          MapObjectResource::State state);
  MapObjectResource* GetMapObjectResource(std::int64_t uniqueId) const;  // null for none
  // In the order in which they were added: the whistle calls the first ones back while the cart has room.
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
