/*
 * Keeps the platform's data in a SQLite database. The constructor opens the file, replaces it if
 * it is damaged, and falls back to a database in memory if that fails. Open also brings an older
 * file up to date. QueryValue, QueryNumbers and Execute all go through QueryRows, whose prepared
 * statements are reused until Close. Check turns SQLite's result codes into exceptions.
 */
#include "peers/platform/directory/Directory.hpp"

#include <sqlite3.h>

#include <stdexcept>

#include "engine/base/Log.hpp"

namespace talvora {

// Without extern, a const pointer at namespace scope would be private to this file.
extern const char* const DirectorySeed;  // content/platform/directory.sql

namespace {

constexpr int MillisecondsForOtherGames = 5000;

// A type of its own, so that only damage leads to replacing the file. Other errors, such as a lock
// held too long, leave it in place.
struct DamagedDirectory : std::runtime_error {
  using runtime_error::runtime_error;
};

}  // namespace

Directory::Value::Value(DateTime time)
    : Value(std::chrono::floor<std::chrono::seconds>(time).time_since_epoch().count()) {}

// Doesn't convert: NULL, the text "7" and the real number 2.5 all give 0. Real, in contrast,
// accepts whole numbers.
std::int64_t Directory::Value::Long() const {
  const auto* number = std::get_if<std::int64_t>(&value_);
  return number ? *number : 0;
}

double Directory::Value::Real() const {
  const auto* number = std::get_if<double>(&value_);
  return number ? *number : static_cast<double>(Long());
}

std::string Directory::Value::Text() const {
  const auto* text = std::get_if<std::string>(&value_);
  return text ? *text : "";
}

Directory::Directory(const Path& file) {
  Files files;
  isKept_ = runGuarded("the platform's directory", [&] {
    files.createFolder(file.parent_path());
    try {
      Open(file);
    } catch (const DamagedDirectory& error) {
      Log::error("The platform's directory is damaged and was replaced: ", error.what());
      // The connection must be closed before its file is moved away.
      Close();
      files.move(file, file.string() + ".damaged");
      Open(file);
    }
  });
  if (!isKept_) Open(":memory:");
}

Directory::~Directory() { Close(); }

void Directory::Open(const std::string& name) {
  Close();
  Check(sqlite3_open(name.c_str(), &database_));
  // Set before the first statement, so that this one also waits for another process's lock.
  sqlite3_busy_timeout(database_, MillisecondsForOtherGames);
  Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
  // A sound file gives the single row "ok". Otherwise the first row describes a problem and
  // becomes the error's message.
  if (const std::string state = QueryValue("PRAGMA quick_check").Text(); state != "ok") throw DamagedDirectory(state);
  // One transaction, so a failure leaves the old tables as they were.
  InTransaction([this] {
    AddMissingColumns();
    Run(DirectorySeed);
  });
}

// Adds columns that are missing because an older version of the game created the file.
void Directory::AddMissingColumns() {
  Directory newest;
  newest.Check(sqlite3_open(":memory:", &newest.database_));
  newest.Run(DirectorySeed);
  // Builds statements such as ALTER TABLE t ADD COLUMN c INTEGER DEFAULT 0. Only the type and
  // default are carried over. Without a default the concatenation is NULL, which ifnull turns into
  // nothing.
  for (const Row& column : newest.QueryRows(
           "SELECT t.name, c.name, 'ALTER TABLE ' || t.name || ' ADD COLUMN ' || c.name || ' ' || c.type || "
           "ifnull(' DEFAULT ' || c.dflt_value, '') FROM sqlite_master t, pragma_table_info(t.name) c "
           "WHERE t.type = 'table'")) {
    // The result is NULL (false) if the whole table is missing. DirectorySeed creates it later.
    constexpr const char* lacks = "SELECT max(name = ?2) = 0 FROM pragma_table_info(?1)";
    if (QueryValue(lacks, {column[0], column[1]}).Flag()) Run(column[2].Text().c_str());
  }
}

void Directory::Close() {
  // sqlite3_close refuses to close a connection that still has statements.
  for (const auto& [sql, statement] : prepared_) sqlite3_finalize(statement);
  prepared_.clear();
  sqlite3_close(database_);
  database_ = nullptr;
}

void Directory::Check(int result) const {
  if (result == SQLITE_CORRUPT || result == SQLITE_NOTADB) throw DamagedDirectory(sqlite3_errmsg(database_));
  if (result != SQLITE_OK && result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database_));
}

