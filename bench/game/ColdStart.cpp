/*
 * Starts a complete game in this process, steps it in fixed frames until a village map exists and
 * the loading screen has gone, and prints one row of figures. A hidden window and a GL backend are
 * created only if drawing is wanted. CPU time and memory are totals of the whole process, so they
 * include what ran before the call.
 */
#include "bench/game/ColdStart.hpp"

#include <epoxy/gl.h>
#include <sys/resource.h>

#include <cstdio>

#include "apps/playthrough/player/DeterministicHttp.hpp"
#include "client/sdk/device/GameSettings.hpp"
#include "client/startup/StartGame.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/village/map/Map.hpp"
#include "engine/app/App.hpp"
#include "engine/platform/Window.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "peers/platform/views/ConnectLocalPlatform.hpp"

namespace talvora {
namespace {

constexpr float FrameSeconds = 1.0f / 60;
// At 60 frames per simulated second, this allows 50 seconds.
constexpr int MaxFrames = 3000;

double secondsOf(const timeval& time) { return static_cast<double>(time.tv_sec) + time.tv_usec * 1e-6; }

}  // namespace

void PlayColdStart(const ColdStart& start) {
  // Declared before the settings and the app, so it outlives the backend that is handed to them.
  std::optional<Window> window;
  AppSettings settings;
  settings.folders = Folders::below(start.Home);
  settings.builtInAssets = start.Content / "resources.bundle";
  settings.usesThreads = false;  // so that all work is measured on this thread
  settings.http = [](MainQueue::Sender queue) { return std::make_unique<DeterministicHttp>(std::move(queue)); };
  if (start.IsDrawn) {
    window.emplace(Window::Options{.hidden = true});
    settings.draw = std::make_unique<GlBackend>();
  }
  App app(std::move(settings));
  // Must come before connecting, which takes the server's URL from these settings.
  GameSettings::Instance().Read(start.Addresses);
  ConnectLocalPlatform(app, {.GameServerUrl = GameSettings::Instance().GameServerUrl, .AccountName = "first"});
  StartGame(app);

  int frames = 0;
  while (!World::current().findFirst<Village::Map>() || UILoading::Shown()) {
    app.step(FrameSeconds);
    if (window) {
      window->show();
      glFinish();  // or the pictures of a hidden window would never be drawn
    }
    if (++frames > MaxFrames) throw std::runtime_error("the game doesn't get to the village");
  }
  // On Linux, `ru_maxrss` is the peak in kilobytes, so dividing by 1024 gives megabytes.
  rusage use{};
  getrusage(RUSAGE_SELF, &use);
  std::printf("%-30s%8.2f s  %6ld MB  %d frames\n", start.IsDrawn ? "start, drawn" : "start",
              secondsOf(use.ru_utime) + secondsOf(use.ru_stime), use.ru_maxrss / 1024, frames);
}

}  // namespace talvora
