/*
 * Builds the village text from the local state, with one helper for each list. The JSON type keeps
 * keys in the order in which they are inserted, so the order in the code is the order in the
 * output.
 */
#include "client/tools/debug/panels/VillageData.hpp"

#include <nlohmann/json.hpp>

#include "client/masterdata/tables/MapTables.hpp"
#include "client/masterdata/tables/VillageTables.hpp"
#include "client/state/map/CartState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "client/state/village/BushState.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/tools/debug/panels/UIDebug.hpp"

namespace talvora {
namespace {

using Json = nlohmann::ordered_json;

// U+FEFF in UTF-8. Write puts it before the opening bracket, because a byte order mark only counts
// at the very start.
constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

Json BuildingList() {
  // Starts as an array, because a default Json value would be written as null instead of [] if
  // there are no buildings.
  Json list = Json::array();
  for (const auto& building : Buildings().GetOwnBuildings())
    list.push_back({{"UID", building->UniqueId},
                    {"BuildingId", building->BuildingId},
                    {"Level", building->Level},
                    {"Status", static_cast<std::int32_t>(building->Status)},
                    {"Rotate", static_cast<std::int32_t>(building->RotateAngle)},
                    {"X", building->X},
                    {"Y", building->Y}});
  return list;
}

Json CartList() {
  Json list = Json::array();
  for (const CartState::Cart* cart : Carts().GetCartArray()) {
    // A cart may have no driver that can be found; its level is then written as 0.
    const auto* driver = Units().GetUnit(cart->DriverId);
    list.push_back({{"BuildingUID", std::int32_t{cart->ParkingLotBuildingUID}},
                    {"CartID", std::int32_t{cart->CartMasterId}},
                    {"DirverID", std::int32_t{cart->DriverId}},  // the server's spelling
                    {"DriverLevel", driver ? driver->GetLevel() : 0}});
  }
  return list;
}

Json BushList() {
  Json list = Json::array();
  for (const std::int32_t id : Bushes().BushDatas()) {
    const auto bush = VillageRows().GetBushData(id);
    // Keeps only bushes that have a table row and lie on the map of the player's own village.
    if (bush && bush->MapId == MapRows().GetMapMyVillageId()) list.push_back(id);
  }
  return list;
}

}  // namespace

std::string VillageData::Write() {
  // The user id, nickname and level are fixed values, not the player's own. Only the three lists
  // come from the current state.
  const Json village{{"UserID", UIDebug::MasterUserId}, {"Nickname", "슈퍼유저"}, {"Level", 40},
                     {"BuildingList", BuildingList()},  {"Carts", CartList()},    {"Bushes", BushList()}};
  return std::string(ByteOrderMark) + "[" + village.dump() + "]";
}

}  // namespace talvora
