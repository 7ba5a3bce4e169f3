#pragma once

#include <glm/geometric.hpp>

#include "apps/playthrough/runner/Entering.hpp"
#include "client/carts/Cart.hpp"
#include "client/state/map/CartState.hpp"
#include "client/world/objects/MapResources.hpp"
#include "client/world/objects/Piggy.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {

// The prepared player "gatherer", with a cart at the start of the first map.
class FirstMap : public GameFixture {
 protected:
  static constexpr std::int32_t Woodcutter = 11, Fisher = 12;
  // The three trees in sight of the start, nearest first. Shore is a position beside the fishing spot Pond.
  static constexpr Vec3 Trees[]{{145, 0, 135}, {145, 0, 115}, {165, 0, 145}};
  static constexpr Vec3 Pond{265, 0, 245}, Shore{260, 0, 220};

  void Arrive(const std::string& lines = {}) {
    // These are all of the map's rare finds, so no random find can disturb a test.
    const std::string finds =
        "find Mossy_Hollow 375 285 gold 1\nfind Mossy_Hollow 345 125 gold 1\n"
        "find Mossy_Hollow 315 105 gold 1\n";
    Servers().PrepareNextPlayer("like gatherer\n" + finds + lines);
    Enter();
    playthrough::TravelTo(simulation, "Mossy_Hollow");
    UntilTheCartIsUp();
  }
  void UntilTheCartIsUp() {
    Until([] { return Cart::Instance()->GetState() == Cart::State::Appear; });
    Until([] { return Cart::Instance()->GetState() == Cart::State::Idle; });
    Cart::Instance()->SetSkipUIMainShowHide(true);
    Wait(0.1);
  }
  void PutCartAt(Vec3 place) {
    Cart::Instance()->SetPosition(place);
    Wait(0.1);
  }

  static MapObjectResource& At(Vec3 place) {
    return **std::ranges::min_element(MapResources::Instance().All(), {}, [&](const MapObjectResource* resource) {
      return glm::distance(resource->object().position(), place);
    });
  }
  static MapObjectResource::Record::State StateAt(Vec3 place) { return At(place).GameDataMap()->GetState(); }
  static std::vector<Piggy*> Piggies() { return World::current().findAll<Piggy>(); }
  static CartState::Cart& Load() { return *Carts().GetCart(); }
};

}  // namespace talvora
