#pragma once

#include <map>
#include <memory>

#include "engine/base/Masked.hpp"
#include "engine/base/Math.hpp"

namespace talvora {

struct Proto_Maps;

// Where the player is in the world.
class MapState {
 public:
  class MapInfo {
   public:
    // The cart's last position on this map, or the origin if no cart has been there.
    Vec3 GetCartPosition() const { return cartPosition_; }
    void SetCartPosition(Vec3 position) { cartPosition_ = position; }

   private:
    Vec3 cartPosition_{0};
  };

  class MapInfoManager {
   public:
    // The current map can be the home village, a world map or a dungeon.
    void SetCurrentMapId(std::int32_t mapId);
    std::int32_t GetCurrentMapId() const { return currentMapId_; }
    std::int32_t GetPreviousMapId() const { return previousMapId_; }
    bool IsMapMyVillage() const;
    bool IsPreviousMapMyVillage() const;
    bool IsCurrentMapDungeon() const { return isCurrentMapDungeon_; }

    // The id of the cart in use, or 0.
    std::int16_t GetCurrentCartId() const { return currentCartId_; }
    void SetCurrentCartId(std::int16_t cartId) { currentCartId_ = cartId; }

    // For automatic drives to a quest on another map, which the game doesn't have.
    bool IsCartAutoMoveMapChanging() const { return isCartAutoMoveMapChanging_; }
    void SetCartAutoMoveMapChanging(bool isChanging) { isCartAutoMoveMapChanging_ = isChanging; }
    std::int32_t GetCartAutoMoveMapId() const { return cartAutoMoveMapId_; }
    void SetCartAutoMoveMapId(std::int32_t mapId) { cartAutoMoveMapId_ = mapId; }
    std::int32_t GetCartAutoMoveQuestId() const { return cartAutoMoveQuestId_; }
    void SetCartAutoMoveQuest(std::int32_t questId) { cartAutoMoveQuestId_ = questId; }

    // Limit the cart to the tutorial's part of the map, or remove this limit.
    void SetCartMoveOnlyTutorialAreaOn() { isCartMoveOnlyTutorialArea_ = true; }
    void SetCartMoveOnlyTutorialAreaOff() { isCartMoveOnlyTutorialArea_ = false; }
    bool IsCartMoveOnlyTutorialAreaOn() const { return isCartMoveOnlyTutorialArea_; }

    // When all harvested resources will have regrown, in Unix seconds. Setting an earlier time has no effect. The value
    // is stored in the preferences.
    void InitAllResourceRegenCompleteTime();
    void SetAllResourceRegenCompleteTime(std::int64_t time);
    std::int64_t GetAllResourceRegenCompleteTime() const { return allResourceRegenCompleteTime_; }

    // When the state of piggies and resources on all maps was last fetched, in Unix seconds.
    std::uint64_t GetMapPiggyResourceInfoUpdateTime() const { return mapPiggyResourceInfoUpdateTime_; }
    void SetMapPiggyResourceInfoUpdateTime(std::uint64_t time) { mapPiggyResourceInfoUpdateTime_ = time; }
    bool IsMapPiggyResourceInfoOld() const;

    MapInfo& GetMapInfo(std::int32_t mapId) { return maps_[mapId]; }
    void SetCartPositions(const Proto_Maps& positions);

    // Set before a visit to a friend's village, to keep the loading screen for a moment after the player arrives.
    bool IsShowLoadingMoveFriendVillage = false;

   private:
    Masked<std::int32_t> currentMapId_, previousMapId_;
    bool isCurrentMapDungeon_ = false;
    std::int16_t currentCartId_ = 0;
    bool isCartAutoMoveMapChanging_ = false;
    Masked<std::int32_t> cartAutoMoveMapId_, cartAutoMoveQuestId_;
    bool isCartMoveOnlyTutorialArea_ = false;
    std::int64_t allResourceRegenCompleteTime_ = 0;
    Masked<std::uint64_t> mapPiggyResourceInfoUpdateTime_;
    std::map<std::int32_t, MapInfo> maps_;
  };

  MapInfoManager& GetMapInfoManager() const { return *mapInfos_; }

 protected:
  void ResetMaps() { mapInfos_ = std::make_unique<MapInfoManager>(); }

 private:
  std::unique_ptr<MapInfoManager> mapInfos_ = std::make_unique<MapInfoManager>();
};

MapState::MapInfoManager& Maps();

}  // namespace talvora
