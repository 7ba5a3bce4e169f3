// Helpers for converting the server's messages to table rows.
#pragma once

#include <functional>
#include <type_traits>

#include "client/masterdata/MasterData.hpp"

namespace talvora {

// Selects the rows to keep if a key is repeated.
enum class Rows {
  First,        // the first row with the key
  ActiveFirst,  // the first row with the key whose Active isn't 0
  Unique,       // throws MasterDataError for a repeated key
};

// Adds a row to the table, and returns it. Null if `rule` skips the row.
template <Rows rule, class Key, class T, class Row>
RowPtr<T> AddRow(OrderedMap<Key, RowPtr<T>>& table, const std::type_identity_t<Key>& key, const Row& row) {
  if constexpr (rule == Rows::ActiveFirst) {
    if (row.Active == 0) return nullptr;
  }
  if (table.Contains(key)) {
    if constexpr (rule == Rows::Unique) throw MasterDataError("repeats a key");
    return nullptr;
  }
  auto entry = std::make_shared<const T>(row);
  table.Add(key, entry);
  return entry;
}

template <class T, class Row>
void AppendRows(RowList<T>& table, const std::vector<Row>& rows) {
  table.reserve(table.size() + rows.size());
  for (const Row& row : rows) table.push_back(std::make_shared<const T>(row));
}

// Converts a table that has a single row.
template <class T, class Row>
RowPtr<T> ConvertOnlyRow(const std::vector<Row>& rows) {
  if (rows.empty()) throw MasterDataError("has no row");
  return std::make_shared<const T>(rows.front());
}

template <class Table, class Visit>
void VisitRows(const Table& table, Visit visit) {
  for (const auto& [key, entry] : table) std::invoke(visit, *entry);
}

template <class T, class Key, class Matches>
RowPtr<T> FindFirstRow(const OrderedMap<Key, RowPtr<T>>& table, Matches matches) {
  for (const auto& [key, entry] : table) {
    if (matches(*entry)) return entry;
  }
  return nullptr;
}
template <class T, class Matches>
RowPtr<T> FindFirstRow(const RowList<T>& table, Matches matches) {
  for (const RowPtr<T>& entry : table) {
    if (matches(*entry)) return entry;
  }
  return nullptr;
}

template <class T, class Key, class Matches>
RowList<T> FindRows(const OrderedMap<Key, RowPtr<T>>& table, Matches matches) {
  RowList<T> found;
  for (const auto& [key, entry] : table) {
    if (matches(*entry)) found.push_back(entry);
  }
  return found;
}

}  // namespace talvora
