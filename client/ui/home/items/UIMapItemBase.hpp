#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/actions/Gains.hpp"
#include "client/ui/home/items/UIMapItem.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Shows what the player can collect at a building. Up to three items hover there at a time, and the rest are queued.
class UIMapItemBase : public Component {
 public:
  using OnCollected = Action<UIMapItem&, int>;  // an item about to pop, and its index

  std::string ActionTargetName;  // scripts find the items as "UIMapItem_" + this name

  // Replaces all items except those that are already collected. Whichever item the player taps, `onClick` receives the
  // front item.
  void Init(const Rewards& rewards, Action<UIMapItem&> onClick, bool spawn);
  void Spawn();
  void ClearItems();  // also credits collected items immediately

  void AddItemInfo(const Rewards::Reward& reward);     // added to an item of the same kind
  void AppendItemInfo(const Rewards::Reward& reward);  // always a separate item
  int GetItemCount() const { return static_cast<int>(queue_.size() + items_.size()); }

  // Acts as if the player had tapped the front item.
  void OnClickAuto();
  // Removes a hovering item and returns it, so that the caller can make it pop. Pass null for the front item. Returns
  // null if there is no such item.
  UIMapItem* RemoveItem(UIMapItem* item);
  // Animates the collection of rewards: items in `gains` pop one by one, and other gains, such as experience, fly with
  // them. If items remain because the storage is full, tells the player at the end.
  void RemoveItemAll(Gains gains, float interval = 0.2f, OnCollected onCompletePerItem = {});
  bool isRemoveItemAllPending() const { return popping_.running(); }

  void onEnabled() override { Spawn(); }
  void onDisabled() override;

 private:
  struct Collected {
    Rewards::Reward Reward;
    Ref<UIMapItem> Item;  // null if it was queued, or if only part of an item was collected
    std::vector<Reservation> Tokens;
  };

  static Collected ExtractReward(Gains& gains, const Rewards::Reward& wanted);
  UIMapItem* MakeItem(const Rewards::Reward& reward);
  void ShowNextItem();
  void Arrange();
  void ReturnWaitingToPool();
  void ReturnCollectedToPool();
  void ShowMessageIfFull() const;
  Routine SpawnQueued();
  Routine PopCollected(float interval, OnCollected onCompletePerItem);

  std::deque<Rewards::Reward> queue_;
  std::vector<Ref<UIMapItem>> items_;  // front item first
  std::deque<Collected> collected_;    // collected, but not yet popped
  Gains extras_;                       // collected gains without an item
  Action<UIMapItem&> onClick_;
  RoutineHandle spawning_, popping_;

  DESCRIBE(FIELDS(ActionTargetName))
};

}  // namespace talvora
