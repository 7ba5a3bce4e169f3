#include "peers/server/Storage.hpp"

#include <openssl/evp.h>
#include <sqlite3.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

sqlite3* AsSqlite(const auto& database) { return static_cast<sqlite3*>(database.get()); }

struct Damage : std::runtime_error {
  using std::runtime_error::runtime_error;
};

[[noreturn]] void ThrowDatabaseError(sqlite3* database) {
  const char* file = sqlite3_db_filename(database, "main");
  const std::string place = file && *file ? std::string(file) + ": " : "";
  const int code = sqlite3_errcode(database);
  // SQLite returns SQLITE_ERROR for an unknown file format and for a missing table.
  if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB || code == SQLITE_ERROR)
    throw Damage(place + sqlite3_errmsg(database));
  if (code == SQLITE_BUSY) throw std::runtime_error(place + "another server is using it");
  if (code == SQLITE_FULL || (code == SQLITE_IOERR && sqlite3_system_errno(database) == ENOSPC))
    throw std::runtime_error(place + "the disk is full");
  throw std::runtime_error(place + sqlite3_errmsg(database));
}

void Run(sqlite3* database, const char* text) {
  if (sqlite3_exec(database, text, nullptr, nullptr, nullptr) != SQLITE_OK) ThrowDatabaseError(database);
}

// With these settings, a crash may lose the last few moments, but never damages the file. That is enough for a local
// server. No other process uses the file.
constexpr const char* Schema = R"(
  PRAGMA locking_mode = EXCLUSIVE;
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL;
  CREATE TABLE IF NOT EXISTS state (owner INTEGER, name TEXT, data BLOB, checksum BLOB,
                                    PRIMARY KEY (owner, name)) WITHOUT ROWID;
  CREATE TABLE IF NOT EXISTS answer (member INTEGER, id INTEGER, digest BLOB, data BLOB,
                                     PRIMARY KEY (member, id, digest));
)";

Bytes BytesOf(sqlite3_value* value) {
  const auto* data = static_cast<const std::uint8_t*>(sqlite3_value_blob(value));
  return {data, data + sqlite3_value_bytes(value)};
}

// Returns the checksum of a record's owner, name and data.
Bytes ChecksumOf(sqlite3_value** values) {
  // Treat a record as damaged if its key has the wrong type, because no query would find the record.
  if (sqlite3_value_type(values[0]) != SQLITE_INTEGER || sqlite3_value_type(values[1]) != SQLITE_TEXT) return {};
  Bytes record;
  for (int place = 0; place < 3; ++place) {
    const Bytes part = BytesOf(values[place]);
    record.insert(record.end(), part.begin(), part.end());
    record.push_back(0);  // separates the parts: "a", "bc" must differ from "ab", "c"
  }
  return DigestOf(record);
}

void ChecksumSqlFunction(sqlite3_context* context, int, sqlite3_value** values) {
  const Bytes checksum = ChecksumOf(values);
  sqlite3_result_blob(context, checksum.data(), static_cast<int>(checksum.size()), SQLITE_TRANSIENT);
}

// The SQL function is_sound(owner, name, data, checksum, digest): true if a record isn't damaged. Older stores only
// have the digest, which covers the data alone. The oldest have neither, so their records are checked by reading them.
void IsUndamagedSqlFunction(sqlite3_context* context, int, sqlite3_value** values) {
  const Bytes name = BytesOf(values[1]), data = BytesOf(values[2]);
  const Bytes checksum = BytesOf(values[3]), digest = BytesOf(values[4]);
  const auto& canRead = *static_cast<Storage::Reader*>(sqlite3_user_data(context));
  const Bytes expected = ChecksumOf(values);
  const bool isSound = !expected.empty() && (!checksum.empty() ? checksum == expected
                                             : !digest.empty() ? digest == DigestOf(data)
                                                               : !canRead || canRead({name.begin(), name.end()}, data));
  sqlite3_result_int(context, isSound);
}

