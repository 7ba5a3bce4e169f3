#pragma once

#include <set>
#include <vector>

#include "client/carts/Cart.hpp"
#include "client/state/rules/FunctionPrice.hpp"
#include "client/ui/scenes/ICartCrew.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

class MapObjectResource;
class QuestNpc;

// Stands beside the player's Cart. It shows the icons of what is in sight, sends piggies out and whistles them back.
class CartCrew : public Component, public ICartCrew {
 public:
  static CartCrew* Instance();  // null where there is no cart

  bool Sees(const Object& thing) const;  // neither too far off nor under a cloud
  bool CanCarryPiggies() const;

  // Sends one piggy, or tells the player why not. It takes two frames.
  static Routine SpawnPiggy(Ref<MapObjectResource> resource);
  void SpawnAllPiggies() override;
  void Whistle(Action<const std::set<std::int64_t>&> onRecall, float secondsToList) override;

  // Each frame while the cart stands or drives.
  void ShowIconsInSight();

  void onCreated() override;
  void onStart() override;
  void onUpdate() override;
  void onDisabled() override;

 private:
  enum class Way { Open, Blocked, NoGround };
  Way FindWay(const MapObjectResource& resource) const;
  std::optional<FunctionPrice> PriceToAskAbout(FunctionId function);
  void SendOne(MapObjectResource& resource);
  void LetOut(MapObjectResource& resource);
  Vec3 GetPiggySpawnPosition() const;

  Ref<Cart> cart_;
  std::vector<Ref<QuestNpc>> characters_;
  std::set<std::pair<FunctionId, FunctionPrice>> agreed_;

  DESCRIBE()
};

}  // namespace talvora
