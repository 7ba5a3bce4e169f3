#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/masterdata/tables/VillageTables.hpp"

namespace talvora {

struct Proto_BushItemBox;

// The bushes that the player has cleared, in the village and on the maps, and the boxes that lay under them.
class BushState {
 public:
  // A box on the village grid that the player hasn't opened yet.
  struct BushItemBox {
    std::int32_t UniqueId = 0;
    std::int32_t BushItemBoxId = 0;
    std::int32_t X = 0, Y = 0;  // column and row

    RowPtr<VillageTables::BushItemBox> MasterDataBushItemBox() const;
    std::string ToString() const;
  };

  void SetUnlockedBushData(const std::vector<std::uint16_t>& bushes);
  void AddUnlockedBushData(std::int32_t bushId) { bushes_.Add(bushId); }
  void RemoveUnlockBushData(std::int32_t bushId);
  bool IsUnlockedBush(std::int32_t bushId) const { return bushes_.Contains(bushId); }
  // Returns the ids of the cleared bushes, in the order in which they were cleared.
  const OrderedSet<std::int32_t>& BushDatas() const { return bushes_; }

  void SetBushItemBoxData(const std::vector<Proto_BushItemBox>& records);
  // Returns the existing box if there is one with this id.
  const BushItemBox& AddBushItemBoxData(const Proto_BushItemBox& record);
  void RemoveBushItemBoxData(std::int32_t uniqueId) { itemBoxes_.erase(uniqueId); }
  // Creates a box with the next unique id.
  const BushItemBox& CreateBushItemBoxData(std::int32_t bushItemBoxId, std::int32_t x, std::int32_t y);
  // Null if not found.
  const BushItemBox* GetBushItemBoxData(std::int32_t uniqueId) const;
  // By unique id.
  const std::map<std::int32_t, BushItemBox>& BushItemBoxDatas() const { return itemBoxes_; }
  // Returns an id for a new box. All higher ids are free, too.
  std::int32_t MakeBushItemBoxUniqueId() const;

 protected:
  void ResetBushes();

 private:
  OrderedSet<std::int32_t> bushes_;
  std::map<std::int32_t, BushItemBox> itemBoxes_;
};

BushState& Bushes();

}  // namespace talvora