void Directory::Run(const char* sql) { Check(sqlite3_exec(database_, sql, nullptr, nullptr, nullptr)); }

void Directory::InTransaction(const std::function<void()>& write) {
  // Autocommit is off inside a transaction, so a nested call joins the outer one, which commits or
  // undoes everything together.
  if (!sqlite3_get_autocommit(database_)) return write();
  // Takes the write lock at once, so that waiting for others happens here and not halfway through
  // the work.
  Run("BEGIN IMMEDIATE");
  try {
    write();
    Run("COMMIT");
  } catch (...) {
    // Doesn't use Run, because an exception from it would replace the original one.
    sqlite3_exec(database_, "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

std::vector<Directory::Row> Directory::QueryRows(std::string_view sql, Values values) {
  // Statements are found by their text, so pass changing data as values. Otherwise each new text
  // adds a statement that stays until Close.
  auto found = prepared_.find(sql);
  if (found == prepared_.end()) {
    sqlite3_stmt* made = nullptr;
    Check(sqlite3_prepare_v2(database_, sql.data(), static_cast<int>(sql.size()), &made, nullptr));
    found = prepared_.emplace(sql, made).first;
  }
  sqlite3_stmt* statement = found->second;
  int place = 0;
  for (const Value& value : values) {
    // Surplus values are ignored. Too few would leave earlier ones in place, because sqlite3_reset
    // keeps the bindings.
    if (++place > sqlite3_bind_parameter_count(statement)) break;
    if (const auto* text = std::get_if<std::string>(&value.value_))
      sqlite3_bind_text(statement, place, text->data(), static_cast<int>(text->size()), SQLITE_TRANSIENT);
    else if (std::holds_alternative<double>(value.value_))
      sqlite3_bind_double(statement, place, value.Real());
    else if (value.IsNull())
      sqlite3_bind_null(statement, place);
    else
      sqlite3_bind_int64(statement, place, value.Long());
  }

  std::vector<Row> rows;
  while (sqlite3_step(statement) == SQLITE_ROW) {
    Row& row = rows.emplace_back(sqlite3_column_count(statement));
    // NULL and blobs match none of the types below and leave the default Value.
    for (int column = 0; Value & value : row) {
      const int type = sqlite3_column_type(statement, column);
      if (type == SQLITE_INTEGER) value = sqlite3_column_int64(statement, column);
      if (type == SQLITE_FLOAT) value = sqlite3_column_double(statement, column);
      if (type == SQLITE_TEXT) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        value = std::string(text, sqlite3_column_bytes(statement, column));
      }
      ++column;
    }
  }
  // Reports an error from the last step, and makes the statement ready for its next use.
  Check(sqlite3_reset(statement));
  return rows;
}

Directory::Value Directory::QueryValue(std::string_view sql, Values values) {
  const std::vector<Row> rows = QueryRows(sql, values);
  return rows.empty() ? Value() : rows.front().front();
}

std::vector<std::int64_t> Directory::QueryNumbers(std::string_view sql, Values values) {
  std::vector<std::int64_t> numbers;
  for (const Row& row : QueryRows(sql, values)) numbers.push_back(row.front().Long());
  return numbers;
}

bool Directory::Execute(std::string_view sql, Values values) {
  QueryRows(sql, values);
  // Counts matched rows, even if their values stay the same. Only INSERT, UPDATE and DELETE set
  // this count.
  return sqlite3_changes(database_) > 0;
}

}  // namespace talvora
