/*
 * Shows one quest at a time and remembers it by its serial instead of its record, so the record is
 * looked up again when it is needed. A caller runs Init to fill the window and then Show to let it
 * grow; Hide lets it shrink and closes it at the end.
 */
#pragma once

#include "client/actions/Gains.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/popups/UICommonPopup.hpp"
#include "client/ui/home/quests/QuestTerms.hpp"
#include "engine/flow/Routine.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// The details of the quest selected on the board. The player completes or deletes the quest here, or skips the wait for
// it.
class UIQuestInfo : public Screen<UIQuestInfo> {
 public:
  static constexpr std::string_view Path = "UI/Default/";

  // Without showButton, a hint that the quest can be completed only in the player's village
  // replaces both buttons.
  void Init(int selectedIndex, std::int32_t questSerial, bool showButton);
  void Show();
  void Hide();
  // True while a quest is being completed or deleted.
  bool IsActionRunning() const { return !acting_.expired(); }

  void onUpdate() override;

 private:
  void ShowOpenQuest(const QuestState::Quest& quest);
  void ShowRemainingTime(std::int32_t seconds);
  void EnableButtons(bool canDelete, const Verdict& canComplete);
  // Ignoring the result would end the action at once, because acting_ doesn't keep the token
  // alive.
  [[nodiscard]] std::shared_ptr<void> BeginAction();
  void FlyRewards(const Gains& gains);
  void RefreshBoards();
  void Animation();

  Routine OnClickComplete();
  Routine OnClickDelete();
  void OnClickInstanceCreate();
  void OnClickClose();
  void OnCompleteNotEnoughInventoryPopup(UICommonPopup::ButtonResult result);

  Ref<Object> Frame, CompleteInfoObject, WaitingInfoObject, QuestCompleteAtMyVillageOnly;
  Ref<QuestTerms> QuestInfoObject;
  Ref<Button> DeleteButton, CompleteButton;
  Ref<Object> DeleteDimImage, CompleteDimImage;
  Ref<Text> DeleteText, ThankYouText, PriceNumText;
  Ref<MultiLanguageText> RemainTimeNumText;

  // Expires by itself when the coroutine that holds the token ends, also after a failed action.
  std::weak_ptr<void> acting_;
  int selectedIndex_ = -1;
  // The serial is -1 without a quest and while the window shrinks. remainTime_ holds the seconds
  // shown last, or -1 to force the next update of the text.
  std::int32_t questSerial_ = -1, npcId_ = 0, remainTime_ = -1;
  bool showButton_ = false;

  DESCRIBE(FIELDS(Frame, CompleteInfoObject, WaitingInfoObject, QuestCompleteAtMyVillageOnly, QuestInfoObject,
                  DeleteButton, CompleteButton, DeleteDimImage, CompleteDimImage, DeleteText, ThankYouText,
                  PriceNumText, RemainTimeNumText),
           OPERATIONS(OnClickComplete, OnClickDelete, OnClickInstanceCreate, OnClickClose))
};

}  // namespace talvora
