#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/sdk/cloud/AdStates.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Gives the game the cloud library of this machine (see library/), and steers it from outside. The library is one for
// the process: it starts afresh with the first game that connects. Games that run side by side meet in it, but each
// gets its answers in its own frames.
class LocalCloud : public Singleton<LocalCloud> {
 public:
  // A feed or a video that the library wants on the screen, or no longer. It can't draw itself.
  struct Placement {
    std::string Name;
    bool IsShown = false, IsVideo = false;
    float X = 0, Y = 0, Width = 1, Height = 1;  // fractions of the screen, from its top left
  };
  enum class Outcome { Usual, Fails, Late, OnOtherThread, AtOnce };

  ~LocalCloud();

  // Call it before the game starts. The library lies in `programs`, or else beside this program; where it doesn't, the
  // game plays without. The cloud keeps its files in `folder`, which games that run side by side must agree on, or else
  // in "cloud" among the player's.
  bool Connect(const Path& programs = {}, Path folder = {});
  bool IsConnected() const { return device_ != 0; }

  std::function<void(const Placement&)> OnPlacement;
  void EndVideo(const std::string& placement, Zumbra::AdRewardResult result);

  // Catalog, rewards, codes and the like, as JSON: see Samples in library/core/Records.hpp.
  void SetSamples(const std::string& json);
  void SetNextOutcome(Outcome outcome);  // of the next request of any service
  // What the cloud was told, such as "analytics Login" or "ad shown NewsFeed.cpl"; the oldest first.
  std::vector<std::string> Journal() const;
  int CountObjects() const;  // native objects that somebody still has to delete

 private:
  static int CurrentDevice() { return Instance().device_; }

  int device_ = 0;  // by which the library tells this game from the others
};

}  // namespace talvora
