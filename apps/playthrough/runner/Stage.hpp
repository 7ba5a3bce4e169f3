#pragma once

#include <atomic>
#include <chrono>
#include <map>
#include <memory>
#include <string>

#include "apps/playthrough/runner/Device.hpp"
#include "apps/playthrough/runner/Watch.hpp"

namespace talvora::playthrough {

struct StageSettings {
  Path World, Content;  // the sample world's sources, and what the packer made
  Path Scratch;         // an empty folder for the devices' files
  Path Pictures;        // empty: nothing is drawn
  bool DrawsInSoftware = false;
  Vec2 Screen{1280, 720};
};

// Servers and devices whose clocks move together, and only with the frames. Nothing here depends on the machine's
// pace or on the date.
class Stage {
 public:
  explicit Stage(StageSettings settings);
  ~Stage();

  // Before anything has started.
  void SetSeed(std::uint64_t seed);
  void SetTime(WallClock::Time time);

  Peers& Servers();
  Watch& Watching() { return watch_; }

  // The device that the script holds; one with a new name is fresh.
  void TakeUp(const std::string& name);
  Device& InHand();
  // The same, whose game is started if it never was.
  Device& Playing();
  std::size_t DeviceCount() const { return devices_.size(); }

  // Of all games. Throws a ScriptFailure for what the watch finds.
  void Frame();
  std::int64_t Frames() const { return frames_; }
  void Pass(std::chrono::microseconds time);  // at once, on all clocks
  bool IsClockStopped = false;                // frames go on

  // Looks closer than each frame does.
  void Check();
  std::function<void()> Checked;  // several times a second
  void TakePicture(const std::string& name);

 private:
  class Clock;
  void CheckNotStarted() const;
  void Draw(App& game);

  const StageSettings settings_;
  const std::shared_ptr<Clock> clock_;
  std::uint64_t seed_ = 1;
  std::int64_t frames_ = 0;
  Watch watch_;
  std::atomic<std::chrono::milliseconds> delay_{};  // of the last answer; the servers write it
  std::unique_ptr<Peers> peers_;
  std::unique_ptr<Window> window_;
  std::unique_ptr<DrawBackend> painter_;
  std::map<std::string, Device> devices_;
  std::map<std::string, int> picturesTaken_;  // by name
  std::string inHand_ = "first";
};

}  // namespace talvora::playthrough
