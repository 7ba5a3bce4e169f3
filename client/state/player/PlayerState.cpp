/*
 * Owns the current player and the records of received rewards, which are reset together.
 */
#include "client/state/player/PlayerState.hpp"

#include "client/protocol/messages/community/Notices.hpp"

namespace talvora {

PlayerState::PlayerState() : player_(std::make_unique<Player>()) {}
PlayerState::~PlayerState() = default;

void PlayerState::ResetPlayer() {
  // Destroys the old player, so references obtained from PlayerData become invalid.
  player_ = std::make_unique<Player>();
  rewards_.clear();
}

void PlayerState::SetRewardData(const RewardListResponse& answer) {
  for (const Proto_Reward& record : answer.Rewards) AddRewardData(record);
}

void PlayerState::AddRewardData(const Proto_Reward& record) {
  // Does nothing if the index is already known, so a repeated reward keeps the time of its first
  // receipt.
  rewards_.try_emplace(record.RewardIndex, Reward{record.RewardIndex, record.RewardTime});
}

const PlayerState::Reward* PlayerState::GetRewardData(std::int32_t index) const {
  const auto reward = rewards_.find(index);
  return reward == rewards_.end() ? nullptr : &reward->second;
}

}  // namespace talvora
