#pragma once

#include "client/masterdata/Record.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/protocol/messages/events/EventTypes.hpp"
#include "client/state/rules/Gathering.hpp"
#include "client/state/rules/InventoryType.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/Production.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "engine/base/Random.hpp"
#include "peers/player/PlayerRecord.hpp"
#include "peers/server/Session.hpp"

namespace talvora {

class BuildingUpgradeRow;

// Records keep enumerations as their numbers.
template <class Enum>
constexpr auto Number(Enum value) {
  return static_cast<std::underlying_type_t<Enum>>(value);
}

// The player whose request is carried out, with what he may do. Whatever he can't pay for, doesn't have or doesn't own
// is refused. Goods that there is no room for are lost, as they are for the client; those of a reward go to his
// mailbox.
class ActingPlayer {
 public:
  using ActionTypes = GameEventSystem::ActionTypes;
  using BuildingStatus = OwnBuilding::State;
  using CartStatus = OwnCart::State;

  // Removes items that have expired since the last request.
  ActingPlayer(Session& session, PlayerRecord& record, Random& dice);

  Session& In;
  PlayerRecord& Record;
  Random& Dice;

  // Most requests arrive some time after their action. The time that the client states counts if it is neither to come
  // nor before an earlier action; else the nearest such time.
  std::int64_t TimeOf(std::int64_t stated);
  // What TimeOf has said last in this request, or else now.
  std::int64_t Time() const { return time_; }

  std::int32_t Level() const { return Record.User.Level; }
  std::int64_t GetGoods(Currency currency) const;
  void Pay(Currency currency, std::int64_t price);
  void Gain(Currency currency, std::int64_t count);

  // Materials, products and disposables.
  std::int64_t GetItemCount(std::int32_t id) const;
  void TakeItem(std::int32_t id, std::int64_t count);
  std::int64_t AddItem(std::int32_t id, std::int64_t count,
                       bool isCheckOver = true);  // returns what there was room for

  // Below 0 where there is more than the inventory has places.
  std::int64_t GetEmptySpace(InventoryType inventory) const;
  std::int64_t GetEmptySpaceForItem(std::int32_t id) const;

  std::int64_t GetPiggyCount(std::int32_t id) const;
  std::int32_t GetPiggyLevel(std::int32_t id) const;
  void TakePiggy(std::int32_t id, std::int64_t count);
  std::int64_t AddPiggy(std::int32_t id, std::int64_t count, bool isCheckOver = true);
  Proto_Piggy& Piggy(std::int32_t id);  // made where there is none

  std::int64_t GetUnitCount(std::int32_t id) const;
  void TakeUnit(std::int32_t id, std::int64_t count);
  std::int64_t AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver = true);
  Proto_Unit& Unit(std::int32_t id);  // made where there is none

  Proto_Building& Building(std::int32_t uniqueId);
  // Null for none.
  Proto_Building* FirstBuilding(BuildingType type) const;
  talvora::Record<BuildingUpgradeRow> FirstUpgrade(BuildingType type) const;
  std::int32_t CountBuildings(std::int32_t buildingId, bool inInventory) const;
  // A new one with the next free id.
  Proto_Building& AddBuilding(std::int32_t buildingId, BuildingStatus status);

  Proto_Cart& Cart(std::int32_t cartId);
  // One that is neither on a trip by itself nor in an upgrade. Nobody reports the end of a trip.
  Proto_Cart& IdleCart(std::int32_t cartId);
  static void EndTrip(Proto_Cart& cart);
  Proto_Cart& AddCart(std::int32_t masterId);

  using LoadedType = CartCargo::LoadedType;
  Proto_Cart& CurrentCart();  // on the map
  std::int64_t GetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id) const;
  std::int64_t GetLoaded(std::int32_t cartId, LoadedType type) const;  // of all kinds
  FreePlaces GetFreePlaces(const Proto_Cart& cart) const;
  void SetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id, std::int64_t count);
  // Returns what there was room for.
  std::int64_t Load(const Proto_Cart& cart, LoadedType type, std::int32_t id, std::int64_t count);

  std::int32_t AddBuff(std::int32_t id, std::int64_t seconds);  // returns when it ends

  // Games of sun and moon. A challenge doesn't tell when it was made, and comes at most that many seconds late: who
  // leaves the game for longer starts anew.
  static constexpr std::int64_t LongestChallengeDelay = 360;
  GambleTries GetGambleTries(std::int64_t time) const;
  void SetGambleTries(const GambleTries& tries);

  // Gives it to him and says what became of it. A buff lasts for a day, if nothing else is said.
  Proto_RewardInfo Reward(const Rewards::Reward& reward, std::int64_t buffSeconds = 86400);
  std::vector<Proto_RewardInfo> Reward(const Rewards& rewards);

  // The same where he is: on a map most of it goes aboard.
  Proto_RewardInfo RewardHere(const Rewards::Reward& reward);
  // What one throw brings of a table of drops.
  Rewards Draw(std::int32_t dropId);

  // Takes what an upgrade needs. He pays gems for what he lacks, if he has agreed to that many.
  void TakeMaterials(const Actions::Materials& materials, std::int64_t gems);

  // His action history. `parameter` is -1 for actions without one.
  void Count(ActionTypes type, std::int32_t parameter, std::int64_t amount = 1);
  void CountAtLeast(ActionTypes type, std::int32_t parameter, std::int64_t amount);
  std::int64_t GetCount(ActionTypes type, std::int32_t parameter) { return CountOf(type, parameter); }

  // Until the tutorial's script has ended, finishing early costs nothing.
  bool IsCharged() const { return Record.User.EventStart > 0; }

 private:
  void SetGoods(Currency currency, std::int64_t amount);
  std::int64_t BuffPercent(BuffType type) const;
  // Where the player keeps such things; null for unknown ones.
  std::vector<Proto_UserInventoryItem>* ItemsLike(std::int32_t itemId) const;
  std::vector<Proto_Piggy>* PiggiesLike(std::int32_t piggyId) const;
  std::int64_t RoomForItem(std::int32_t id, bool isCheckOver) const;
  std::int64_t RoomForPiggies(PiggyType type) const;
  std::int64_t& CountOf(ActionTypes type, std::int32_t parameter);
  // The rest goes to his mailbox.
  Proto_RewardInfo Given(const Rewards::Reward& reward, std::int64_t taken, std::int64_t value = 0);

  std::int64_t time_;
};

}  // namespace talvora
