#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "apps/playthrough/runner/Device.hpp"

namespace talvora::playthrough {

// Looks out for what fails any play-through that hasn't allowed it.
class Watch {
 public:
  Watch();
  ~Watch();
  Watch(const Watch&) = delete;

  void AllowError(std::string part) { allowedErrors_.push_back(std::move(part)); }
  void AllowKey(std::string start) { allowedKeys_.push_back(std::move(start)); }
  void AllowStop() { ++allowedStops_; }  // one more
  bool AllowsStopsAtStart = false;       // where answers are lost, it only asks whether to try again

  // Each throws a ScriptFailure.
  void CheckLog();
  void CheckStop(Device& device);
  void CheckTexts(const World& world) const;

  // The last taps, actions and requests that came to nothing, a line each, with the reasons.
  std::string LastRefusals();

 private:
  std::mutex mutex_;  // the servers log on their own threads
  std::vector<std::string> errors_;
  std::deque<std::string> refusals_;
  std::vector<std::string> allowedErrors_, allowedKeys_;
  int allowedStops_ = 0;
  int listener_;  // last: it may be called at once
};

}  // namespace talvora::playthrough