// Only the owner may read the file, because it contains session keys.
void RestrictToOwner(const std::string& file) {
  using std::filesystem::perms;
  std::filesystem::permissions(file, perms::owner_read | perms::owner_write);
}

}  // namespace

Bytes DigestOf(const Bytes& data) {
  Bytes digest(32);
  EVP_Digest(data.data(), data.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
  return digest;
}

// A prepared statement. Each << binds the next parameter.
class Storage::Statement {
 public:
  Statement(Storage& store, const char* text) : database_(AsSqlite(store.database_)) {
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
    // A null pointer would bind NULL instead of an empty value.
    Check(sqlite3_bind_blob64(statement_, ++bound_, value.empty() ? "" : static_cast<const void*>(value.data()),
                              value.size(), SQLITE_TRANSIENT));
    return *this;
  }

  bool Next() {
    const int result = sqlite3_step(statement_);
    if (result != SQLITE_ROW && result != SQLITE_DONE) ThrowDatabaseError(database_);
    return result == SQLITE_ROW;
  }
  std::int64_t ReadNumber() const { return sqlite3_column_int64(statement_, 0); }
  Bytes Data() const {
    const auto* data = static_cast<const std::uint8_t*>(sqlite3_column_blob(statement_, 0));
    return {data, data + sqlite3_column_bytes(statement_, 0)};
  }
  std::optional<Bytes> First() { return Next() ? std::optional(Data()) : std::nullopt; }

 private:
  void Check(int result) {
    if (result != SQLITE_OK) ThrowDatabaseError(database_);
  }
  sqlite3* database_;
  sqlite3_stmt* statement_ = nullptr;
  int bound_ = 0;
};

void Storage::Closer::operator()(void* database) const { sqlite3_close(static_cast<sqlite3*>(database)); }

Storage::Storage(const std::string& file, Reader canRead) : canRead_(std::move(canRead)) {
  if (file.empty()) {
    Open(":memory:");
    return;
  }
  const std::string copy = file + ".copy";
  const bool hasCopy = std::filesystem::exists(copy);
  bool isDamaged = false, isEmpty = false;
  try {
    Open(file);
    RestrictToOwner(file);
    isEmpty = !Statement(*this, "SELECT 1 FROM state LIMIT 1").Next();
    RepairRecords(file, copy);
  } catch (const Damage&) {
    if (!hasCopy) throw;
    isDamaged = true;
  }
  if (hasCopy && (isDamaged || isEmpty)) {
    // Open and SaveCopy throw if the copy is damaged or the disk is full, before the file is replaced.
    Open(copy);
    SaveCopy(file + ".new");
    Log::warning(file, isDamaged ? " is damaged" : " is empty", " and is replaced by its copy");
    database_.reset();
    for (const char* part : {"", "-wal"}) {
      if (isDamaged) std::filesystem::remove(file + ".damaged" + part);
      if (isDamaged && std::filesystem::exists(file + part))
        std::filesystem::rename(file + part, file + ".damaged" + part);
      else
        std::filesystem::remove(file + part);
    }
    std::filesystem::rename(file + ".new", file);
    Open(file);
    RepairRecords(file, copy);
  }
  try {
    SaveCopy(copy);
  } catch (const std::exception& error) {
    Log::error(file, " can't be copied: ", error.what());
  }
}

Storage::~Storage() = default;

void Storage::Open(const std::string& file) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.c_str(), &database);
  database_.reset(database);
  if (result != SQLITE_OK) throw std::runtime_error(file + ": " + sqlite3_errmsg(database));
  sqlite3_create_function(database, "checksum_of", 3, SQLITE_UTF8, nullptr, ChecksumSqlFunction, nullptr, nullptr);
  sqlite3_create_function(database, "is_sound", 5, SQLITE_UTF8, &canRead_, IsUndamagedSqlFunction, nullptr, nullptr);
  Run(database, Schema);
  const Bytes state = Statement(*this, "PRAGMA quick_check(1)").First().value();
  if (std::string(state.begin(), state.end()) != "ok") throw Damage(file + ": the database is damaged");
  if (!HasColumn("main", "checksum")) Run(database, "ALTER TABLE state ADD COLUMN checksum BLOB");
  // Fails if the name of a column is damaged, which SQLite's own check doesn't notice.
  Run(database,
      "SELECT owner, name, data, checksum FROM state LIMIT 0; SELECT member, id, digest, data FROM answer LIMIT 0");
}

