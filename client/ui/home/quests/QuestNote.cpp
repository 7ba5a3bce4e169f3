/*
 * Maps a quest pointer to one of the views of a slot and activates the matching content object.
 * Show fills in the whole slot, while ShowRemainingTime can also be called alone to move the
 * countdown. IsUpToDate applies the same mapping again, so it turns false by itself once the time
 * of a waiting quest has run out.
 */
#include "client/ui/home/quests/QuestNote.hpp"

#include "client/actions/quests/Quests.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/DungeonTables.hpp"
#include "client/ui/framework/widgets/UIEffects.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

QuestNote::View ViewOf(const QuestState::Quest* quest) {
  if (!quest) return QuestNote::View::Empty;
  return RemainingSecondsOf(*quest) > 0 ? QuestNote::View::Waiting : QuestNote::View::Open;
}

}  // namespace

void QuestNote::onCreated() {
  completeEffect_ = UIEffects::Show("Effect/UIeffect/fx_quest_complete", object());
  SetCompleteEffect(false);
}

void QuestNote::Show(const QuestState::Quest* quest) {
  SetView(ViewOf(quest));
  serial_ = quest ? quest->Serial() : -1;
  // Relies on SetView having run: the view is Open only for a quest that isn't null, which makes
  // the dereference valid.
  const bool isComplete = view_ == View::Open && Actions::HasItemsFor(*quest);
  QuestInfoCompleteImage->setActive(isComplete);
  SetCompleteEffect(isComplete);
  // Forgets the previous countdown, so that the text is written even if the new quest has equally
  // many seconds left.
  remainTime_ = -1;
  if (view_ == View::Waiting) ShowRemainingTime(RemainingSecondsOf(*quest));
  if (view_ != View::Open) return;

  const auto npc = DungeonRows().GetNpc(quest->NPCID);
  QuestInfoNpcImage->object().setActive(static_cast<bool>(npc));
  if (npc) ImageExtension::ChangeSprite(*QuestInfoNpcImage, npc->GetResourceIconName(), false);
  QuestInfoHardImage->setActive(quest->IsSpecial());
  GoldText->setText(std::to_string(quest->RewardGold));
  ExpText->setText(std::to_string(quest->RewardExp));
}

void QuestNote::ShowRemainingTime(std::int32_t seconds) {
  // Stores the new value and compares the old one in one step. The text is rebuilt only if the
  // second has changed; 125 seconds are passed on as 2 and 5.
  if (std::exchange(remainTime_, seconds) == seconds) return;
  RemainTimeText->setText(formatText(TextOf("QUEST_WAITING_TIME"), seconds / 60, seconds % 60));
}

void QuestNote::SetCompleteEffect(bool isOn) {
  if (completeEffect_) completeEffect_->setActive(isOn);
}

bool QuestNote::IsUpToDate(const QuestState::Quest* quest) const {
  // A covered slot is never up to date, because ViewOf doesn't return Cover. If both views are
  // Open, the quest can't be null.
  return view_ == ViewOf(quest) && (view_ != View::Open || serial_ == quest->Serial());
}

void QuestNote::SetView(View view) {
  view_ = view;
  EmptyContent->setActive(view == View::Empty);
  WaitingContent->setActive(view == View::Waiting);
  QuestInfoContent->setActive(view == View::Open);
  QuestCoverImage->setActive(view == View::Cover);
}

}  // namespace talvora
