/*
 * Registers handlers that store a member's nickname, nation and push settings, and refuse a
 * nickname that is malformed or taken before anything is changed.
 */
#include <algorithm>

#include "client/protocol/messages/gameplay/Login.hpp"
#include "peers/handlers/Account.hpp"
#include "peers/handlers/Handlers.hpp"
#include "peers/server/GameServer.hpp"

namespace talvora {
namespace {

// 2 to 8 characters. The game checks them more closely before it asks.
bool CanBeNickname(std::string_view text) {
  // Counts characters by skipping UTF-8 continuation bytes, whose top bits are 10. "한글" has 6
  // bytes, of which 4 are skipped, so it counts as 2 and is long enough.
  const auto characters = std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; });
  return characters >= 2 && characters <= 8 && text.find(' ') == std::string_view::npos;
}

}  // namespace

void AddAccountHandlers(GameServer& server) {
  server.Handle<NicknameSetUpRequest>(
      [](Session& session, const NicknameSetUpRequest& request, NicknameSetUpResponse& answer) {
        if (!CanBeNickname(request.Nickname)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
        for (const std::int64_t member : session.MembersWith<Account>()) {
          const bool isTaken = session.StateOf<Account>(member).Nickname == request.Nickname;
          // A member may repeat their own name; the same name on another account ends the request
          // before the assignment below.
          if (isTaken && member != session.MemberId) throw Refusal(NetworkResultCode::DUPLICATE_REQUEST);
        }
        session.State<Account>().Nickname = answer.Nickname = request.Nickname;
      });
  server.Handle<SetNationRequest>([](Session& session, const SetNationRequest& request, SetNationResponse&) {
    session.State<Account>().Nation = request.nation;
  });
  server.Handle<SetPushRequest>([](Session& session, const SetPushRequest& request, SetPushResponse&) {
    Account& account = session.State<Account>();
    account.WantsStandPush = request.SetStandPush != 0;
    account.WantsGemPush = request.SetGemPush != 0;
  });
  server.Handle<SetAdIdRequest>([](Session&, const SetAdIdRequest&, SetAdIdResponse&) {});
}

}  // namespace talvora
