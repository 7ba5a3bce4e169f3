#pragma once

#include "client/state/rules/PlayerView.hpp"
#include "peers/player/ActingPlayer.hpp"

namespace talvora {

// The places on the maps where a player's piggies gather. Each may hide something rare besides, for the piggies that
// are sent there after it came.
class Gathering {
 public:
  enum class Status : std::int32_t { Ready = 0, Collect = 1, Complete = 2, Regen = 3 };

  explicit Gathering(ActingPlayer& player) : player_(player) {}

  // For the checks.
  GatherWork WorkAt(std::int64_t placeId, std::int64_t time) const;

  // What a client needs to know of a map's places. Hides rare finds where some are due.
  std::vector<Proto_MapResourceInfo> PlacesOf(std::int32_t mapId);
  // All places where piggies are or things grow back.
  std::vector<Proto_MapResourceInfo> BusyPlaces();

  // Only after CanSendPiggy: sends one of the cart that is on the map.
  void Start(std::int64_t placeId, std::int64_t time);
  // Only after CanTakeYield: takes it into the cart, and calls the piggy back. After a rare find it returns the place
  // where the next one is.
  std::optional<Proto_MapResourceInfo> Collect(std::int64_t placeId, std::int64_t time);

  // A rare find for the first work that begins there at that time or later.
  void Hide(std::int64_t placeId, const Rewards::Reward& find, std::int64_t from);

 private:
  struct Place;
  std::optional<Place> Find(std::int64_t placeId) const;
  Proto_MapResourceInfo& InfoOf(std::int64_t placeId, std::int64_t time);
  std::optional<Proto_MapResourceInfo> HideRareFind(std::int32_t mapId, std::int64_t from);

  ActingPlayer& player_;
};

}  // namespace talvora
