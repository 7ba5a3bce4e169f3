#pragma once

#include <span>

#include "client/protocol/transport/Batch.hpp"

namespace talvora {

class GameData;

// One request of the load at the game's start, and what its answer does to the state.
struct StartUpRow {
  MessagePtr (*MakeRequest)();
  void (*Apply)(GameData& data, const XDR::IMessage& answer);
};

// In the order in which they are sent and answered: later answers read what earlier ones have written.
std::span<const StartUpRow> StartUpRows();

}  // namespace talvora
