#pragma once

#include "client/masterdata/RowKinds.hpp"
#include "client/masterdata/RowPtr.hpp"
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

// Converts an enumeration to the number that is stored in records.
template <class Enum>
constexpr auto ToNumber(Enum value) {
  return static_cast<std::underlying_type_t<Enum>>(value);
}

// The player who has sent the current request. Spending more than the player has throws a Refusal. Goods over the limit
// are lost, as on the client. Other rewards that don't fit go to the player's mailbox.
class ActingPlayer {
 public:
  using ActionTypes = GameEventSystem::ActionTypes;
  using BuildingStatus = OwnBuilding::State;
  using CartStatus = OwnCart::State;

  // Removes items that have expired since the last request.
  ActingPlayer(talvora::Session& session, PlayerRecord& record, Random& dice);

  talvora::Session& Session;
  PlayerRecord& Record;
  Random& Dice;

  // Returns when the player acted. The client states this time, because the request may arrive later. Times before the
  // player's previous action or in the future are corrected.
  std::int64_t ResolveActionTime(std::int64_t stated);
  // Returns when the player acted: the result of ResolveActionTime, or the current time if it wasn't called.
  std::int64_t Time() const { return time_; }

  std::int32_t Level() const { return Record.User.Level; }
  std::int64_t GetGoods(Currency currency) const;
  void Pay(Currency currency, std::int64_t price);
  void IncreaseGoods(Currency currency, std::int64_t count);

  // Here, items are materials, products and disposable items. If `isCheckOver` is false, AddItem ignores the
  // inventory's capacity, except for tickets.
  std::int64_t GetItemCount(std::int32_t id) const;
  void RemoveItem(std::int32_t id, std::int64_t count);
  std::int64_t AddItem(std::int32_t id, std::int64_t count,
                       bool isCheckOver = true);  // returns the number added

  // Negative if the inventory is over its limit.
  std::int64_t GetEmptySpace(InventoryType inventory) const;
  std::int64_t GetEmptySpaceForItem(std::int32_t id) const;

  std::int64_t GetPiggyCount(std::int32_t id) const;
  std::int32_t GetPiggyLevel(std::int32_t id) const;
  void RemovePiggy(std::int32_t id, std::int64_t count);
  std::int64_t AddPiggy(std::int32_t id, std::int64_t count, bool isCheckOver = true);
  Proto_Piggy& Piggy(std::int32_t id);  // adds an empty record if there is none

  std::int64_t GetUnitCount(std::int32_t id) const;
  void RemoveUnit(std::int32_t id, std::int64_t count);
  std::int64_t AddUnit(std::int32_t id, std::int64_t count, bool isCheckOver = true);
  Proto_Unit& Unit(std::int32_t id);  // adds an empty record if there is none

  Proto_Building& Building(std::int32_t uniqueId);
  // The next two functions return null if the player has no building of this type.
  Proto_Building* FindBuilding(BuildingType type) const;
  talvora::RowPtr<BuildingUpgradeRow> FindUpgradeRow(BuildingType type) const;
  std::int32_t CountBuildings(std::int32_t buildingId, bool inInventory) const;
  // Adds a building with the next free id.
  Proto_Building& AddBuilding(std::int32_t buildingId, BuildingStatus status);

  Proto_Cart& Cart(std::int32_t cartId);
  // Refuses the request if the cart is still on a trip or being upgraded. If a trip's time is over, ends the trip here,
  // because the client doesn't report its end.
  Proto_Cart& RequireIdleCart(std::int32_t cartId);
  static void EndTrip(Proto_Cart& cart);
  Proto_Cart& AddCart(std::int32_t masterId);

  using LoadedType = CartCargo::LoadedType;
  Proto_Cart& CurrentCart();  // the cart that is on a map
  std::int64_t GetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id) const;
  std::int64_t GetLoaded(std::int32_t cartId, LoadedType type) const;  // total of all ids
  FreeCapacity GetFreeCapacity(const Proto_Cart& cart) const;
  void SetLoaded(std::int32_t cartId, LoadedType type, std::int32_t id, std::int64_t count);
  // Loads as much as there is room for, and returns the loaded amount.
  std::int64_t Load(const Proto_Cart& cart, LoadedType type, std::int32_t id, std::int64_t count);

  std::int32_t AddBuff(std::int32_t id, std::int64_t seconds);  // returns when the buff ends

  // A request to start a gamble can arrive up to this many seconds late. The server then recharges the used try later
  // than the client does, so checks add this delay to the current time.
  static constexpr std::int64_t LongestChallengeDelay = 360;
  GambleTries GetGambleTries(std::int64_t time) const;
  void SetGambleTries(const GambleTries& tries);

  // Grants a reward, and returns what was credited. Buffs last for a day by default.
  Proto_RewardInfo Reward(const Rewards::Reward& reward, std::int64_t buffSeconds = 86400);
  std::vector<Proto_RewardInfo> Reward(const Rewards& rewards);

  // Grants a reward. While the player is on a map, most rewards are loaded into the cart.
  Proto_RewardInfo RewardAtLocation(const Rewards::Reward& reward);
  // Draws random rewards from a drop table.
  Rewards DrawRewards(std::int32_t dropId);

  // Spends the materials, and gems in place of missing ones. Refuses the request if that takes more than `gems`.
  void SpendMaterials(const Actions::Materials& materials, std::int64_t gems);

  // Counts an action of the player, for quests and achievements. `parameter` is -1 for actions without a parameter.
  void Count(ActionTypes type, std::int32_t parameter, std::int64_t amount = 1);
  void RaiseCountTo(ActionTypes type, std::int32_t parameter, std::int64_t amount);
  std::int64_t GetCount(ActionTypes type, std::int32_t parameter) { return CountOf(type, parameter); }

  // False during the tutorial, when it is free to finish jobs early.
  bool FinishingCostsGems() const { return Record.User.EventStart > 0; }

 private:
  void SetGoods(Currency currency, std::int64_t amount);
  std::int64_t BuffPercent(BuffType type) const;
  // The next two functions return the list that stores this kind of item or piggy. Null if the id is unknown.
  std::vector<Proto_UserInventoryItem>* FindItemList(std::int32_t itemId) const;
  std::vector<Proto_Piggy>* FindPiggyList(std::int32_t piggyId) const;
  std::int64_t RoomForItem(std::int32_t id, bool isCheckOver) const;
  std::int64_t RoomForPiggies(PiggyType type) const;
  std::int64_t& CountOf(ActionTypes type, std::int32_t parameter);
  // Returns the message that tells the client how much was granted and how much of it was credited. Sends the rest to
  // the player's mailbox.
  Proto_RewardInfo FinishReward(const Rewards::Reward& reward, std::int64_t taken, std::int64_t value = 0);

  std::int64_t time_;
};

}  // namespace talvora
