#pragma once

#include <deque>
#include <string>
#include <vector>

#include "client/actions/Gains.hpp"
#include "client/ui/home/items/UIMapItem.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// Shows what waits to be collected at a building: up to three items hover at this object, and the rest are queued.
class UIMapItemBase : public Component {
 public:
  using OnCollected = Action<UIMapItem&, int>;  // an item that is about to pop, and how many did before it

  std::string ActionTargetName;  // scripts find its items as "UIMapItem_" followed by this

  // In place of what waits; what has been collected flies on. `onClick` hears the front item, whichever was tapped.
  void Init(const Rewards& rewards, Action<UIMapItem&> onClick, bool spawn);
  void Spawn();
  void ClearItems();  // all of them; what has been collected is the player's at once

  void AddItemInfo(const Rewards::Reward& reward);     // joins one of its kind
  void AppendItemInfo(const Rewards::Reward& reward);  // stays apart
  int GetItemCount() const { return static_cast<int>(queue_.size() + items_.size()); }

  // As a tap on an item does.
  void OnClickAuto();
  // That item, or the front one for null. It is the caller's to pop; null where there is none.
  UIMapItem* RemoveItem(UIMapItem* item);
  // Shows what an action has collected here. The items that the gains cover pop one by one, and other gains, such as
  // experience, fly along. If something stays for lack of room, the player is told so at the end.
  void RemoveItemAll(Gains gains, float interval = 0.2f, OnCollected onCompletePerItem = {});
  bool isRemoveItemAllPending() const { return popping_.running(); }

  void onEnabled() override { Spawn(); }
  void onDisabled() override;

 private:
  struct Collected {
    Rewards::Reward Reward;
    Ref<UIMapItem> Item;  // none for what was queued, or is only a part of an item
    std::vector<Reservation> Tokens;
  };

  static Collected TakeFrom(Gains& gains, const Rewards::Reward& wanted);
  UIMapItem* MakeItem(const Rewards::Reward& reward);
  void ShowNext();
  void Arrange();
  void ReturnWaiting();
  void ReturnCollected();
  void TellIfFull() const;
  Routine SpawnQueued();
  Routine PopCollected(float interval, OnCollected onCompletePerItem);

  std::deque<Rewards::Reward> queue_;
  std::vector<Ref<UIMapItem>> items_;  // the front one first
  std::deque<Collected> collected_;    // the player's, but not yet popped
  Gains extras_;                       // the same for what no item stood for
  Action<UIMapItem&> onClick_;
  RoutineHandle spawning_, popping_;

  DESCRIBE(FIELDS(ActionTargetName))
};

}  // namespace talvora
