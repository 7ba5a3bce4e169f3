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

using TextKeys = std::set<std::string, std::less<>>;  // of all texts that the tables may name

struct WorldTable {
  const TableSchema* Schema = nullptr;
  std::unique_ptr<XDR::IMessage> List;
  std::vector<SourcePlace> Places;  // where each row was written
};

// All tables as records, made from their text sources.
class WorldTables {
 public:
  static WorldTables read(const std::filesystem::path& folder, const WorldSchema& schema, Mistakes& mistakes);

  const std::vector<WorldTable>& all() const { return tables_; }
  const WorldTable* find(std::string_view name) const;
  const RowNames& names() const { return names_; }
  int numberOf(std::string_view table, std::string_view rowName) const;  // 0 for a name that no row has

  // For a table whose sources have a form of their own.
  void setRows(std::string_view table, std::unique_ptr<XDR::IMessage> list, std::vector<SourcePlace> places);

  // The rows of a list record such as Master_Items.
  template <class List>
  const auto& rows() const {
    return XDR::As<List>(*findClass(List::kMessageType).List)->Data;
  }
  // Each of them with the place where it was written.
  template <class List>
  auto placedRows() const {
    const auto& all = rows<List>();
    const std::vector<SourcePlace>& places = findClass(List::kMessageType).Places;
    std::vector<std::pair<decltype(all[0]), const SourcePlace&>> placed;
    for (const auto& row : all) placed.emplace_back(row, places.at(placed.size()));
    return placed;
  }

 private:
  const WorldTable& findClass(const XDR::MessageType& type) const;

  std::vector<WorldTable> tables_;
  RowNames names_;
};

}  // namespace talvora
