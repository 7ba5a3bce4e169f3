/*
 * Offers a quest by its serial and keeps it locked while the offer is visible. Refresh looks the
 * quest up again, closing the screen if it is gone, and OnHidden releases the lock.
 */
#include "client/ui/home/quests/UINpcQuestInfo.hpp"

#include "client/actions/quests/Quests.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/quests/Portraits.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UINpcQuestInfo::Init(std::int32_t questSerial, Action<> acceptCallback) {
  questSerial_ = questSerial;
  acceptCallback_ = std::move(acceptCallback);
  Refresh();
}

void UINpcQuestInfo::Refresh() {
  const auto quest = Quests().GetQuest(questSerial_);
  if (!quest) return Close({});
  locked_ = quest;
  quest->SetLocked(true);
  // A quest that isn't available yet is locked as well, but the terms and portrait aren't drawn.
  if (RemainingSecondsOf(*quest) > 0) return;
  Terms->Show(*quest);
  ShowPortrait(*NpcImage, quest->NPCID, NpcFace::Default);
}

void UINpcQuestInfo::OnHidden() {
  // Clearing the member ensures that the lock is released only once.
  const auto quest = std::exchange(locked_, nullptr);
  if (quest && !world().isBeingDestroyed()) quest->SetLocked(false);
}

void UINpcQuestInfo::OnClickAccept() {
  const Verdict verdict = Actions::AcceptQuest(questSerial_);
  if (verdict.Why == Verdict::Reason::SlotsTaken)
    return Popups::ShowAlertMessage(TextOf("QUEST_NO_MORE_WORLD_QUEST_SLOT"));
  // After a refusal the screen stays open, and the callback is kept for another attempt.
  if (Shortages::Instance().Tell(verdict)) return;
  Close({});
  std::exchange(acceptCallback_, nullptr)();
}

}  // namespace talvora
