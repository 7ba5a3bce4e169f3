#include "peers/server/Storage.hpp"

#include <openssl/evp.h>
#include <sqlite3.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

sqlite3* Of(const auto& database) { return static_cast<sqlite3*>(database.get()); }

struct Damage : std::runtime_error {
  using std::runtime_error::runtime_error;
};

[[noreturn]] void Fail(sqlite3* database) {
  const char* file = sqlite3_db_filename(database, "main");
  const std::string place = file && *file ? std::string(file) + ": " : "";
  const int code = sqlite3_errcode(database);
  if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) throw Damage(place + sqlite3_errmsg(database));
  if (code == SQLITE_BUSY) throw std::runtime_error(place + "other servers are using it");
  if (code == SQLITE_FULL || (code == SQLITE_IOERR && sqlite3_system_errno(database) == ENOSPC))
    throw std::runtime_error(place + "no room is left on the disk");
  throw std::runtime_error(place + sqlite3_errmsg(database));
}

void Run(sqlite3* database, const char* text) {
  if (sqlite3_exec(database, text, nullptr, nullptr, nullptr) != SQLITE_OK) Fail(database);
}

// Only this process uses the file, so a crash of the machine is all that it must survive; losing the last moments then
// is fine for a local server.
constexpr const char* Schema = R"(
  PRAGMA locking_mode = EXCLUSIVE;
  PRAGMA journal_mode = WAL;
  PRAGMA synchronous = NORMAL;
  CREATE TABLE IF NOT EXISTS state (owner INTEGER, name TEXT, data BLOB, digest BLOB,
                                    PRIMARY KEY (owner, name)) WITHOUT ROWID;
  CREATE TABLE IF NOT EXISTS answer (member INTEGER, id INTEGER, digest BLOB, data BLOB,
                                     PRIMARY KEY (member, id, digest));
)";

void DigestInSql(sqlite3_context* context, int, sqlite3_value** values) {
  const auto* data = static_cast<const std::uint8_t*>(sqlite3_value_blob(values[0]));
  const Bytes digest = DigestOf({data, data + sqlite3_value_bytes(values[0])});
  sqlite3_result_blob(context, digest.data(), static_cast<int>(digest.size()), SQLITE_TRANSIENT);
}

// A record that was kept before there were digests is sound if it can be read.
void IsSoundInSql(sqlite3_context* context, int, sqlite3_value** values) {
  const auto bytes = [&](int place) {
    const auto* data = static_cast<const std::uint8_t*>(sqlite3_value_blob(values[place]));
    return Bytes(data, data + sqlite3_value_bytes(values[place]));
  };
  const Bytes name = bytes(0), data = bytes(1), digest = bytes(2);
  const auto& canRead = *static_cast<Storage::Reader*>(sqlite3_user_data(context));
  sqlite3_result_int(context,
                     digest.empty() ? !canRead || canRead({name.begin(), name.end()}, data) : digest == DigestOf(data));
}

// It holds session keys.
void KeepPrivate(const std::string& file) {
  using std::filesystem::perms;
  std::filesystem::permissions(file, perms::owner_read | perms::owner_write);
}

}  // namespace

Bytes DigestOf(const Bytes& data) {
  Bytes digest(32);
  EVP_Digest(data.data(), data.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
  return digest;
}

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
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(database_);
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
    if (result != SQLITE_OK) Fail(database_);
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
  bool isDamaged = false;
  try {
    Open(file);
    KeepPrivate(file);
  } catch (const Damage&) {
    if (!hasCopy) throw;
    isDamaged = true;
  }
  if (hasCopy && (isDamaged || !Statement(*this, "SELECT 1 FROM state LIMIT 1").Next())) {
    Open(copy);  // throws before anything is replaced
    Log::warning(file, isDamaged ? " is damaged" : " is empty", ": its copy takes its place");
    database_.reset();
    for (const char* part : {"", "-wal"}) {
      if (isDamaged && std::filesystem::exists(file + part))
        std::filesystem::rename(file + part, file + ".damaged" + part);
      else
        std::filesystem::remove(file + part);
    }
    std::filesystem::copy_file(copy, file);
    Open(file);
  }
  try {
    MendRecords(file, copy);
    KeepCopy(copy);
  } catch (const std::exception& error) {
    Log::error(file, " is neither mended nor copied: ", error.what());
  }
}

Storage::~Storage() = default;

void Storage::Open(const std::string& file) {
  sqlite3* database = nullptr;
  const int result = sqlite3_open(file.c_str(), &database);
  database_.reset(database);
  if (result != SQLITE_OK) throw std::runtime_error(file + ": " + sqlite3_errmsg(database));
  sqlite3_create_function(database, "digest_of", 1, SQLITE_UTF8 | SQLITE_DETERMINISTIC, nullptr, DigestInSql, nullptr,
                          nullptr);
  sqlite3_create_function(database, "is_sound", 3, SQLITE_UTF8, &canRead_, IsSoundInSql, nullptr, nullptr);
  Run(database, Schema);
  const Bytes state = Statement(*this, "PRAGMA quick_check(1)").First().value();
  if (std::string(state.begin(), state.end()) != "ok") throw Damage(file + ": the database is damaged");
  // An older store has no digests yet.
  if (!HasDigests("main")) Run(database, "ALTER TABLE state ADD COLUMN digest BLOB");
}

