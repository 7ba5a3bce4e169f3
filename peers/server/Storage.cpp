#include "peers/server/Storage.hpp"

#include <sqlite3.h>

#include <filesystem>
#include <stdexcept>

namespace talvora {
namespace {

sqlite3* Of(const auto& database) { return static_cast<sqlite3*>(database.get()); }

void Run(sqlite3* database, const char* text) {
  if (sqlite3_exec(database, text, nullptr, nullptr, nullptr) != SQLITE_OK) {
    throw std::runtime_error(sqlite3_errmsg(database));
  }
}

// Only this process uses the file, so a crash of the machine is all that it must survive; losing the last moments then
// is fine for a local server.
constexpr const char* Schema = R"(
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL;
  CREATE TABLE IF NOT EXISTS state (owner INTEGER, name TEXT, data BLOB, PRIMARY KEY (owner, name)) WITHOUT ROWID;
  CREATE TABLE IF NOT EXISTS answer (member INTEGER, id INTEGER, digest BLOB, data BLOB,
                                     PRIMARY KEY (member, id, digest));
)";

}  // namespace

// A prepared statement whose arguments are bound in their order.
class Storage::Statement {
 public:
  Statement(Storage& store, const char* text) : database_(Of(store.database_)) {
    Check(sqlite3_prepare_v2(database_, text, -1, &statement_, nullptr));
  }
  ~Statement() { sqlite3_finalize(statement_); }
  Statement(const Statement&) = delete;

  Statement& operator<<(std::int64_t value) {
    Check(sqlite3_bind_int64(statement_, ++bound_, value));
    return *this;
  }
  Statement& operator<<(std::string_view value) {
    Check(sqlite3_bind_text(statement_, ++bound_, value.data(), static_cast<int>(value.size()), SQLITE_TRANSIENT));
    return *this;
  }
  Statement& operator<<(const Bytes& value) {
    // A null pointer would bind NULL in place of an empty value.
    Check(sqlite3_bind_blob64(statement_, ++bound_, value.empty() ? "" : static_cast<const void*>(value.data()),
                              value.size(), SQLITE_TRANSIENT));
    return *this;
  }

  bool Next() {
    const int result = sqlite3_step(statement_);
    if (result != SQLITE_ROW && result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database_));
    return result == SQLITE_ROW;
  }
  std::int64_t Number() const { return sqlite3_column_int64(statement_, 0); }
  Bytes Data() const {
    const auto* data = static_cast<const std::uint8_t*>(sqlite3_column_blob(statement_, 0));
    return {data, data + sqlite3_column_bytes(statement_, 0)};
  }
  std::optional<Bytes> First() { return Next() ? std::optional(Data()) : std::nullopt; }

 private:
  void Check(int result) {
    if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(database_));
  }
  sqlite3* database_;
  sqlite3_stmt* statement_ = nullptr;
  int bound_ = 0;
};

void Storage::Closer::operator()(void* database) const { sqlite3_close(static_cast<sqlite3*>(database)); }

Storage::Storage(const std::string& file) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.empty() ? ":memory:" : file.c_str(), &database);
  database_.reset(database);
  if (result != SQLITE_OK) throw std::runtime_error(file + ": " + sqlite3_errmsg(database));
  // It holds session keys.
  using std::filesystem::perms;
  if (!file.empty()) std::filesystem::permissions(file, perms::owner_read | perms::owner_write);
  Run(database, Schema);
}

Storage::~Storage() = default;

void Storage::InOneStep(const std::function<void()>& write) {
  Run(Of(database_), "BEGIN");
  try {
    write();
    Run(Of(database_), "COMMIT");
  } catch (...) {
    sqlite3_exec(Of(database_), "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

std::optional<Bytes> Storage::ReadState(std::int64_t owner, std::string_view name) {
  return (Statement(*this, "SELECT data FROM state WHERE owner = ? AND name = ?") << owner << name).First();
}

void Storage::WriteState(std::int64_t owner, std::string_view name, const Bytes& data) {
  (Statement(*this, "INSERT OR REPLACE INTO state VALUES (?, ?, ?)") << owner << name << data).Next();
}

std::vector<std::int64_t> Storage::Owners(std::string_view name) {
  std::vector<std::int64_t> owners;
  Statement statement(*this, "SELECT owner FROM state WHERE name = ? ORDER BY owner");
  statement << name;
  while (statement.Next()) owners.push_back(statement.Number());
  return owners;
}

std::optional<Bytes> Storage::FindAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest) {
  return (Statement(*this, "SELECT data FROM answer WHERE member = ? AND id = ? AND digest = ?")
          << memberId << transactionId << digest)
      .First();
}

void Storage::KeepAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest, const Bytes& answer) {
  (Statement(*this, "INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")
   << memberId << transactionId << digest << answer)
      .Next();
}

void Storage::ForgetAnswers(std::int64_t memberId, std::int32_t beforeTransactionId) {
  (Statement(*this, "DELETE FROM answer WHERE member = ? AND id < ?") << memberId << beforeTransactionId).Next();
}

}  // namespace talvora
