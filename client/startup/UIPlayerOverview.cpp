/*
 * Fills a screen with the player's name, level, currencies and possessions. For each kind of
 * possession, a helper adds up the amounts by name, and Listed turns the result into one line of
 * text. The texts are set when the screen is shown and do not follow later changes.
 */
#include "client/startup/UIPlayerOverview.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/MasterData.hpp"
#include "client/masterdata/OrderedMap.hpp"
#include "client/state/GameData.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
namespace {

using Counts = OrderedMap<std::string, std::int64_t>;  // by name

// "Bakery, Goose ×4"
std::string Listed(const Counts& counts) {
  std::string text;
  for (const auto& [name, count] : counts) {
    // Entries used up to zero are left out. If nothing remains, the result is a dash, so the line
    // is never blank.
    if (count <= 0) continue;
    if (!text.empty()) text += ", ";
    text += name;
    if (count > 1) text += " ×" + std::to_string(count);
  }
  return text.empty() ? "–" : text;
}

// Counts by translated name, so buildings with different rows but the same text share an entry. A
// building without a row is skipped.
Counts Buildings(const GameData& data) {
  Counts counts;
  for (const auto& building : data.BuildingDatas()) {
    if (const auto& row = building->MasterDataBuilding()) ++counts[TextManager::Instance().GetText(row->Name)];
  }
  return counts;
}

// The array holds single carts, so each one adds 1.
Counts Carts(const GameData& data) {
  Counts counts;
  for (const GameData::Cart* cart : data.GetCartArray()) {
    if (const auto row = MasterData::Instance().GetCart(cart->CartMasterId)) ++counts[row->Name()];
  }
  return counts;
}

Counts Piggies(const GameData& data) {
  Counts counts;
  const GameData::PiggyManager& piggies = data.GetPiggyManager();
  for (const auto type :
       {PiggyTables::PiggyType::BABY, PiggyTables::PiggyType::COLLECT, PiggyTables::PiggyType::MAKE}) {
    for (const std::int32_t id : piggies.GetPiggyList(type)) {
      // An id stands for a whole group, so its count is added. Ids whose rows have the same name
      // are summed: 2 and 3 give "×5".
      if (const auto row = MasterData::Instance().GetPiggy(id)) counts[row->Name()] += piggies.GetPiggyCount(id);
    }
  }
  return counts;
}

Counts Birds(const GameData& data) {
  Counts counts;
  const GameData::UnitManager& birds = data.GetUnitManager();
  for (const std::int32_t id : birds.GetUnitUniqueIdList()) {
    // As with the piggies, each id brings its own count, and an id without a row is left out.
    if (const auto row = MasterData::Instance().GetUnit(id)) counts[row->GetName()] += birds.GetUnitCount(id);
  }
  return counts;
}

}  // namespace

void UIPlayerOverview::OnShown() {
  const GameData& data = GameData::Instance();
  const GameData::Player& player = data.PlayerData();
  TextName->setText(player.Nickname);
  TextLevel->setText(formatText(TextManager::Instance().GetText("OVERVIEW_LEVEL"), player.Level()));
  // The format groups the digits by thousands: 1234567 becomes "1,234,567", and 0 stays "0".
  TextGem->setText(formatNumber(player.GetGoods(Currency::Gem), "#,0"));
  TextGold->setText(formatNumber(player.GetGoods(Currency::Gold), "#,0"));
  TextBuildings->setText(Listed(Buildings(data)));
  TextCarts->setText(Listed(Carts(data)));
  TextPiggies->setText(Listed(Piggies(data)));
  TextBirds->setText(Listed(Birds(data)));
}

}  // namespace talvora
