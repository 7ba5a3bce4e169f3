#pragma once

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// Gives an object, which is below its parent and still switched off, all that its record says; then switches it on.
void SetUpObject(const ObjectInfo& info, Object& object);

// Names it for the scripts, if its record does.
void NameForScripts(const ObjectInfo& info, Object& object);

}  // namespace talvora
