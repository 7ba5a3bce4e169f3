#pragma once

#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/kit/DragOutList.hpp"
#include "client/ui/training/common/QueueSlot.hpp"

namespace talvora {

// The queue of a factory or of the bird camp: a row of slots, the countdown of the first slot, and a strip of products
// or birds that the player can drag into the slots.
class QueuePanel : public ScreenPart {
 public:
  Ref<DragOutList> Strip;

  // Shows the building's slots as empty, followed by one that the player can buy.
  void ShowSlots(const BuildingState::Building& building);
  QueueSlot& Slot(int index) const { return *Slots.at(index); }
  int UsableSlotCount(const BuildingState::Building& building) const;
  void ShowProgress(std::int64_t secondsLeft, std::int32_t gems, bool isFree);
  // Shows how many finished goods or birds wait above the building, where the player collects them.
  void ShowWaitingCount(std::int64_t count);

  // True if a bird or product that is dropped at this point goes into the queue. The player can also drop it on the
  // building above the slots, or on the hint below them.
  bool IsInDropZone(Vec2 screenPoint) const;
  // Enlarges this slot and resets the previous one. Pass -1 for none.
  void Highlight(int slot);
  void MoveToFinger(Object& carried, Vec2 screenPoint, Vec2 offset = Vec2(0)) const;

  // Asks whether to buy another slot. Shows `limitMessage` instead if the building's level doesn't allow more slots.
  void PromptToBuySlot(BuildingState::Building& building, std::string limitMessage, Action<> onAdded);

 private:
  void OnHidden() override { Highlight(-1); }

  std::vector<Ref<QueueSlot>> Slots;
  Ref<RectTransform> DropArea;
  Ref<Object> Progress, TutorialProgress, Hint, Waiting;
  Ref<Text> RemainTimeText, GemText, TutorialGemText, WaitingText;
  int highlighted_ = -1;

  DESCRIBE(FIELDS(Strip, Slots, DropArea, Progress, TutorialProgress, Hint, Waiting, RemainTimeText, GemText,
                  TutorialGemText, WaitingText))
};

}  // namespace talvora
