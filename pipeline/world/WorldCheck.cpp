/*
 * Checks the world's sources in two stages and collects the mistakes instead of stopping at the
 * first. The first stage compares the schema with the enumerations, tables and record classes in
 * the code. The second reads all tables once to gather their keys and the items that have a use,
 * and only then checks each value, because a row may refer to a table that comes later. The column
 * meanings in the schema decide which check a value gets.
 */
#include "pipeline/world/WorldCheck.hpp"

#include <algorithm>
#include <cctype>
#include <cstdlib>

#include "client/masterdata/Currency.hpp"
#include "client/masterdata/MasterTable.hpp"
#include "client/masterdata/RowKinds.hpp"
#include "client/protocol/Fields.hpp"
#include "client/protocol/Registry.hpp"
#include "engine/base/EnumNames.hpp"

namespace talvora {

// C++ requires a specialisation to be declared before a use that would instantiate the general
// template, so these stand ahead of the code that asks for enumeration names.
template <>
inline constexpr std::size_t NamedValues<BuildingType> = 256;
template <>
inline constexpr std::size_t NamedValues<BuffType> = 256;

namespace {

// Compares an enumeration of the schema with `Kind`, its counterpart in the code. Every number must exist in `Kind`,
// and names that exist in both must have the same number.
template <class Kind>
void checkEnum(const std::string& name, const WorldSchema& schema, Mistakes& mistakes) {
  constexpr auto& names = EnumNames<Kind>;
  const std::vector<EnumMember>* members = schema.enumMembers(name);
  if (!members) return mistakes.add({"schema.txt", 1}, "there is no enum " + name);
  for (const EnumMember& member : *members) {
    // A negative number becomes huge in this conversion and fails the size check below, so it
    // counts as unknown.
    const auto number = static_cast<std::size_t>(member.Number);
    const auto sameName = enumFromName<Kind>(member.Name);
    // Max doesn't count as a value. If the schema has Gold=3 and the code has Gold=2, the entry is
    // refused even if the code has a name for 3.
    const bool isKnown = number < names.size() && !names[number].empty() && names[number] != "Max";
    if (member.Name != "None" && (!isKnown || (sameName && static_cast<std::size_t>(*sameName) != number)))
      mistakes.add(member.Location,
                   "client/masterdata has no " + name + " " + member.Name + "=" + std::to_string(member.Number));
  }
}

// The name in the schema can differ from the type in the code, as with Role and Mission. An
// enumeration that isn't listed here isn't compared.
void checkEnums(const WorldSchema& schema, Mistakes& mistakes) {
  checkEnum<Currency>("Currency", schema, mistakes);
  checkEnum<RewardType>("RewardType", schema, mistakes);
  checkEnum<FighterRole>("Role", schema, mistakes);
  checkEnum<FighterTier>("Tier", schema, mistakes);
  checkEnum<MapResourceSort>("ResourceSort", schema, mistakes);
  checkEnum<ItemSort>("ItemSort", schema, mistakes);
  checkEnum<BuildingType>("BuildingType", schema, mistakes);
  checkEnum<PiggyType>("PiggyType", schema, mistakes);
  checkEnum<CartType>("CartType", schema, mistakes);
  checkEnum<BuffType>("BuffType", schema, mistakes);
  checkEnum<AchievementType>("AchievementType", schema, mistakes);
  checkEnum<AchievementSubType>("Mission", schema, mistakes);
}

// Checks that the table's record has all columns that the schema names.
void checkColumns(const TableSchema& table, Mistakes& mistakes) {
  // The set also collects columns that are only mentioned by other columns, and reports each
  // missing one once.
  std::set<std::string> names(table.Key.begin(), table.Key.end());
  for (const auto& [column, meaning] : table.Columns) {
    names.insert(column);
    if (meaning.Kind == ColumnMeaning::Kind::RowOfColumn) names.insert(meaning.Name);
    // Takes the column's name out of the braces. In Icon/{Type-2}/ the brace is at 5 and the dash
    // at 10, which leaves 10 - 5 - 1 = 4 characters: Type.
    if (const std::size_t open = meaning.Folder.find('{'); open != std::string::npos)
      names.insert(meaning.Folder.substr(open + 1, meaning.Folder.find_first_of("-|}", open) - open - 1));
  }
  // Fields are looked up in a message, so an empty list with one appended row stands in for the
  // table. The caller has already matched the class with a known one.
  const std::unique_ptr<XDR::IMessage> list = XDR::FindMessageType(table.RecordClass)->Create();
  XDR::IMessage& record = XDR::FindField(*list, "Data").value().Append().Record();
  for (const std::string& name : names)
    if (!XDR::FindField(record, name)) mistakes.add(table.Location, table.RecordClass + " has no column " + name);
}

// Checks that the schema has exactly the tables that the client and the server use.
void checkTableNames(const WorldSchema& schema, Mistakes& mistakes) {
  // Starts with tables that are added by hand to those of MasterTables. A dash means that the
  // table has no record class, so its columns can't be checked here.
  std::map<std::string, std::string, std::less<>> missing{
      {"notice", "Master_Notices"}, {"startbuilding", "-"}, {"startgoods", "-"}};
  for (const MasterTable& table : MasterTables()) missing.emplace(table.Name, table.List->ClassName);
  for (const TableSchema& table : schema.tables()) {
    const auto known = missing.find(table.Name);
    if (known == missing.end() || known->second != table.RecordClass) {
      mistakes.add(table.Location, "the game has no table " + table.Name + " with the class " + table.RecordClass);
      continue;
    }
    // Each table that is found leaves the map. A second table with the same name is then unknown,
    // and whatever remains at the end is missing from the schema.
    missing.erase(known);
    if (table.RecordClass != "-") checkColumns(table, mistakes);
  }
  for (const auto& [name, record] : missing) mistakes.add({"schema.txt", 1}, "there is no table " + name);
}

// True if `text` is a valid date or time in the format `form`, such as yyyy-MM-dd. Each letter of the format stands for
// a digit.
bool matchesDateFormat(const std::string& text, const std::string& form) {
  if (text.size() != form.size()) return false;
  std::map<char, int> numbers;
  for (std::size_t at = 0; at < form.size(); ++at) {
    if (std::isalpha(static_cast<unsigned char>(form[at]))) {
      if (!std::isdigit(static_cast<unsigned char>(text[at]))) return false;
      // Digits add up per letter, so the four y of 2024 give 2, 20, 202 and 2024. M and m are
      // separate letters.
      numbers[form[at]] = numbers[form[at]] * 10 + (text[at] - '0');
    } else if (text[at] != form[at]) {
      return false;
    }
  }
  // A letter that the format doesn't contain passes.
  const auto within = [&](char letter, int lowest, int highest) {
    return !numbers.contains(letter) || (numbers[letter] >= lowest && numbers[letter] <= highest);
  };
  // Reading the map with brackets creates entries with 0 for y and M if the format lacks them.
  // Without a year, 0 counts as a leap year, so 29 February is accepted.
  const bool leap = numbers['y'] % 4 == 0 && (numbers['y'] % 100 != 0 || numbers['y'] % 400 == 0);
  const int month = numbers['M'];
  const int days = month == 2 ? (leap ? 29 : 28) : (month == 4 || month == 6 || month == 9 || month == 11) ? 30 : 31;
  // This must look at the format, not at the map, which by now always contains M. Otherwise a pure
  // time such as HH:mm would fail with month 0. For 2024-02-30, the month has 29 days, so the date
  // is refused.
  const bool dated = form.find('M') != std::string::npos;
  return (!dated || (within('M', 1, 12) && within('d', 1, days))) && within('H', 0, 23) && within('m', 0, 59) &&
         within('s', 0, 59);
}

// The constructor gathers keys and useful items from all tables, and check then goes through one
// table at a time. It sets table_ and place_, which the private checks read.
class Checker {
 public:
  Checker(const WorldTables& tables, const WorldSchema& schema, const TextKeys& texts, Mistakes& mistakes)
      : schema_(schema), texts_(texts), mistakes_(mistakes) {
    for (const WorldTable& table : tables.all()) {
      collectKeys(table);
      collectUsefulItems(table);
    }
  }

