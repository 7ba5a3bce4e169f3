/*
 * Handles the requests of the debug panels: a text command, and additions of items, piggies and
 * birds. Each of these passes through a wrapper that refuses it unless the server serves
 * developers; then its input is checked and the player is changed. The query for user data goes
 * without the wrapper and only reads.
 */
#include "client/masterdata/ColumnText.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

constexpr std::int64_t MaxAtOnce = 100;

// Accepts 1 to 100; 0, negative numbers and 101 are refused before the player is changed.
void CheckCount(std::int64_t count) {
  if (count < 1 || count > MaxAtOnce) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
}

void RunCommand(ActingPlayer& player, const CheatCommandRequest& request, CheatCommandResponse&) {
  constexpr std::string_view AddCart = "cart ";
  const std::string_view command = request.CheatCommand;
  // The text must start with "cart " including the space, and the rest must parse as an id: "cart
  // 12" adds cart 12. Any other text leaves cartId empty and is refused.
  const auto cartId = command.starts_with(AddCart) ? ParseId(command.substr(AddCart.size())) : std::nullopt;
  if (!cartId) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "no such command");
  player.AddCart(*cartId);
}

void GetUserData(ActingPlayer& player, const GetUserDataRequest&, GetUserDataResponse& answer) {
  const UserDataResponse& user = player.Record.User;
  answer.MemberNo = user.MemberNo;
  answer.Level = user.Level;
  answer.Exp = user.Exp;
  answer.Gold = user.Gold;
  answer.Gem = user.Gem;
  answer.BottleExp = user.BottleExp;
  answer.FriendPoint = user.FriendPoint;
  // The nickname is read from the account, where SetNickname stores it. The record's copy is
  // refreshed by FillUserData and may be older.
  answer.Nickname = player.Session.State<Account>().Nickname;
}

void AddItems(ActingPlayer& player, const ItemAddRequest& request, ItemAddResponse& answer) {
  CheckCount(request.ItemCount);
  answer.ItemId = request.ItemId;
  answer.ItemCount = static_cast<std::int32_t>(player.AddItem(request.ItemId, request.ItemCount));
}

void AddPiggies(ActingPlayer& player, const PiggyAddRequest& request, PiggyAddResponse& answer) {
  CheckCount(request.Amount);
  answer.PiggyId = request.PiggyId;
  answer.Amount = static_cast<std::int16_t>(player.AddPiggy(request.PiggyId, request.Amount));
}

void AddBirds(ActingPlayer& player, const UnitAddRequest& request, UnitAddResponse& answer) {
  CheckCount(request.Amount);
  answer.UnitId = request.UnitId;
  answer.Amount = static_cast<std::int32_t>(player.AddUnit(request.UnitId, request.Amount));
}

}  // namespace

// The debug panels request free goods, which only a server for developers grants.
void AddDeveloperHandlers(PlayerHandlers& handlers, bool servesDevelopers) {
  // Request is deduced from the function pointer, so a call needs only the handler's name. The
  // flag is tested for each request, so a server without developer mode answers FORBIDDEN rather
  // than lacking a handler.
  const auto forDevelopers =
      [&]<class Request>(void (*run)(ActingPlayer&, const Request&, typename Request::Response&)) {
        handlers.On<Request>([=](ActingPlayer& player, const Request& request, typename Request::Response& answer) {
          if (!servesDevelopers)
            throw Refusal(NetworkResultCode::FORBIDDEN, "the server was started without --developers");
          run(player, request, answer);
        });
      };
  handlers.On<GetUserDataRequest>(GetUserData);
  forDevelopers(RunCommand);
  forDevelopers(AddItems);
  forDevelopers(AddPiggies);
  forDevelopers(AddBirds);
}

}  // namespace talvora
