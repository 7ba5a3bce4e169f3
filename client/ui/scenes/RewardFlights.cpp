/*
 * Sends rewards to their counters along two routes, both of which end with the commit of a
 * reservation. On the screen, Fly gives a pooled UIItem a target that it can ask for a position,
 * and a callback that commits the token on arrival. In the village or on a map, FlyFromWorld
 * launches an IMapItem and lets a MapFlight follow its state changes. The ItemToInventory methods
 * reserve the reward first, while Fly and FlyFromWorld expect gains that already carry their
 * tokens.
 */
#include "client/ui/scenes/RewardFlights.hpp"

#include <memory>
#include <utility>

#include "client/actions/RewardShares.hpp"
#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/masterdata/GoodsTexts.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/framework/core/FeatureScreens.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

constexpr const char* MapItemPath = "UI/Common/UIMapItem";
constexpr Vec3 MapItemRise{0, 20, 0};

// Credits the reward of an IMapItem when it arrives. If the item splits, its pieces share this object.
class MapFlight {
 public:
  MapFlight(const Gain& gain, Vec3 position) : gain_(gain), anchor_(World::current().create("MapItemAnchor")) {
    anchor_->setPosition(position + MapItemRise);
  }
  // A copy would destroy the same anchor a second time, so flights are shared by pointer instead.
  MapFlight(const MapFlight&) = delete;
  ~MapFlight() { DestroyAnchor(); }

  Object& Anchor() const { return *anchor_; }
  const Rewards::Reward& Reward() const { return gain_.Reward; }

  void OnStateChange(IMapItem& item) {
    // Read once, so that the checks below still refer to this change after SetState has moved the
    // item on to Pop.
    const IMapItem::State state = item.GetState();
    if (state == IMapItem::State::Live) item.SetState(IMapItem::State::Pop);
    if (state == IMapItem::State::Move) DestroyAnchor();
    // Commits the count of this item, not of the whole gain. If 10 coins split into pieces of 6
    // and 4, their ends commit 6 and 4.
    if (state == IMapItem::State::Dead) gain_.Token.Commit(item.GetReward().RewardCount);
  }

 private:
  // Can run for several pieces of a split item, and again from the destructor. The exchange
  // empties anchor_ first, so only the first call destroys the object.
  void DestroyAnchor() {
    if (const Ref<Object> anchor = std::exchange(anchor_, {})) anchor->destroy();
  }

  Gain gain_;
  Ref<Object> anchor_;  // the item rises to this object before it pops
};

Gain ReserveReward(const Rewards::Reward& reward, bool isCheckOver) {
  const Reservation token = Self().Reserve(reward, Game().IsVillage, isCheckOver);
  // Takes the count from the token, so that the picture shows what was really reserved. If 5 are
  // requested but 0 reserved, the gain has a count of 0.
  return {{reward.RewardType, reward.RewardId, static_cast<std::int32_t>(token.Amount())}, token};
}

void Launch(const std::shared_ptr<MapFlight>& flight, Vec3 position) {
  InstancePoolManager& pool = InstancePoolManager::Instance();
  Object* object = pool.PopOrInstantiateFromResources(MapItemPath, true);
  if (!object) return;
  auto* item = object->get<IMapItem>();
  if (!item) return pool.Return(*object);
  object->setPosition(position);
  // The handler holds the shared pointer, which keeps the flight and its anchor alive for as long
  // as the item keeps the handler.
  item->Init(flight->Anchor(), flight->Reward(), {},
             {NoOwner, [flight](IMapItem& changed) {
                const auto kept = flight;  // a splitting item destroys this handler while it runs
                kept->OnStateChange(changed);
              }});
  item->SetState(IMapItem::State::Born);
}

}  // namespace

UIItem::Target RewardFlights::To(Object& target) {
  // Looks up the position at each call, so a picture can follow a moving counter. An inactive
  // target gives no position.
  return [target = Ref<Object>(target)]() -> std::optional<Vec3> {
    if (!target || !target->isActive()) return std::nullopt;
    return target->position();
  };
}

