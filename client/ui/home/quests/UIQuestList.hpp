#pragma once

#include <array>
#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/QuestNote.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The quest board: four slots for the village's quests, two for those of the characters on the maps. It opens and
// closes UIQuestInfo and UIQuestNpc, which show the selected one.
class UIQuestList : public Screen<UIQuestList>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Default/";
  static constexpr Manners Manner{.MayBeCovered = false};

  static constexpr int MaxQuestCount = 6;
  static UIShow Entrance() { return {.dim = UIDimType::Full, .anim = UIAnimationType::SlideRight}; }

  void OpenFor(std::int32_t /*buildingId*/) override { Open().Init(true); }
  // Away from home the quests can be neither completed nor deleted.
  void Init(bool isMyVillage);

  // Selects that slot, and redraws those that no swap is going to. -1 selects the most promising, and redraws all.
  void Refresh(int questAnimateIndex, bool refreshQuestInfo);
  void Refresh(int index);
  int GetSelectedIndex() const { return selectedIndex_; }
  std::int32_t GetSelectedQuestSerial() const;  // -1 for none
  void SetSelected(int index);
  void SetBlockClick();  // until the last swap has ended

  // Swaps what the slot shows for what it holds.
  void QuestAnimation(int index);
  // Closes the portrait and the details, and opens them again for what is selected then.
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
  bool IsSwapping() const;
  void OnClick(int index);

  std::vector<Ref<QuestNote>> Quests;
  Ref<Object> ButtonClose;  // stands in for that of the details while nothing is selected
  Ref<Object> Goods;        // on a map those of the main display are in sight

  Ref<Object> changeEffect_;
  std::array<bool, MaxQuestCount> isInAnimation_{};
  int selectedIndex_ = -1;
  bool isMyVillage_ = false, blockClick_ = false;

  DESCRIBE(FIELDS(Quests, ButtonClose, Goods), OPERATIONS(OnClick, OnClickDim))
};

}  // namespace talvora
