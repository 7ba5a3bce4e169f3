/*
 * Keeps the notes on the board in step with the active quests, and controls the selection and the
 * two windows beside it. onUpdate compares the notes with their slots and starts a swap where they
 * differ; UIQuestInfo starts the same swap after its own actions. isInAnimation_ marks the slots
 * whose swap is running, and blockClick_ ignores taps until the last of them has ended. The
 * portrait and the details are closed at once but reopened by delayed calls, which must be
 * cancelled when the board closes or the selection changes again.
 */
#include "client/ui/home/quests/UIQuestList.hpp"

#include <algorithm>

#include "client/actions/quests/Quests.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "client/ui/home/quests/UIQuestInfo.hpp"
#include "client/ui/home/quests/UIQuestNpc.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/flow/DelayedCalls.hpp"

namespace talvora {
namespace {

constexpr Vec3 Folded{1, 0.2f, 1};
// A swap takes 0.1 seconds to fold, 0.05 for the cover and 0.1 to unfold, so 0.25 in all.
constexpr float FoldSeconds = 0.1f, CoverSeconds = 0.05f;

// Returns null if the slot is empty. Don't keep the pointer, because all quest records are replaced whenever a game
// event starts or ends.
QuestState::QuestPtr QuestInSlot(int index) {
  const QuestState::QuestList quests = Quests().GetActiveQuests();
  // Slots are numbered from 1, so index 2 must hold the quest with Slot 3, and any other entry
  // counts as empty. An index of -1 is allowed, so callers can pass selectedIndex_ without a
  // check.
  if (index < 0 || index >= std::ssize(quests) || !quests[index] || quests[index]->Slot != index + 1) return nullptr;
  return quests[index];
}

// Returns the first quest for which the player has all items, even if it isn't available yet. Otherwise returns the
// first available quest.
int FindBestQuestSlot() {
  // The search goes on after the first open quest. If slot 1 is open and the player has all items
  // for slot 3, the result is 3. It is -1 if no quest qualifies.
  int firstOpen = -1;
  for (int index = 0; index < UIQuestList::MaxQuestCount; ++index) {
    const auto quest = QuestInSlot(index);
    if (!quest) continue;
    if (Actions::HasItemsFor(*quest)) return index;
    if (firstOpen < 0 && RemainingSecondsOf(*quest) == 0) firstOpen = index;
  }
  return firstOpen;
}

bool IsQuestActionRunning() {
  const UIQuestInfo* info = UIQuestInfo::Shown();
  return info && info->IsActionRunning();
}

}  // namespace

// All slots share this one effect, which moves to the note that is being swapped.
void UIQuestList::onCreated() {
  changeEffect_ = UIEffects::Show("Effect/UIeffect/fx_ui_questchange", Quests.at(0)->object());
}

void UIQuestList::Init(bool isMyVillage) {
  isMyVillage_ = isMyVillage;
  Goods->setActive(isMyVillage);
  if (changeEffect_) changeEffect_->setActive(false);
  // A swap that was cut off doesn't clear its flag. A flag left over would keep the slot from
  // being updated and block all taps.
  isInAnimation_.fill(false);
  blockClick_ = false;
  for (const Ref<QuestNote>& note : Quests) {  // the board may have been closed during an animation
    world().service<Tweens>().cancel(note->object());
    note->object().setLocalScale(Vec3(1));
  }
  Refresh(-1, true);
  // The delays are longer than after a tap, where they are 0.1 and 0.3 seconds, because the board
  // is only just opening.
  ReopenDetails(0.5f, 0.7f);
}

void UIQuestList::OnHidden() {
  if (!world().isBeingDestroyed()) HideDetails();
}

void UIQuestList::HideDetails() {
  // Must happen on closing, or a call still pending would open the portrait or the details without
  // the board.
  world().service<DelayedCalls>().cancelAll(*this);
  if (UIQuestNpc* npc = UIQuestNpc::Shown()) npc->Hide();
  if (UIQuestInfo* info = UIQuestInfo::Shown()) info->Hide();
}

// With -1, all slots are redrawn at once. Otherwise the given slot and those that are out of date
// keep their old note, so that the change can be animated. If the index is 2 and slot 4 has
// changed too, only the other four are redrawn, and onUpdate swaps slot 4 later.
void UIQuestList::Refresh(int questAnimateIndex, bool refreshQuestInfo) {
  SetSelected(questAnimateIndex < 0 ? FindBestQuestSlot() : questAnimateIndex);
  for (int index = 0; index < MaxQuestCount; ++index) {
    const bool willSwap = index == questAnimateIndex || !Quests.at(index)->IsUpToDate(QuestInSlot(index).get());
    if (questAnimateIndex < 0 || !willSwap) Refresh(index);
  }
  if (!refreshQuestInfo) return;
  if (UIQuestNpc::Shown()) ActivateUIQuestNpc();
  if (UIQuestInfo* info = UIQuestInfo::Shown()) info->Init(selectedIndex_, GetSelectedQuestSerial(), isMyVillage_);
}

void UIQuestList::Refresh(int index) { Quests.at(index)->Show(QuestInSlot(index).get()); }

std::int32_t UIQuestList::GetSelectedQuestSerial() const {
  const auto quest = QuestInSlot(selectedIndex_);
  return quest ? quest->Serial() : -1;
}

void UIQuestList::SetSelected(int index) {
  selectedIndex_ = index;
  for (int i = 0; i < MaxQuestCount; ++i) Quests.at(i)->SetSelected(i == index);
  // Puts the note after its siblings, so that it is drawn over its neighbours.
  if (index >= 0) Quests.at(index)->object().setSiblingIndex(MaxQuestCount);
  ButtonClose->setActive(index < 0);
}

void UIQuestList::onUpdate() {
  if (IsClosing()) return;
  for (int index = 0; index < MaxQuestCount; ++index) {
    // A running swap redraws the note itself, so an update here would show the new quest too
    // early.
    if (isInAnimation_[index]) continue;
    QuestNote& note = *Quests.at(index);
    const auto quest = QuestInSlot(index);
    if (quest && note.ShownView() == QuestNote::View::Waiting) note.ShowRemainingTime(RemainingSecondsOf(*quest));
    if (note.IsUpToDate(quest.get())) continue;
    // Keep showing a completed quest until its giver has thanked the player.
    if (IsQuestActionRunning() && (note.ShownView() == QuestNote::View::Open || index == selectedIndex_)) continue;
    QuestAnimation(index);
    if (index != selectedIndex_) continue;
    SetBlockClick();
    QuestInfoAnimation();
  }
}

void UIQuestList::SetBlockClick() { blockClick_ = true; }

void UIQuestList::QuestAnimation(int index) {
  // If the selected slot is empty now, select another one. This happens when the quest of a character on a map ends.
  if (index == selectedIndex_ && !QuestInSlot(index)) SetSelected(FindBestQuestSlot());
  // A swap that is already running isn't started again. It reads the slot's quest only after the
  // cover, so it still picks up a change made before that.
  if (index >= 0 && !isInAnimation_.at(index)) start(*this, QuestAnimationControl(index));
}

Routine UIQuestList::QuestAnimationControl(int index) {
  isInAnimation_[index] = true;
  QuestNote& note = *Quests.at(index);
  Object& root = note.object();
  note.SetCompleteEffect(false);
  if (changeEffect_) {
    // Switching the effect off and on again starts it afresh on its new parent. If two slots are
    // swapped at once, the later one gets it.
    changeEffect_->setActive(false);
    changeEffect_->setParent(&root, false);
    changeEffect_->setActive(true);
  }

  Tweens& tweens = world().service<Tweens>();
  tweens.play(root, Tween::scaleTo(root, Folded, FoldSeconds).with(Ease::InCubic));
  co_await forSeconds(FoldSeconds);

  // The cover is shown at full size. The tween is cancelled first so that it can't change the
  // scale again.
  tweens.cancel(root);
  root.setLocalScale(Vec3(1));
  note.ShowCover();
  co_await forSeconds(CoverSeconds);

  // The note takes the slot's current quest here, and then unfolds from the same height at which
  // the old one disappeared.
  Refresh(index);
  root.setLocalScale(Folded);
  tweens.play(root, Tween::scaleTo(root, Vec3(1), FoldSeconds).with(Ease::OutCubic));
  co_await forSeconds(FoldSeconds);

  isInAnimation_[index] = false;
  // If several slots are swapped together, only the last to finish allows taps again.
  if (!IsAnySlotAnimating()) blockClick_ = false;
}

bool UIQuestList::IsAnySlotAnimating() const { return std::ranges::count(isInAnimation_, true) > 0; }

void UIQuestList::ReopenDetails(float npcDelay, float infoDelay) {
  if (UIQuestNpc* npc = UIQuestNpc::Shown()) npc->Close();
  if (UIQuestInfo* info = UIQuestInfo::Shown()) info->Close();
  ButtonClose->setActive(true);  // the back key needs a close button until UIQuestInfo is open
  DelayedCalls& calls = world().service<DelayedCalls>();
  // After quick changes of the selection only the latest calls remain, so the windows open once.
  calls.cancelAll(*this);
  calls.call(*this, {this, &UIQuestList::ActivateUIQuestNpc}, npcDelay);
  calls.call(*this, {this, &UIQuestList::ActivateUIQuestInfo}, infoDelay);
}

void UIQuestList::ActivateUIQuestNpc() {
  const auto quest = QuestInSlot(selectedIndex_);
  UIQuestNpc* npc = UIQuestNpc::Shown();
  // A quest that isn't available yet has no portrait, although UIQuestInfo still opens for it and
  // shows the countdown.
  if (!quest || RemainingSecondsOf(*quest) > 0) {
    if (npc) npc->Close();
    return;
  }
  if (!npc) npc = &UIQuestNpc::Open();
  npc->Init(quest->NPCID, NpcFace::Default);
  npc->Show();
}

void UIQuestList::ActivateUIQuestInfo() {
  const std::int32_t serial = GetSelectedQuestSerial();
  UIQuestInfo* info = UIQuestInfo::Shown();
  ButtonClose->setActive(serial < 0);
  if (serial < 0) {
    if (info) info->Close();
    return;
  }
  if (!info) info = &UIQuestInfo::Open();
  // Moves the portrait to the end of its siblings, so that the details window opened after it
  // doesn't cover it.
  if (UIQuestNpc* npc = UIQuestNpc::Find())
    npc->object().setSiblingIndex(std::ssize(npc->object().parent()->children()));
  info->Init(selectedIndex_, serial, isMyVillage_);
  info->Show();
}

// No note changes its quest here, so only the portrait and the details are reopened. A tap on an
// empty slot or on the selected one has no effect.
void UIQuestList::OnClick(int index) {
  if (!QuestInSlot(index) || index == selectedIndex_ || IsAnySlotAnimating() || blockClick_ || IsQuestActionRunning())
    return;
  SetSelected(index);
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiToggleOn);
  QuestInfoAnimation();
}

void UIQuestList::OnClickDim() {
  // Ignores further taps while the board slides out, so that it closes and returns the focus only
  // once.
  if (!IsShown() || IsClosing()) return;
  Close({.anim = UIAnimationType::SlideLeft});
  HideDetails();                 // immediately, while the board still slides out
  ButtonClose->setActive(true);  // or the back key would ask whether to leave the game
  IVillage* village = IVillage::Current();
  if (village && Maps().IsMapMyVillage()) village->ReturnFocus({});
}

}  // namespace talvora
