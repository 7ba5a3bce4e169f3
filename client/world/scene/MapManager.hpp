#pragma once

#include "client/state/Reply.hpp"
#include "client/ui/scenes/IWorldMap.hpp"
#include "client/world/scene/building/ToolObjectManager.hpp"
#include "client/world/stage/IMapModes.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class FriendCartVisits;
class IStartPopup;

// The root of the template "Map/MapBase", which contains the camera and the map's canvas. If a scene already contains
// it, all objects of the map are part of the scene. Otherwise the map is built from its layout.
class MapBase : public Component {
 public:
  std::int32_t CartId = 0;

  DESCRIBE(FIELDS(CartId))
};

// Manages a world map or a dungeon, from the loading screen until the player leaves. Belongs to the root object "Map"
// of each map scene.
class MapManager : public Component, public IWorldMap, public IMapModes {
 public:
  static MapManager* Instance();  // null outside a map

  // Call this before the scene unloads and when the game stops.
  void Free();
  const std::string& GetVersion() const { return builder_.GetMapInfo().Version; }  // version of the layout

  void SetNormalMode() override;
  void SetBattleMode(IMapGroup& target) override;

  Mode GetMode() const override;
  float GetMapSize() const override;
  void AttachUI(RectTransform& overlay) override;
  bool IsUnderCloud(Vec3 point) const override;
  Vec3 FindPointInFrontOfClouds(Vec3 point) const override;
  std::vector<Bush> GetBushes() const override;
  std::vector<Warp> GetWarps() const override;
  std::vector<MonsterGroup> GetMonsterGroups() const override;
  std::vector<Character> GetCharacters() const override;
  std::optional<Visitor> GetFriendCart() const override;

  void onCreated() override;
  void onDisabled() override;

 private:
  Routine Initialize();
  void SetUpSceneObjects();
  void SetUpSceneGroups();
  Routine BuildScene();
  std::vector<Reply<>> SendArrivalRequests();
  void SpawnCart() const;
  Routine OpenWorldMap(std::vector<Reply<>> answers);
  void ApplyServerState();
  void OpenDungeon();
  void HideTitle();
  void OnCompleteHideTitle();

  void SetDungeonBattleMode(IMapGroup& target);
  Routine WaitForDungeonIntro(Ref<Object> target);

  ToolObjectManager builder_;
  std::vector<Ref<Object>> groupsOfScene_;  // inactive until SetUpSceneGroups()
  Ref<FriendCartVisits> visits_;
  Ref<IStartPopup> popups_;

  DESCRIBE()
};

}  // namespace talvora