bool Storage::HasColumn(std::string_view schema, std::string_view column) {
  return (Statement(*this, "SELECT 1 FROM pragma_table_info('state', ?) WHERE name = ?") << schema << column).Next();
}

// Returns the SQL condition for undamaged records of a database.
std::string Storage::MakeUndamagedCondition(const std::string& schema) {
  const auto column = [&](const std::string& name) { return HasColumn(schema, name) ? name : "NULL"; };
  return "is_sound(owner, name, data, " + column("checksum") + ", " + column("digest") + ")";
}

// Restores damaged records from the backup copy. Also adds missing checksums.
void Storage::RepairRecords(const std::string& file, const std::string& copy) {
  sqlite3* database = AsSqlite(database_);
  if (!Statement(*this, "SELECT 1 FROM state WHERE checksum IS NOT checksum_of(owner, name, data)").Next()) return;
  Run(database, ("CREATE TEMP TABLE record AS SELECT owner, name, data, checksum, " + MakeUndamagedCondition("main") +
                 " AS isSound FROM state; CREATE TEMP TABLE kept (owner, name, data)")
                    .c_str());
  ReadCopy(copy);
  // If this database lacks a record that the copy has, the owner or name of a record may be damaged. Records without a
  // checksum are then only trusted if the copy has them, too, and if they exist only once.
  Run(database, R"(
    UPDATE record SET isSound = FALSE WHERE checksum IS NULL
      AND (owner, name) NOT IN (SELECT owner, name FROM kept
                                EXCEPT SELECT owner, name FROM record GROUP BY owner, name HAVING COUNT(*) > 1)
      AND EXISTS (SELECT owner, name FROM kept EXCEPT SELECT owner, name FROM record);
    CREATE TEMP TABLE lost AS
      SELECT owner, name FROM record WHERE NOT isSound UNION SELECT owner, name FROM kept
      EXCEPT SELECT owner, name FROM record WHERE isSound)");
  std::string owners;
  for (Statement owner(*this, "SELECT owner FROM record WHERE NOT isSound UNION SELECT owner FROM lost"); owner.Next();)
    owners += " " + std::to_string(owner.ReadNumber());
  if (!owners.empty()) {
    Log::warning(file, ": the damaged records of", owners, " are restored from the copy, or else reset");
    SaveCopy(file + ".damaged");
  }
  // Rewrite the whole table, because a search can't find records with a damaged key. If one of a player's records is
  // damaged, restore all of them from the copy, because they must match each other. Of the shared records (owner 0),
  // restore only the damaged ones.
  //
  // Also delete the stored answers to these players' old requests, because new requests may get the same ids.
  InTransaction([&] {
    Run(database, R"(
      DELETE FROM state;
      INSERT OR IGNORE INTO state (owner, name, data) SELECT owner, name, data FROM record WHERE isSound;
      INSERT OR REPLACE INTO state (owner, name, data) SELECT owner, name, data FROM kept
        WHERE (owner, name) IN lost OR owner <> 0 AND owner IN (SELECT owner FROM kept JOIN lost USING (owner, name));
      UPDATE state SET checksum = checksum_of(owner, name, data);
      DELETE FROM answer WHERE member IN (SELECT owner FROM lost);
      DROP TABLE record; DROP TABLE kept; DROP TABLE lost)");
  });
}

