#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "client/masterdata/Currency.hpp"
#include "client/state/rules/InventoryType.hpp"

namespace talvora {

// Whether an action is allowed: true, or else the reason why not.
struct Verdict {
  enum class Reason {
    None,
    Unknown,        // doesn't exist, isn't owned, or can't be used for this
    WrongState,     // busy, over, or not ready yet
    AtLimit,        // highest level or amount reached; Goods() may name the currency
    SlotsTaken,     // the queue is full
    PlayerLevel,    // Amount: the required level
    BuildingLevel,  // Amount: the required level of the camp or factory
    BushBefore,     // Id: the bush to clear first
    CellsTaken,     // the building's cells aren't free
    Goods,          // Goods(): the currency. Amount: how much is missing
    Item,           // Id: the item. Amount: how many are missing
    Piggy,          // Id: the kind. Amount: how many are missing
    Bird,           // Id: the kind. Amount: how many are missing
    Crew,           // Amount: how many birds and piggies the cart needs
    Cargo,          // the cart must be unloaded first
    Parked,         // the cart is on a parking lot
    Room,           // Inventory(): the inventory without enough room
    CartRoom,       // Id: the CartCargo::LoadedType without enough room
  };

  Reason Why = Reason::None;
  std::int32_t Id = 0;
  std::int64_t Amount = 0;

  explicit operator bool() const { return Why == Reason::None; }
  Currency Goods() const { return Currency{Id}; }
  InventoryType Inventory() const { return InventoryType{Id}; }
  bool operator==(const Verdict&) const = default;
};

// Returns the reason for the log, such as "PlayerLevel 0, 5". Empty if the action is allowed.
std::string ReasonOf(const Verdict& verdict);

namespace Actions {

// Returns the first refusal, or true if there is none.
inline Verdict AllOf(std::initializer_list<Verdict> verdicts) {
  for (const Verdict& verdict : verdicts)
    if (!verdict) return verdict;
  return {};
}
inline Verdict Check(bool condition, Verdict::Reason otherwise, std::int32_t id = 0, std::int64_t amount = 0) {
  return condition ? Verdict{} : Verdict{otherwise, id, amount};
}

}  // namespace Actions
}  // namespace talvora
