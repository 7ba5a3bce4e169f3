#pragma once

#include "client/ui/framework/core/UIAnimation.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

// Popups that can be open several times at once. Their objects come from the instance pool, and return to it when they
// are hidden.
namespace PooledPopups {

Object* Open(const TypeData& type, SoundClip sound);

// Opens the popup from the template "UI/Common/" + its name. Null if it can't be created.
template <class Popup>
Popup* Open(SoundClip sound) {
  Object* popup = Open(TypeTable::add<Popup>(), sound);
  return popup ? popup->get<Popup>() : nullptr;
}

// A closing popup counts as open until its callback has run.
bool IsAnyOpen();

}  // namespace PooledPopups

}  // namespace talvora
