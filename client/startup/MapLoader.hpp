#pragma once

#include "client/ui/scenes/ITravel.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Switches the game between the village, the maps and the dungeons, behind the loading screen. The scene that it loads
// takes over from there.
class MapLoader : public Component, public ITravel {
 public:
  std::string CheckMapResource(std::int32_t mapId, bool isDungeon) const override;
  // Throws for an id that is neither a map nor a dungeon, before anything is torn down.
  void LeaveMap(std::int32_t mapId, bool resetProgress) override;
  std::int32_t GetMapId() const override { return mapId_; }
  void MoveToMyVillage();

  const std::string& GetCurrentSceneName() const;
  bool IsCurrentSceneName(std::string_view scene) const { return GetCurrentSceneName() == scene; }
  bool IsVillage() const { return IsCurrentSceneName("MyVillage"); }  // his own or a friend's

  void onCreated() override;

 private:
  Routine Load(std::string screens, std::string scene);

  std::int32_t mapId_ = 0;
};

}  // namespace talvora
