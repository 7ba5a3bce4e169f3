/*
 * Keeps the village's bushes and item boxes, which the start-up answers add to and GameData::Init
 * empties.
 */
#include "client/state/BushState.hpp"

#include "client/masterdata/MasterData.hpp"
#include "client/protocol/messages/records/Village.hpp"
#include "client/state/rules/Numbering.hpp"

namespace talvora {

Record<VillageTables::BushItemBox> BushState::BushItemBox::MasterDataBushItemBox() const {
  return MasterData::Instance().GetBushItemBox(BushItemBoxId);
}

void BushState::ResetBushes() {
  bushes_.Clear();
  itemBoxes_.clear();
}

void BushState::SetUnlockedBushData(const std::vector<std::uint16_t>& bushes) {
  for (const std::uint16_t bush : bushes) AddUnlockedBushData(bush);
}

void BushState::SetBushItemBoxData(const std::vector<Proto_BushItemBox>& records) {
  for (const Proto_BushItemBox& record : records) AddBushItemBoxData(record);
}

// An item box that is already stored under the same UID keeps its old values, and that stored box
// is returned. New data replaces old boxes only after ResetBushes.
const BushState::BushItemBox& BushState::AddBushItemBoxData(const Proto_BushItemBox& record) {
  return itemBoxes_.try_emplace(record.UID, BushItemBox{record.UID, record.BushItemBoxId, record.X, record.Y})
      .first->second;
}

// The map's keys are the UIDs, so the new id is derived from them.
std::int32_t BushState::MakeBushItemBoxUniqueId() const {
  return NextUniqueId(itemBoxes_, [](const auto& entry) { return entry.first; });
}

}  // namespace talvora
