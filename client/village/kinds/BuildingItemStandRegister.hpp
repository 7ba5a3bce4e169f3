#pragma once

#include "client/village/kinds/BuildingWithScreen.hpp"

namespace talvora {

// A player's item stand. While the village is shown, the stand's goods are fetched regularly. A friend's stand only
// opens if it has something for sale.
class BuildingItemStandRegister : public BuildingWithScreen {
 public:
  static constexpr std::string_view ScreenName = "UIStand";

  BuildingItemStandRegister() : BuildingWithScreen(ScreenName) {}
  void onDisabled() override;

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  void OnChangeState(Building::State state) override;
  void OnChangeProcessComplete(std::int32_t count) override;
  bool OpenScreen() override;

  std::int64_t userId_ = 0;
  std::string nickname_;

  DESCRIBE()
};

}  // namespace talvora
