/*
 * Drives the details window through three views that replace each other: the open quest, the
 * countdown until it becomes available, and the thanks after its completion. Init chooses the view
 * from the quest's record, and onUpdate keeps the countdown current. Completing and deleting are
 * coroutines that first check whether the action is possible, then hold a token while they await
 * the outcome, so that no second action starts and the board knows it has to wait. After a success
 * they refresh the board except for the selected slot, and end with Animation(), which swaps that
 * slot and reopens the windows beside the board.
 */
#include "client/ui/home/quests/UIQuestInfo.hpp"

#include "client/actions/RewardShares.hpp"
#include "client/actions/quests/Quests.hpp"
#include "client/foundation/helpers/RandomUtils.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/ui/home/quests/UIQuestList.hpp"
#include "client/ui/home/quests/UIQuestNpc.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "client/ui/scenes/RewardFlights.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {
namespace {

constexpr float SecondsBeforeThanks = 0.5f, SecondsOfThanks = 1.5f;

std::string PickThankYouLine(std::int32_t npcId) {
  const auto npc = DungeonRows().GetNpc(npcId);
  // An unknown character or one without lines gives an empty text, so Random is never called with
  // an empty list.
  if (!npc || npc->GetQuestCompleteScripts().empty()) return "";
  const auto& lines = npc->GetQuestCompleteScripts();
  return TextOf(RandomUtils::Random(lines));
}

// Splits the gold into several flying pictures. They share a token, so the first to arrive credits the whole amount.
Gains SplitIntoCoins(const Gain& gold) {
  Gains coins;
  for (const Rewards::Reward& share : SplitIntoShares(gold.Reward)) coins.push_back({share, gold.Token});
  return coins;
}

}  // namespace

void UIQuestInfo::Init(int selectedIndex, std::int32_t questSerial, bool showButton) {
  selectedIndex_ = selectedIndex;
  questSerial_ = questSerial;
  showButton_ = showButton;
  const auto quest = Quests().GetQuest(questSerial);
  const bool isWaiting = quest && RemainingSecondsOf(*quest) > 0;
  QuestInfoObject->object().setActive(quest && !isWaiting);
  WaitingInfoObject->setActive(isWaiting);
  CompleteInfoObject->setActive(false);
  // Without a quest all three views are hidden, and the fields of the previous quest stay
  // unchanged.
  if (!quest) return;
  if (!isWaiting) return ShowOpenQuest(*quest);
  // A waiting quest has more than 0 seconds left, so -1 makes ShowRemainingTime write the text
  // even if the previous quest had the same time left.
  remainTime_ = -1;
  ShowRemainingTime(RemainingSecondsOf(*quest));
  PriceNumText->setText(std::to_string(quest->RegenCost));
}

void UIQuestInfo::ShowOpenQuest(const QuestState::Quest& quest) {
  npcId_ = quest.NPCID;
  QuestInfoObject->Show(quest);
  DeleteText->setText(
      TextOf(quest.Type() == QuestState::QuestType::WorldQuest ? "QUEST_WORLD_DELETE" : "QUEST_RANDOM_DELETE"));
  DeleteButton->object().setActive(showButton_);
  CompleteButton->object().setActive(showButton_);
  QuestCompleteAtMyVillageOnly->setActive(!showButton_);
  EnableButtons(true, Actions::HasItemsFor(quest));
  // The character's id and the line are stored now, because OnClickComplete shows the thanks when
  // the quest is already completed.
  ThankYouText->setText(PickThankYouLine(npcId_));
}

void UIQuestInfo::EnableButtons(bool canDelete, const Verdict& canComplete) {
  DeleteButton->setInteractable(canDelete);
  DeleteDimImage->setActive(!canDelete);
  CompleteButton->setInteractable(canComplete);
  CompleteDimImage->setActive(!canComplete);
}

void UIQuestInfo::onUpdate() {
  if (!WaitingInfoObject->isActive()) return;
  if (const auto quest = Quests().GetQuest(questSerial_)) ShowRemainingTime(RemainingSecondsOf(*quest));
}

void UIQuestInfo::ShowRemainingTime(std::int32_t seconds) {
  // exchange returns the seconds shown before, so the text is written only when the second
  // changes. For example, 125 seconds are shown as 2 and 5.
  if (std::exchange(remainTime_, seconds) != seconds) RemainTimeNumText->Refresh({seconds / 60, seconds % 60});
}

void UIQuestInfo::Show() {
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(*Frame);
  Frame->setLocalScale({0, 0, 1});
  tweens.play(*Frame, Tween::scaleTo(*Frame, Vec3(1), 0.5f).with(Ease::OutExpo));
}

