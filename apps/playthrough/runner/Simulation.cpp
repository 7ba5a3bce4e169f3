/*
 * Runs simulated devices and their servers on one shared clock, a frame at a time. Frame moves the
 * clock, steps the devices against the servers, and lets the checker throw on stops and logged
 * errors. Servers and devices are created on first use and get the seed and the clock at that
 * moment, so both must be set before. An answer's delay travels from the servers' HoldBack
 * callback through delay_ to the next device that takes it.
 */
#include "apps/playthrough/runner/Simulation.hpp"

#include "apps/playthrough/player/ScriptLine.hpp"
#include "engine/base/Format.hpp"
#include "engine/ui/UiSystem.hpp"
#include "engine/visual/DrawWorld.hpp"
#include "engine/visual/Picture.hpp"
#include "engine/visual/gl/GlBackend.hpp"
#include "peers/host/Peers.hpp"

namespace talvora::playthrough {
namespace {

using namespace std::chrono_literals;

constexpr WallClock::Time UsualStart = std::chrono::sys_days(2026y / 3 / 4) + 1h;  // a Wednesday, 10:00 in the game
constexpr int FramesBetweenChecks = 15;
constexpr std::uint64_t SeedsOfADevice = 1000;  // seeds reserved for each device, which uses the next one at each start

}  // namespace

class Simulation::Clock : public WallClock {
 public:
  // Both functions read the same value, so a jump of the clock moves the date and the elapsed time
  // by the same amount.
  Time now() const override { return Now; }
  std::chrono::nanoseconds elapsed() const override { return now().time_since_epoch(); }
  std::atomic<Time> Now = UsualStart;  // read by the servers' threads
};

Simulation::Simulation(SimulationSettings settings)
    : settings_(std::move(settings)), clock_(std::make_shared<Clock>()) {}
Simulation::~Simulation() = default;

// A mere call of CurrentDevice is enough to make this throw, because it creates a device whose
// seed is already computed.
void Simulation::CheckNotStarted() const {
  if (peers_ || !devices_.empty()) throw ScriptFailure("this must be at the top of the file");
}

void Simulation::SetSeed(std::uint64_t seed) {
  CheckNotStarted();
  seed_ = seed;
}

void Simulation::SetTime(WallClock::Time time) {
  CheckNotStarted();
  clock_->Now = time;
}

Peers& Simulation::Servers() {
  if (!peers_) {
    peers_ = std::make_unique<Peers>(PeerSettings{.World = settings_.World.string(),
                                                  .Content = settings_.Content.string(),
                                                  .Seed = seed_,
                                                  .ServesDevelopers = true,
                                                  .HasNeighbours = true,
                                                  .Clock = clock_,
                                                  .HoldBack = [this](auto time) { delay_ = time; }});
  }
  return *peers_;
}

void Simulation::SelectDevice(const std::string& name) { inHand_ = name; }

Device& Simulation::CurrentDevice() {
  if (const auto found = devices_.find(inHand_); found != devices_.end()) return found->second;
  // Counted before the insertion, so the first device gets number 0 and the folder "0" in Scratch.
  const std::size_t number = devices_.size();
  // With seed 1, device 0 starts at seed 1,000,000 and device 1 at 1,001,000, so their ranges stay
  // apart for up to 1000 starts. TakeDelay resets the delay as it reads it, so one answer delays
  // one taker; 1500 ms arrive as 1.5.
  const Device::Settings settings{.Name = inHand_,
                                  .Home = settings_.Scratch / std::to_string(number),
                                  .Content = settings_.Content,
                                  .Screen = settings_.Screen,
                                  .Seed = (seed_ * SeedsOfADevice + number) * SeedsOfADevice,
                                  .Clock = clock_,
                                  .Frame = [this] { Frame(); },
                                  .TakeDelay = [this] { return delay_.exchange({}) / 1.0s; }};
  // References to a map's elements stay valid when others are added, so callers may keep the
  // returned device while new ones appear.
  return devices_.try_emplace(inHand_, settings).first->second;
}

Device& Simulation::StartedDevice() {
  Device& device = CurrentDevice();
  if (!device.WasStarted()) device.Start(Servers());
  return device;
}

void Simulation::Frame() {
  if (!IsClockStopped) AdvanceClock(std::chrono::round<std::chrono::microseconds>(FrameSeconds * 1s));
  for (auto& [name, device] : devices_) {
    device.Step(Servers());
    checker_.CheckStop(device);
  }
  checker_.CheckLog();
  // Runs at frames 15, 30, 45 and so on. Checked comes after Check, so a script's blocks don't run
  // if Check throws.
  if (++frames_ % FramesBetweenChecks == 0) {
    Check();
    if (Checked) Checked();
  }
  // Check may have left another device's game as the current one, so the game must be fetched
  // again here before drawing.
  if (!CurrentDevice().IsRunning()) return;
  App& game = CurrentDevice().Game();  // also makes it the current game
  // The software renderer reuses unchanged areas of the last frame, so it must draw every frame, as in the real game.
  if (settings_.DrawsInSoftware && !settings_.Pictures.empty()) Draw(game);
}

void Simulation::AdvanceClock(std::chrono::microseconds time) { clock_->Now = clock_->now() + time; }

void Simulation::Check() {
  checker_.CheckLog();
  for (auto& [name, device] : devices_) {
    if (device.IsRunning()) checker_.CheckTexts(device.Game().world());
  }
}

void Simulation::TakePicture(const std::string& name) {
  App& game = StartedDevice().Game();
  game.world().service<UiSystem>().layout();
  // The first picture of "shop" becomes shop.png, the second shop-02.png. The name is tested
  // before the return below, so the test also runs when nothing is drawn.
  const int number = ++picturesTaken_[name];
  const auto file =
      pathBelow(settings_.Pictures, number > 1 ? formatText("{0}-{1:D2}.png", name, number) : name + ".png");
  if (!file) throw ScriptFailure("this isn't a valid picture name");
  if (settings_.Pictures.empty()) return;
  Draw(game);
  std::filesystem::create_directories(file->parent_path());
  painter_->takePicture().savePng(*file);
}

void Simulation::Draw(App& game) {
  // Created at the first drawing, so runs without pictures open no window. The window comes first
  // because OpenGL needs a context.
  if (!window_) {
    window_ = std::make_unique<Window>(Window::Options{.hidden = true});
    painter_ = std::make_unique<GlBackend>(settings_.DrawsInSoftware ? Rendering::Software : Rendering::Hardware);
  }
  drawWorld(game.world(), *painter_, game.screen());
}

}  // namespace talvora::playthrough
