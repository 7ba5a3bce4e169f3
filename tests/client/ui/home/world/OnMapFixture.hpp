#pragma once

#include "apps/playthrough/runner/Entering.hpp"
#include "client/state/map/ResourceState.hpp"
#include "engine/ui/widgets/Text.hpp"
#include "peers/host/Peers.hpp"
#include "tests/support/game/GameFixture.hpp"

namespace talvora {

// The player's cart is on the first map.
class OnMapFixture : public GameFixture {
 protected:
  explicit OnMapFixture(const std::string& adjustments = "") {
    Servers().PrepareNextPlayer("like gatherer\nneighbours quiet\n" + adjustments);
    Enter();
    playthrough::TravelTo(simulation, "Mossy_Hollow");
    Wait(3);
  }

  static ResourceState::MapObjectResource& AnyTree() {
    for (const auto& [id, resource] : Resources().GetMapObjectResourceDictionary()) {
      if (resource->GetSort() == MapResourceSort::Wood && !resource->IsRare()) return *resource;
    }
    throw std::logic_error("the map has no tree");
  }

  // Returns all texts of the object and its children, joined with "|".
  static std::string TextsOf(const Object& object) {
    std::string texts;
    for (const Text* text : object.getAllInChildren<Text>()) texts += (texts.empty() ? "" : "|") + text->text();
    return texts;
  }
};

}  // namespace talvora