bool Storage::HasDigests(std::string_view schema) {
  return (Statement(*this, "SELECT 1 FROM pragma_table_info('state', ?) WHERE name = 'digest'") << schema).Next();
}

// The database's own check doesn't look into the records.
void Storage::MendRecords(const std::string& file, const std::string& copy) {
  sqlite3* database = Of(database_);
  Run(database,
      "CREATE TEMP TABLE damaged AS SELECT owner, name FROM state WHERE NOT is_sound(name, data, digest);"
      "CREATE TEMP TABLE kept (owner, name, data)");
  std::string owners;
  for (Statement owner(*this, "SELECT DISTINCT owner FROM damaged"); owner.Next();)
    owners += " " + std::to_string(owner.Number());
  if (!owners.empty()) {
    Log::warning(file, ": damaged records come back from the copy, or begin anew. They are those of", owners);
    KeepCopy(file + ".damaged");
    ReadCopy(copy);
  }
  // What a player has belongs together, so all of it is of the last good start if that has what he needs. Of the
  // records of 0, which all players share, each stands for itself. His transactions may then begin from an earlier one
  // again, so what was answered to them is forgotten.
  InOneStep([&] {
    Run(database, R"(
      DELETE FROM state WHERE (owner, name) IN damaged;
      DELETE FROM answer WHERE member IN (SELECT owner FROM damaged);
      INSERT OR IGNORE INTO state SELECT owner, name, data, NULL FROM kept WHERE owner = 0;
      INSERT OR REPLACE INTO state SELECT owner, name, data, NULL FROM kept
        WHERE owner <> 0 AND owner IN (SELECT owner FROM kept JOIN damaged USING (owner, name));
      UPDATE state SET digest = digest_of(data) WHERE digest IS NULL)");
  });
}

// The sound records of those who have damaged ones; none where there is no readable copy.
void Storage::ReadCopy(const std::string& copy) {
  if (!std::filesystem::exists(copy) || std::filesystem::is_empty(copy)) return;
  try {
    (Statement(*this, "ATTACH ? AS copy") << std::string_view(copy)).Next();
    const std::string isSound = HasDigests("copy") ? "is_sound(name, data, digest)" : "is_sound(name, data, NULL)";
    const std::string read =
        "INSERT INTO kept SELECT owner, name, data FROM copy.state "
        "WHERE owner IN (SELECT owner FROM damaged) AND " +
        isSound;
    Run(Of(database_), read.c_str());
  } catch (const Damage& error) {
    Log::warning(copy, " can't be read: ", error.what());
  }
  sqlite3_exec(Of(database_), "DETACH copy", nullptr, nullptr, nullptr);
}

void Storage::KeepCopy(const std::string& copy) {
  const std::string fresh = copy + ".new";
  std::filesystem::remove(fresh);
  (Statement(*this, "VACUUM INTO ?") << std::string_view(fresh)).Next();
  KeepPrivate(fresh);
  std::filesystem::rename(fresh, copy);
}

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
  (Statement(*this, "INSERT OR REPLACE INTO state VALUES (?, ?, ?, digest_of(?3))") << owner << name << data).Next();
}

std::vector<std::int64_t> Storage::Owners(std::string_view name) {
  std::vector<std::int64_t> owners;
  Statement statement(*this, "SELECT owner FROM state WHERE name = ? ORDER BY owner");
  statement << name;
  while (statement.Next()) owners.push_back(statement.Number());
  return owners;
}

std::vector<std::string> Storage::NamesOf(std::int64_t owner) {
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

void Storage::KeepAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest, const Bytes& answer) {
  (Statement(*this, "INSERT OR REPLACE INTO answer VALUES (?, ?, ?, ?)")
   << memberId << transactionId << digest << answer)
      .Next();
}

void Storage::ForgetAnswers(std::int64_t memberId, std::int32_t beforeTransactionId) {
  (Statement(*this, "DELETE FROM answer WHERE member = ? AND id < ?") << memberId << beforeTransactionId).Next();
}

void Storage::EmptyAnswersBeyond(std::int64_t memberId, std::size_t bytes) {
  (Statement(*this, R"(
    UPDATE answer SET data = x'' WHERE member = ?1 AND LENGTH(data) > 0 AND id < (
      SELECT MIN(id) FROM (SELECT id, SUM(LENGTH(data)) OVER (ORDER BY id DESC) AS total FROM answer WHERE member = ?1)
      WHERE total <= ?2))")
   << memberId << static_cast<std::int64_t>(bytes))
      .Next();
}

}  // namespace talvora