void UIQuestInfo::Hide() {
  questSerial_ = -1;  // disables the buttons while the window shrinks
  // Stops a handler that is still waiting, such as a completion in its pause for the thanks,
  // before it goes on to animate the board.
  stopRoutines(*this);
  Tweens& tweens = world().service<Tweens>();
  tweens.cancel(*Frame);
  // Closes only when the shrinking has finished, then restores the scale so that the frame isn't
  // left at size zero.
  tweens.play(*Frame, Tween::scaleTo(*Frame, Vec3(0), 0.2f).with(Ease::OutSine).then([this] {
    Close();
    Frame->setLocalScale(Vec3(1));
  }));
}

// The action counts as running for as long as the returned token lives. The caller keeps it in a
// local variable, so every way out of the coroutine ends the action without a reset.
std::shared_ptr<void> UIQuestInfo::BeginAction() {
  const auto token = std::make_shared<bool>();
  acting_ = token;
  return token;
}

Routine UIQuestInfo::OnClickComplete() {
  if (questSerial_ < 0 || !showButton_ || IsActionRunning()) co_return;
  // If Tell returns true, the handler ends before it takes a token, so the player can try again at
  // once.
  if (Shortages::Instance().Tell(Actions::CanCompleteQuest(questSerial_),
                                 {this, &UIQuestInfo::OnCompleteNotEnoughInventoryPopup}))
    co_return;
  const auto acting = BeginAction();
  {
    // The block drops the outcome before the pauses, so this coroutine doesn't hold on to the
    // gains and their tokens while the rewards fly.
    const auto outcome = co_await Actions::CompleteQuest(questSerial_);
    if (!outcome) co_return;
    FlyRewards(*outcome);
  }
  EnableButtons(false, {Verdict::Reason::WrongState});
  SoundManager::Instance().PlayOnce(SoundClip::EffectBoardCompletion);
  RefreshBoards();

  // The details remain for 0.5 seconds with both buttons disabled, then the thanks for 1.5, so the
  // slot is swapped 2 seconds after the completion. The token is held all that time.
  co_await forSeconds(SecondsBeforeThanks);
  QuestInfoObject->object().setActive(false);
  CompleteInfoObject->setActive(true);
  if (UIQuestNpc* npc = UIQuestNpc::Shown()) npc->Init(npcId_, NpcFace::ThankYou);

  co_await forSeconds(SecondsOfThanks);
  Animation();
}

void UIQuestInfo::FlyRewards(const Gains& gains) {
  RewardFlights& flights = RewardFlights::Instance();
  for (const Gain& gain : gains) {
    const RewardType type = gain.Reward.RewardType;
    flights.Fly(type == RewardType::Gold ? SplitIntoCoins(gain) : Gains{gain}, QuestInfoObject->PositionOf(type));
  }
}

Routine UIQuestInfo::OnClickDelete() {
  if (questSerial_ < 0 || !showButton_ || IsActionRunning()) co_return;
  if (Shortages::Instance().Tell(Actions::CanDeleteQuest(questSerial_))) co_return;
  const auto acting = BeginAction();
  const auto outcome = co_await Actions::DeleteQuest(questSerial_);
  if (!outcome) co_return;
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  RefreshBoards();
  Animation();
}

// Takes no token, because SkipQuestWait returns its verdict without a wait. It doesn't check
// showButton_ either, so it also runs where quests can't be completed or deleted.
void UIQuestInfo::OnClickInstanceCreate() {
  if (questSerial_ < 0 || Shortages::Instance().Tell(Actions::SkipQuestWait(questSerial_))) return;
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiDiaUseConfirm);
  RefreshBoards();
  Animation();
}

// Refreshes the quest list, and the quest board in the village. The slot of the selected quest doesn't change until
// Animation() is called.
void UIQuestInfo::RefreshBoards() {
  if (UIQuestList* list = UIQuestList::Shown()) {
    list->SetBlockClick();
    // With false, the list doesn't call Init on this window, which would hide the view that is
    // shown now.
    list->Refresh(selectedIndex_, false);
  }
  if (IVillage* village = IVillage::Current()) village->RefreshBoard();
}

void UIQuestInfo::Animation() {
  UIQuestList* list = UIQuestList::Shown();
  if (!list) return;
  // This comes first because it selects another slot if this one is empty now. The details are
  // then reopened for the new selection.
  list->QuestAnimation(selectedIndex_);
  list->QuestInfoAnimation();
}

void UIQuestInfo::OnClickClose() {
  if (UIQuestList* list = UIQuestList::Shown()) list->OnClickDim();
}

void UIQuestInfo::OnCompleteNotEnoughInventoryPopup(UICommonPopup::ButtonResult result) {
  if (result == UICommonPopup::ButtonResult::Confirm) OnClickClose();
}

}  // namespace talvora
