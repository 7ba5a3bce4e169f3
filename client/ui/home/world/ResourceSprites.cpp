/*
 * Builds sprite names from a fixed prefix and the table entry for the kind, and returns an empty
 * name for kinds outside the table.
 */
#include "client/ui/home/world/ResourceSprites.hpp"

namespace talvora {
namespace {

// Indexed by the resource kind, minus 1. Farms use the sprites for wood.
constexpr struct KindSprites {
  const char *Resource, *Piggy;
} SpritesOfKinds[]{{"Wood", "101_WOOD"},   {"Mineral", "102_MINERAL"}, {"Fish", "103_FISH"}, {"Sheep", "104_SHEEP"},
                   {"Parts", "105_PARTS"}, {"Mana", "106_MANA"},       {"Wood", "101_WOOD"}};

// Max itself is excluded. The table needs an entry for each kind below it, in the order of the
// enum, or the index would point past its end.
const KindSprites* SpritesOf(MapResourceSort sort) {
  return sort >= MapResourceSort::Min && sort < MapResourceSort::Max ? &SpritesOfKinds[static_cast<int>(sort) - 1]
                                                                     : nullptr;
}

}  // namespace

std::string ResourceSpriteOf(MapResourceSort sort) {
  const KindSprites* sprites = SpritesOf(sort);
  return sprites ? std::string("WorldPortal_Resource_") + sprites->Resource : "";
}

// Kind 2 has index 1, so its finished piggy gives WorldPortal_PIG_102_MINERAL_Complete.
std::string PiggySpriteOf(MapResourceSort sort, bool hasFinished) {
  const KindSprites* sprites = SpritesOf(sort);
  return sprites ? std::string("WorldPortal_PIG_") + sprites->Piggy + (hasFinished ? "_Complete" : "") : "";
}

}  // namespace talvora
