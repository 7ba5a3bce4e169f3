#pragma once

#include <array>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/QuestNote.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The quest board, with four slots for quests of the village and two for quests of characters on the maps. Opens
// UIQuestInfo and UIQuestNpc, which show the selected quest.
class UIQuestList : public Screen<UIQuestList>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  static constexpr int MaxQuestCount = 6;
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideRight}; }

  void OpenForBuilding(std::int32_t /*buildingId*/) override { Open().Init(true); }
  // Quests can be completed and deleted only in the player's own village.
  void Init(bool isMyVillage);

  // Updates the board and selects the slot `questAnimateIndex`. With -1, selects a quest for which the player has all
  // required items, if there is one.
  void Refresh(int questAnimateIndex, bool refreshQuestInfo);
  void Refresh(int index);
  int GetSelectedIndex() const { return selectedIndex_; }
  std::int32_t GetSelectedQuestSerial() const;  // -1 if none is selected
  void SetSelected(int index);
  void SetBlockClick();  // ignores taps on the quests until all slots have finished their animation

  // Plays the animation in which the slot's note folds up, and unfolds with the slot's current quest.
  void QuestAnimation(int index);
  // Closes the portrait and the details, and opens them again for the selected quest.
  void QuestInfoAnimation() { ReopenDetails(0.1f, 0.3f); }
  void OnClickDim();

  void onCreated() override;
  void onUpdate() override;

 private:
  void OnHidden() override;
  Routine QuestAnimationControl(int index);
  void ReopenDetails(float npcDelay, float infoDelay);
  void HideDetails();
  void ActivateUIQuestNpc();
  void ActivateUIQuestInfo();
  bool IsAnySlotAnimating() const;
  void OnClick(int index);

  std::vector<Ref<QuestNote>> Quests;
  Ref<Object> ButtonClose;  // replaces the close button of UIQuestInfo while no quest is selected
  Ref<Object> Goods;        // hidden on maps, where the main display shows the goods

  Ref<Object> changeEffect_;
  std::array<bool, MaxQuestCount> isInAnimation_{};
  int selectedIndex_ = -1;
  bool isMyVillage_ = false, blockClick_ = false;

  DESCRIBE(FIELDS(Quests, ButtonClose, Goods), OPERATIONS(OnClick, OnClickDim))
};

}  // namespace talvora
