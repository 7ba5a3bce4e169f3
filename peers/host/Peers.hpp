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
  std::uint16_t Port = 0, ChatPort = 0;         // 0 for any free one
  std::string Store;                            // SQLite file; empty for memory only
  std::string World;                            // folder of the sample world's sources; empty for none
  std::string Content;                          // what the packer made; empty for none
  std::string TicketSecret = "local platform";  // shared with whoever issues the login tickets
  std::string TestTicket;                       // signs in any member, for development builds; empty for none
  std::uint64_t Seed = 1;                       // of the dice that decide drops and games of chance
  bool ServesDevelopers = false;                // obeys the debug panels: whoever asks gets goods, carts and scripts
  bool HasNeighbours = false;                   // who live in the world, and take notice of the players
  ProtocolSettings Protocol;
  std::shared_ptr<WallClock> Clock;
  std::function<void(std::chrono::milliseconds)> HoldBack;  // a delayed answer; by waiting if empty
};

// All outside parties that the game talks to, on this machine only: the game server, the bundle server and the chat
// server. They run until this is destroyed.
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

  // The next member who comes for the first time starts as the text says, such as "like settled\ngold 50"; each call is
  // for one more. content/world/players/README.md lists the lines. Throws std::invalid_argument, which quotes the line
  // that can't be followed.
  void PrepareNextPlayer(std::string text);
  // The same for a member, now; his client learns of it at its next start. Not before the game in this process began.
  void Adjust(std::int64_t memberId, const std::string& text);

  // From now on the maker lists two notices, which greet players at the start, and pictures for the loading screen.
  // Until then there are none.
  void PostNotices();

  // The last thousand texts that were posted to the maker's log service, the oldest first.
  std::vector<std::string> LogRecords() const;

  std::string GameUrl() const;     // for NetworkManager::Init
  std::string BundleUrl() const;   // the folder with "AssetBundles.json"
  std::string ControlUrl() const;  // answers with its own description
  std::string Addresses() const;   // all of them, as GameSettings::Read takes them

 private:
  struct Impl;
  std::unique_ptr<Impl> impl_;
};

}  // namespace talvora
