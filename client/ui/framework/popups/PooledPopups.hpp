#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Popups of which several may be open at once, each over the one before. Their objects come from the instance pool, and
// go back as soon as they are hidden.
namespace PooledPopups {

Object* Open(const TypeData& type, SoundClip sound);

// Null where the popup can't be made. "UI/Common/" and its name is the path of its template.
template <class Popup>
Popup* Open(SoundClip sound) {
  Object* popup = Open(TypeTable::add<Popup>(), sound);
  return popup ? popup->get<Popup>() : nullptr;
}

// One counts until it has given its answer.
bool IsAnyOpen();

}  // namespace PooledPopups

}  // namespace talvora
