#pragma once

#include <cstdint>
#include <functional>

#include "client/foundation/Singleton.hpp"
#include "client/state/Reply.hpp"
#include "client/state/social/NoticeSchedule.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

namespace XDR {
class IMessage;
}
struct StartUpRow;

// Fills GameData from the game server when the player enters the game, and keeps parts of it fresh afterwards.
class GameDataManager : public Singleton<GameDataManager>, public Tracked {
 public:
  // Runs onComplete once all start-up answers are in. A refused answer stops the game through the transport.
  void Init(std::function<void()> onComplete);

  // For the loading screen.
  std::int32_t TotalGameData() const { return total_; }
  std::int32_t ReceivedGameData() const { return received_; }
  bool isReady() const { return ready_; }

  // What piggies and resources do on all maps.
  Reply<> RequestMapPiggyResourceData(bool sendImmediately);

  // Tells the server where a cart stands. A lazy report goes out with the next ones.
  void RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool isLazyRequest);
  Reply<> RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool sendImmediately);
  Reply<> RequestCartAtHome(std::int16_t cartId, bool sendImmediately);

  Reply<> RequestFriendList(bool isActiveUiNetwork, bool sendImmediately);
  // After a yes the friend's village can be shown. Tells the player if that friend has left the game, and of any other
  // failure only with `showAlert`.
  Reply<> RequestFriendTownDecoData(std::int64_t userId, bool showAlert = false);
  // Both are also sent every ten minutes, and their failures show no message. Without `sendImmediately`, the first one
  // is sent in a batch with the player's own request, and does show a message.
  Reply<> RequestTownRecvGemList(bool sendImmediately = true);
  void RequestInGameNoticeList();
  // Sends both requests again within a second, or as soon as there is a network.
  void RefreshSoon() { refreshTime_ = 0; }
  NoticeSchedule InGameNotices;

 private:
  void RequestGameData();
  void Receive(const StartUpRow& row, const XDR::IMessage& answer);
  void UpdateGameData();
  void BeginDay();

  std::function<void()> onComplete_;
  std::uint32_t run_ = 0;  // answers of an earlier entry are of no use to a later one
  std::int32_t total_ = 0, received_ = 0;
  bool ready_ = false;
  std::uint64_t refreshTime_ = 0;  // the next refresh is due after it, in Unix seconds
  std::uint64_t day_ = 0;          // its start
  IdList offers_;                  // which run now
};

}  // namespace talvora
