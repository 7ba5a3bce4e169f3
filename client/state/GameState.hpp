#pragma once

#include <memory>
#include <optional>

#include "client/state/StateHost.hpp"
#include "client/state/quests/EventReporter.hpp"

namespace talvora {

namespace GameEventSystem {
class ScriptStage;
}

// Where the player is in the game, and who serves his state from above.
class GameState : public Tracked {
 public:
  GameState();
  ~GameState() override;

  // Midnight has passed while he plays. What counts by the day or the week has begun anew.
  Signal<> OnNewDay;

  // Scenes and scripts keep these up to date.
  bool IsVillage = false;      // the village scene is shown: his own or a friend's
  bool IsTutorialEnd = false;  // until then nothing that is finished early costs gems
  bool IsActiveTutorial = true;
  bool IsReviewMode = false;  // the server hides what is still being reviewed
  // Also on the world map.
  bool IsMyVillage() const;

  // Gives the player a reward that flies to him first, if there is a host to show it.
  void FlyReward(const Rewards::Reward& reward, Vec3 from);
  void FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from = {});

  void Connect(std::shared_ptr<StateHost> host) { host_ = std::move(host); }
  StateHost& Host() const { return *host_; }
  void Connect(std::shared_ptr<EventReporter> reporter) { reporter_ = std::move(reporter); }
  EventReporter& Reporter() const { return *reporter_; }
  void Connect(std::shared_ptr<GameEventSystem::ScriptStage> stage) { stage_ = std::move(stage); }
  GameEventSystem::ScriptStage& Stage() const { return *stage_; }

 private:
  std::shared_ptr<StateHost> host_ = std::make_shared<StateHost>();
  std::shared_ptr<EventReporter> reporter_ = std::make_shared<EventReporter>();
  std::shared_ptr<GameEventSystem::ScriptStage> stage_;
};

GameState& Game();

}  // namespace talvora
