#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A component that knows best what its object needs on a plain screen, such as a list with rows of its own.
class DressesItself {
 public:
  virtual ~DressesItself() = default;
  virtual void dressPlainly() = 0;
};

// Gives a screen that has no template of its own a plain one, so that it can be opened and used: a panel with a widget
// for each described field that refers to an object or a component, named like the field. A list gets four; components
// of the game are made in the same way, inside a frame.
//
// Each described operation that begins with "OnClick" is called by the button field of the same name ("ButtonBuy" for
// "OnClickBuy"), or by a button made for it. So describe only those that the screen's code doesn't connect by itself.
// The root must not be active yet, such as that of a Template. Returns the screen's component.
Component& makePlainScreen(Object& root, const TypeData& screen);

}  // namespace talvora
