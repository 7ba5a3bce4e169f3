#pragma once

#include <memory>

#include "client/foundation/Singleton.hpp"
#include "client/state/StateHost.hpp"

namespace talvora {

// The player's game state as the server last reported it, with the changes that the client has made since. Each domain
// is a class of its own that GameData is made of, so that its records read as GameData::Cart, GameData::Building and
// so on. Screens and scenes read it, call its operations and listen to its signals; it never calls them but through
// StateHost.
class GameData : public Singleton<GameData> {
 public:
  GameData();
  ~GameData();

  // At each entry into the game: everything as for a player of whom nothing is known yet.
  void Init();

  void Connect(std::shared_ptr<StateHost> host) { host_ = std::move(host); }
  StateHost& Host() const { return *host_; }

 private:
  std::shared_ptr<StateHost> host_ = std::make_shared<StateHost>();
};

}  // namespace talvora
