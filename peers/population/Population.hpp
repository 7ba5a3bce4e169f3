#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>

namespace talvora {

class GameServer;
struct HandlerContext;

// Adds simulated neighbours to a game server. Can also set a player's level, goods, buildings and so on. Must live as
// long as the server.
class Population {
 public:
  // `folder` contains the text files that describe players and neighbours. If `hasNeighbours` is false, neighbours are
  // only added if PreparePlayer needs them, for example as friends.
  Population(GameServer& server, const HandlerContext& context, const std::filesystem::path& folder,
             bool hasNeighbours);

  // Change the next new player, or an existing one, as the text describes (see Preparation). If the text has a mistake,
  // throw std::invalid_argument without changing anything.
  void PrepareNextPlayer(std::string text);
  void PreparePlayer(std::int64_t memberId, const std::string& text);

 private:
  class Impl;
  std::shared_ptr<Impl> impl_;
};

}  // namespace talvora
