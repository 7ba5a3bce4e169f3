#include "peers/handlers/PlayerActions.hpp"

#include "peers/handlers/Handlers.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {

void AddPlayerHandlers(GameServer& server, const HandlerContext& context) {
  PlayerHandlers handlers(server, context.World);
  AddPlayerDataHandlers(handlers);
  AddBattleHandlers(handlers);
  AddBuildingHandlers(handlers);
  AddCartHandlers(handlers);
  AddItemHandlers(handlers);
  AddMapHandlers(handlers);
  AddPiggyHandlers(handlers);
  AddUnitHandlers(handlers);
}

}  // namespace talvora
