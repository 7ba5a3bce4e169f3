#pragma once

#include "engine/scene/Object.hpp"

namespace talvora {

// The main display's panel on the world map: a component of its child "World".
class IMainWorldPanel {
 public:
  enum class Cargo { Gain, Unit };  // items and baby piggies are gains

  virtual ~IMainWorldPanel() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void ShowMinimapButton() = 0;
  virtual void HideMinimapButton() = 0;
  // Where that flies to. Birds go to the counter that they share with the piggies while that is shown.
  virtual Object* DropPosition(Cargo cargo) const = 0;
};

}  // namespace talvora
