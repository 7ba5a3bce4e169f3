#pragma once

#include <vector>

#include "client/village/kinds/BuildingWithScreen.hpp"
#include "client/village/objects/Staging.hpp"

namespace talvora {

// Shows a jewel for each gem that friends have sent today. Jewels glow until they are collected. In the player's own
// village, a tap collects the gems or lists the senders. In a friend's village, a tap sends a gem.
class BuildingJewelNest : public BuildingWithScreen {
 public:
  static constexpr std::string_view ScreenName = "UIPopupFriendsReceiveGem";

  BuildingJewelNest() : BuildingWithScreen(ScreenName) {}
  void onDisabled() override;

 private:
  void InitMyVillage() override;
  void InitFriendVillage() override;
  void OnChangeState(Building::State state) override;
  void UpdateJewels(std::int32_t receiveCount, std::int32_t acceptCount);
  void PlayJewelEffect(std::int32_t index, std::string_view effect);

  void OnClickMyVillage(Vec2 position) override;
  bool OpenScreen() override { return OpenGivers(true); }
  static bool OpenGivers(bool isFocus);
  void UpdateReceivedGem();
  Routine Collect();

  void OnClickFriendVillage(Vec2 position) override;
  void OnChangeFriends();
  void OnNewDay();
  void UpdateStateFriend();
  void SetButtonFriendRuby(bool isShown);
  void OnClickSend();
  Routine Send();

  // Each jewel has the children "ParticleIdle", "ParticleTouch" and "ParticleRegen".
  std::vector<Ref<Object>> Jewels;

  Village::FloatingText text_;
  Ref<Object> button_;
  RoutineHandle dealing_;  // running while gems are collected or sent

  DESCRIBE(FIELDS(Jewels))
};

}  // namespace talvora
