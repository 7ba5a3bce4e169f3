#pragma once

#include <string_view>

#include "engine/scene/Action.hpp"
#include "engine/scene/Object.hpp"
#include "engine/scene/TypeTable.hpp"

namespace talvora {

// Sends the startup requests while a village or map loads. When it is ready, shows the startup popups one after the
// other. Implemented by the component StartPopup. The map adds the component to its own object, and calls the following
// functions in this order.
class IStartPopup : public Component {
 public:
  static IStartPopup& AddTo(Object& map) { return dynamic_cast<IStartPopup&>(map.add(*TypeTable::find("StartPopup"))); }

  Action<> OnFinish;

  virtual void AppendRequest() = 0;  // adds requests to the map's batch
  virtual bool isWaitResponse() const = 0;
  // Shows the popups, above a dim that blocks other touches. Then calls OnFinish and removes the component.
  virtual void StartState() = 0;
};

}  // namespace talvora
