/*
 * Answers the requests for a player's saved data, and handles nicknames, account conflicts and
 * leaving. Many start-up requests just copy one part of PlayerRecord, but the user data is first
 * brought up to date from the market, the level tables and the account. What holds only for the
 * moment, such as bans, goes into the answer and not into the record.
 */
#include <algorithm>

#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/FunctionTables.hpp"
#include "client/protocol/messages/gameplay/Login.hpp"
#include "client/state/rules/Requirements.hpp"
#include "peers/handlers/PlayerActions.hpp"
#include "peers/handlers/account/Account.hpp"
#include "peers/handlers/community/ChatRecord.hpp"
#include "peers/handlers/community/Neighbour.hpp"
#include "peers/player/Guilds.hpp"
#include "peers/player/PlayerHandlers.hpp"
#include "peers/player/Rankings.hpp"

namespace talvora {
namespace {

void FillUserData(ActingPlayer& player, UserDataResponse& answer) {
  // If the market's time is up, end it, even if the client paused it during the tutorial. A restarted client no longer
  // knows about the pause.
  EndMarket(player);
  UserDataResponse& user = player.Record.User;
  if (FunctionRows().GetGamble(0)) player.SetGambleTries(player.GetGambleTries(player.Session.Now));
  player.IncreaseGoods(Currency::Exp, 0);  // levels up if the tables now require less experience
  // Has to follow IncreaseGoods, which may have raised the level.
  user.UnlockPiggy = CountUnlockedPiggyKinds(user.Level);
  const Account& account = player.Session.State<Account>();
  user.Nickname = account.Nickname;
  user.Nation = account.Nation;
  user.StandPush = account.WantsStandPush;
  user.GemPush = account.WantsGemPush;
  // Changes to user above stay in the record, while the ban times below are set on the answer
  // alone. Copying later would overwrite them.
  answer = user;
  const ChatRecord& chat = player.Session.State<ChatRecord>();
  if (chat.BannedUntil > player.Session.Now) answer.ChatBanCompleteTime = chat.BannedUntil;
  if (chat.BannedByReportsUntil > player.Session.Now) answer.ChatReportBanCompleteTime = chat.BannedByReportsUntil;
  player.Session.SharedState<GuildRegister>().SetGuildFields(answer);
  Rankings::GetCurrent(player.Session).SetRewardFlags(answer);
  // New actions can't be dated before this request, or players could start a long job in the past. The client has
  // already reported all earlier actions.
  constexpr std::int64_t ClockDifference = 2;
  // Never moves the time back. At Now = 1000, a last action at 990 becomes 998, while one at 999
  // stays.
  player.Record.LastActionTime = std::max(player.Record.LastActionTime, player.Session.Now - ClockDifference);
}

void ChooseNickname(ActingPlayer& player, const NicknameSetUpRequest& request, NicknameSetUpResponse& answer) {
  // Folding first means that a different case or width doesn't hide a forbidden word. SetNickname
  // then checks the form and whether the name is taken, so a refusal at either step leaves the old
  // name.
  if (!CommunityRows().CheckNickName(FoldName(request.Nickname)))
    throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "the nickname is reserved or contains a forbidden word");
  SetNickname(player.Session, request.Nickname);
  answer.Nickname = player.Session.State<Account>().Nickname;
}

void GetAccountInfo(ActingPlayer& player, const AccountInfoRequest& request, AccountInfoResponse& answer) {
  // The answer shows another player's goods, so it is given only for the one member recorded in
  // CollidedWith.
  if (request.MemberNo != player.Session.State<Account>().CollidedWith) {
    throw Refusal(NetworkResultCode::UNAUTHORIZED, "the platform hasn't reported a conflict with this account");
  }
  // An account outlives its village, so a known member may have no PlayerRecord to read from.
  if (std::ranges::count(player.Session.FindMembersWithState<PlayerRecord>(), request.MemberNo) == 0) {
    throw Refusal(NetworkResultCode::NOT_A_MEMBER);
  }
  const UserDataResponse& user = player.Session.StateOf<PlayerRecord>(request.MemberNo).User;
  answer.NickName = player.Session.StateOf<Account>(request.MemberNo).Nickname;
  answer.Level = user.Level;
  answer.Gem = user.Gem;
  answer.Gold = user.Gold;
}

// Deletes the player's progress. A player who returns starts from the beginning.
void Leave(ActingPlayer& player, const UserLeaveRequest&, UserLeaveResponse& answer) {
  DeleteSocialData(player.Session);
  player.Session.SharedState<GuildRegister>().RemovePlayer(player.Session.MemberId);
  Rankings::GetCurrent(player.Session).RemovePlayer(player.Session.MemberId);
  // The account outlives the village, so its name has to be cleared separately. This also frees
  // the name for others, because SetNickname compares the stored names.
  player.Session.State<Account>().Nickname.clear();
  player.Session.GiveUpVillage();
  answer.LeaveTime = static_cast<std::int32_t>(player.Session.Now);
}

}  // namespace

void AddPlayerDataHandlers(PlayerHandlers& handlers) {
  // Answers the other start-up requests with a part of the player's record.
  const auto answerWith = [&]<class Request>(typename Request::Response PlayerRecord::* part, const Request&) {
    // The second argument serves only to deduce Request; its value isn't used. The member pointer
    // must have the request's response type, so pairing a part with the wrong request doesn't
    // compile.
    handlers.On<Request>([part](ActingPlayer& player, const Request&, typename Request::Response& answer) {
      answer = player.Record.*part;
    });
  };
  handlers.On<UserDataRequest>(
      [](ActingPlayer& player, const UserDataRequest&, UserDataResponse& answer) { FillUserData(player, answer); });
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
  handlers.On<AccountInfoRequest>(GetAccountInfo);
  handlers.On<UserLeaveRequest>(Leave);
}

}  // namespace talvora
