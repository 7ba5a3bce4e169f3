/*
 * Builds the services of a game around one World and drives them frame by frame. step() hands the
 * time to the world, lets queued work and input act, runs the fixed steps and updates, and only
 * then lays out the UI and draws, so the picture shows the results of the same frame. The apps of
 * the process share one list whose last entry is the current one. Pausing and quitting only set
 * flags that step() checks at its start.
 */
#include "engine/app/App.hpp"

#include <algorithm>
#include <stdexcept>

#include "engine/anim/Animator.hpp"
#include "engine/app/VisibleMeshes.hpp"
#include "engine/assets/Assets.hpp"
#include "engine/audio/Audio.hpp"
#include "engine/flow/DelayedCalls.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/flow/Tween.hpp"
#include "engine/nav/NavAgent.hpp"
#include "engine/nav/NavObstacle.hpp"
#include "engine/nav/Navigation.hpp"
#include "engine/physics/Body.hpp"
#include "engine/physics/Collider.hpp"
#include "engine/physics/Physics.hpp"
#include "engine/platform/Http.hpp"
#include "engine/platform/Preferences.hpp"
#include "engine/platform/Secrets.hpp"
#include "engine/platform/TcpSocket.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/DrawBackend.hpp"
#include "engine/visual/DrawWorld.hpp"

