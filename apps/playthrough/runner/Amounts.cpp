/*
 * Turns the words of a script line into a condition on one of the player's facts. Names from the
 * tables are resolved to ids and the fact's name is checked while the line is read, so mistakes
 * fail at once. The returned condition only fetches the current facts and compares.
 */
#include "apps/playthrough/runner/Amounts.hpp"

#include <algorithm>
#include <cctype>

#include "apps/playthrough/facts/PlayerFacts.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/ItemTables.hpp"
#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"

namespace talvora::playthrough {
namespace {

// Returns the id of the item, piggy or bird with this name in the tables, such as "Berry_Pie". Compares translated
// names, because the client's rows have no other names.
std::string FindId(const std::string& kind, const std::string& name) {
  // For the bird "Goose" the key becomes "MASTERDATA_UNIT_GOOSE". The first row whose name equals
  // its translation wins.
  std::string key = "MASTERDATA_" + (kind == "bird" ? "unit" : kind) + "_" + name;
  std::ranges::transform(key, key.begin(), [](unsigned char letter) { return std::toupper(letter); });
  const std::string shown = TextManager::Instance().GetText(key);
  if (kind == "item") {
    for (const auto& [id, price] : ItemRows().GetItemPrices())
      if (ItemRows().GetItem(id)->GetName() == shown) return std::to_string(id);
  } else if (kind == "piggy") {
    using enum PiggyType;
    for (const auto type : {BABY, COLLECT, MAKE})
      for (const std::int32_t id : PiggyRows().GetPiggyIdListByPiggyType(type))
        if (PiggyRows().GetPiggy(id)->Name() == shown) return std::to_string(id);
  } else {
    for (const auto& row : UnitRows().GetUnitList())
      if (row->GetName() == shown) return std::to_string(row->GetId());
  }
  throw ScriptFailure("there is no " + kind + " \"" + name + "\"");
}

}  // namespace

ScriptCondition ReadAmountCondition(ScriptLine& line) {
  std::string name = line.takeWord();
  if (name == "item" || name == "piggy" || name == "bird") {
    const std::string which = line.takeWord();
    // A number is taken as the id without a lookup. "bird Goose level 2" becomes "bird", the id
    // and "level", and leaves 2 as the wanted value.
    name += " " + (parseFiniteNumber(which) ? which : FindId(name, which));
    if (line.take("level")) name += " level";
  }
  if (!IsFactName(name))
    throw ScriptFailure("there is no player value \"" + name + "\"; PlayerFacts.cpp lists all names");
  // The wanted value is read once, here, and loses any fraction. The amount is fetched again at
  // each call, so the condition can be polled.
  return [name, wanted = static_cast<std::int64_t>(line.number())]() -> std::optional<std::string> {
    const std::int64_t amount = FactsOfPlayer()[name];
    if (amount == wanted) return std::nullopt;
    return "the player has " + name + " " + std::to_string(amount);
  };
}

}  // namespace talvora::playthrough
