#pragma once

#include "client/ui/scenes/ITravel.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Loads the village, a map or a dungeon behind the loading screen.
class MapLoader : public Component, public ITravel {
 public:
  std::string CheckMapResource(std::int32_t mapId, bool isDungeon) const override;
  // `mapId` is the destination. Throws if it is neither a map nor a dungeon, before anything is unloaded.
  void LeaveMap(std::int32_t mapId, bool resetProgress) override;
  std::int32_t GetMapId() const override { return mapId_; }
  void MoveToMyVillage();

  const std::string& GetCurrentSceneName() const;
  bool IsCurrentSceneName(std::string_view scene) const { return GetCurrentSceneName() == scene; }
  bool IsVillage() const { return IsCurrentSceneName("MyVillage"); }  // the player's own or a friend's

  void onCreated() override;

 private:
  Routine Load(std::string screens, std::string scene);

  std::int32_t mapId_ = 0;
};

}  // namespace talvora
