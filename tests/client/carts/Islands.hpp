/*
 * Gives the cart tests a small world with known distances in place of the real terrain. The
 * constructor enters the game, waits for the cart, swaps the navigation mesh and puts the cart on
 * it. The helpers then place models and linked warps and turn island coordinates into world
 * positions.
 */
#pragma once

#include "apps/playthrough/runner/Entering.hpp"
#include "client/carts/Cart.hpp"
#include "client/carts/Warp.hpp"
#include "client/foundation/pools/InstanceUtils.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/SampleIds.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {

// Replaces the first map's ground with a row of four flat islands of 200 by 200. The player's cart is on the first
// island.
class Islands : public GameFixture {
 protected:
  static constexpr std::int32_t WobblyBarrow = 101;  // its speed is 50

  Islands() {
    Servers().PrepareNextPlayer("like new\ntutorial over\n");
    Enter();
    playthrough::TravelTo(simulation, "Mossy_Hollow");
    cart = Cart::Instance();
    // Appear is awaited first, since the cart might otherwise count as standing before it has
    // begun to rise.
    Until([&] { return cart->GetState() == Cart::State::Appear; });
    UntilItStands();
    for (Warp* warp : Warp::FindAll(World::current())) warp->object().destroy();
    Mesh().clear();
    for (int island = 0; island < 4; ++island) {
      Mesh().add(
          {{On(island, 0, 0), On(island, 0, 200), On(island, 200, 200), On(island, 200, 0)}, {0, 1, 2, 0, 2, 3}});
    }
    Mesh().build({.cellSize = 2, .agentRadius = 2});
    // The cart's old position is not on the new mesh, so it moves after the build.
    cart->SetPosition(On(0, 20, 20));
    cart->SetSkipUIMainShowHide(true);
    Wait(0.1);
  }

  // On(1, 20, 20) is (2270, 0, 20). Islands start 250 apart and are 200 wide, which leaves a gap
  // of 50 without ground, so a route between them needs a warp.
  static Vec3 On(int island, float x, float z) { return {2000 + 250 * static_cast<float>(island) + x, 0, z}; }
  static bool IsAt(const CartBase& one, Vec3 place) { return glm::distance(one.GetPosition(), place) < 1.5f; }
  static NavMesh& Mesh() { return World::current().service<NavMesh>(); }

  static Object& Place(std::string_view path, Object* parent, Vec3 place) {
    return *InstanceUtils::SpawnObject(path, parent, place, Vec3(0), Vec3(1));
  }
  static Object& Model(Vec3 place) { return Place("Character/Cart/Cart_0010", nullptr, place); }
  static Warp& AddWarp(std::int32_t index, Vec3 place) {
    constexpr std::string_view Path = "World/Fields/South/SouthForest/Prefab/MAP_WARP/Stone_Arch";
    Warp& warp = *Place(Path, World::current().find("Map/Warps"), place).get<Warp>();
    warp.UniqueIndex = index;
    return warp;
  }
  // Creates a pair of warps, and returns the warp at `one`.
  Warp& Join(Vec3 one, Vec3 other) {
    // Both warps get the same index, and that makes them a pair.
    AddWarp(++pairs, other);
    return AddWarp(pairs, one);
  }
  void UntilItStands() {
    Until([&] { return cart->GetState() == Cart::State::Idle; });
  }

  Ref<Cart> cart;
  std::int32_t pairs = 0;
};

}  // namespace talvora
