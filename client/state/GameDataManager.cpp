/*
 * Loads the game state in one batch of start-up requests, then keeps parts of it fresh. Init
 * resets GameData and queues a request for each start-up row. Receive applies the answers and
 * calls the completion callback after the last one. From then on, UpdateGameData runs every second
 * and asks again when ten minutes have passed or a new day has begun. The other methods send
 * single requests, whose answers are written to the state before the caller's reply completes.
 */
#include "client/state/GameDataManager.hpp"

#include <utility>

#include "client/foundation/time/Timer.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/tables/CommunityTables.hpp"
#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/MarketTables.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameData.hpp"
#include "client/state/GameState.hpp"
#include "client/state/StartUpLoad.hpp"
#include "client/state/map/MapState.hpp"
#include "client/state/map/ResourceState.hpp"
#include "client/state/player/HistoryState.hpp"
#include "client/state/social/FriendState.hpp"
#include "engine/app/App.hpp"

namespace talvora {
namespace {

// Shared by the lazy report and the direct request, so both send the same fields.
ModMapCoordinateRequest MakeCartPositionRequest(std::int32_t mapId, std::int16_t cartId, Vec3 position) {
  ModMapCoordinateRequest request;
  request.MapId = mapId;
  request.Cart_GId = cartId;
  request.X = position.x;
  request.Y = position.y;
  request.Z = position.z;
  return request;
}

}  // namespace

void GameDataManager::Init(std::function<void()> onComplete) {
  // Answers to an earlier load carry the old number and are dropped in RequestGameData. Without
  // this they would be counted towards the new load.
  ++run_;
  total_ = received_ = 0;
  ready_ = false;
  onComplete_ = std::move(onComplete);
  // Must come before the requests, because several answers only add to what is there.
  GameData::Instance().Init();
  RequestGameData();
}

void GameDataManager::RequestGameData() {
  // UpdateGameData refreshes only when this time is in the past. If loading begins at 1000, this
  // is 1001, so the first refresh can run at 1002.
  refreshTime_ = Timer::GetUnixTime() + 1;
  day_ = Timer::GetDayStartUnixTime();
  UpdateEventManager::Instance().AddUpdateSecond(Action<>::of<&GameDataManager::UpdateGameData>(this));

  for (const StartUpRow& row : StartUpRows()) {
    // The requests are only queued here, so the total is complete before Receive compares with it.
    ++total_;
    AskUntyped(row.MakeRequest(), {.IsOnErrorRestart = true, .SendImmediately = false},
               [self = Ref(this), &row, run = run_](std::int32_t code, XDR::IMessage* answer) {
                 // Skips the answer if the manager is gone, a newer load has started or the
                 // request failed. A skipped answer isn't counted, so the load can't complete
                 // without it. Capturing `row` by reference works because StartUpRows returns a
                 // static table.
                 if (self && run == self->run_ && code == 0) self->Receive(row, *answer);
               });
  }
  // Sends the queued rows together.
  NetworkManager::Instance().SendRequest();
}

void GameDataManager::Receive(const StartUpRow& row, const XDR::IMessage& answer) {
  // If this throws because the answer is invalid, the line below isn't reached and the answer
  // isn't counted.
  row.Apply(GameData::Instance(), answer);
  // With 20 rows, the first 19 answers return here and the 20th finishes the load.
  if (++received_ < total_) return;
  ready_ = true;
  NetworkManager::Instance().SetAutoLazyRequest(true);
  // The member is emptied before the call, so the callback runs once and may itself call Init with
  // a new callback.
  if (const auto complete = std::exchange(onComplete_, nullptr)) complete();
}

void GameDataManager::UpdateGameData() {
  // Offers have started or ended, so screens must update the buttons for them.
  if (IdList offers = MarketRows().GetRunningEvents(); offers != offers_) {
    // Runs before the network check, so the buttons also change while the device is offline.
    offers_ = std::move(offers);
    History().OnChangeBuyHistory();
  }
  // Wait for the network, or requests would pile up, and each would show a popup when it fails.
  if (!App::current().network().connected() || !NetworkManager::Instance().IsIdle()) return;
  // Stores the new day and compares the old one in a single step, so StartNewDay runs once per
  // change. A day that begins while offline is noticed on the first idle second after
  // reconnecting, because `day_` isn't touched until then.
  if (const auto today = Timer::GetDayStartUnixTime(); std::exchange(day_, today) != today) StartNewDay();
  constexpr std::uint64_t Interval = 600;  // seconds
  const std::uint64_t now = Timer::GetUnixTime();
  if (refreshTime_ >= now) return;
  // A refresh at 1002 sets 1602, so the next one runs at 1603 or later.
  refreshTime_ = now + Interval;
  RequestTownRecvGemList();
  RequestInGameNoticeList();
}

// Fetches the friends and their gifts again, because only the server resets their daily limits.
void GameDataManager::StartNewDay() {
  // UpdateGameData reads this right after the call, so the refresh happens in the same second.
  refreshTime_ = 0;
  Ask(QueryFriendListRequest(), {.ShowAlert = false}, [](const QueryFriendListResponse& answer) {
    Friends().SetFriendList(answer);
    Friends().OnChangeFriends();
  });
  // These signals don't wait for the friend list, which raises its own signal when it arrives.
  History().OnChangeBuyHistory();
  Game().OnNewDay();
}

Reply<> GameDataManager::RequestMapPiggyResourceData(bool sendImmediately) {
  const std::uint64_t now = Timer::GetUnixTime();
  // Records the time of asking, not of the answer, so the time is already new while the request is
  // under way.
  Maps().SetMapPiggyResourceInfoUpdateTime(now);
  QueryMapInformationRequest request;
  request.CurrentTime = static_cast<std::int32_t>(now);
  return Ask(request, {.IsOnErrorRestart = true, .SendImmediately = sendImmediately},
             [](const QueryMapInformationResponse& answer) { Resources().SetMapInformation(answer); });
}

void GameDataManager::RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position,
                                                bool isLazyRequest) {
  // The local position changes at once, without waiting for the server. In both cases below a
  // refusal stops the game, so the two can't stay different.
  Maps().GetMapInfo(mapId).SetCartPosition(position);
  if (isLazyRequest)
    Report(MakeCartPositionRequest(mapId, cartId, position));
  else
    RequestCartAtWorld(mapId, cartId, position, true);
}

