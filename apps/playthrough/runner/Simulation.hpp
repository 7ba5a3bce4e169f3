#pragma once

#include <atomic>
#include <chrono>
#include <map>
#include <memory>
#include <string>

#include "apps/playthrough/runner/Device.hpp"
#include "apps/playthrough/runner/ErrorChecker.hpp"

namespace talvora::playthrough {

struct SimulationSettings {
  Path World, Content;  // sources of the sample world, and the packed content
  Path Scratch;         // an empty folder for the devices' files
  Path Pictures;        // if empty, nothing is drawn
  bool DrawsInSoftware = false;
  Vec2 Screen{1280, 720};
};

// Servers and devices with a common clock, which only advances with the frames. The result depends neither on the
// machine's speed nor on the date.
class Simulation {
 public:
  explicit Simulation(SimulationSettings settings);
  ~Simulation();

  // Call SetSeed and SetTime before starting servers or devices.
  void SetSeed(std::uint64_t seed);
  void SetTime(WallClock::Time time);

  Peers& Servers();
  ErrorChecker& GetErrorChecker() { return checker_; }

  // Selects the current device. A new name creates a new device.
  void SelectDevice(const std::string& name);
  Device& CurrentDevice();
  // Returns the current device, and starts its game if it was never started.
  Device& StartedDevice();
  std::size_t DeviceCount() const { return devices_.size(); }

  // Runs a frame of all games. Throws a ScriptFailure if a game has logged an error or was stopped.
  void Frame();
  std::int64_t FrameCount() const { return frames_; }
  void AdvanceClock(std::chrono::microseconds time);  // advances all clocks immediately
  bool IsClockStopped = false;                        // frames still run while true

  // Looks for errors in the log, and for untranslated text on all screens. Too slow to call in every frame.
  void Check();
  std::function<void()> Checked;  // called several times a second, for the script's "whenever" blocks
  void TakePicture(const std::string& name);

 private:
  class Clock;
  void CheckNotStarted() const;
  void Draw(App& game);

  const SimulationSettings settings_;
  const std::shared_ptr<Clock> clock_;
  std::uint64_t seed_ = 1;
  std::int64_t frames_ = 0;
  ErrorChecker checker_;
  std::atomic<std::chrono::milliseconds> delay_{};  // delay of the last answer, written by the servers' threads
  std::unique_ptr<Peers> peers_;
  std::unique_ptr<Window> window_;
  std::unique_ptr<DrawBackend> painter_;
  std::map<std::string, Device> devices_;
  std::map<std::string, int> picturesTaken_;  // number of pictures by name
  std::string inHand_ = "first";
};

}  // namespace talvora::playthrough
