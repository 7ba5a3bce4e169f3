/*
 * Registers the player handlers subject by subject and passes each group just those parts of the
 * context that it needs.
 */
#include "peers/handlers/PlayerActions.hpp"

#include "peers/handlers/Handlers.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {

void AddPlayerHandlers(const HandlerContext& context) {
  // Players is null without a world, so this function may be called only when a world is set;
  // AddHandlers returns earlier otherwise.
  PlayerHandlers& handlers = *context.Players;
  AddPlayerDataHandlers(handlers);
  AddBattleHandlers(handlers);
  AddBoardHandlers(handlers);
  AddBuildingHandlers(handlers);
  AddCartHandlers(handlers);
  // These handlers are registered even if the flag is false. It is checked when a request arrives.
  AddDeveloperHandlers(handlers, context.ServesDevelopers);
  AddDiscoveryHandlers(handlers, context.HasLinkedAccount);
  AddEventHandlers(handlers, context.ServesDevelopers);
  AddFriendHandlers(handlers);
  AddGambleHandlers(handlers);
  AddGuildHandlers(handlers);
  AddGuildMissionHandlers(handlers);
  AddGuildQueryHandlers(handlers);
  AddItemHandlers(handlers);
  AddMailHandlers(handlers);
  AddMapHandlers(handlers);
  AddMarketHandlers(handlers, context.World);
  AddNewbieQuestHandlers(handlers);
  AddOutpostHandlers(handlers);
  AddPiggyHandlers(handlers);
  AddRankingHandlers(handlers);
  AddRewardHandlers(handlers, context.HasLinkedAccount);
  AddShopHandlers(handlers, context.TicketSecret);
  AddStandHandlers(handlers);
  AddUnitHandlers(handlers);
  AddVisitHandlers(handlers, context.World);
}

}  // namespace talvora
