/*
 * Answers with JSON text that holds the chat server's address and port and a token issued for the
 * member's id and nickname.
 */
#include <nlohmann/json.hpp>

#include "client/protocol/messages/community/Chat.hpp"
#include "peers/chat/ChatServer.hpp"
#include "peers/handlers/Account.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {

void AddChatHandlers(GameServer& server, const HandlerContext& context) {
  server.Handle<ChatServerInfoRequest>(
      [chat = context.Chat](Session& session, const ChatServerInfoRequest&, ChatServerInfoResponse& answer) {
        const nlohmann::ordered_json info{
            {"ServerAddress", "127.0.0.1"},
            {"ServerDomain", ""},
            {"ServerPort", chat->Port()},
            {"Token", chat->IssueToken(session.MemberId, session.State<Account>().Nickname)}};  // for one chat login
        // With the default error handler, dump throws on invalid UTF-8. Here such bytes become the
        // replacement character, so the request still gets an answer.
        answer.info = info.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
      });
}

}  // namespace talvora
