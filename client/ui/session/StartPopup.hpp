#pragma once

#include <optional>
#include <vector>

#include "engine/flow/Future.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

// What greets the player when he enters a village or a map: requests that go out while it loads, and then one popup
// after the other. StartSteps.cpp lists them. The map adds this to its own object, and calls the three in their order.
class StartPopup : public Component {
 public:
  Action<> OnFinish;

  void AppendRequest();  // to the batch that the map sends
  bool isWaitResponse() const;
  // Until the popups are through, a dim below them blocks the rest. Then it runs OnFinish and removes itself.
  void StartState();

  void onCreated() override;

 private:
  Routine ShowPopups();

  std::vector<std::optional<Future<bool>>> answers_;  // one for each step; none where it has asked nothing
};

}  // namespace talvora
