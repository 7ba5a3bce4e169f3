#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace talvora {

class GameServer;
struct HandlerContext;

// Adds prepared players and simulated neighbours to a game server. Must live as long as the server.
class Population {
 public:
  // `folder` contains the sources of the context's world. Without `hasNeighbours`, neighbours are only added if a
  // prepared player needs them, and do nothing by themselves.
  Population(GameServer& server, const HandlerContext& context, const std::filesystem::path& folder,
             bool hasNeighbours);

  // These throw std::invalid_argument for a text with a mistake, without changing anything.
  void PrepareNextPlayer(std::string text);
  void Adjust(std::int64_t memberId, const std::string& text);

 private:
  class Impl;
  std::shared_ptr<Impl> impl_;
};

}  // namespace talvora
