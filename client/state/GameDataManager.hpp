#pragma once

#include <cstdint>
#include <functional>

#include "client/foundation/Singleton.hpp"
#include "engine/base/Math.hpp"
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

  // What piggies and resources do on all maps.
  void RequestMapPiggyResourceData();

  // Tells the server where a cart stands. A lazy report goes out with the next ones.
  void RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool isLazyRequest);
  void RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool sendImmediately);
  // The callback hears whether it worked, and the result code.
  void RequestCartAtHome(std::int16_t cartId, bool sendImmediately, std::function<void(bool, std::int32_t)> callback);

 private:
  void RequestGameData();

  std::function<void()> onComplete_;
  std::uint32_t run_ = 0;  // answers of an earlier entry are of no use to a later one
  std::int32_t total_ = 0, received_ = 0;
  bool ready_ = false;
};

}  // namespace talvora
