#include "client/masterdata/ColumnText.hpp"
#include "client/protocol/messages/gameplay/Developer.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/player/PlayerHandlers.hpp"

namespace talvora {
namespace {

// What the developers' panels ask for. Everybody who plays on this server is one.
constexpr std::int64_t MostAtOnce = 100;

void CheckCount(std::int64_t count) {
  if (count < 1 || count > MostAtOnce) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE);
}

void RunCommand(ActingPlayer& player, const CheatCommandRequest& request, CheatCommandResponse&) {
  constexpr std::string_view AddCart = "cart ";
  const std::string_view command = request.CheatCommand;
  const auto cartId = command.starts_with(AddCart) ? ParseId(command.substr(AddCart.size())) : std::nullopt;
  if (!cartId) throw Refusal(NetworkResultCode::INVALID_PARAMETER, "no such command");
  player.AddCart(*cartId);
}

void AnswerGoods(ActingPlayer& player, const GetUserDataRequest&, GetUserDataResponse& answer) {
  const UserDataResponse& user = player.Record.User;
  answer.MemberNo = user.MemberNo;
  answer.Level = user.Level;
  answer.Exp = user.Exp;
  answer.Gold = user.Gold;
  answer.Gem = user.Gem;
  answer.BottleExp = user.BottleExp;
  answer.FriendPoint = user.FriendPoint;
  answer.Nickname = player.In.State<Account>().Nickname;
}

}  // namespace

void AddDeveloperHandlers(PlayerHandlers& handlers) {
  handlers.On<CheatCommandRequest>(RunCommand);
  handlers.On<GetUserDataRequest>(AnswerGoods);
  handlers.On<ItemAddRequest>([](ActingPlayer& player, const ItemAddRequest& request, ItemAddResponse& answer) {
    CheckCount(request.ItemCount);
    answer.ItemId = request.ItemId;
    answer.ItemCount = static_cast<std::int32_t>(player.AddItem(request.ItemId, request.ItemCount));
  });
  handlers.On<PiggyAddRequest>([](ActingPlayer& player, const PiggyAddRequest& request, PiggyAddResponse& answer) {
    CheckCount(request.Amount);
    answer.PiggyId = request.PiggyId;
    answer.Amount = static_cast<std::int16_t>(player.AddPiggy(request.PiggyId, request.Amount));
  });
  handlers.On<UnitAddRequest>([](ActingPlayer& player, const UnitAddRequest& request, UnitAddResponse& answer) {
    CheckCount(request.Amount);
    answer.UnitId = request.UnitId;
    answer.Amount = static_cast<std::int32_t>(player.AddUnit(request.UnitId, request.Amount));
  });
}

}  // namespace talvora
