// Measures the game of an advanced player: frames with and without drawing, the start, and opening screens. Reports the
// CPU time of the game's thread, which other programs hardly affect. Drawn frames are also measured in real time.
//
//   build/release/bin/bench_game [PART]...     frames, entering, start, screens; all if omitted
//
// Without a graphics card, drawing runs on this thread, too, unless LP_NUM_THREADS is set.
#include <epoxy/gl.h>
#include <sys/wait.h>
#include <time.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <iostream>

#include "bench/PlayedGame.hpp"
#include "bench/game/Allocations.hpp"
#include "bench/game/ColdStart.hpp"
#include "client/ui/framework/core/UILoading.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/scenes/ITravel.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Log.hpp"
#include "engine/input/Input.hpp"
#include "engine/platform/Window.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/TestPaths.hpp"

namespace talvora::playthrough {
namespace {

constexpr int Frames = 150;
constexpr std::chrono::microseconds FrameTime{33'333};

constexpr const char* Village = "player grown\n  neighbours quiet\nwait 5\n";
constexpr const char* Map = "player grown\n  neighbours quiet\ntravel Mossy_Hollow\nwait 5\n";
constexpr const char* Battle = R"(player grown
  neighbours quiet
travel Mossy_Hollow
wait 3
drag 80%,70% by -700,0
tap 202,0,110
until MAP_ICON_BATTLE_READY
wait 1
tap MAP_ICON_BATTLE_READY
wait 1
drag Goose_Lv01 to 225,0,100
drag Robin_Lv01 to 232,0,108
)";

double ThreadMilliseconds() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

template <class Work>
double MeasureMilliseconds(Work&& work) {
  const double begin = ThreadMilliseconds();
  work();
  return ThreadMilliseconds() - begin;
}

// Takes a copy, because `nth_element` reorders the values. Of an even number, it returns the upper
// of the two middle ones: of 150 values, the one at index 75 in sorted order. The values must not
// be empty.
template <class Value>
Value Median(std::vector<Value> values) {
  const auto middle = values.begin() + values.size() / 2;
  std::nth_element(values.begin(), middle, values.end());
  return *middle;
}

// Measures drawing: the CPU time of this thread, and real time.
class Drawing {
 public:
  template <class Work>
  void Time(Work&& work) {
    // The real time encloses the CPU time, so both cover the same frame. `glFinish` blocks until
    // the picture is complete; without it, queued work could fall into the next frame.
    const auto begin = std::chrono::steady_clock::now();
    own_.push_back(MeasureMilliseconds([&] {
      work();
      window_.show();
      glFinish();
    }));
    clock_.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count());
  }
  // Takes the smallest real time rather than the median, because other programs can only lengthen
  // it.
  void Print(const std::string& what) const {
    std::printf("%-30s%8.3f ms, at best %.1f by the clock\n", what.c_str(), Median(own_),
                *std::ranges::min_element(clock_));
  }

