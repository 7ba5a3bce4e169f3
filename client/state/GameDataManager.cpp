#include "client/state/GameDataManager.hpp"

#include <utility>

#include "client/protocol/transport/NetworkManager.hpp"
#include "client/state/GameData.hpp"
#include "client/state/StartUpLoad.hpp"

namespace talvora {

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

}  // namespace talvora
