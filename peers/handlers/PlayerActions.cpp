#include "peers/handlers/PlayerActions.hpp"

#include "peers/handlers/Handlers.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {

void AddPlayerHandlers(GameServer& server, const HandlerContext& context) {
  PlayerHandlers handlers(server, context.World, context.Seed);
  AddPlayerDataHandlers(handlers);
  AddBattleHandlers(handlers);
  AddBoardHandlers(handlers);
  AddBuildingHandlers(handlers);
  AddCartHandlers(handlers);
  AddDeveloperHandlers(handlers);
  AddDiscoveryHandlers(handlers);
  AddEventHandlers(handlers);
  AddFriendHandlers(handlers);
  AddGambleHandlers(handlers);
  AddItemHandlers(handlers);
  AddMapHandlers(handlers);
  AddMarketHandlers(handlers, context.World);
  AddPiggyHandlers(handlers);
  AddShopHandlers(handlers, context.TicketSecret);
  AddStandHandlers(handlers);
  AddUnitHandlers(handlers);
  AddVisitHandlers(handlers, context.World);
}

}  // namespace talvora
