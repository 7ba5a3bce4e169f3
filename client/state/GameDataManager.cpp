#include "client/state/GameDataManager.hpp"

#include <utility>

#include "client/foundation/text/TextManager.hpp"
#include "client/foundation/time/Timer.hpp"
#include "client/foundation/time/UpdateEventManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/NetworkResultCode.hpp"
#include "client/protocol/messages/community/Boards.hpp"
#include "client/protocol/messages/community/Friends.hpp"
#include "client/protocol/messages/community/GuildMissions.hpp"
#include "client/protocol/messages/community/Notices.hpp"
#include "client/protocol/messages/community/VillageVisits.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/state/AskServer.hpp"
#include "client/state/StartUpLoad.hpp"

namespace talvora {
namespace {

ModMapCoordinateRequest CartAt(std::int32_t mapId, std::int16_t cartId, Vec3 position) {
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
  ++run_;
  total_ = received_ = 0;
  ready_ = false;
  onComplete_ = std::move(onComplete);
  GameData::Instance().Init();
  RequestGameData();
}

void GameDataManager::RequestGameData() {
  refreshTime_ = Timer::GetUnixTime() + 1;
  UpdateEventManager::Instance().AddUpdateSecond(Action<>::of<&GameDataManager::UpdateGameData>(this));

  NetworkManager& network = NetworkManager::Instance();
  for (const StartUpRow& row : StartUpRows()) {
    ++total_;
    network.Request(row.MakeRequest(),
                    {*this,
                     [this, &row, run = run_](std::int32_t code, XDR::IMessage* answer) {
                       if (run != run_ || code != 0) return;
                       row.Apply(GameData::Instance(), *answer);
                       if (++received_ < total_) return;
                       ready_ = true;
                       NetworkManager::Instance().SetAutoLazyRequest(true);
                       if (const auto complete = std::exchange(onComplete_, nullptr)) complete();
                     }},
                    true, false);
  }
  network.SendRequest();
}

void GameDataManager::UpdateGameData() {
  constexpr std::uint64_t Interval = 600;  // seconds
  InGameNotices.Update();
  const std::uint64_t now = Timer::GetUnixTime();
  if (refreshTime_ >= now) return;
  refreshTime_ = now + Interval;
  RequestTownRecvGemList();
  RequestInGameNoticeList();
}

void GameDataManager::RequestMapPiggyResourceData(bool sendImmediately) {
  const std::uint64_t now = Timer::GetUnixTime();
  GameData::Instance().GetMapInfoManager().SetMapPiggyResourceInfoUpdateTime(now);
  QueryMapInformationRequest request;
  request.CurrentTime = static_cast<std::int32_t>(now);
  NetworkManager::Instance().Request(
      request, Answered<QueryMapInformationResponse>([](std::int32_t code, const QueryMapInformationResponse* answer) {
        if (code == 0) GameData::Instance().SetMapInformation(*answer);
      }),
      true, sendImmediately);
}

void GameDataManager::RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position,
                                                bool isLazyRequest) {
  if (isLazyRequest)
    NetworkManager::Instance().AppendLazyRequest(CartAt(mapId, cartId, position));
  else
    RequestCartAtWorld(mapId, cartId, position, true);
}

void GameDataManager::RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool sendImmediately) {
  NetworkManager::Instance().Request(CartAt(mapId, cartId, position), {}, true, sendImmediately);
}

void GameDataManager::RequestCartAtHome(std::int16_t cartId, bool sendImmediately,
                                        std::function<void(bool, std::int32_t)> callback) {
  AskServer(CartAt(MasterData::Instance().GetMapMyVillageId(), cartId, Vec3{0}),
            {.IsOnErrorRestart = true, .SendImmediately = sendImmediately},
            [callback = std::move(callback)](std::int32_t code, const ModMapCoordinateResponse*) {
              if (callback) callback(code == 0, code);
            });
}