namespace talvora {
namespace {

// The current app is last. The constructor and makeCurrent() append, so after an app is destroyed
// the one that was current before it takes over again.
std::vector<App*> apps;
// The longest time that the fixed steps of a frame cover, in seconds. Without this limit, a slow machine would never
// catch up.
constexpr float LongestFixedTime = 0.3f;
constexpr int MaxFailedPictures = 60;

}  // namespace

AppSettings::AppSettings() = default;
AppSettings::AppSettings(AppSettings&&) noexcept = default;
AppSettings::~AppSettings() = default;

// Members are initialised in the order of their declaration, and several depend on it: preferences
// and secrets need the files, the device facts need preferences and random numbers, and HTTP needs
// the queue's sender.
App::App(AppSettings settings)
    : folders_(std::move(settings.folders)),
      screen_(settings.screen),
      random_(settings.seed),
      usesThreads_(settings.usesThreads),
      clock_(settings.clock ? std::move(settings.clock) : std::make_shared<WallClock>()),
      network_(settings.network ? std::move(settings.network) : std::make_shared<Network>()),
      files_(settings.files ? std::move(settings.files) : std::make_unique<Files>()),
      preferences_(std::make_unique<Preferences>(*files_, folders_.data / "preferences")),
      secrets_(std::make_unique<Secrets>(*files_, folders_.data)),
      device_(DeviceFacts::ofMachine(*preferences_, random_)),
      http_(settings.http ? settings.http(mainQueue_.sender()) : makeHttp(mainQueue_.sender())),
      sockets_(settings.sockets ? std::move(settings.sockets) : makeSockets()),
      draw_(std::move(settings.draw)),
      assets_(std::make_unique<Assets>(settings.builtInAssets)),
      world_(std::make_unique<World>()) {
  // Replaces the facts but keeps the id that ofMachine() has just given.
  if (settings.device) {
    settings.device->id = device_.id;
    device_ = *std::move(settings.device);
  }
  if (settings.audio) audio().setBackend(std::move(settings.audio));
  world_->sceneSource = [this](const std::string& scene) { return assets_->scene(scene); };
  apps.push_back(this);
  // The lambda owns the table of meshes, so it lives as long as this function does; it is mutable
  // because of() changes that table.
  world_->service<Physics>().visibleMesh = [meshes = VisibleMeshes()](const Object& object) mutable {
    return meshes.of(object);
  };
  resize(screen_);
  world_->service<Overlay>().paint.Add({NoOwner, [this](Frame& frame) { paintUi(frame); }});
}

// The world goes first, while this app is still the current one, so that code that runs during its
// destruction and calls current() gets this app and not another.
App::~App() {
  makeCurrent();
  world_.reset();
  std::erase(apps, this);
}

App& App::current() {
  if (apps.empty()) throw std::logic_error("no game is running");
  return *apps.back();
}

void App::makeCurrent() {
  std::erase(apps, this);
  apps.push_back(this);
  world_->makeCurrent();
}

void App::step(float seconds) {
  if (paused_ || quit_) return;
  World& world = *world_;
  world.beginFrame(seconds);
  mainQueue_.run();
  world.service<Input>().step();
  world.service<UiSystem>().handlePointers();
  world.service<Gestures>().step();
  runGuarded("fixed steps", [&] { runFixedSteps(); });
  world.update();
  world.service<Routines>().step();
  world.service<DelayedCalls>().step();
  world.service<Tweens>().step();
  runGuarded("navigation", [&] { stepNavigation(world, world.time().delta); });
  stepAnimators(world, world.time().delta);
  world.lateUpdate();
  runGuarded("assets", [&] { assets_->step(); });
  // Sound advances by the seconds passed in, whereas navigation, animators and visuals use the
  // world's delta.
  audio().step(seconds);
  runGuarded("layout", [&] { world.service<UiSystem>().layout(); });
  runGuarded("particles", [&] { stepVisuals(world, world.time().delta); });
  draw();
  world.service<Routines>().stepEndOfFrame();
  world.endFrame();
}

// Time too short for a whole step stays in fixedTime_ for the next frame. If a step were 0.02 s,
// 0.05 s would give two steps and carry over 0.01 s. After a frame of 1 s the sum is cut to 0.3 s
// and the rest is dropped.
void App::runFixedSteps() {
  fixedTime_ = std::min(fixedTime_ + world_->time().delta, LongestFixedTime);
  for (; fixedTime_ >= Time::FixedStep; fixedTime_ -= Time::FixedStep) {
    world_->fixedStep();
    stepPhysics(*world_);
  }
}

void App::draw() {
  if (!draw_) return;
  try {
    drawWorld(*world_, *draw_, screen_);
    failedPictures_ = 0;
  } catch (const std::exception& error) {
    // Only the first failure in a row is logged. Failures 1 to 59 return here and the 60th ends
    // the game; one good picture sets the count back to 0.
    if (++failedPictures_ == 1) Log::error("drawing: ", error.what());
    if (failedPictures_ < MaxFailedPictures) return;
    Log::error("The game ends because drawing keeps failing");
    quit();
  }
}

Audio& App::audio() { return world_->service<Audio>(); }

void App::paintUi(Frame& frame) {
  UiSystem& ui = world_->service<UiSystem>();
  // The last view serves as the main one for UI that stands in the world. Without views that part
  // is skipped, but the screen's UI is still painted, after and so above it.
  if (!frame.views.empty()) {
    const View& main = frame.views.back();
    ui.paintWorld(frame,
                  View{.pixels = main.pixels, .toCamera = main.toCamera, .toClip = main.toClip, .eye = main.eye});
  }
  ui.paint(frame);
}

void App::resize(Vec2 screen) {
  if (screen.x < 1 || screen.y < 1) return;  // a minimised window may have no size
  screen_ = screen;
  world_->service<UiSystem>().setScreen(screen);
}

Picture App::takePicture() {
  if (!draw_) return {};
  drawWorld(*world_, *draw_, screen_);
  return draw_->takePicture();
}

// A second call does nothing. The preferences are saved last, so that values which listeners of
// pauseChanged store are saved too.
void App::pause() {
  if (std::exchange(paused_, true)) return;
  world_->service<Input>().cancel();
  pauseChanged(true);
  audio().setPaused(true);
  preferences_->save();
}

void App::resume() {
  if (!std::exchange(paused_, false)) return;
  audio().setPaused(false);
  pauseChanged(false);
}

void App::quit() {
  // Set before the signal, so that a listener that calls quit() again returns at once.
  if (std::exchange(quit_, true)) return;
  quitting();
  preferences_->save();
}

}  // namespace talvora
