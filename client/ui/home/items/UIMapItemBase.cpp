/*
 * Keeps the rewards that wait at one place: up to MaxItems hover as items in items_, and the rest
 * stand in line in queue_. Free places are filled from the front of the queue. RemoveItemAll
 * matches gains against both lists, moves what they cover to collected_ and puts the surplus in
 * extras_; PopCollected then sends these off round by round. Arrange drops items that no longer
 * exist, and has to run before code that uses the elements of items_ unchecked.
 */
#include "client/ui/home/items/UIMapItemBase.hpp"

#include <algorithm>

#include "client/foundation/pools/InstancePoolManager.hpp"
#include "client/state/rules/checks/Room.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr std::size_t MaxItems = 3;
constexpr float SpawnInterval = 0.1f;

bool IsSameKind(const Rewards::Reward& one, const Rewards::Reward& other) {
  return one.RewardType == other.RewardType && one.RewardId == other.RewardId;
}

Rewards::Reward WithCount(const Rewards::Reward& reward, std::int32_t count) {
  return {reward.RewardType, reward.RewardId, count};
}

}  // namespace

void UIMapItemBase::Init(const Rewards& rewards, Action<UIMapItem&> onClick, bool spawn) {
  // Rewards that were already collected go on popping; ClearItems stops those too.
  ReturnWaitingToPool();
  queue_.assign(rewards.begin(), rewards.end());
  onClick_ = std::move(onClick);
  if (spawn) Spawn();
}

void UIMapItemBase::ClearItems() {
  ReturnWaitingToPool();
  ReturnCollectedToPool();
  queue_.clear();
}

// Also hides the items, which aren't children of this object. They reappear when this object is enabled again.
void UIMapItemBase::onDisabled() {
  Arrange();
  // Going backwards keeps the order: items A, B and queue C become the queue A, B, C.
  for (auto item = items_.rbegin(); item != items_.rend(); ++item) queue_.push_front((*item)->GetReward());
  ReturnWaitingToPool();
  ReturnCollectedToPool();
}

void UIMapItemBase::ReturnWaitingToPool() {
  spawning_.stop();
  for (Ref<UIMapItem>& item : std::exchange(items_, {})) ReturnToPool(item);
}

void UIMapItemBase::ReturnCollectedToPool() {
  popping_.stop();
  for (Collected& collected : std::exchange(collected_, {})) ReturnToPool(collected.Item);
  extras_.clear();
}

void UIMapItemBase::Spawn() {
  if (isActiveAndEnabled() && !queue_.empty() && !spawning_.running()) spawning_ = start(*this, SpawnQueued());
}

Routine UIMapItemBase::SpawnQueued() {
  // With five rewards, three appear and two wait until a place is free again.
  while (!queue_.empty() && items_.size() < MaxItems) {
    ShowNextItem();
    co_await forSeconds(SpawnInterval);
  }
}

void UIMapItemBase::ShowNextItem() {
  if (UIMapItem* item = MakeItem(queue_.front())) items_.emplace_back(item);
  // The reward leaves the queue even if no item could be made, so that the loop in SpawnQueued
  // ends.
  queue_.pop_front();
  Arrange();
}

UIMapItem* UIMapItemBase::MakeItem(const Rewards::Reward& reward) {
  // If other items already hover here, the new one rises from below.
  Random& random = App::current().random();
  const Vec3 below{random.range(-1.0f, 1.0f), random.range(-5.0f, -4.0f), random.range(-1.0f, 1.0f)};
  UIMapItem* item = UIMapItem::FromPool(object().position() + (items_.empty() ? Vec3(0) : below));
  if (!item) return nullptr;
  // A click on any of the items leads to OnClickAuto, which passes on the front one.
  item->Init(object(), reward, {this, [this](IMapItem&) { OnClickAuto(); }}, {});
  item->SetActionTargetName("UIMapItem_" + ActionTargetName);
  item->SetState(UIMapItem::State::Born);
  return item;
}

void UIMapItemBase::Arrange() {
  std::erase_if(items_, [](const Ref<UIMapItem>& item) { return !item; });
  for (int rank = 0; rank < std::ssize(items_); ++rank) items_[rank]->SetRank(rank);
}

void UIMapItemBase::AddItemInfo(const Rewards::Reward& reward) {
  for (const Ref<UIMapItem>& item : items_) {
    if (!item || !IsSameKind(item->GetReward(), reward)) continue;
    // An item of 2 that gets 3 more shows x5 and takes no new place.
    return item->SetInfo(WithCount(reward, item->GetReward().RewardCount + reward.RewardCount));
  }
  for (Rewards::Reward& queued : queue_) {
    if (IsSameKind(queued, reward)) return queued.IncreaseCount(reward.RewardCount);
  }
  AppendItemInfo(reward);
}

