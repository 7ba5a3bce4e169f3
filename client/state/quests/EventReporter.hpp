#pragma once

#include <cstdint>

#include "engine/scene/Action.hpp"

namespace talvora {

// What the player's state asks of whoever runs the live events and tells the server of them; he connects himself with
// GameState::Connect. Without him the quests and achievements are known, but no event ends.
class EventReporter {
 public:
  virtual ~EventReporter() = default;

  // Tells once when the event of that serial was reported as complete. It is dropped where that can't happen any more.
  virtual void SetEventCompletionHandler(std::int32_t /*serial*/, Action<> /*callBack*/) {}
  // Tells once when the server has agreed. False, and no change, where the event is being cancelled already.
  virtual bool CancelEvent(std::int32_t /*serial*/, Action<> /*callBack*/) { return false; }
  // Whether a quest is being completed or cancelled, or the server's events are on their way. What the player changed
  // now would be overwritten, or refused.
  virtual bool IsBusy() const { return false; }

  virtual void ReportTutorialEnd() {}
  // The player enters the game anew: nothing that was under way counts.
  virtual void Reset() {}
};

}  // namespace talvora
