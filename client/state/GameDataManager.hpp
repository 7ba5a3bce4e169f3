#pragma once

#include <cstdint>
#include <functional>

#include "client/foundation/Singleton.hpp"
#include "client/state/social/NoticeSchedule.hpp"
#include "engine/base/Math.hpp"
#include "engine/scene/Action.hpp"

namespace talvora {

struct QueryBoardListResponse;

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
  void RequestMapPiggyResourceData(bool sendImmediately);

  // Tells the server where a cart stands. A lazy report goes out with the next ones.
  void RequestCartPositionUpdate(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool isLazyRequest);
  void RequestCartAtWorld(std::int32_t mapId, std::int16_t cartId, Vec3 position, bool sendImmediately);
  // The callback hears whether it worked, and the result code.
  void RequestCartAtHome(std::int16_t cartId, bool sendImmediately, std::function<void(bool, std::int32_t)> callback);

  // The following callbacks belong to their request, and run once at most.
  // After a new list of friends.
  void RequestFriendList(bool isActiveUiNetwork, bool sendImmediately, std::function<void()> onResponse = {});
  // When the friend's village can be shown. Tells the player if that friend has left the game.
  void RequestFriendTownDecoData(std::int64_t userId, std::function<void()> onResponse);
  // Both go out by themselves every ten minutes. The callback also runs after a failure.
  void RequestTownRecvGemList(std::function<void()> onResponse = {});
  void RequestInGameNoticeList();
  NoticeSchedule InGameNotices;

  // These callbacks hear the result code. Takes the gems that friends have left: how many, 0 after a failure.
  void RequestTownRecvGem(std::function<void(std::int32_t, std::int32_t)> onResponse);
  // The gold is gone once the server has agreed.
  void RequestGuildDonation(std::int32_t gold, std::function<void(std::int32_t)> onResponse);
  // The posts on a player's board, without an answer after a failure. Only on his own they count as seen.
  void RequestBoardList(std::int64_t userId,
                        std::function<void(std::int32_t, const QueryBoardListResponse*)> onResponse);

 private:
  void RequestGameData();
  void UpdateGameData();

  std::function<void()> onComplete_;
  std::uint32_t run_ = 0;  // answers of an earlier entry are of no use to a later one
  std::int32_t total_ = 0, received_ = 0;
  bool ready_ = false;
  std::uint64_t refreshTime_ = 0;  // the next refresh is due after it, in Unix seconds
};

}  // namespace talvora
