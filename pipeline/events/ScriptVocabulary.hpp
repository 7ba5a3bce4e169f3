#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// All names that event sources can use, such as those of table rows, enumerations and texts.
struct ScriptVocabulary {
  using Numbers = std::map<std::string, std::int64_t, std::less<>>;
  struct Quantity {
    std::int32_t Type = 0;              // a GameDataType
    std::vector<std::string> Meanings;  // tables or enumerations that contain the names of each parameter's values
  };
  struct Row {
    std::string Name;
    Numbers Columns;
  };
  static constexpr const char* Events = "gameevents";

  std::map<std::string, Numbers, std::less<>> Names;  // by table or enumeration
  std::map<std::string, Quantity, std::less<>> Quantities;
  std::function<std::vector<Row>(std::string_view table)> RowsOf = [](std::string_view) { return std::vector<Row>(); };
  std::set<std::string, std::less<>> Texts, Targets;

  // Adds the names of all actions. For a quantity such as "ItemsOfGroup", also adds "MoreItemsOfGroup", which counts
  // from the start of an event.
  void addBuiltInNames();

  const std::int64_t* find(std::string_view meaning, std::string_view name) const;  // null if not found
  // Returns the digits if the number has no name.
  std::string nameOf(std::string_view meaning, std::int64_t number) const;
};

}  // namespace talvora
