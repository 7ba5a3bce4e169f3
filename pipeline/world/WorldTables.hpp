#pragma once

#include <filesystem>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "client/protocol/Message.hpp"
#include "pipeline/events/Mistakes.hpp"
#include "pipeline/world/RowValues.hpp"
#include "pipeline/world/WorldSchema.hpp"

namespace talvora {

using TextKeys = std::set<std::string, std::less<>>;  // keys of the texts that tables can use

struct WorldTable {
  const TableSchema* Schema = nullptr;
  std::unique_ptr<XDR::IMessage> List;
  std::vector<SourceLocation> Locations;  // source location of each row
};

// All tables of the world, read from their text sources and converted to messages.
class WorldTables {
 public:
  static WorldTables read(const std::filesystem::path& folder, const WorldSchema& schema, Mistakes& mistakes);

  const std::vector<WorldTable>& all() const { return tables_; }
  const WorldTable* find(std::string_view name) const;
  const RowNames& names() const { return names_; }
  int findRowId(std::string_view table, std::string_view rowName) const;  // 0 if there is no row with this name

  // Sets the rows of a table whose source has a different format, such as the events.
  void setRows(std::string_view table, std::unique_ptr<XDR::IMessage> list, std::vector<SourceLocation> places);

  // Returns the rows of a table. `List` is its message class, such as Master_Items.
  template <class List>
  const auto& rows() const {
    return XDR::As<List>(*findTableOf(List::kMessageType).List)->Data;
  }
  // Returns each row together with its source location.
  template <class List>
  auto rowsWithLocations() const {
    const auto& all = rows<List>();
    const std::vector<SourceLocation>& places = findTableOf(List::kMessageType).Locations;
    std::vector<std::pair<decltype(all[0]), const SourceLocation&>> placed;
    for (const auto& row : all) placed.emplace_back(row, places.at(placed.size()));
    return placed;
  }

 private:
  const WorldTable& findTableOf(const XDR::MessageType& type) const;

  std::vector<WorldTable> tables_;
  RowNames names_;
};

}  // namespace talvora
