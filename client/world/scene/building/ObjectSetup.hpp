#pragma once

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// Applies the layout's settings to an object and activates it. Set the object's parent first.
void SetUpObject(const ObjectInfo& info, Object& object);

// Sets the name that scripts use for the object, if the layout contains one.
void SetScriptName(const ObjectInfo& info, Object& object);

}  // namespace talvora
