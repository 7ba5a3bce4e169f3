/*
 * Numbers the kinds of inventory; Min has the same value as Material, 0.
 */
#pragma once

#include <cstdint>

namespace talvora {

enum class InventoryType : std::int32_t {
  Material = 0,
  Product = 1,
  BabyPiggy = 2,
  CollectPiggy = 3,
  MakePiggy = 4,
  Unit = 5,
  Item = 6,
  CartLab = 7,
  Max = 8,
  Deco = 9,
  Min = 0,
};

}  // namespace talvora
