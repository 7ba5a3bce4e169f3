#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// Base class of plain objects that exist once in the running game. The object is created on first use.
template <class T>
class Singleton {
 public:
  static T& Instance() { return World::current().service<T>(); }

  Singleton() = default;
  Singleton(const Singleton&) = delete;
  Singleton& operator=(const Singleton&) = delete;
};

}  // namespace talvora
