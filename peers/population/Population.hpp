#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace talvora {

class GameServer;
struct HandlerContext;

// Everybody who isn't simply a new player: the prepared players and the neighbours. It lives as long as the server.
class Population {
 public:
  // `folder` has the sources of the context's world. Without `hasNeighbours` they come only when a prepared player
  // names one, and then do nothing.
  Population(GameServer& server, const HandlerContext& context, const std::filesystem::path& folder,
             bool hasNeighbours);

  // Both throw std::invalid_argument for a text that can't be followed, and then have changed nothing.
  void PrepareNextPlayer(std::string text);
  void Adjust(std::int64_t memberId, const std::string& text);

 private:
  class Impl;
  std::shared_ptr<Impl> impl_;
};

}  // namespace talvora
