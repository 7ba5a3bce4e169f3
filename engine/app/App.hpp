#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>

#include "engine/base/Random.hpp"
#include "engine/platform/DeviceFacts.hpp"
#include "engine/platform/Files.hpp"
#include "engine/platform/MainQueue.hpp"
#include "engine/platform/WallClock.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

class Assets;
class Audio;
class AudioBackend;
class DrawBackend;
class Http;
class Picture;
struct Frame;
class Preferences;
class Secrets;
class Sockets;

// The services that an App uses: files, network, clock and so on. If one is null, the App uses the machine's, except
// for sound and drawing, which are then off.
struct AppSettings {
  AppSettings();
  AppSettings(AppSettings&&) noexcept;
  ~AppSettings();

  Folders folders = Folders::ofUser();
  Path builtInAssets;
  Vec2 screen{1280, 720};   // pixels
  std::uint64_t seed = 1;   // must be random in the real game, because the device id is made from it
  bool usesThreads = true;  // if false, background work runs inside the frame, so that every run is the same

  std::optional<DeviceFacts> device;  // used instead of the real machine's facts, except for its id
  std::unique_ptr<Files> files;
  std::function<std::unique_ptr<Http>(MainQueue::Sender)> http;
  std::unique_ptr<Sockets> sockets;
  std::unique_ptr<AudioBackend> audio;
  std::unique_ptr<DrawBackend> draw;
  std::shared_ptr<WallClock> clock;
  std::shared_ptr<Network> network;
};

// The running game. Its world holds all objects and managers.
class App {
 public:
  explicit App(AppSettings settings);
  ~App();
  App(const App&) = delete;

  static App& current();
  void makeCurrent();  // for programs that run several games

  // Runs one frame. Tests pass a constant, the real game passes the measured time.
  void step(float seconds);

  // Call these when the program goes to the background, comes back or ends. step() does nothing while paused.
  void pause();
  void resume();
  void quit();
  bool isPaused() const { return paused_; }
  bool hasQuit() const { return quit_; }
  Signal<bool> pauseChanged;  // true when the game is paused
  Signal<> quitting;

  void resize(Vec2 screen);  // in pixels
  Vec2 screen() const { return screen_; }
  // Returns a picture of the current frame. Empty if the App doesn't draw.
  Picture takePicture();

  World& world() { return *world_; }
  Files& files() { return *files_; }
  const Folders& folders() const { return folders_; }
  Preferences& preferences() { return *preferences_; }
  Secrets& secrets() { return *secrets_; }
  MainQueue& mainQueue() { return mainQueue_; }
  Http& http() { return *http_; }
  Sockets& sockets() { return *sockets_; }
  Audio& audio();
  Assets& assets() { return *assets_; }
  Random& random() { return random_; }
  const WallClock& clock() const { return *clock_; }
  const Network& network() const { return *network_; }
  const DeviceFacts& device() const { return device_; }
  bool usesThreads() const { return usesThreads_; }

 private:
  void runFixedSteps();
  void draw();
  void paintUi(Frame& frame);

  Folders folders_;
  Vec2 screen_;
  Random random_;
  bool usesThreads_;
  std::shared_ptr<WallClock> clock_;
  std::shared_ptr<Network> network_;
  MainQueue mainQueue_;
  std::unique_ptr<Files> files_;
  std::unique_ptr<Preferences> preferences_;
  std::unique_ptr<Secrets> secrets_;
  DeviceFacts device_;
  std::unique_ptr<Http> http_;
  std::unique_ptr<Sockets> sockets_;
  std::unique_ptr<DrawBackend> draw_;
  std::unique_ptr<Assets> assets_;
  std::unique_ptr<World> world_;
  float fixedTime_ = 0;     // game time that the next fixed steps have to cover
  int failedPictures_ = 0;  // frames in a row that couldn't be drawn
  bool paused_ = false, quit_ = false;
};

}  // namespace talvora