// Reads the undamaged records from the backup copy. Does nothing if the file is missing or can't be read.
void Storage::ReadCopy(const std::string& copy) {
  if (!std::filesystem::exists(copy) || std::filesystem::is_empty(copy)) return;
  try {
    (Statement(*this, "ATTACH ? AS copy") << std::string_view(copy)).Next();
    const std::string read =
        "INSERT INTO kept SELECT owner, name, data FROM copy.state WHERE " + MakeUndamagedCondition("copy");
    Run(AsSqlite(database_), read.c_str());
  } catch (const Damage& error) {
    Log::warning(copy, " can't be read: ", error.what());
  }
  sqlite3_exec(AsSqlite(database_), "DETACH copy", nullptr, nullptr, nullptr);
}

void Storage::SaveCopy(const std::string& copy) {
  const std::string fresh = copy + ".new";
  std::filesystem::remove(fresh);
  try {
    (Statement(*this, "VACUUM INTO ?") << std::string_view(fresh)).Next();
  } catch (...) {
    std::filesystem::remove(fresh);  // incomplete if the disk is full
    throw;
  }
  RestrictToOwner(fresh);
  std::filesystem::rename(fresh, copy);
}

void Storage::InTransaction(const std::function<void()>& write) {
  Run(AsSqlite(database_), "BEGIN");
  try {
    write();
    Run(AsSqlite(database_), "COMMIT");
  } catch (...) {
    sqlite3_exec(AsSqlite(database_), "ROLLBACK", nullptr, nullptr, nullptr);
    throw;
  }
}

std::optional<Bytes> Storage::ReadState(std::int64_t owner, std::string_view name) {
  return (Statement(*this, "SELECT data FROM state WHERE owner = ? AND name = ?") << owner << name).First();
}

void Storage::WriteState(std::int64_t owner, std::string_view name, const Bytes& data) {
  (Statement(*this,
             "INSERT OR REPLACE INTO state (owner, name, data, checksum) VALUES (?1, ?2, ?3, checksum_of(?1, ?2, ?3))")
   << owner << name << data)
      .Next();
}

std::vector<std::int64_t> Storage::FindOwners(std::string_view name) {
  std::vector<std::int64_t> owners;
  Statement statement(*this, "SELECT owner FROM state WHERE name = ? ORDER BY owner");
  statement << name;
  while (statement.Next()) owners.push_back(statement.ReadNumber());
  return owners;
}

std::vector<std::string> Storage::FindStateNames(std::int64_t owner) {
  std::vector<std::string> names;
  Statement statement(*this, "SELECT name FROM state WHERE owner = ?");
  statement << owner;
  while (statement.Next()) {
    const Bytes name = statement.Data();
    names.emplace_back(name.begin(), name.end());
  }
  return names;
}

std::optional<Bytes> Storage::FindAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest) {
  return (Statement(*this, "SELECT data FROM answer WHERE member = ? AND id = ? AND digest = ?")
          << memberId << transactionId << digest)
      .First();
}

void Storage::StoreAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest, const Bytes& answer) {
  (Statement(*this, "INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")
   << memberId << transactionId << digest << answer)
      .Next();
}

void Storage::DeleteAnswersBefore(std::int64_t memberId, std::int32_t beforeTransactionId) {
  (Statement(*this, "DELETE FROM answer WHERE member = ? AND id < ?") << memberId << beforeTransactionId).Next();
}

void Storage::TrimAnswers(std::int64_t memberId, std::size_t bytes) {
  (Statement(*this, R"(
    UPDATE answer SET data = x'' WHERE member = ?1 AND LENGTH(data) > 0 AND id < (
      SELECT MIN(id) FROM (SELECT id, SUM(LENGTH(data)) OVER (ORDER BY id DESC) AS total FROM answer WHERE member = ?1)
      WHERE total <= ?2))")
   << memberId << static_cast<std::int64_t>(bytes))
      .Next();
}

}  // namespace talvora
