/*
 * Gives tests of single building kinds a settled player and short ways to find a building, its
 * parts and the items shown above it. EnterWith has to run first, since the helpers read the
 * current map.
 */
#pragma once

#include "client/state/village/BuildingState.hpp"
#include "client/ui/home/items/UIMapItemBase.hpp"
#include "client/village/map/Map.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {

class KindsFixture : public GameFixture {
 protected:
  using Type = BuildingType;

  // Enters the game as the prepared player "settled", changed by `lines`.
  void EnterWith(const std::string& lines = {}) {
    Servers().PrepareNextPlayer("like settled\nneighbours quiet\n" + lines);
    Enter();
    Wait(3);
  }
  template <class Kind = VillageBuilding>
  static Kind& First(Type type) {
    // Casting to a reference throws std::bad_cast when the building isn't of the requested kind.
    return dynamic_cast<Kind&>(*Village::Map::Instance().GetVillageBuilding(type));
  }
  static bool Shows(const VillageBuilding& building, std::string_view part) {
    return building.object().descendant(part, false) != nullptr;
  }
  static int ItemsOver(const VillageBuilding& building) {
    return building.object().getInChildren<UIMapItemBase>()->GetItemCount();
  }
};

}  // namespace talvora
