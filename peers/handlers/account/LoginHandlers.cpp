/*
 * Handles login: checks that the ticket belongs to the session's member, records the login times,
 * opens a login and returns its id and key together with the server time, the checksums and the
 * asset location.
 */
#include "client/protocol/messages/gameplay/Login.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/platform/tickets/Ticket.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {

void AddLoginHandlers(GameServer& server, const HandlerContext& context) {
  // Copies the context, since the login handler keeps this function after AddLoginHandlers has
  // returned.
  const auto isTicketOf = [context](std::int64_t memberNo, const std::string& ticket) {
    // An unset TestTicket must not match, or a request with an empty ticket would be accepted
    // here.
    if (!context.TestTicket.empty() && ticket == context.TestTicket) return true;
    return CheckTicket(context.TicketSecret, memberNo, ticket);
  };

  server.Handle<LoginRequest>([=](Session& session, const LoginRequest& request, LoginResponse& answer) {
    // `session.MemberId` comes from the URL and determines the encryption key, so the request must be for the same
    // member.
    if (request.MemberNo != session.MemberId || !isTicketOf(request.MemberNo, request.Ticket)) {
      throw Refusal(NetworkResultCode::UNAUTHORIZED, "the ticket is not for this member");
    }
    Account& account = session.State<Account>();
    // Created is 0 until the first login and keeps its value after that; LastLogin changes each
    // time.
    if (account.Created == 0) account.Created = session.Now;
    account.LastLogin = session.Now;

    const Logins::Session opened = session.State<Logins>().Open();
    answer.SessionID = opened.Id;
    answer.SessionKey = opened.Key;
    answer.ServerTime = session.Now;
    answer.MasterDataVersionsChecksum = context.Versions->TablesChecksum;
    answer.MapDataVersionsChecksum = context.Versions->MapsChecksum;
    answer.AssetBundlesChecksum = context.BundleChecksum;
    answer.AssetServerRootURL = context.BundleUrl;
  });
}

}  // namespace talvora