  void check(const WorldTable& table) {
    table_ = &table;
    if (table.Locations.empty()) mistakes_.add({"tables/" + table.Schema->Name + ".txt", 1}, "the table has no rows");
    const XDR::Field list = XDR::FindField(*table.List, "Data").value();
    // Keys must be unique only within one table, so the set starts empty on each call.
    std::set<std::string> seen;
    for (std::size_t row = 0; row < list.Size(); ++row) {
      XDR::IMessage& record = list.Element(row).Record();
      place_ = table.Locations[row];
      checkKey(record, seen);
      for (const auto& [column, meaning] : table.Schema->Columns) {
        checkValue(record, column, meaning, XDR::FindField(record, column).value().Text());
      }
    }
  }

 private:
  void collectKeys(const WorldTable& table) {
    if (table.Schema->Key.empty()) return;
    const XDR::Field list = XDR::FindField(*table.List, "Data").value();
    for (std::size_t row = 0; row < list.Size(); ++row) {
      // Only the first key column is collected, because references contain a single value. A table
      // without a key gets no entry, so references to it are refused.
      const auto key = XDR::FindField(list.Element(row).Record(), table.Schema->Key[0]);
      if (key) keys_[table.Schema->Name].insert(key->Text());
    }
  }

  // True if the player receives what the column contains.
  static bool isReward(const TableSchema& table, const ColumnMeaning& meaning) {
    if (meaning.Kind == ColumnMeaning::Kind::Row) return table.Name == "worldmap" || table.Name == "resource";
    const ColumnMeaning* type = table.column(meaning.Name);
    return type && type->Name == "RewardType";
  }

