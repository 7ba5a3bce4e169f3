/*
 * Gives the player a cart for finishing the newbie quests, and changes the local state only once
 * the server has answered.
 */
#include "client/actions/quests/NewbieCart.hpp"

#include "client/actions/Shorthands.hpp"
#include "client/actions/carts/Garage.hpp"
#include "client/protocol/messages/community/NewbieQuests.hpp"

namespace talvora::Actions {

Verdict CanReceiveNewbieCart() {
  // The received count must reach the table's count: with 20 quests, 19 isn't enough. The flag
  // that ReceiveNewbieCart sets blocks a second claim.
  const bool isDue = Data().GetNewbieQuestReceivedCount() >= Tables().GetNewbieQuestCount() &&
                     !Self().NewbieQuestRewardReceived && !GameData::IsNewbieQuestFinished();
  return AllOf(
      {Needs(isDue, Reason::WrongState), NeedsRoom(InventoryType::CartLab, GetCartLabInventoryEmptySpace(), 1)});
}

Reply<std::int16_t> ReceiveNewbieCart() {
  if (!CanReceiveNewbieCart()) return NotAllowed<std::int16_t>();
  return Ask(GetNewbieQuestCompleteRequest(), {.ShowWaiting = true}, [](const GetNewbieQuestCompleteResponse& answer) {
    Self().NewbieQuestRewardReceived = true;
    Data().AddCart(answer.cart);
    Data().OnChangeNewbieQuest();
    return answer.cart.CartId;
  });
}

}  // namespace talvora::Actions
