#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>

#include "apps/playthrough/player/Hands.hpp"
#include "client/foundation/Error.hpp"
#include "engine/app/App.hpp"

namespace talvora {
class LocalPlatform;
class Peers;
class PolledSockets;
class SteadyHttp;
}  // namespace talvora

namespace talvora::playthrough {

constexpr float FrameSeconds = 1.0f / 30;  // seconds

// A player's phone: it keeps the game's files from one start to the next, and is the same on every machine.
class Device : public Tracked {
 public:
  struct Settings {
    std::string Name;
    Path Home, Content;
    Vec2 Screen;
    std::uint64_t Seed;
    std::shared_ptr<WallClock> Clock;   // of the servers
    std::function<void()> Frame;        // of all devices
    std::function<double()> TakeDelay;  // how many seconds the servers hold back the answer that they just gave
  };
  explicit Device(Settings settings);
  ~Device() override { Kill(); }

  // These count from the next start on.
  std::string Language = "en";
  std::string Owner;  // who is signed in at the identity providers; its own name if empty
  bool IsDevelopment = false;
  bool HasTeamServer = false;  // so that a developer chooses his game server at the start
  Path CloudPrograms;          // where the cloud's library lies, for a program that isn't beside it
  bool TellsIntro = false;     // else the phone is one on which the opening story was told
  bool IsGuided = true;        // else the tutorial runs unseen, and locks nothing

  // The game's downloads are there before its first start.
  void BringDownloads();
  void Start(Peers& peers);
  void Quit();
  // Nothing that the game does on its way out reaches the disk or a server.
  void Kill();
  bool WasStarted() const { return starts_ > 0; }
  bool IsRunning() const { return app_ && !app_->hasQuit(); }
  void Step(Peers& peers);

  // These throw a ScriptFailure after Quit or Kill. They make this game the one that Instance() means.
  App& Game();
  Hands& Player();
  LocalPlatform& Platform() const { return *platform_; }  // of the game that runs

  void SetScreen(Vec2 pixels);
  // As somebody does by hand, or the network: the time of day alone, from what it shows now.
  void MoveClock(std::chrono::milliseconds by);
  void SetOnline(bool isOnline) { network_->up = isOnline; }
  void SetLatency(double seconds) { latency_ = seconds; }

  // Why the transport has stopped the game, once.
  std::optional<std::string> TakeStop() { return std::exchange(stop_, std::nullopt); }

 private:
  class Clock;
  class Disk;
  void OnError(Error error, std::int32_t code);

  Settings settings_;
  const std::shared_ptr<Clock> clock_;
  const std::shared_ptr<SetNetwork> network_ = std::make_shared<SetNetwork>();
  double latency_ = 0;  // seconds
  int starts_ = 0;
  std::optional<std::string> stop_;

  std::unique_ptr<App> app_;
  std::optional<Hands> hands_;
  Disk* disk_ = nullptr;  // these four belong to the game
  LocalPlatform* platform_ = nullptr;
  PolledSockets* sockets_ = nullptr;
  SteadyHttp* http_ = nullptr;
};

}  // namespace talvora::playthrough
