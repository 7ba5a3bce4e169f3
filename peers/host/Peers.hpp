#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/protocol/transport/ProtocolSettings.hpp"
#include "peers/chat/ChatServer.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {

struct PeerSettings {
  std::uint16_t Port = 0, ChatPort = 0;         // 0 for any free port
  std::string Store;                            // SQLite file; empty for memory only
  std::string World;                            // folder of the sample world's sources; empty for none
  std::string Content;                          // folder of the packed content; empty for none
  std::string TicketSecret = "local platform";  // shared with the platform, which issues the login tickets
  std::string TestTicket;                       // accepted for any member, for development builds; empty for none
  std::uint64_t Seed = 1;                       // random seed for drops and games of chance
  bool ServesDevelopers = false;                // lets the debug panels request goods, carts and scripts
  bool HasNeighbours = false;                   // adds simulated players, who react to the real ones
  ProtocolSettings Protocol;
  std::shared_ptr<WallClock> Clock;
  std::function<void(std::chrono::milliseconds)> HoldBack;  // called before a delayed answer, instead of waiting
};

// Local stand-ins for all servers that the game connects to: the game server, the bundle server and the chat server.
// They run until this object is destroyed.
//
//   Peers peers;
//   peers.Game().Handle<AddFriendRequest>(...);
//   network.Init(peers.GameUrl(), 42);
class Peers {
 public:
  explicit Peers(const PeerSettings& settings = {});
  ~Peers();

  GameServer& Game();
  ChatServer& Chat();

  // Sets up the next new player as described in `text`, for example "like settled\ngold 50". Each call sets up one more
  // player. content/world/players/README.md lists the possible lines. Throws std::invalid_argument with the line that
  // can't be parsed or that the game's rules refuse.
  void PrepareNextPlayer(std::string text);
  // Changes an existing player. `text` has the same format as in PrepareNextPlayer. The client sees the change after a
  // restart. If the game runs in the same process, start it before calling this. The game's start calls
  // Masks::randomise, which would corrupt tables that are already loaded.
  void PreparePlayer(std::int64_t memberId, const std::string& text);

  // Publishes two notices, which players see when they start the game, and pictures for the loading screen.
  void PostNotices();

  // Returns the last thousand records that were posted to the log service, the oldest first.
  std::vector<std::string> GetLogRecords() const;

  std::string GameUrl() const;     // pass it to NetworkManager::Init
  std::string BundleUrl() const;   // folder of AssetBundles.json
  std::string ControlUrl() const;  // open it in a browser to see the commands
  std::string Addresses() const;   // all addresses, in the format of GameSettings::Read

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
