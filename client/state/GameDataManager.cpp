#include "client/state/GameDataManager.hpp"

#include <utility>

#include "client/foundation/Timer.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/gameplay/PlayerData.hpp"
#include "client/protocol/messages/gameplay/WorldMap.hpp"
#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"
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

void GameDataManager::RequestMapPiggyResourceData() {
  const std::uint64_t now = Timer::GetUnixTime();
  GameData::Instance().GetMapInfoManager().SetMapPiggyResourceInfoUpdateTime(now);
  QueryMapInformationRequest request;
  request.CurrentTime = static_cast<std::int32_t>(now);
  NetworkManager::Instance().Request(
      request, Answered<QueryMapInformationResponse>([](std::int32_t code, const QueryMapInformationResponse* answer) {
        if (code == 0) GameData::Instance().SetMapInformation(*answer);
      }),
      true);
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
  NetworkManager::Instance().Request(
      CartAt(MasterData::Instance().GetMapMyVillageId(), cartId, Vec3{0}),
      [callback = std::move(callback)](std::int32_t code, XDR::IMessage*) {
        if (callback) callback(code == 0, code);
      },
      true, sendImmediately);
}

}  // namespace talvora
