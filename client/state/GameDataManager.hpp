#pragma once

#include <cstdint>
#include <functional>

#include "client/foundation/Singleton.hpp"
#include "engine/scene/Ref.hpp"

namespace talvora {

// Fills GameData from the game server when the player enters the game, and keeps parts of it fresh afterwards.
class GameDataManager : public Singleton<GameDataManager>, public Tracked {
 public:
  // Runs onComplete once all start-up answers are in. A refused answer stops the game through the transport.
  void Init(std::function<void()> onComplete);

  // For the loading screen.
  std::int32_t TotalGameData() const { return total_; }
  std::int32_t ReceivedGameData() const { return received_; }
  bool isReady() const { return ready_; }

 private:
  void RequestGameData();

  std::function<void()> onComplete_;
  std::uint32_t run_ = 0;  // answers of an earlier entry are of no use to a later one
  std::int32_t total_ = 0, received_ = 0;
  bool ready_ = false;
};

}  // namespace talvora