Reply<> GameDataManager::RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position,
                                            bool sendImmediately) {
  // The answer has no data to store. The empty function is still needed, because it makes the
  // result a Reply<>.
  return Ask(MakeCartPositionRequest(mapId, cartId, position),
             {.IsOnErrorRestart = true, .SendImmediately = sendImmediately}, [](const ModMapCoordinateResponse&) {});
}

Reply<> GameDataManager::RequestCartAtHome(std::int16_t cartId, bool sendImmediately) {
  // At home a cart has no place on a map, so the zero position is sent with the id of the player's
  // own village.
  return RequestCartAtWorld(MapRows().GetMapMyVillageId(), cartId, Vec3{0}, sendImmediately);
}

Reply<> GameDataManager::RequestFriendList(bool isActiveUiNetwork, bool sendImmediately) {
  // Doesn't raise OnChangeFriends itself, unlike StartNewDay. Callers wait for the reply instead.
  return Ask(QueryFriendListRequest(),
             {.IsOnErrorRestart = true, .SendImmediately = sendImmediately, .ShowWaiting = isActiveUiNetwork},
             [](const QueryFriendListResponse& answer) { Friends().SetFriendList(answer); });
}

Reply<> GameDataManager::RequestFriendTownDecoData(std::int64_t userId, bool showAlert) {
  FriendTownDecoDataRequest request;
  request.UserID = userId;
  return Ask(request,
             {.ShowWaiting = true,
              .ShowAlert = showAlert,
              .Alerts = {{NetworkResultCode::OBJECT_LOCKED, "ACCOUNT_MESSAGE_WITHDRAW"}}},
             [](const FriendTownDecoDataResponse& answer) { Friends().SetFriendTownDeco(answer); });
}

Reply<> GameDataManager::RequestTownRecvGemList(bool sendImmediately) {
  // Without `sendImmediately`, this is the first request of a batch. If the batch fails, only the first request gets
  // the error, so it must show the message.
  return Ask(QueryTownRecvGemListRequest(), {.SendImmediately = sendImmediately, .ShowAlert = !sendImmediately},
             [](const QueryTownRecvGemListResponse& answer) { Friends().FriendReceiveGem().SetData(answer); });
}

void GameDataManager::RequestInGameNoticeList() {
  Ask(InGameNoticeListRequest(), {.ShowAlert = false}, [](const InGameNoticeListResponse& answer) {
    // The tables must be updated first, because the next line reads the notices back from them.
    MasterData::Instance().SetInGameNoticeData(answer.Data);
    GameDataManager::Instance().InGameNotices.SetNotices(CommunityRows().InGameNotices());
  });
}

}  // namespace talvora
