/*
 * Registers the handlers for a member's nickname, nation and push settings, and leaves the rules
 * for nicknames to SetNickname.
 */
#include <algorithm>

#include "client/protocol/messages/gameplay/Login.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {

void AddAccountHandlers(GameServer& server) {
  server.Handle<NicknameSetUpRequest>(
      [](Session& session, const NicknameSetUpRequest& request, NicknameSetUpResponse& answer) {
        SetNickname(session, request.Nickname);
        // Read back from the account, because SetNickname normalises the text and may store
        // something other than what was typed.
        answer.Nickname = session.State<Account>().Nickname;
      });
  server.Handle<SetNationRequest>([](Session& session, const SetNationRequest& request, SetNationResponse&) {
    // An unlisted nation changes nothing, and the client gets no error.
    if (std::ranges::count(Account::Nations, request.nation) > 0) session.State<Account>().Nation = request.nation;
  });
  server.Handle<SetPushRequest>([](Session& session, const SetPushRequest& request, SetPushResponse&) {
    Account& account = session.State<Account>();
    account.WantsStandPush = request.SetStandPush != 0;
    account.WantsGemPush = request.SetGemPush != 0;
  });
  // The request gets an answer, but nothing is stored.
  server.Handle<SetAdIdRequest>([](Session&, const SetAdIdRequest&, SetAdIdResponse&) {});
}

}  // namespace talvora
