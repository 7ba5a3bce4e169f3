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
Record<T> AddRow(OrderedMap<Key, Record<T>>& records, const std::type_identity_t<Key>& key, const Row& row) {
  if constexpr (rule == Rows::ActiveFirst) {
    if (row.Active == 0) return nullptr;
  }
  if (records.Contains(key)) {
    if constexpr (rule == Rows::Unique) throw MasterDataError("repeats a key");
    return nullptr;
  }
  auto record = std::make_shared<const T>(row);
  records.Add(key, record);
  return record;
}

template <class T, class Row>
void AppendRows(RecordList<T>& records, const std::vector<Row>& rows) {
  records.reserve(records.size() + rows.size());
  for (const Row& row : rows) records.push_back(std::make_shared<const T>(row));
}

// Converts a table that has a single row.
template <class T, class Row>
Record<T> OnlyRow(const std::vector<Row>& rows) {
  if (rows.empty()) throw MasterDataError("has no row");
  return std::make_shared<const T>(rows.front());
}

template <class Table, class Visit>
void VisitRows(const Table& table, Visit visit) {
  for (const auto& [key, record] : table) std::invoke(visit, *record);
}

template <class T, class Key, class Matches>
Record<T> FirstWhere(const OrderedMap<Key, Record<T>>& records, Matches matches) {
  for (const auto& [key, record] : records) {
    if (matches(*record)) return record;
  }
  return nullptr;
}
template <class T, class Matches>
Record<T> FirstWhere(const RecordList<T>& records, Matches matches) {
  for (const Record<T>& record : records) {
    if (matches(*record)) return record;
  }
  return nullptr;
}

template <class T, class Key, class Matches>
RecordList<T> AllWhere(const OrderedMap<Key, Record<T>>& records, Matches matches) {
  RecordList<T> found;
  for (const auto& [key, record] : records) {
    if (matches(*record)) found.push_back(record);
  }
  return found;
}

}  // namespace talvora
