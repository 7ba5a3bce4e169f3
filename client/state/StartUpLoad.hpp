#pragma once

#include <span>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

class GameData;

// A request that is sent when the player enters the game, and the function that applies its response.
struct StartUpRow {
  MessagePtr (*MakeRequest)();
  void (*Apply)(GameData& data, const XDR::IMessage& answer);
};

// Returns the start-up requests in the order in which they are sent. Some responses can only be applied after earlier
// ones.
std::span<const StartUpRow> StartUpRows();

}  // namespace talvora
