#pragma once

#include <set>
#include <vector>

#include "client/carts/Cart.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/rules/FunctionPrice.hpp"
#include "client/ui/scenes/ICartCrew.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class MapObjectResource;
class QuestNpc;

// Belongs to the player's Cart. Shows the icons of objects in sight, sends piggies to resources, and calls them back
// with the whistle.
class CartCrew : public Component, public ICartCrew {
 public:
  static CartCrew* Instance();  // null if there is no cart

  bool IsInSight(const Object& thing) const;  // true if near enough and not under a cloud
  bool CanCarryPiggies() const;

  // Sends a piggy to the resource in the next frame, or shows why that isn't possible.
  static Routine SpawnPiggy(Ref<MapObjectResource> resource);
  void SpawnAllPiggies() override;
  // Call before the piggy at `place` returns. Returns a callback which tells the player that the cart was too small for
  // all that the piggy has brought. Empty if everything fits.
  static Action<> MakeMessageIfCartIsTooSmall(const ResourceState::MapObjectResource& place);
  void Whistle(Action<const std::set<std::int64_t>&> onRecall, float secondsToList) override;

  // Shows the icons of resources and characters in sight of the cart, and hides the others.
  void ShowIconsInSight();

  void onCreated() override;
  void onStart() override;
  void onUpdate() override;
  void onDisabled() override;

 private:
  enum class Way { Open, Blocked, NoGround };
  Way CheckPathTo(const MapObjectResource& resource) const;
  std::optional<FunctionPrice> GetPriceToConfirm(FunctionId function);
  void SendPiggyTo(MapObjectResource& resource);
  void PutPiggyToWork(MapObjectResource& resource);
  Vec3 GetPiggySpawnPosition() const;

  Ref<Cart> cart_;
  std::vector<Ref<QuestNpc>> characters_;
  std::set<std::pair<FunctionId, FunctionPrice>> agreed_;

  DESCRIBE()
};

}  // namespace talvora
