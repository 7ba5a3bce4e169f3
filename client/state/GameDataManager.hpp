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

// Loads GameData from the game server when the player enters the game, and refreshes parts of it afterwards.
class GameDataManager : public Singleton<GameDataManager>, public Tracked {
 public:
  // Calls `onComplete` after the last start-up response. A refused request stops the game.
  void Init(std::function<void()> onComplete);

  // The number of start-up requests, and how many of them have been answered.
  std::int32_t TotalGameData() const { return total_; }
  std::int32_t ReceivedGameData() const { return received_; }
  bool isReady() const { return ready_; }

  // Fetches the state of piggies and resources on all maps.
  Reply<> RequestMapPiggyResourceData(bool sendImmediately);

  // Reports a cart's position to the server. With `isLazyRequest`, the report is sent with the next batch.
  void RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool isLazyRequest);
  Reply<> RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool sendImmediately);
  Reply<> RequestCartAtHome(std::int16_t cartId, bool sendImmediately);

  Reply<> RequestFriendList(bool isActiveUiNetwork, bool sendImmediately);
  // Fetches a friend's village to show it. With `showAlert`, shows a message after any error. Otherwise, only shows one
  // if the friend has left the game for good.
  Reply<> RequestFriendTownDecoData(std::int64_t userId, bool showAlert = false);
  // The next two requests are also sent automatically every ten minutes.
  Reply<> RequestTownRecvGemList(bool sendImmediately = true);
  void RequestInGameNoticeList();
  // Repeats RequestTownRecvGemList and RequestInGameNoticeList within a second, or as soon as the device is online.
  void RefreshSoon() { refreshTime_ = 0; }
  NoticeSchedule InGameNotices;

 private:
  void RequestGameData();
  void Receive(const StartUpRow& row, const XDR::IMessage& answer);
  void UpdateGameData();
  void StartNewDay();

  std::function<void()> onComplete_;
  std::uint32_t run_ = 0;  // incremented when the player enters the game, to ignore older responses
  std::int32_t total_ = 0, received_ = 0;
  bool ready_ = false;
  std::uint64_t refreshTime_ = 0;  // time of the next refresh, in Unix seconds
  std::uint64_t day_ = 0;          // start of the current day, in Unix seconds
  IdList offers_;                  // currently running offers
};

}  // namespace talvora
