#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/protocol/transport/AESEncrypter.hpp"

namespace talvora {

Bytes DigestOf(const Bytes& data);  // SHA-256

// Stores the game server's data in an SQLite file or in memory. All functions throw std::runtime_error if the database
// fails. At each start, a copy is saved beside the file. If the file is damaged, the copy replaces it. If only some
// records are damaged, all records of their players are restored from the copy, because they must match each other.
class Storage {
 public:
  // Returns true if a record is valid. Only called for records of older stores, which have no checksum. Without this
  // function, such records are accepted.
  using Reader = std::function<bool(const std::string& name, const Bytes& data)>;

  // If `file` is empty, everything is kept in memory.
  explicit Storage(const std::string& file = "", Reader canRead = {});
  ~Storage();

  // Runs `write` as one transaction: if it throws, nothing is written.
  void InTransaction(const std::function<void()>& write);

  std::optional<Bytes> ReadState(std::int64_t owner, std::string_view name);
  void WriteState(std::int64_t owner, std::string_view name, const Bytes& data);
  std::vector<std::int64_t> FindOwners(std::string_view name);  // owners of a state with this name
  std::vector<std::string> FindStateNames(std::int64_t owner);  // names of the owner's states

  // Answers to earlier batches, by transaction id and by the digest of the batch.
  std::optional<Bytes> FindAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest);
  void StoreAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest, const Bytes& answer);
  void DeleteAnswersBefore(std::int64_t memberId, std::int32_t beforeTransactionId);
  // Keeps the newest answers, up to this many bytes in total. Empties the others, but remembers that they were sent.
  void TrimAnswers(std::int64_t memberId, std::size_t bytes);

 private:
  class Statement;
  void Open(const std::string& file);
  bool HasColumn(std::string_view schema, std::string_view column);
  std::string MakeUndamagedCondition(const std::string& schema);
  void RepairRecords(const std::string& file, const std::string& copy);
  void ReadCopy(const std::string& copy);
  void SaveCopy(const std::string& copy);

  struct Closer {
    void operator()(void* database) const;
  };
  Reader canRead_;
  std::unique_ptr<void, Closer> database_;
};

}  // namespace talvora
