// Shortcuts to PiggyManager. Only tests call them.
#pragma once

#include "client/state/village/PiggyState.hpp"

namespace talvora {

// Forwards calls to PiggyManager under a name for each kind of piggy, and keeps no state.
// Functions without a piggy id work on the store of a PiggyType, while those with an id let the
// manager find the store from master data. The checks for a full inventory share one test on the
// empty space, which also holds when the inventory is over its size, or when there is no camp and
// the size is 0.
inline bool IsPiggyInventoryFull(const PiggyState::PiggyManager& piggies, PiggyType type) {
  return piggies.GetPiggyInventoryEmptySpace(type) <= 0;
}
inline std::int64_t GetBabyPiggyInventorySize(const PiggyState::PiggyManager& piggies) {
  return piggies.GetPiggyInventorySize(PiggyType::BABY);
}
// The id alone decides which store is read: the id of a maker returns the count of makers, and an
// unknown id returns 0.
inline std::int64_t GetBabyPiggyCount(const PiggyState::PiggyManager& piggies, std::int32_t id,
                                      bool exceptPending = false) {
  return piggies.GetPiggyCount(id, exceptPending);
}
// Growing babies take up space too: with size 10, 7 held and 3 growing, this is true.
inline bool IsBabyPiggyInventoryFull(const PiggyState::PiggyManager& piggies) {
  return IsPiggyInventoryFull(piggies, PiggyType::BABY);
}
inline void AddBabyPiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count, bool isCheckOver) {
  piggies.AddPiggy(id, count, isCheckOver);
}
// Takes from held piggies only; pending ones stay.
inline void RemoveBabyPiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count) {
  piggies.RemovePiggy(id, count);
}
inline std::int64_t GetCollectPiggyTotalCount(const PiggyState::PiggyManager& piggies, bool exceptPending = false) {
  return piggies.GetPiggyTotalCount(PiggyType::COLLECT, exceptPending);
}
inline bool IsCollectPiggyInventoryFull(const PiggyState::PiggyManager& piggies) {
  return IsPiggyInventoryFull(piggies, PiggyType::COLLECT);
}
inline std::vector<std::int32_t> GetCollectPiggyList(const PiggyState::PiggyManager& piggies) {
  return piggies.GetPiggyList(PiggyType::COLLECT);
}
// As with the babies, the id and not the function's name picks the store.
inline void AddCollectPiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count, bool isCheckOver) {
  piggies.AddPiggy(id, count, isCheckOver);
}
inline void RemoveCollectPiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count) {
  piggies.RemovePiggy(id, count);
}
inline std::int64_t GetMakePiggyInventorySize(const PiggyState::PiggyManager& piggies) {
  return piggies.GetPiggyInventorySize(PiggyType::MAKE);
}
inline std::int64_t GetMakePiggyTotalCount(const PiggyState::PiggyManager& piggies, bool exceptPending = false) {
  return piggies.GetPiggyTotalCount(PiggyType::MAKE, exceptPending);
}
inline std::int64_t GetMakePiggyCount(const PiggyState::PiggyManager& piggies, std::int32_t id,
                                      bool exceptPending = false) {
  return piggies.GetPiggyCount(id, exceptPending);
}
inline bool IsMakePiggyInventoryFull(const PiggyState::PiggyManager& piggies) {
  return IsPiggyInventoryFull(piggies, PiggyType::MAKE);
}
// Lists ids from the held store, so a piggy that is only pending is not in it.
inline std::vector<std::int32_t> GetMakePiggyList(const PiggyState::PiggyManager& piggies) {
  return piggies.GetPiggyList(PiggyType::MAKE);
}
inline void AddMakePiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count, bool isCheckOver) {
  piggies.AddPiggy(id, count, isCheckOver);
}
inline void RemoveMakePiggy(PiggyState::PiggyManager& piggies, std::int32_t id, std::int64_t count) {
  piggies.RemovePiggy(id, count);
}

}  // namespace talvora
