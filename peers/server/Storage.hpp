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

// What the game server keeps, in one SQLite file or in memory. Every function throws std::runtime_error when the
// database fails. Beside the file lies a copy from the last good start, which takes its place should it be damaged.
// Where only records are, their players get back what the copy has of them.
class Storage {
 public:
  // Whether a record is whole. It is asked about those that an older store has kept without a digest; without it they
  // are believed.
  using Reader = std::function<bool(const std::string& name, const Bytes& data)>;

  // An empty name is a store in memory.
  explicit Storage(const std::string& file = "", Reader canRead = {});
  ~Storage();

  // All that the function writes, or nothing if it throws.
  void InOneStep(const std::function<void()>& write);

  std::optional<Bytes> ReadState(std::int64_t owner, std::string_view name);
  void WriteState(std::int64_t owner, std::string_view name, const Bytes& data);
  std::vector<std::int64_t> Owners(std::string_view name);  // who has such a state
  std::vector<std::string> NamesOf(std::int64_t owner);     // of his states

  // Answers to earlier batches, by their transaction and the digest of what was asked.
  std::optional<Bytes> FindAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest);
  void KeepAnswer(std::int64_t memberId, std::int32_t transactionId, const Bytes& digest, const Bytes& answer);
  void ForgetAnswers(std::int64_t memberId, std::int32_t beforeTransactionId);
  // Leaves the newest that fit in. Of the others it is only known that they were given.
  void EmptyAnswersBeyond(std::int64_t memberId, std::size_t bytes);

 private:
  class Statement;
  void Open(const std::string& file);
  bool HasColumn(std::string_view schema, std::string_view column);
  std::string IsSound(const std::string& schema);
  void MendRecords(const std::string& file, const std::string& copy);
  void ReadCopy(const std::string& copy);
  void KeepCopy(const std::string& copy);

  struct Closer {
    void operator()(void* database) const;
  };
  Reader canRead_;
  std::unique_ptr<void, Closer> database_;
};

}  // namespace talvora
