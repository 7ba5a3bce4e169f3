/*
 * Sends pictures of rewards flying to a target and commits each reward when its flight ends. A
 * split reward is divided into parts, each part is reserved, and the reservation travels in the
 * completion callback of a pooled UIItem on the popup layer. Without a target or a picture, the
 * callback runs at once.
 */
#include "client/ui/framework/RewardFlights.hpp"

#include <algorithm>
#include <utility>

#include "client/foundation/InstancePoolManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/state/GameData.hpp"
#include "client/ui/framework/UIManager.hpp"

namespace talvora {
namespace {

constexpr const char* ItemPath = "UI/Common/UIItem";
constexpr std::int32_t MostPictures = 10;

}  // namespace

// The position is read at each call, not now, so the flight can follow a moving target. The result
// is empty once the target is gone or inactive.
UIItem::Target RewardFlights::To(Object& target) {
  return [target = Ref<Object>(target)]() -> std::optional<Vec3> {
    if (!target || !target->isActive()) return std::nullopt;
    return target->position();
  };
}

void RewardFlights::ItemUIAction(const std::string& iconPath, const std::string& text, Vec3 position, float size,
                                 UIItem::Target target, std::function<void()> onComplete) {
  UIManager& ui = UIManager::Instance();
  ui.EnsureTemplate(TypeTable::add<UIItem>(), ItemPath);
  Object* icon = target ? InstancePoolManager::Instance().PopOrInstantiateFromResources(ItemPath, true) : nullptr;
  // The callback must run here too, or whatever waits for the end of the flight would never
  // happen.
  if (!icon) {
    if (onComplete) onComplete();
    return;
  }
  Object& layer = ui.LayerRect(UIManager::Layer::Popup).object();
  icon->layer = layer.layer;
  icon->setParent(&layer, false);
  // Set after the parent, so that the change of parent can't shift the picture.
  icon->setPosition(position);
  icon->get<UIItem>()->Init(iconPath, text, size, std::move(target), std::move(onComplete));
}

void RewardFlights::ItemToInventoryUIAction(const Rewards::Reward& reward, Vec3 position, float size,
                                            bool isCheckOver) {
  GameData& data = GameData::Instance();
  // Commits when the last copy goes, which the flight's end sees to.
  const Reservation reservation = data.PlayerData().Reserve(reward, data.IsVillage, isCheckOver);
  // TargetOf may be unset or find nothing. Both lead to an empty target, so the reservation is
  // committed without a flight.
  Object* target = TargetOf ? TargetOf(reward.RewardType, reward.RewardId) : nullptr;
  ItemUIAction(ExpandMethods::GetSpriteName(reward),
               reservation.Amount() > 1 ? std::to_string(reservation.Amount()) : "", position, size,
               target ? To(*target) : UIItem::Target(), [reservation] { reservation.Commit(); });
}

void RewardFlights::ItemToInventoryUIActionSplit(const Rewards::Reward& reward, Vec3 position, float size,
                                                 bool isCheckOver) {
  const std::int32_t pictures = std::min(reward.RewardCount, MostPictures);
  for (std::int32_t i = 0; i < pictures; ++i) {
    Rewards::Reward part = reward;
    // The first parts take the remainder: 23 goods make 10 pictures, three with 3 and seven with
    // 2. A count of 4 makes four with 1 each, and a count of 0 never gets to the division.
    part.SetCount(reward.RewardCount / pictures + (i < reward.RewardCount % pictures ? 1 : 0));
    ItemToInventoryUIAction(part, position, size, isCheckOver);
  }
}

}  // namespace talvora
