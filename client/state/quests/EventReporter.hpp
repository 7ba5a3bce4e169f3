#pragma once

#include <cstdint>

#include "engine/scene/Action.hpp"

namespace talvora {

// Interface to the class that runs the live events and reports them to the server. The functions do nothing until
// GameState::Connect has set an implementation.
class EventReporter {
 public:
  virtual ~EventReporter() = default;

  // `callBack` is called once, when the event has been reported as complete. It is destroyed without being called if
  // the event can no longer complete.
  virtual void SetEventCompletionHandler(std::int32_t /*serial*/, Action<> /*callBack*/) {}
  // `callBack` is called once the server has confirmed the cancellation. Returns false if the event is already being
  // cancelled.
  virtual bool CancelEvent(std::int32_t /*serial*/, Action<> /*callBack*/) { return false; }
  // True while a quest is being completed or cancelled, or while new events from the server are pending. Anything the
  // player changes then would be overwritten or refused.
  virtual bool IsBusy() const { return false; }

  virtual void NotifyTutorialEnd() {}
  // Drops all pending reports and callbacks. Called when the player enters the game again.
  virtual void Reset() {}
};

}  // namespace talvora