  // Items are useful if they can be sold or opened, or if a table asks for them as a material or a price.
  void collectUsefulItems(const WorldTable& table) {
    const XDR::Field list = XDR::FindField(*table.List, "Data").value();
    for (std::size_t row = 0; row < list.Size(); ++row) {
      XDR::IMessage& record = list.Element(row).Record();
      const auto textOf = [&](const std::string& column) {
        const auto field = XDR::FindField(record, column);
        return field ? field->Text() : "";
      };
      if (table.Schema->Name == "item" && textOf("Sell") == "1") usefulItems_.insert(textOf("ItemId"));
      // Ids that don't belong to an item do no harm, as the set is only asked about items.
      if (table.Schema->Name == "monstergroupdrop") usefulItems_.insert(textOf("DropId"));  // a chest's id, or another
      for (const auto& [column, meaning] : table.Schema->Columns)
        if (meaning.Kind == ColumnMeaning::Kind::Row && meaning.Name == "item" && column != "KeyItemId" &&
            !isReward(*table.Schema, meaning))
          usefulItems_.insert(textOf(column));
    }
  }

  // Chests can also contain keepsakes, which have no use.
  bool isInChest(XDR::IMessage& record) const {
    return table_->Schema->Name == "monstergroupdrop" &&
           keys_.at("item").contains(XDR::FindField(record, "DropId").value().Text());
  }

  void checkKey(XDR::IMessage& record, std::set<std::string>& seen) {
    if (table_->Schema->Key.empty() || table_->Schema->KeyShared) return;
    std::string key;
    for (const std::string& column : table_->Schema->Key) {
      // The plus sign keeps different keys apart: 1 and 23 give 1+23, while 12 and 3 give 12+3.
      key += (key.empty() ? "" : "+") + XDR::FindField(record, column).value().Text();
    }
    if (!seen.insert(key).second) mistakes_.add(place_, "there are two rows for " + key);
  }

