#pragma once

namespace talvora {

class Object;
class TypeData;

// Builds a screen under `root` if the assets contain no template for it. Only set by tests.
inline void (*MakePlainScreen)(Object& root, const TypeData& screen) = nullptr;

}  // namespace talvora
