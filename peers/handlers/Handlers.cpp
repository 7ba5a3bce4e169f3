/*
 * Registers login, account and chat handlers on every server, and master data and player handlers
 * only with a world.
 */
#include "peers/handlers/Handlers.hpp"

namespace talvora {

void AddHandlers(GameServer& server, const HandlerContext& context) {
  AddLoginHandlers(server, context);
  AddAccountHandlers(server);
  AddChatHandlers(server, context);
  if (!context.World) return;
  AddMasterDataHandlers(server, context);
  AddPlayerHandlers(context);
}

}  // namespace talvora
