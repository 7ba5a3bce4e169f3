#pragma once

#include <functional>
#include <optional>
#include <string>

#include "client/actions/Gains.hpp"
#include "client/foundation/Singleton.hpp"
#include "client/masterdata/Rewards.hpp"
#include "client/ui/framework/rewards/UIItem.hpp"

namespace talvora {

// Shows rewards as pictures that fly over the screen, and credits each reward when its picture arrives. Positions are
// in UI world coordinates. If a flight is cancelled or can't be shown, the reward is credited immediately.
class RewardFlights : public Singleton<RewardFlights> {
 public:
  static constexpr float IconSize = 70;

  // Returns the counter to which this kind of reward flies, or null if none is shown. Set by the main display.
  std::function<Object*(RewardType type, std::int32_t id)> TargetOf;

  void ItemUIAction(const std::string& iconPath, const std::string& text, Vec3 position, float size,
                    UIItem::Target target, Action<> onComplete);
  // Shows a flying picture of the reward, but doesn't credit the reward.
  void ItemUIAction(const Rewards::Reward& reward, Vec3 position, float size, UIItem::Target target,
                    Action<const Rewards::Reward&> onComplete);
  static UIItem::Target To(Object& target);
  // If `scroll` shows a list of birds or piggies, the picture flies to the entry with this id. Otherwise, it flies to
  // `target`.
  static UIItem::Target To(Object& target, Object& scroll, std::int32_t id);

  // Show the rewards of an action. Fly starts at a position on the screen, FlyFromWorld at a position in the village or
  // on a map.
  void Fly(const Gains& gains, Vec3 position, float size = IconSize);
  void FlyFromWorld(const Gains& gains, Vec3 position);

  // Reserves the reward immediately, and credits it when its picture arrives. With `isCheckOver`, a full inventory
  // receives nothing.
  void ItemToInventoryUIAction(const Rewards::Reward& reward, Vec3 position, float size = IconSize,
                               bool isCheckOver = true);
  // Like ItemToInventoryUIAction, but splits the reward among up to ten flying pictures.
  void ItemToInventoryUIActionSplit(const Rewards::Reward& reward, Vec3 position, float size = IconSize,
                                    bool isCheckOver = true);
  // Lets the reward rise from a position in the village or on the map, and then fly to its counter.
  void ItemToInventoryWorldAction(const Rewards::Reward& reward, Vec3 position, bool isCheckOver = true);
};

}  // namespace talvora
