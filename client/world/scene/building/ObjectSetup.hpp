#pragma once

#include "client/world/layout/ObjectInfo.hpp"

namespace talvora {

// Applies a record of the layout to its object, and activates it. Call after setting the object's parent.
void SetUpObject(const ObjectInfo& info, Object& object);

// Sets the name by which scripts find the object, if the record has one.
void NameForScripts(const ObjectInfo& info, Object& object);

}  // namespace talvora
