#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Gives a screen that has no template of its own a plain one, made from what its type describes: a widget for each
// field that refers to one, and a button for each operation "OnClick...". A field ButtonBuy and the operation
// OnClickBuy share one button. The root must not be active yet, such as that of a Template. Returns the screen's
// component.
Component& makePlainScreen(Object& root, const TypeData& screen);

}  // namespace talvora
