#pragma once

namespace talvora {

class Object;
class TypeData;

// Fills the template of a screen that the content has none for. Only tests have such screens, and give this.
inline void (*MakePlainScreen)(Object& root, const TypeData& screen) = nullptr;

}  // namespace talvora
