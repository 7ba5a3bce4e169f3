#pragma once

#include <string_view>

#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// What greets the player when he enters a village or a map: requests that go out while it loads, and then one popup
// after the other. The component StartPopup does it. The map adds it to its own object, and calls the three in their
// order.
class IStartPopup : public Component {
 public:
  static IStartPopup& AddTo(Object& map) { return dynamic_cast<IStartPopup&>(map.add(*TypeTable::find("StartPopup"))); }

  Action<> OnFinish;

  virtual void AppendRequest() = 0;  // to the batch that the map sends
  virtual bool isWaitResponse() const = 0;
  // Until the popups are through, a dim below them blocks the rest. Then it runs OnFinish and removes itself.
  virtual void StartState() = 0;
};

}  // namespace talvora