UIItem::Target RewardFlights::To(Object& target, Object& scroll, std::int32_t id) {
  return [otherwise = To(target), scroll = Ref<Object>(scroll), id]() -> std::optional<Vec3> {
    // Checked at each call, so the target can change in flight when the list is hidden. The
    // fallback isn't used if a visible list lacks the id.
    const auto* list = scroll && scroll->isActive() ? scroll->get<ICartLoadingList>() : nullptr;
    return list ? list->GetItemPosition(id) : otherwise();
  };
}

void RewardFlights::ItemUIAction(const std::string& iconPath, const std::string& text, Vec3 position, float size,
                                 UIItem::Target target, Action<> onComplete) {
  // Asks the target for a position before taking an icon from the pool, so that a hidden counter
  // doesn't cost an icon.
  Object* icon = target && target() ? UIManager::Instance().PopFromPool(TypeTable::add<UIItem>()) : nullptr;
  if (!icon) {  // without a picture, the reward arrives immediately
    SoundManager::Instance().PlayOnce(SoundClip::EffectUiGoldGet);
    if (onComplete) onComplete();
    return;
  }
  icon->setPosition(position);
  icon->get<UIItem>()->Init(iconPath, text, size, std::move(target), std::move(onComplete));
}

void RewardFlights::ItemUIAction(const Rewards::Reward& reward, Vec3 position, float size, UIItem::Target target,
                                 Action<const Rewards::Reward&> onComplete) {
  ItemUIAction(ExpandMethods::GetSpriteName(reward), reward.RewardCount > 1 ? std::to_string(reward.RewardCount) : "",
               position, size, std::move(target), {NoOwner, [reward, onComplete = std::move(onComplete)] {
                                                     if (onComplete) onComplete(reward);
                                                   }});
}

void RewardFlights::ItemToInventoryUIAction(const Rewards::Reward& reward, Vec3 position, float size,
                                            bool isCheckOver) {
  Fly({ReserveReward(reward, isCheckOver)}, position, size);
}

void RewardFlights::Fly(const Gains& gains, Vec3 position, float size) {
  const auto isAlike = [](const Gain& a, const Gain& b) {
    return a.Reward.RewardType == b.Reward.RewardType && a.Reward.RewardId == b.Reward.RewardId;
  };
  std::int64_t sum = 0;
  // Goes backwards, so that the first gain of a group is launched last and can carry the total.
  // Alike gains of 3, 3 and 4 give sums of 4, 7 and 10, and only the last picture shows a number,
  // "10". Only neighbouring gains are grouped.
  for (auto gain = gains.rbegin(); gain != gains.rend(); ++gain) {
    // If a reward is split into several pictures, the last one is drawn in front. It shows the total.
    sum += gain->Reward.RewardCount;
    const bool isOnTop = std::next(gain) == gains.rend() || !isAlike(*gain, *std::next(gain));
    const std::string amount = isOnTop && sum > 1 ? std::to_string(sum) : "";
    if (isOnTop) sum = 0;
    const Rewards::Reward& reward = gain->Reward;
    Object* target = TargetOf ? TargetOf(reward.RewardType, reward.RewardId) : nullptr;
    // Without a counter, the empty target makes ItemUIAction commit the token immediately.
    // Otherwise, each picture commits its own token.
    ItemUIAction(ExpandMethods::GetSpriteName(reward), amount, position, size, target ? To(*target) : UIItem::Target(),
                 {NoOwner, [token = gain->Token] { token.Commit(); }});
  }
}

void RewardFlights::ItemToInventoryUIActionSplit(const Rewards::Reward& reward, Vec3 position, float size,
                                                 bool isCheckOver) {
  Gains gains;
  for (const Rewards::Reward& share : SplitIntoShares(reward)) gains.push_back(ReserveReward(share, isCheckOver));
  Fly(gains, position, size);
}

void RewardFlights::ItemToInventoryWorldAction(const Rewards::Reward& reward, Vec3 position, bool isCheckOver) {
  FlyFromWorld({ReserveReward(reward, isCheckOver)}, position);
}

void RewardFlights::FlyFromWorld(const Gains& gains, Vec3 position) {
  // Each gain gets its own flight and anchor. After Launch, only the item's handler still owns the
  // flight.
  for (const Gain& gain : gains) Launch(std::make_shared<MapFlight>(gain, position), position);
}

}  // namespace talvora
