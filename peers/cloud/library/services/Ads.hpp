#pragma once

#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

// A placement whose name begins with "RewardVideo" is a video, any other a feed. It loads once it is added, and is
// Ready; Show and Hide act at once, and their news comes with the next update. A video ends in exactly one result, and
// then loads again.
class Ads : public Service {
 public:
  enum State { Hidden, Shown, Expanded, Ready, Failed };
  enum Reward { Canceled, Completed, Confirmed, RewardFailed };

  struct Placement {
    float x = 0, y = 0, width = 1, height = 1;  // fractions of the screen
    Int pixelsWide = 0, pixelsHigh = 0;         // where the caller gave pixels
    Context renderer = 0;                       // where the caller draws it himself
    State state = Hidden;
    bool loaded = false;
  };

  using Service::Service;

  Context onState = 0, onSize = 0, onAction = 0, onReward = 0, onNewContent = 0;
  std::function<void()> defaultAction;  // for an action that the caller's handler leaves alone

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
  void Change(const std::string& name, State state);

  std::map<std::string, Placement> placements_;
};

}  // namespace localcloud