void UIMapItemBase::AppendItemInfo(const Rewards::Reward& reward) {
  queue_.push_back(reward);
  // Shows the front of the queue, which may be an older reward than the one just added.
  if (isActiveAndEnabled() && items_.size() < MaxItems) ShowNextItem();
}

void UIMapItemBase::OnClickAuto() {
  Arrange();
  const auto onClick = onClick_;  // the callback may call Init
  if (!items_.empty()) onClick(*items_.front());
}

UIMapItem* UIMapItemBase::RemoveItem(UIMapItem* item) {
  // Null stands for the first item. The removed item isn't returned to the pool here, so the
  // caller has to take care of it.
  const auto found = std::ranges::find_if(items_, [&](const auto& one) { return !item || one.get() == item; });
  if (found == items_.end()) return nullptr;
  UIMapItem* removed = found->get();
  items_.erase(found);
  Arrange();
  Spawn();
  return removed;
}

// Moves as much of the wanted reward as possible from `gains` into the result.
UIMapItemBase::Collected UIMapItemBase::ExtractReward(Gains& gains, const Rewards::Reward& wanted) {
  Collected taken{WithCount(wanted, 0)};
  for (Gain& gain : gains) {
    // For a wanted 5, gains of 3 and 4 give 3 and 2, and the second gain keeps 2. Both tokens go
    // along, since each covers a part.
    const std::int32_t count = std::min(gain.Reward.RewardCount, wanted.RewardCount - taken.Reward.RewardCount);
    if (!IsSameKind(gain.Reward, wanted) || count <= 0) continue;
    gain.Reward.IncreaseCount(-count);
    taken.Reward.IncreaseCount(count);
    taken.Tokens.push_back(gain.Token);
  }
  return taken;
}

void UIMapItemBase::RemoveItemAll(Gains gains, float interval, OnCollected onCompletePerItem) {
  if (!isActiveAndEnabled()) return;
  Arrange();
  const auto collect = [&](const Rewards::Reward& reward, UIMapItem* item) {
    Collected taken = ExtractReward(gains, reward);
    const std::int32_t left = reward.RewardCount - taken.Reward.RewardCount;
    // Only a reward that is covered in full hands over its item. If the gains cover 3 of 5, the
    // item stays with 2, and PopCollected makes a new item for the 3.
    if (left == 0) taken.Item = item;
    if (taken.Reward.RewardCount > 0) collected_.push_back(std::move(taken));
    return WithCount(reward, left);
  };
  for (const Ref<UIMapItem>& item : std::exchange(items_, {})) {
    const Rewards::Reward left = collect(item->GetReward(), item.get());
    if (left.RewardCount == 0) continue;
    item->SetInfo(left);
    items_.push_back(item);
  }
  for (const Rewards::Reward& reward : std::exchange(queue_, {})) {
    if (const Rewards::Reward left = collect(reward, nullptr); left.RewardCount > 0) queue_.push_back(left);
  }
  for (const Gain& gain : gains) {
    if (gain.Reward.RewardCount > 0) extras_.push_back(gain);
  }
  // A routine that is already running also takes the new entries, with the interval and callback
  // it was started with.
  if (!popping_.running()) popping_ = start(*this, PopCollected(interval, std::move(onCompletePerItem)));
}

Routine UIMapItemBase::PopCollected(float interval, OnCollected onCompletePerItem) {
  for (int index = 0; !collected_.empty() || !extras_.empty(); ++index) {
    if (!extras_.empty()) {
      RewardFlights::Instance().FlyFromWorld({extras_.front()}, object().position());
      extras_.erase(extras_.begin());
    }
    if (!collected_.empty()) {
      Collected next = std::move(collected_.front());
      collected_.pop_front();
      if (UIMapItem* item = next.Item ? next.Item.get() : MakeItem(next.Reward)) {
        // The reservations have to be in place before Pop, which may split the item at once and
        // hand them to the pieces.
        item->SetReservations(std::move(next.Tokens));
        onCompletePerItem(*item, index);
        item->SetState(UIMapItem::State::Pop);
      }
    }
    // With an interval of 0 everything leaves in a single pass. There is no wait after the last
    // round.
    if (interval > 0 && !(collected_.empty() && extras_.empty())) co_await forSeconds(interval);
  }
  Arrange();
  Spawn();
  ShowMessageIfFull();
}

void UIMapItemBase::ShowMessageIfFull() const {
  if (items_.empty()) return;
  // Something is still waiting after the collection, so the check below asks whether one more of
  // its kind would fit.
  const Rewards::Reward& left = items_.front()->GetReward();
  Shortages::Instance().Tell(Actions::HasRoomFor({left.RewardType, left.RewardId, 1}));
}

}  // namespace talvora
