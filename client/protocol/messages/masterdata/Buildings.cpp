/*
 * Registers the message types for buildings, their upgrades, bushes, bush item boxes, decorations,
 * prices of further buildings and village maps.
 */
#include "client/protocol/messages/masterdata/Buildings.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

// The 28 types form seven sets of row, list, response and request, and a new set needs all four of
// its types named here.
MessageTypes MasterBuildings() {
  return Register<
      Master_Building, Master_Buildings, BuildingMasterDataResponse, BuildingMasterDataRequest, Master_BuildingUpgrade,
      Master_BuildingUpgrades, BuildingUpgradeMasterDataResponse, BuildingUpgradeMasterDataRequest, Master_BushItemBox,
      Master_BushItemBoxes, BushItemBoxMasterDataResponse, BushItemBoxMasterDataRequest, Master_Bush, Master_Bushes,
      BushMasterDataResponse, BushMasterDataRequest, Master_Deco, Master_Decos, DecoMasterDataResponse,
      DecoMasterDataRequest, Master_BuildingAdd, Master_BuildingAdds, Master_MyVillage, Master_MyVillages,
      MasterBuildingAddResponse, MasterBuildingAddRequest, MyVillageMasterDataResponse, MyVillageMasterDataRequest>();
}

}  // namespace talvora::XDR
