#pragma once

#include <span>

#include "client/tools/catalogue/CartCatalogue.hpp"

// The models that the event editor offers, except for the carts, which are in CartCatalogue.
namespace talvora::ModelCatalogues {

struct BuildingData {
  std::string_view Name;
  float Scale;
  std::string_view PathLevel[2];  // for levels 1 to 3 and 4 to 6
};

std::span<const BuildingData> Buildings();
std::span<const ResourceData> Items();
std::span<const ResourceData> Monsters();
std::span<const ResourceData> UiEffects();

}  // namespace talvora::ModelCatalogues
