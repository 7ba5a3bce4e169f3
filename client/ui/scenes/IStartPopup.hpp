#pragma once

#include <string_view>

#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Sends the startup requests while a village or map loads, and then shows the startup popups one after the other.
// Implemented by the component StartPopup, which the map adds to its own object. The map must call the functions below
// in this order.
class IStartPopup : public Component {
 public:
  static IStartPopup& AddTo(Object& map) { return dynamic_cast<IStartPopup&>(map.add(*TypeTable::find("StartPopup"))); }

  Action<> OnFinish;

  virtual void AppendRequest() = 0;  // adds requests to the map's batch
  virtual bool isWaitResponse() const = 0;
  // Shows the popups one after the other, and blocks touches on everything behind them. After the last popup, calls
  // OnFinish and removes the component.
  virtual void StartState() = 0;
};

}  // namespace talvora