void GameDataManager::RequestFriendList(bool isActiveUiNetwork, bool sendImmediately,
                                        std::function<void()> onResponse) {
  AskServer(QueryFriendListRequest{},
            {.IsOnErrorRestart = true, .SendImmediately = sendImmediately, .ShowWaiting = isActiveUiNetwork},
            [onResponse = std::move(onResponse)](std::int32_t code, const QueryFriendListResponse* answer) {
              if (code != 0) return;
              GameData::Instance().SetFriendList(*answer);
              if (onResponse) onResponse();
            });
}

void GameDataManager::RequestFriendTownDecoData(std::int64_t userId, std::function<void()> onResponse) {
  FriendTownDecoDataRequest request;
  request.UserID = userId;
  AskServer(request, {.ShowWaiting = true},
            [onResponse = std::move(onResponse)](std::int32_t code, const FriendTownDecoDataResponse* answer) {
              GameData& data = GameData::Instance();
              if (code == static_cast<std::int32_t>(NetworkResultCode::OBJECT_LOCKED))
                data.Host().ShowAlert(TextManager::Instance().GetText("ACCOUNT_MESSAGE_WITHDRAW"));
              if (code != 0) return;
              data.SetFriendTownDeco(*answer);
              if (onResponse) onResponse();
            });
}

void GameDataManager::RequestTownRecvGemList(std::function<void()> onResponse) {
  AskServer(QueryTownRecvGemListRequest{}, {},
            [onResponse = std::move(onResponse)](std::int32_t code, const QueryTownRecvGemListResponse* answer) {
              if (code == 0) GameData::Instance().FriendReceiveGem().SetData(*answer);
              if (onResponse) onResponse();
            });
}

void GameDataManager::RequestInGameNoticeList() {
  AskServer(InGameNoticeListRequest{}, {}, [](std::int32_t code, const InGameNoticeListResponse* answer) {
    if (code != 0) return;
    MasterData::Instance().SetInGameNoticeData(answer->Data);
    GameDataManager::Instance().InGameNotices.SetNotices(MasterData::Instance().InGameNotices());
  });
}

// With nothing left to take the gifts were taken before, perhaps with an answer that was lost.
void GameDataManager::RequestTownRecvGem(std::function<void(std::int32_t, std::int32_t)> onResponse) {
  AskServer(TownRecvGemRequest{}, {.ShowWaiting = true},
            [onResponse = std::move(onResponse)](std::int32_t code, const TownRecvGemResponse* answer) {
              constexpr auto NothingLeft = static_cast<std::int32_t>(NetworkResultCode::MIN_REQUIREMENT_NOT_MET);
              if (code == 0 || code == NothingLeft) GameData::Instance().FriendReceiveGem().Receive();
              onResponse(code, code == 0 ? answer->Gem : 0);
            });
}

void GameDataManager::RequestGuildDonation(std::int32_t gold, std::function<void(std::int32_t)> onResponse) {
  GuildDonationRequest request;
  request.Amount = gold;
  AskServer(request, {.ShowWaiting = true},
            [gold, onResponse = std::move(onResponse)](std::int32_t code, const GuildDonationResponse*) {
              if (code == 0) GameData::Instance().PlayerData().DecreaseGoods(Currency::Gold, gold);
              onResponse(code);
            });
}

void GameDataManager::RequestBoardList(std::int64_t userId,
                                       std::function<void(std::int32_t, const QueryBoardListResponse*)> onResponse) {
  QueryBoardListRequest request;
  request.UserID = userId;
  AskServer(request, {.IsOnErrorRestart = true, .ShowWaiting = true},
            [userId, onResponse = std::move(onResponse)](std::int32_t code, const QueryBoardListResponse* answer) {
              auto& player = GameData::Instance().PlayerData();
              if (code == 0 && userId == player.MemberId)
                player.LastConnectTime = static_cast<std::int32_t>(Timer::GetUnixTime());
              onResponse(code, answer);
            });
}

}  // namespace talvora
