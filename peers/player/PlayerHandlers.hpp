#pragma once

#include "engine/scene/SideWorld.hpp"
#include "peers/player/ActingPlayer.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {

class SampleWorld;

// Adds the handlers of player actions:
//
//   handlers.On<BuildingRemoveRequest>([](ActingPlayer& player, const auto& request, auto& answer) { ... });
//
// While a handler runs, MasterData contains the server's tables, and Acting() is this player.
class PlayerHandlers {
 public:
  PlayerHandlers(GameServer& server, std::shared_ptr<const SampleWorld> content, std::uint64_t seed);

  template <class Request>
  void On(std::function<void(ActingPlayer&, const Request&, typename Request::Response&)> act) const {
    server_.Handle<Request>([tables = tables_, act = std::move(act)](Session& session, const Request& request,
                                                                     typename Request::Response& answer) {
      tables->RunAs(session, [&](ActingPlayer& player) { act(player, request, answer); });
    });
  }

  // Adds a function that is called before each request, for changes that happen over time.
  void AddRequestHook(std::function<void(ActingPlayer&)> act) const { tables_->RequestHooks.push_back(std::move(act)); }

  // The next three functions run `act` without a request. If it throws, its changes are undone.
  void RunAs(std::int64_t memberId, const std::function<void(ActingPlayer&)>& act) const;
  void RunAsCharacter(std::int64_t id, const std::function<void(ActingPlayer&)>& act) const;
  void RunWithTables(const std::function<void(Session&)>& act) const;

 private:
  class Tables {
   public:
    Tables(std::shared_ptr<const SampleWorld> content, std::uint64_t seed)
        : content_(std::move(content)), dice_(seed) {}
    void RunAs(Session& session, const std::function<void(ActingPlayer&)>& act);
    void RunAs(Session& session, PlayerRecord& record, const std::function<void(ActingPlayer&)>& act);
    void Run(const std::function<void()>& act);
    std::vector<std::function<void(ActingPlayer&)>> RequestHooks;

   private:
    std::shared_ptr<const SampleWorld> content_;
    SideWorld world_;
    Random dice_;
    bool isLoaded_ = false;
  };

  GameServer& server_;
  std::shared_ptr<Tables> tables_;
};

}  // namespace talvora
