#pragma once

#include <deque>
#include <mutex>
#include <string>
#include <vector>

#include "apps/playthrough/runner/Device.hpp"

namespace talvora::playthrough {

// Fails a play-through on errors that its script hasn't allowed.
class ErrorChecker {
 public:
  ErrorChecker();
  ~ErrorChecker();
  ErrorChecker(const ErrorChecker&) = delete;

  void AllowError(std::string part) { allowedErrors_.push_back(std::move(part)); }
  void AllowKey(std::string start) { allowedKeys_.push_back(std::move(start)); }
  void AllowStop() { ++allowedStops_; }  // allows the game to stop with an error one more time
  bool AllowsStopsAtStart = false;       // ignores stops at the title, where the game asks whether to try again

  // The next three functions throw a ScriptFailure if they find an error.
  void CheckLog();
  void CheckStop(Device& device);
  void CheckTexts(const World& world) const;

  // Returns the last refused taps, actions and requests with their reasons, one per line.
  std::string LastRefusals();

 private:
  std::mutex mutex_;  // needed because the servers log on their own threads
  std::vector<std::string> errors_;
  std::deque<std::string> refusals_;
  std::vector<std::string> allowedErrors_, allowedKeys_;
  int allowedStops_ = 0;
  int listener_;  // declared last, because the listener may be called as soon as it is registered
};

}  // namespace talvora::playthrough
