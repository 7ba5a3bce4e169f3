#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

// What the sources of events may speak of: all that the rest of the world has names for.
struct ScriptVocabulary {
  using Numbers = std::map<std::string, std::int64_t, std::less<>>;
  struct Quantity {
    std::int32_t Type = 0;              // a GameDataType
    std::vector<std::string> Meanings;  // of its parameters
  };
  struct Row {
    std::string Name;
    Numbers Columns;
  };
  static constexpr const char* Events = "gameevents";

  std::map<std::string, Numbers, std::less<>> Names;  // by meaning: a table or an enumeration
  std::map<std::string, Quantity, std::less<>> Quantities;
  std::function<std::vector<Row>(std::string_view table)> RowsOf = [](std::string_view) { return std::vector<Row>(); };
  std::set<std::string, std::less<>> Texts, Targets;

  // Adds what the game knows by itself: the names of the actions, and "More" before each quantity that can also be
  // counted from the start of an event.
  void complete();

  const std::int64_t* find(std::string_view meaning, std::string_view name) const;  // null for none
  std::string nameOf(std::string_view meaning, std::int64_t number) const;          // its digits for none
};

}  // namespace talvora
