#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>

#include "apps/playthrough/player/InputSimulator.hpp"
#include "client/foundation/Error.hpp"
#include "engine/app/App.hpp"

namespace talvora {
class LocalPlatform;
class Peers;
class PolledSockets;
class DeterministicHttp;
}  // namespace talvora

namespace talvora::playthrough {

constexpr float FrameSeconds = 1.0f / 30;

// A simulated phone that runs the game. Behaves the same on every machine, and keeps the game's files between starts.
class Device : public Tracked {
 public:
  struct Settings {
    std::string Name;
    Path Home, Content;
    Vec2 Screen;
    std::uint64_t Seed;
    std::shared_ptr<WallClock> Clock;   // the servers' clock
    std::function<void()> Frame;        // runs a frame of all devices
    std::function<double()> TakeDelay;  // returns and resets the delay of the servers' last answer, in seconds
  };
  explicit Device(Settings settings);
  ~Device() override { Kill(); }

  // Changes to these settings take effect at the next start.
  std::string Language = "en";
  std::string Owner;  // name of the player's social accounts; the device's name if empty
  bool IsDevelopment = false;
  bool HasTeamServer = false;  // lets a developer choose the game server at the start
  Path CloudPrograms;          // folder of the cloud's library, if it isn't beside the program
  bool TellsIntro = false;     // if false, the opening story counts as seen
  bool IsGuided = true;        // if false, the tutorial shows nothing and locks nothing

  // Installs the game's downloads, so that the first start doesn't have to fetch them.
  void InstallDownloads();
  void Start(Peers& peers);
  void Quit();
  // Ends the game without letting it write to the disk or send anything.
  void Kill();
  bool WasStarted() const { return starts_ > 0; }
  bool IsRunning() const { return app_ && !app_->hasQuit(); }
  void Step(Peers& peers);

  // Game and Player throw a ScriptFailure if the game isn't running. They also make it the current game, to which
  // Instance() refers.
  App& Game();
  InputSimulator& Player();
  LocalPlatform& Platform() const { return *platform_; }  // only while the game is running

  void SetScreen(Vec2 pixels);
  // Changes the phone's date and time. No game time passes.
  void MoveClock(std::chrono::milliseconds by);
  void SetOnline(bool isOnline) { network_->up = isOnline; }
  void SetLatency(double seconds) { latency_ = seconds; }

  // Returns and resets the error that has stopped the game, if any.
  std::optional<std::string> TakeStopReason() { return std::exchange(stop_, std::nullopt); }

 private:
  class Clock;
  class Disk;
  void OnError(Error error, std::int32_t code);

  Settings settings_;
  const std::shared_ptr<Clock> clock_;
  const std::shared_ptr<SetNetwork> network_ = std::make_shared<SetNetwork>();
  double latency_ = 0;
  int starts_ = 0;
  std::optional<std::string> stop_;

  std::unique_ptr<App> app_;
  std::optional<InputSimulator> input_;
  Disk* disk_ = nullptr;  // owned by the game, like the three pointers below
  LocalPlatform* platform_ = nullptr;
  PolledSockets* sockets_ = nullptr;
  DeterministicHttp* http_ = nullptr;
};

}  // namespace talvora::playthrough
