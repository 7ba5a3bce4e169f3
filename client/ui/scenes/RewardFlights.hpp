#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/actions/Gains.hpp"
#include "client/foundation/Singleton.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/rewards/UIItem.hpp"

namespace talvora {

// Lets pictures fly over the screen, and gives the player what they stand for when they land. Places are in the UI's
// world. Nothing is lost on the way: a flight that can't be seen, or is cut short, ends at once.
class RewardFlights : public Singleton<RewardFlights> {
 public:
  static constexpr float IconSize = 70;

  // The main display tells where a kind of reward is counted; null where it isn't.
  std::function<Object*(RewardType type, std::int32_t id)> TargetOf;

  void ItemUIAction(const std::string& iconPath, const std::string& text, Vec3 position, float size,
                    UIItem::Target target, Action<> onComplete);
  // Only the picture of a reward: it gives nothing.
  void ItemUIAction(const Rewards::Reward& reward, Vec3 position, float size, UIItem::Target target,
                    Action<const Rewards::Reward&> onComplete);
  static UIItem::Target To(Object& target);
  // To the entry of a unit or piggy in the object's ICartLoadingList while that is shown, else to the target.
  static UIItem::Target To(Object& target, Object& scroll, std::int32_t id);

  // What an action has granted: from a place on the screen, or as map items from one in the village.
  void Fly(const Gains& gains, Vec3 position, float size = IconSize);
  void FlyFromWorld(const Gains& gains, Vec3 position);

  // Reserve the reward now and commit it when it lands.
  void ItemToInventoryUIAction(const Rewards::Reward& reward, Vec3 position, float size = IconSize,
                               bool isCheckOver = true);
  // As up to ten pictures, each with its share.
  void ItemToInventoryUIActionSplit(const Rewards::Reward& reward, Vec3 position, float size = IconSize,
                                    bool isCheckOver = true);
  // As a map item, from a place of the village or the map. It pops by itself.
  void ItemToInventoryWorldAction(const Rewards::Reward& reward, Vec3 position, bool isCheckOver = true);
};

}  // namespace talvora
