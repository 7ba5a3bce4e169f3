/*
 * Keeps the set of cleared bushes and a map of unopened item boxes keyed by unique id. Both can be
 * filled from lists of ids and records, and a box can also be created locally under a new id. The
 * Set methods add to what is already stored, so a full reload needs ResetBushes first.
 */
#include "client/state/village/BushState.hpp"

#include <utility>

#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/Numbering.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

RowPtr<VillageTables::BushItemBox> BushState::BushItemBox::MasterDataBushItemBox() const {
  return VillageRows().GetBushItemBox(BushItemBoxId);
}

std::string BushState::BushItemBox::ToString() const {
  return formatText("[BushItemBox] {0} BushItemBoxId : {1} X : {2} Y : {3}", UniqueId, BushItemBoxId, X, Y);
}

void BushState::ResetBushes() {
  bushes_.Clear();
  itemBoxes_.clear();
}

void BushState::SetUnlockedBushData(const std::vector<std::uint16_t>& bushes) {
  for (const std::uint16_t bush : bushes) AddUnlockedBushData(bush);
}

void BushState::RemoveUnlockBushData(std::int32_t bushId) {
  // Empties the set and adds the other ids back in turn, which keeps their order: 3, 7, 9 without
  // 7 becomes 3, 9.
  for (const std::int32_t bush : std::exchange(bushes_, {}))
    if (bush != bushId) bushes_.Add(bush);
}

void BushState::SetBushItemBoxData(const std::vector<Proto_BushItemBox>& records) {
  for (const Proto_BushItemBox& record : records) AddBushItemBoxData(record);
}

const BushState::BushItemBox& BushState::AddBushItemBoxData(const Proto_BushItemBox& record) {
  // try_emplace leaves a box that already has this UID untouched, so a repeated record doesn't
  // overwrite its position.
  return itemBoxes_.try_emplace(record.UID, BushItemBox{record.UID, record.BushItemBoxId, record.X, record.Y})
      .first->second;
}

const BushState::BushItemBox& BushState::CreateBushItemBoxData(std::int32_t bushItemBoxId, std::int32_t x,
                                                               std::int32_t y) {
  const std::int32_t uniqueId = MakeBushItemBoxUniqueId();
  return itemBoxes_[uniqueId] = {uniqueId, bushItemBoxId, x, y};
}

const BushState::BushItemBox* BushState::GetBushItemBoxData(std::int32_t uniqueId) const {
  const auto box = itemBoxes_.find(uniqueId);
  return box == itemBoxes_.end() ? nullptr : &box->second;
}

std::int32_t BushState::MakeBushItemBoxUniqueId() const {
  return NextUniqueId(itemBoxes_, [](const auto& entry) { return entry.first; });
}

}  // namespace talvora