  void checkValue(XDR::IMessage& record, const std::string& column, const ColumnMeaning& meaning,
                  const std::string& text) {
    if (meaning.List) {
      // Empty parts are skipped, so a semicolon at the end is accepted.
      for (const std::string& part : split(text, ';')) {
        if (!part.empty()) checkSingleValue(record, column, meaning, part);
      }
    } else {
      checkSingleValue(record, column, meaning, text);
    }
  }

  // One value can cause several mistakes, such as a reward that is missing from its table and also
  // has no use.
  void checkSingleValue(XDR::IMessage& record, const std::string& column, const ColumnMeaning& meaning,
                        const std::string& text) {
    using Kind = enum ColumnMeaning::Kind;
    const auto refuse = [&](const std::string& reason) { mistakes_.add(place_, column + " " + text + " " + reason); };
    const bool none = text.empty() || text == "0";
    const auto checkUse = [&](const std::string& table) {
      if (table == "item" && isReward(*table_->Schema, meaning) && !usefulItems_.contains(text) && !isInChest(record))
        refuse("is an item without a use");
    };
    // Returns at once, so that an empty value isn't reported a second time by the checks below.
    if (none && meaning.Required) return refuse("must not be empty");
    switch (meaning.Kind) {
      case Kind::Enum: {
        const auto& members = *schema_.enumMembers(meaning.Name);
        // Members are compared as decimal text. 0 gets no exception, so it is valid only if the
        // enumeration has a member 0.
        const bool known = std::any_of(members.begin(), members.end(),
                                       [&](const EnumMember& member) { return std::to_string(member.Number) == text; });
        if (!known) refuse("isn't a valid " + meaning.Name);
        break;
      }
      case Kind::Row:
        // An empty value or 0 means that there is no reference. The schema can name one more value
        // that passes without a row.
        if (none || text == meaning.Exception) break;
        if (!keys_[meaning.Name].contains(text)) refuse("isn't in table " + meaning.Name);
        checkUse(meaning.Name);
        break;
      case Kind::RowOfColumn: {
        const std::string number = XDR::FindField(record, meaning.Name).value().Text();
        // The number in the neighbouring column selects the table. An empty table name means that
        // there is nothing to look up, and the value passes.
        const std::string table = schema_.tableFor(*table_->Schema, meaning, std::atoll(number.c_str()));
        if (!table.empty() && !keys_[table].contains(text)) refuse("isn't in table " + table);
        checkUse(table);
        break;
      }
      case Kind::Text:
        if (!text.empty() && !texts_.contains(text)) refuse("has no text");
        break;
      case Kind::Date:
        if (!text.empty() && !matchesDateFormat(text, meaning.Name)) refuse("isn't a valid " + meaning.Name);
        break;
      case Kind::Number: {
        // Text that doesn't start with a number is read as 0, so an empty value fails if the
        // lowest is 1. Both limits are themselves allowed.
        const double number = std::strtod(text.c_str(), nullptr);
        if (meaning.Lowest && number < *meaning.Lowest) refuse("is too low");
        if (meaning.Highest && number > *meaning.Highest) refuse("is too high");
        break;
      }
      case Kind::Asset:
        break;
    }
  }

  const WorldSchema& schema_;
  const TextKeys& texts_;
  Mistakes& mistakes_;
  // Keys by table name, stored as text so that they can be compared with field values directly.
  std::map<std::string, std::set<std::string>> keys_;
  std::set<std::string> usefulItems_;
  const WorldTable* table_ = nullptr;
  SourceLocation place_;
};

}  // namespace

void checkSchema(const WorldSchema& schema, Mistakes& mistakes) {
  checkEnums(schema, mistakes);
  checkTableNames(schema, mistakes);
}

void checkTables(const WorldTables& tables, const WorldSchema& schema, const TextKeys& texts, Mistakes& mistakes) {
  // Building the checker already reads every table, so the loop can start with any of them.
  Checker checker(tables, schema, texts, mistakes);
  for (const WorldTable& table : tables.all()) checker.check(table);
}

}  // namespace talvora
