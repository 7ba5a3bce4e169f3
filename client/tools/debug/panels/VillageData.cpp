#include "client/tools/debug/panels/VillageData.hpp"

#include <nlohmann/json.hpp>

#include "client/actions/Shorthands.hpp"
#include "client/tools/debug/panels/UIDebug.hpp"

namespace talvora {
namespace {

using Json = nlohmann::ordered_json;
using Actions::Data;

constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";

Json Buildings() {
  Json list = Json::array();
  for (const auto& building : Data().GetOwnBuildings())
    list.push_back({{"UID", building->UniqueId},
                    {"BuildingId", building->BuildingId},
                    {"Level", building->Level},
                    {"Status", static_cast<std::int32_t>(building->Status)},
                    {"Rotate", static_cast<std::int32_t>(building->RotateAngle)},
                    {"X", building->X},
                    {"Y", building->Y}});
  return list;
}

Json Carts() {
  Json list = Json::array();
  for (const GameData::Cart* cart : Data().GetCartArray()) {
    const auto* driver = Data().GetUnitManager().GetUnit(cart->DriverId);
    list.push_back({{"BuildingUID", std::int32_t{cart->ParkingLotBuildingUID}},
                    {"CartID", std::int32_t{cart->CartMasterId}},
                    {"DirverID", std::int32_t{cart->DriverId}},  // so the server spells it
                    {"DriverLevel", driver ? driver->GetLevel() : 0}});
  }
  return list;
}

Json Bushes() {
  const MasterData& tables = MasterData::Instance();
  Json list = Json::array();
  for (const std::int32_t id : Data().BushDatas()) {
    const auto bush = tables.GetBushData(id);
    if (bush && bush->MapId == tables.GetMapMyVillageId()) list.push_back(id);
  }
  return list;
}

}  // namespace

std::string VillageData::Write() {
  const Json village{{"UserID", UIDebug::MasterUserId}, {"Nickname", "슈퍼유저"}, {"Level", 40},
                     {"BuildingList", Buildings()},     {"Carts", Carts()},       {"Bushes", Bushes()}};
  return std::string(ByteOrderMark) + "[" + village.dump() + "]";
}

}  // namespace talvora
