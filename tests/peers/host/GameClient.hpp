#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>
#include <utility>

#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "engine/app/App.hpp"
#include "engine/audio/AudioBackend.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/Http.hpp"
#include "engine/visual/DrawBackend.hpp"
#include "peers/host/Peers.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "tests/support/TestFolder.hpp"

namespace talvora {

// Doesn't wait until files are safely on the disk, because tests only kill programs, not the machine.
class QuickFiles : public Files {
 public:
  bool write(const Path& file, std::string_view bytes, FileAccess) override {
    Path fresh = file;
    fresh += ".new";
    return remove(fresh) && append(fresh, bytes) && move(fresh, file);
  }
};

// The part of the game that talks to the servers, without a screen. For tests of request handlers:
//
//   Peers peers;
//   GameClient client(peers, 42);
//   client.LogIn();
//   const AddFriendResponse answer = client.Ask(request);
class GameClient {
 public:
  GameClient(std::string serverUrl, std::int64_t memberNo, std::filesystem::path home, std::string ticketSecret,
             std::unique_ptr<Files> files = std::make_unique<QuickFiles>(), std::shared_ptr<WallClock> clock = nullptr)
      : memberNo_(memberNo), serverUrl_(std::move(serverUrl)), ticketSecret_(std::move(ticketSecret)) {
    AppSettings settings;
    settings.folders = Folders::below(home);
    settings.network = network;
    settings.files = std::move(files);
    settings.clock = std::move(clock);
    app = std::make_unique<App>(std::move(settings));
    Network().ErrorRaised.Add({NoOwner, [this](Error error, int code) { lastError = {error, code}; }});
  }
  // Uses the same clock as the servers.
  GameClient(Peers& peers, std::int64_t memberNo, std::unique_ptr<Files> files = std::make_unique<QuickFiles>())
      : GameClient(peers.GameUrl(), memberNo, NewHome(memberNo), PeerSettings().TicketSecret, std::move(files),
                   peers.Game().Clock()) {}

  static std::filesystem::path NewHome(std::int64_t memberNo) {
    static const TestFolder homes;
    const auto home = homes.path / std::to_string(memberNo);
    std::filesystem::remove_all(home);
    return home;
  }

  NetworkManager& Network() { return NetworkManager::Instance(); }

  // Runs short frames until the condition is met. Throws if that takes too long.
  template <class Condition>
  void StepUntil(Condition condition, float seconds = 0.002f) {
    for (int frame = 0; !condition(); ++frame) {
      if (frame == 60'000) throw std::runtime_error("waited in vain");
      app->step(seconds);
      if (!condition()) app->mainQueue().waitFor(std::chrono::milliseconds(2));
    }
  }

  template <class T>
  T Await(const Future<T>& future) {
    StepUntil([&] { return !future.running(); });
    return future.value();
  }

  // Logs in as at a start of the game, and sends the requests that were left from the last time. Returns the result
  // code.
  int LogIn() {
    NetworkManager& manager = Network();
    manager.Init(serverUrl_, memberNo_);
    while (true) {
      bool settled = false;
      const int left = manager.RequestLazySendingFile({}, [&] { settled = true; });
      StepUntil([&] { return settled; });
      if (left == 0) break;
    }
    LoginRequest request;
    request.MemberNo = memberNo_;
    request.Ticket = IssueTicket(ticketSecret_, memberNo_);
    int result = -1;
    bool settled = false;
    manager.RequestLogin(std::make_unique<LoginRequest>(request),
                         ExpectResponse<LoginResponse>([&](int code, const LoginResponse* answer) {
                           result = code;
                           if (code != 0) return;
                           manager.SetGeneralSessionInfo(answer->SessionID, answer->SessionKey);
                           login = *answer;
                         }),
                         [&] { settled = true; });
    StepUntil([&] { return settled; });
    return result;
  }

  // Sends a request and waits for its answer. If there is none, the result contains the error code.
  template <class Request>
  typename Request::Response Ask(Request request) {
    typename Request::Response result;
    bool settled = false;
    Network().Request(std::move(request),
                      ExpectResponse<typename Request::Response>([&](int code, typename Request::Response* answer) {
                        if (answer)
                          result = *answer;
                        else if constexpr (requires { result.ResultCode; })
                          result.ResultCode = code;
                      }),
                      false, true, [&] { settled = true; });
    StepUntil([&] { return settled; });
    return result;
  }

  std::shared_ptr<SetNetwork> network = std::make_shared<SetNetwork>();
  std::unique_ptr<App> app;
  LoginResponse login;
  std::pair<Error, int> lastError{Error::None, 0};

 private:
  std::int64_t memberNo_;
  std::string serverUrl_, ticketSecret_;
};

}  // namespace talvora
