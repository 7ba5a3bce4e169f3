/*
 * Lists the message structs of Units.hpp for registration.
 */
#include "client/protocol/messages/masterdata/Units.hpp"

#include "client/protocol/MessageCodec.hpp"

namespace talvora::XDR {

MessageTypes MasterUnits() {
  // Rows, tables, responses and requests are all named separately; naming a table does not add its
  // row type to this list.
  return Register<Master_Unit, Master_UnitDriverSkillUpgrade, Master_UnitDriverSkillUpgrades, Master_Units,
                  Master_UnitUpgrade, Master_UnitUpgrades, UnitDriverSkillUpgradeMasterDataResponse,
                  UnitDriverSkillUpgradeMasterDataRequest, UnitMasterDataResponse, UnitMasterDataRequest,
                  UnitUpgradeMasterDataResponse, UnitUpgradeMasterDataRequest>();
}

}  // namespace talvora::XDR
