/*
 * Connects the game state to the screens, and credits rewards that no screen can show.
 */
#include "client/state/GameState.hpp"

#include "client/scripts/ScriptUi.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"

namespace talvora {

GameState::GameState() : ui_(std::make_shared<GameEventSystem::ScriptUi>()) {}
GameState::~GameState() = default;

bool GameState::IsMyVillage() const { return !Buildings().IsVisiting(); }

// The host returns false if it can't show the flight. The reward is then reserved and committed
// here, or the player would lose it.
void GameState::FlyReward(const Rewards::Reward& reward, Vec3 from) {
  if (!host_->FlyReward(reward, from)) Self().Reserve(reward, IsVillage, true).Commit();
}

void GameState::FlyRewardOnScreen(const Rewards::Reward& reward, std::optional<Vec3> from) {
  if (!host_->FlyRewardOnScreen(reward, from)) Self().Reserve(reward, IsVillage, true).Commit();
}

}  // namespace talvora
