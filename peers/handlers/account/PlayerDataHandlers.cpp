#include <algorithm>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/state/rules/Requirements.hpp"
#include "engine/visual/text/Clusters.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/ChatRecord.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Rankings.hpp"

namespace talvora {
namespace {

void AnswerUser(ActingPlayer& player, UserDataResponse& answer) {
  // Also ends the tutorial's market, because a restarted client no longer knows how long the market was paused.
  EndMarket(player);
  UserDataResponse& user = player.Record.User;
  if (FunctionRows().GetGamble(0)) player.SetGambleTries(player.GetGambleTries(player.In.Now));
  player.Gain(Currency::Exp, 0);  // levels up if the tables now require less experience
  user.UnlockPiggy = CountUnlockedPiggyKinds(user.Level);
  const Account& account = player.In.State<Account>();
  user.Nickname = account.Nickname;
  user.Nation = account.Nation;
  user.StandPush = account.WantsStandPush;
  user.GemPush = account.WantsGemPush;
  answer = user;
  const ChatRecord& chat = player.In.State<ChatRecord>();
  if (chat.BannedUntil > player.In.Now) answer.ChatBanCompleteTime = chat.BannedUntil;
  if (chat.BannedByReportsUntil > player.In.Now) answer.ChatReportBanCompleteTime = chat.BannedByReportsUntil;
  player.In.SharedState<GuildRegister>().Describe(answer);
  Rankings::Of(player.In).Describe(answer);
  // Accept no earlier times from now on, or players could start a long job in the past. The client has already reported
  // everything that the player did before.
  constexpr std::int64_t ClockDifference = 2;
  player.Record.LastActionTime = std::max(player.Record.LastActionTime, player.In.Now - ClockDifference);
}

void ChooseNickname(ActingPlayer& player, const NicknameSetUpRequest& request, NicknameSetUpResponse& answer) {
  if (!CommunityRows().CheckNickName(composed(request.Nickname))) {
    throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the nickname contains a forbidden word");
  }
  SetNickname(player.In, request.Nickname);
  answer.Nickname = player.In.State<Account>().Nickname;
}

void AnswerAccount(ActingPlayer& player, const AccountInfoRequest& request, AccountInfoResponse& answer) {
  if (request.MemberNo != player.In.State<Account>().CollidedWith) {
    throw Refusal(NetworkResultCode::UNAUTHORIZED, "the platform hasn't reported a conflict with this account");
  }
  if (std::ranges::count(player.In.MembersWith<PlayerRecord>(), request.MemberNo) == 0) {
    throw Refusal(NetworkResultCode::NOT_A_MEMBER);
  }
  const UserDataResponse& user = player.In.StateOf<PlayerRecord>(request.MemberNo).User;
  answer.NickName = player.In.StateOf<Account>(request.MemberNo).Nickname;
  answer.Level = user.Level;
  answer.Gem = user.Gem;
  answer.Gold = user.Gold;
}

// Deletes the player's progress. A player who returns starts from the beginning.
void Leave(ActingPlayer& player, const UserLeaveRequest&, UserLeaveResponse& answer) {
  ForgetNeighbour(player.In);
  player.In.SharedState<GuildRegister>().Forget(player.In.MemberId);
  Rankings::Of(player.In).Forget(player.In.MemberId);
  player.In.State<Account>().Nickname.clear();
  player.In.GiveUpVillage();
  answer.LeaveTime = static_cast<std::int32_t>(player.In.Now);
}

}  // namespace

void AddPlayerDataHandlers(PlayerHandlers& handlers) {
  // Answers the other start-up requests with a part of the player's record.
  const auto answerWith = [&]<class Request>(typename Request::Response PlayerRecord::* part, const Request&) {
    handlers.On<Request>([part](ActingPlayer& player, const Request&, typename Request::Response& answer) {
      answer = player.Record.*part;
    });
  };
  handlers.On<UserDataRequest>(
      [](ActingPlayer& player, const UserDataRequest&, UserDataResponse& answer) { AnswerUser(player, answer); });
  answerWith(&PlayerRecord::Village, BuildingDataRequest());
  answerWith(&PlayerRecord::Garage, GetAllCartListRequest());
  answerWith(&PlayerRecord::Inventory, InventoryDataRequest());
  answerWith(&PlayerRecord::Piggies, PiggyDataRequest());
  answerWith(&PlayerRecord::ItemMaking, ItemMakeListRequest());
  answerWith(&PlayerRecord::Units, UnitDataRequest());
  answerWith(&PlayerRecord::UnitMaking, UnitMakeListRequest());
  answerWith(&PlayerRecord::CoolTimes, BirdCoolTimeRequest());
  answerWith(&PlayerRecord::Market, MarketResultValueRequest());
  answerWith(&PlayerRecord::Buffs, UserBuffDataRequest());
  answerWith(&PlayerRecord::Functions, FunctionPriceValueRequest());
  answerWith(&PlayerRecord::Dungeons, QueryDungeonListRequest());
  answerWith(&PlayerRecord::CartPositions, MapDataRequest());
  answerWith(&PlayerRecord::Bushes, BushDataRequest());

  handlers.On<NicknameSetUpRequest>(ChooseNickname);
  handlers.On<AccountInfoRequest>(AnswerAccount);
  handlers.On<UserLeaveRequest>(Leave);
}

}  // namespace talvora
