#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/cloud/AdStates.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Connects the game to the local cloud library and controls that library. All games of a process share the library, so
// their players can meet. Each game receives its answers during its own frames.
class LocalCloud : public Singleton<LocalCloud> {
 public:
  // An ad feed or video to show or hide. The game must draw it, because the library can't.
  struct Placement {
    std::string Name;
    bool IsShown = false, IsVideo = false;
    float X = 0, Y = 0, Width = 1, Height = 1;  // fractions of the screen, from the top left corner
  };
  enum class Outcome { Usual, Fails, Late, OnOtherThread, AtOnce };

  ~LocalCloud();

  // Call before the game starts. Returns false if the cloud library isn't in the folder `programs`, by default the
  // folder of this program. The cloud stores its files in `folder`, by default in "cloud" in the game's data folder.
  // Games of one process must pass the same folder.
  bool Connect(const Path& programs = {}, Path folder = {});
  bool IsConnected() const { return device_ != 0; }

  std::function<void(const Placement&)> OnPlacement;
  void EndVideo(const std::string& placement, Zumbra::AdRewardResult result);

  // Sets the catalog, rewards, codes and so on, as JSON. The struct Samples in library/core/Records.hpp declares the
  // format.
  void SetSamples(const std::string& json);
  void SetNextOutcome(Outcome outcome);  // for the next request to any service
  // Returns the events that the cloud recorded, such as "analytics Login" or "ad shown NewsFeed.cpl", oldest first.
  std::vector<std::string> Journal() const;
  int CountUndeletedObjects() const;  // native objects that haven't been deleted yet

 private:
  static int CurrentDevice() { return Instance().device_; }

  int device_ = 0;  // identifies this game to the library
};

}  // namespace talvora
