/*
 * Decides whether the acting player may accept a quest, pay to skip its wait, or claim newbie
 * rewards. The checks only read state, through Acting() and the table rows, and answer with a
 * verdict. Both newbie checks go through NewbieSecondsLeft, so they close at the same moment.
 */
#include "client/state/rules/checks/Quests.hpp"

#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

Verdict CanAcceptQuest(std::int32_t serial) {
  const auto quest = Acting().GetQuest(serial);
  if (!quest) return {Reason::Unknown};
  return AllOf({Check(quest->IsOnOffer && Acting().Now() >= quest->WaitEnd, Reason::WrongState),
                Check(Acting().GetFreeQuestSlots() > 0, Reason::SlotsTaken)});
}

Verdict CanSkipQuestWait(std::int32_t serial) {
  const auto quest = Acting().GetQuest(serial);
  return quest ? HasGoods(Currency::Gem, quest->SkipWaitPrice) : Verdict{Reason::Unknown};
}

// With a creation time of 1000 and a NewbieQuestTime of 500, 300 seconds are left at 1200, and
// -100 at 1600. Missing settings give 0, which the newbie checks treat as expired.
std::int64_t NewbieSecondsLeft() {
  const auto settings = PlayerRows().PlayerSettings();
  return settings ? Acting().GetCreateTime() + settings->NewbieQuestTime - Acting().Now() : 0;
}

Verdict CanClaimNewbieQuest(std::int32_t questId, std::int64_t progress, bool isReceived) {
  const auto row = QuestRows().GetNewbieQuest(questId);
  if (!row) return {Reason::Unknown};
  return Check(!isReceived && progress >= row->TargetValue && NewbieSecondsLeft() > 0, Reason::WrongState);
}

Verdict CanReceiveNewbieCart(std::int64_t questsReceived, bool isReceived) {
  const bool isDue = !isReceived && questsReceived >= QuestRows().GetNewbieQuestCount() && NewbieSecondsLeft() > 0;
  return AllOf({Check(isDue, Reason::WrongState), HasRoom(InventoryType::CartLab, 1)});
}

}  // namespace talvora::Actions
