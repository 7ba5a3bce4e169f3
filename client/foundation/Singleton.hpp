#pragma once

#include "engine/scene/World.hpp"

namespace talvora {

// A plain object of which the running game has one. It is made at the first use.
template <class T>
class Singleton {
 public:
  static T& Instance() { return World::current().service<T>(); }

  Singleton() = default;
  Singleton(const Singleton&) = delete;
  Singleton& operator=(const Singleton&) = delete;
};

}  // namespace talvora