 private:
  Window window_{{.hidden = true}};
  std::vector<double> own_, clock_;
};

enum class Finger { Away, Pans };

// Drags the ground back and forth, a few pixels per frame.
void Drag(App& app, int frame) {
  constexpr int Turn = 40;
  constexpr float Step = 4;  // pixels
  // The way is a zigzag with a period of 80 frames: it falls from 160 pixels at frame 0 to 0 at
  // frame 40, and is back at 160 at frame 80. Vertically, the finger moves half as far.
  const float way = Step * static_cast<float>(std::abs(frame % (2 * Turn) - Turn));
  // Frame 0 puts the finger down and later frames move it. It is never lifted, so the drag lasts
  // for the whole measurement.
  app.world().service<Input>().push({.kind = frame ? WindowEvent::Kind::PointerMove : WindowEvent::Kind::PointerDown,
                                     .pointer = 1,
                                     .position = app.screen() * 0.5f + Vec2(way, way / 2)});
}

// Starts a new game for each call, so that no measurement inherits the position or the finger of
// another. The step and the drawing of a frame are measured separately.
void MeasureFrames(const std::string& place, const char* script, Finger finger) {
  PlayedGame game(script);
  App& app = game.simulation.CurrentDevice().Game();
  // Comes before `painter`, so that the window exists before the backend is created and until it
  // is destroyed.
  Drawing drawing;
  GlBackend painter;
  std::vector<double> undrawn;
  std::vector<long> allocations;
  for (int frame = 0; frame < Frames; ++frame) {
    game.simulation.AdvanceClock(FrameTime);
    if (finger == Finger::Pans) Drag(app, frame);
    const long before = allocationCount();
    undrawn.push_back(MeasureMilliseconds([&] { game.simulation.CurrentDevice().Step(game.simulation.Servers()); }));
    allocations.push_back(allocationCount() - before);
    drawing.Time([&] { drawWorld(app.world(), painter, app.screen()); });
  }
  std::printf("%-30s%8.3f ms, %ld allocations\n", place.c_str(), Median(undrawn), Median(allocations));
  drawing.Print(place + ", drawn");
  // Describes only the last frame, unlike the medians above.
  const DrawStatistics& last = painter.lastFrameStatistics();
  std::printf("%-30s%8d triangles in %d calls\n", "", last.triangles, last.calls);
}

void MeasureEmptyFrame() {
  Drawing drawing;
  for (int frame = 0; frame < Frames; ++frame) drawing.Time([] { glClear(GL_COLOR_BUFFER_BIT); });
  drawing.Print("clear and show");
}

void MeasureEntering() {
  PlayedGame game(Map);
  std::vector<double> longest;
  for (int time = 0; time < 5; ++time) {
    // Each round keeps only its longest frame, and the median of the five is printed: 80, 95, 70,
    // 90 and 85 ms give 85. The loading screen must be shown right after `LeaveMap`, or the round
    // would stay at 0.
    longest.push_back(0);
    ITravel::Required().LeaveMap(sample::MossyHollow, true);
    while (UILoading::Shown())
      longest.back() = std::max(longest.back(), MeasureMilliseconds([&] { game.simulation.Frame(); }));
  }
  std::printf("%-30s%8.1f ms\n", "longest frame into a map", Median(longest));
}

// Measures the time from opening a screen to the end of its first frame.
void MeasureScreens() {
  PlayedGame game(Village);
  for (const char* server : {"TEST_", "DEV_"}) game.simulation.GetErrorChecker().AllowKey(server);
  UIManager& ui = UIManager::Instance();
  std::vector<std::pair<double, std::string>> times;
  for (const TypeData* type : TypeTable::all()) {
    // Skips types that aren't registered as screens, and screens that are already open, which the
    // loop would otherwise close.
    if (!ScreenBase::FindRegistration(*type) || ui.IsUiActive(*type)) continue;
    std::vector<double> openings;
    for (int time = 0; time < 4; ++time) {
      openings.push_back(MeasureMilliseconds([&] {
        ui.ActivateUI(*type, {});
        game.simulation.CurrentDevice().Step(game.simulation.Servers());
      }));
      ui.DeactivateUI(*type, {});
      game.simulation.StartedDevice().Player().wait(0.5);
    }
    // Drops the first opening, since it may include work that later ones are spared. Of 40, 9, 12
    // and 10 ms, the last three remain, and their median is 10.
    openings.erase(openings.begin());
    times.emplace_back(Median(openings), type->name);
  }
  // Pairs compare by time first, so the slowest screens lead. Below, `first(10)` requires at least
  // ten of them.
  std::ranges::sort(times, std::greater());
  std::printf("%zu screens; the slowest to open again:\n", times.size());
  for (const auto& [time, name] : std::span(times).first(10)) std::printf("  %-28s%8.1f ms\n", name.c_str(), time);
}

// Runs each start in its own process, to measure only the game's memory.
void MeasureStarts() {
  constexpr const char* Program = "/proc/self/exe";
  PlayedGame game(Village);
  // Ends the game on the device before another process uses its files. `game` itself must stay
  // alive until the last child has ended, because it holds the servers and the folder.
  game.simulation.CurrentDevice().Quit();
  const Path addresses = game.scratch.path / "addresses";
  Files().write(addresses, game.simulation.Servers().Addresses());
  for (const char* how : {"undrawn", "drawn"}) {
    // Prints earlier rows now, or a child's row could come before them when the output is a file
    // or pipe.
    std::fflush(stdout);
    const pid_t process = fork();
    if (process == 0) {
      execl(Program, Program, "--start", how, (game.scratch.path / "0").c_str(), addresses.c_str(), nullptr);
      // Reached only if the program can't be started. `_exit` skips the exit handlers and output
      // buffers copied from the parent.
      _exit(1);
    }
    waitpid(process, nullptr, 0);
  }
}

void Measure(std::string_view part) {
  if (part == "frames") {
    MeasureEmptyFrame();
    for (const auto& [place, script] : {std::pair("village", Village), {"map", Map}, {"battle", Battle}}) {
      MeasureFrames(place, script, Finger::Away);
      MeasureFrames(std::string(place) + " in motion", script, Finger::Pans);
    }
  }
  if (part == "start") MeasureStarts();
  if (part == "entering") MeasureEntering();
  if (part == "screens") MeasureScreens();
}

}  // namespace
}  // namespace talvora::playthrough

int main(int count, char** arguments) {
  using namespace talvora;
  // The last 0 keeps a value that is already set. This comes before any window exists, and the
  // children of `MeasureStarts` inherit it.
  setenv("LP_NUM_THREADS", "0", 0);
  Log::setLevel(LogLevel::Warning);
  std::vector<std::string> parts(arguments + 1, arguments + count);
  try {
    // `MeasureStarts` passes four arguments, so `count` is 5 with the program's name: the option,
    // `drawn` or `undrawn`, the home folder, and the file with the addresses.
    if (count == 5 && parts[0] == "--start") {
      PlayColdStart({.Home = parts[2],
                     .Content = TestPaths::PackedContent(),
                     .Addresses = Files().read(parts[3]).value(),
                     .IsDrawn = parts[1] == "drawn"});
      return 0;
    }
    if (parts.empty()) parts = {"frames", "entering", "start", "screens"};
    for (const std::string& part : parts) playthrough::Measure(part);
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
    return 1;
  }
}
