#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "peers/handlers/account/WorldVersions.hpp"

namespace talvora {

class ChatServer;
class GameServer;
class PlayerHandlers;
class SampleWorld;

// What the handlers need besides the player's state.
struct HandlerContext {
  std::shared_ptr<const SampleWorld> World;  // null if the server has no game data
  std::shared_ptr<const WorldVersions> Versions = std::make_shared<WorldVersions>();
  std::shared_ptr<PlayerHandlers> Players;  // null without a world
  std::shared_ptr<ChatServer> Chat;
  std::string TicketSecret;
  std::string TestTicket;  // accepted for any member unless empty
  // True if the member has signed in through a social network or a store, not only as a guest.
  std::function<bool(std::int64_t memberNo)> HasLinkedAccount = [](std::int64_t) { return true; };
  std::string BundleUrl;
  std::string BundleChecksum;
  std::uint64_t Seed = 1;
  bool ServesDevelopers = false;
};

// To add a new group of requests, declare its function below and call it in AddHandlers.
void AddHandlers(GameServer& server, const HandlerContext& context);

void AddLoginHandlers(GameServer& server, const HandlerContext& context);
void AddAccountHandlers(GameServer& server);
void AddMasterDataHandlers(GameServer& server, const HandlerContext& context);
void AddChatHandlers(GameServer& server, const HandlerContext& context);
void AddPlayerHandlers(const HandlerContext& context);

}  // namespace talvora
