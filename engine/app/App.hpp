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

// What the machine gives the game. Tests hand in their own; what is left out is the real thing, but for sound and
// drawing, which are then missing.
struct AppSettings {
  AppSettings();
  AppSettings(AppSettings&&) noexcept;
  ~AppSettings();

  Folders folders = Folders::ofUser();
  Path builtInAssets;
  Vec2 screen{1280, 720};   // pixels
  std::uint64_t seed = 1;   // players need a random one: the device id comes from it
  bool usesThreads = true;  // off: work that would run beside the frames is done at once, in the same frame everywhere

  std::optional<DeviceFacts> device;  // without its id
  std::unique_ptr<Files> files;
  std::function<std::unique_ptr<Http>(MainQueue::Sender)> http;
  std::unique_ptr<Sockets> sockets;
  std::unique_ptr<AudioBackend> audio;
  std::unique_ptr<DrawBackend> draw;
  std::shared_ptr<WallClock> clock;
  std::shared_ptr<Network> network;
};

// The running game. Its one world holds all objects and managers; nothing of it outlives the App.
class App {
 public:
  explicit App(AppSettings settings);
  ~App();
  App(const App&) = delete;

  static App& current();
  void makeCurrent();  // where several games take turns in one program

  // One frame. Tests call it with a constant, the window with measured time.
  void step(float seconds);

  // The program leaves the screen, returns to it, or ends; steps stop meanwhile.
  void pause();
  void resume();
  void quit();
  bool isPaused() const { return paused_; }
  bool hasQuit() const { return quit_; }
  Signal<bool> pauseChanged;  // true for a pause
  Signal<> quitting;

  void resize(Vec2 screen);  // in pixels
  Vec2 screen() const { return screen_; }
  // What the last frame looked like; empty without a back end that draws.
  Picture picture();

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
  float fixedTime_ = 0;     // not yet stepped
  int failedPictures_ = 0;  // one after the other
  bool paused_ = false, quit_ = false;
};

}  // namespace talvora
