#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// The main display's panel on the world map. Implemented by a component of the display's child "World".
class IMainWorldPanel {
 public:
  enum class Cargo { Gain, Unit };  // baby piggies count as Gain, like items

  virtual ~IMainWorldPanel() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void ShowMinimapButton() = 0;
  virtual void HideMinimapButton() = 0;
  // Returns the counter to which this cargo flies. On some carts, birds and piggies share a counter.
  virtual Object* DropPosition(Cargo cargo) const = 0;
};

}  // namespace talvora
