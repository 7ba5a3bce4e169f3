#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

#include "client/masterdata/Currency.hpp"
#include "client/state/rules/InventoryType.hpp"

namespace talvora {

// Whether an action can be taken now: true, or else what stands in its way.
struct Verdict {
  enum class Reason {
    None,
    Unknown,        // the tables or the player have no such thing, or it isn't meant for this
    WrongState,     // it is busy, over, or not ready yet
    AtLimit,        // the highest level, or as many as he may have: of Goods(), if it names any
    SlotsTaken,     // the queue is full
    PlayerLevel,    // Amount: the level that it takes
    BuildingLevel,  // Amount: the level that its camp or factory needs
    BushBefore,     // Id: the bush to clear first
    Place,          // its cells aren't free
    Goods,          // Goods(), and Amount: how much is missing
    Item,           // Id, and Amount: how many are missing
    Piggy,          // the same
    Bird,           // the same
    Crew,           // Amount: how many birds and piggies the cart needs
    Cargo,          // the cart has to be unloaded first
    Parked,         // the cart stands on a parking lot
    Room,           // Inventory() is too full
    CartRoom,       // Id: the CartCargo::LoadedType that has no place left
  };

  Reason Why = Reason::None;
  std::int32_t Id = 0;
  std::int64_t Amount = 0;

  explicit operator bool() const { return Why == Reason::None; }
  Currency Goods() const { return Currency{Id}; }
  InventoryType Inventory() const { return InventoryType{Id}; }
  bool operator==(const Verdict&) const = default;
};

// For the log, such as "PlayerLevel 0, 5"; empty for a yes.
std::string ReasonOf(const Verdict& verdict);

namespace Actions {

// The first that says no.
inline Verdict AllOf(std::initializer_list<Verdict> verdicts) {
  for (const Verdict& verdict : verdicts)
    if (!verdict) return verdict;
  return {};
}
inline Verdict Needs(bool condition, Verdict::Reason otherwise, std::int32_t id = 0, std::int64_t amount = 0) {
  return condition ? Verdict{} : Verdict{otherwise, id, amount};
}

}  // namespace Actions
}  // namespace talvora
