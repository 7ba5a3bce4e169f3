#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// Placements whose names start with "RewardVideo" are videos. All others are feeds. A placement is loaded when it's
// added, and is then Ready. Show and Hide take effect immediately, but callbacks run in the next update. Each video
// ends with one reward result, and is then loaded again.
class Ads : public Service {
 public:
  enum State { Hidden, Shown, Expanded, Ready, Failed };
  enum Reward { Canceled, Completed, Confirmed, RewardFailed };

  struct Placement {
    float x = 0, y = 0, width = 1, height = 1;  // fractions of the screen
    Int pixelsWide = 0, pixelsHigh = 0;         // set if the caller passed pixels
    Context renderer = 0;                       // set if the caller draws the placement
    State state = Hidden;
    bool loaded = false;
  };

  using Service::Service;

  Context onState = 0, onSize = 0, onAction = 0, onReward = 0, onNewContent = 0;
  std::function<void()> defaultAction;  // runs if the caller's handler doesn't handle an action

  void Add(const Text& name, Placement placement);
  bool Show(const Text& name);
  void Hide(const Text& name);
  void HideAll();
  State StateOf(const Text& name) const;
  void Click(const Text& name);
  void EndVideo(const Text& name, Reward reward);

 private:
  enum Slot { SizeChanged, ActionInvoked, Render, StateChanged, NewContent, RewardResult };

  void Load(const std::string& name);
  void SetState(const std::string& name, State state);

  std::map<std::string, Placement> placements_;
};

}  // namespace localcloud
