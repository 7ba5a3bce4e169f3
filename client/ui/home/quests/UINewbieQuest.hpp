#pragma once

#include "client/state/quests/NewbieQuestState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/home/quests/UINewbieQuestElement.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/DisplayScreens.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The quests for the player's first days, with a tab for each day. The reward for completing them all is a cart.
class UINewbieQuest : public Screen<UINewbieQuest, Layer::Sub>, public INewbieQuestScreen {
 public:
  static UIShow DefaultShow() { return {.dim = UIDimType::Full, .anim = UIAnimationType::PopScale}; }

  void Init(bool sendRequest) override;
  void OnClickNewbieQuest(UINewbieQuestElement& element);

 private:
  using Quest = NewbieQuestState::NewbieQuestPtr;

  void OnShown() override;
  void OnHidden() override;
  int SelectedDay() const { return Days->Selected() + 1; }
  void FetchQuests();
  void ShowToday();
  void Refresh();
  void RefreshTab();
  void RefreshList();
  void RefreshProgress();
  Routine RefreshTime();

  Routine WaitClearEffect(Quest quest, Ref<UINewbieQuestElement> element);
  void OnClearCompleted(const Quest& quest);
  Routine OnClickReceive();
  void ShowCartLabFullMessage();
  void OnClickClose() { Close({.anim = UIAnimationType::SlideUp}); }
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Days;  // each has the children "Label", "Clear", "Lock" and "Alert"
  Ref<InfiniteScrollEx> List;
  Ref<Object> ModelViewer, ObjectProgress, EmptyNote;
  Ref<Text> TextRemainTimeValue, TextRewardDesc, TextProgressValue;
  Ref<Image> ImageProgressBar;
  Ref<Button> ButtonReceive;
  std::vector<Quest> claiming_;  // quests whose claim is still being animated

  DESCRIBE(FIELDS(Days, List, ModelViewer, ObjectProgress, EmptyNote, TextRemainTimeValue, TextRewardDesc,
                  TextProgressValue, ImageProgressBar, ButtonReceive),
           OPERATIONS(OnClickReceive, OnClickClose, OnClickDim))
};

}  // namespace talvora
