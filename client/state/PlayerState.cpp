/*
 * Owns the player object. A reset replaces it and also drops stored rewards.
 */
#include "client/state/PlayerState.hpp"

namespace talvora {

PlayerState::PlayerState() : player_(std::make_unique<Player>()) {}
PlayerState::~PlayerState() = default;

void PlayerState::ResetPlayer() {
  player_ = std::make_unique<Player>();
  rewards_.clear();
}

}  // namespace talvora
