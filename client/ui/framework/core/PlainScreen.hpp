#pragma once

namespace talvora {

class Object;
class TypeData;

// Fills a screen's template if the content has none. Only set by tests.
inline void (*MakePlainScreen)(Object& root, const TypeData& screen) = nullptr;

}  // namespace talvora
