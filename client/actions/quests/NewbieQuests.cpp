/*
 * Checks whether a newbie quest's reward can be claimed, and fetches the cart that follows the
 * last quest. The shared rules decide on plain values, which these functions read from the
 * player's state.
 */
#include "client/actions/quests/NewbieQuests.hpp"

#include "client/actions/Costs.hpp"
#include "client/actions/Shorthands.hpp"
#include "client/masterdata/tables/QuestTables.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/player/PlayerState.hpp"

namespace talvora::Actions {

Verdict CanClaimNewbieQuest(const NewbieQuestState::NewbieQuest& quest) {
  const auto& row = quest.MasterDataNewbieQuest();
  Rewards reward;
  reward.Add(row.RewardType, row.RewardId, row.RewardCount);
  // Adds two conditions to the shared rule: the record must not report willReceived, and the
  // reward must fit.
  return AllOf({Check(!quest.willReceived(), Reason::WrongState),
                CanClaimNewbieQuest(row.Id, quest.CurrentValue(), quest.Received()), HasRoomHere(reward)});
}

Verdict CanReceiveNewbieCart() {
  // Calls the overload that takes the count and the flag, not itself.
  return CanReceiveNewbieCart(NewbieQuests().GetNewbieQuestReceivedCount(), Self().NewbieQuestRewardReceived);
}

Reply<std::int16_t> ReceiveNewbieCart() {
  if (const Verdict verdict = CanReceiveNewbieCart(); !verdict) return LogAndRefuse<std::int16_t>(verdict);
  return Ask(GetNewbieQuestCompleteRequest(), {.ShowWaiting = true}, [](const GetNewbieQuestCompleteResponse& answer) {
    // Set only when the answer arrives, so a failed request leaves the cart claimable.
    Self().NewbieQuestRewardReceived = true;
    Carts().AddCart(answer.cart);
    NewbieQuests().OnChangeNewbieQuest();
    return answer.cart.CartId;
  });
}

}  // namespace talvora::Actions
