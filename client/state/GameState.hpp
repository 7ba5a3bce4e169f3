#pragma once

#include <memory>
#include <optional>

#include "client/state/StateHost.hpp"
#include "client/state/quests/EventReporter.hpp"

namespace talvora {

namespace GameEventSystem {
class ScriptUi;
}

// Where the player is in the game, and the interfaces to the screens and scenes.
class GameState : public Tracked {
 public:
  GameState();
  ~GameState() override;

  // Raised when a new day begins, so that daily limits are reset.
  Signal<> OnNewDay;

  // Set by scenes and scripts.
  bool IsVillage = false;      // the village scene is shown: the player's own or a friend's
  bool IsTutorialEnd = false;  // until then, finishing early costs no gems
  bool IsActiveTutorial = true;
  bool IsReviewMode = false;  // set by the server: hides events, notices and coupons
  // False while the player visits a friend. True on the world map.
  bool IsMyVillage() const;

  // Shows a reward flying to the player, and credits it when it arrives. If nothing can show it, credits it
  // immediately.
  void FlyReward(const Rewards::Reward& reward, Vec3 from);
  void FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from = {});

  void Connect(std::shared_ptr<StateHost> host) { host_ = std::move(host); }
  StateHost& Host() const { return *host_; }
  void Connect(std::shared_ptr<EventReporter> reporter) { reporter_ = std::move(reporter); }
  EventReporter& Reporter() const { return *reporter_; }
  void Connect(std::shared_ptr<GameEventSystem::ScriptUi> ui) { ui_ = std::move(ui); }
  GameEventSystem::ScriptUi& Ui() const { return *ui_; }

 private:
  std::shared_ptr<StateHost> host_ = std::make_shared<StateHost>();
  std::shared_ptr<EventReporter> reporter_ = std::make_shared<EventReporter>();
  std::shared_ptr<GameEventSystem::ScriptUi> ui_;
};

GameState& Game();

}  // namespace talvora
