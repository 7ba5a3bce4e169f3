#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Requests that need no answer, on the disk until the server has them. New ones gather in "lazy.dat"; for a delivery
// that file becomes a sending file under a name of its own, which is listed in the preferences until it is delivered.
// A crash between any two steps neither loses a request nor sends one twice.
class LazyRequestFileManager : public Singleton<LazyRequestFileManager> {
 public:
  static constexpr std::size_t MaxSendingFiles = 10;

  // Reads the list and repairs what a crash has left.
  void Init();

  // One request in top-level encoding. False when it could not be stored.
  bool AppendLazyRequestFileData(std::span<const std::uint8_t> data);
  // The count and the requests, as they are on the disk. None where there are none.
  std::optional<std::string> GetLazyRequestFileData() const;
  bool IsLazyRequestFileExist() const;
  void DeleteLazyRequestFile();

  // The new sending file's name; none when there is nothing to send or as many files as can be listed. With the
  // transaction, if it is posted right away.
  std::optional<std::string> MakeSendingFile(std::optional<std::int32_t> transaction = std::nullopt);
  std::size_t GetSendingFileCount() const { return sending_.size(); }
  std::optional<std::string> GetFirstSendingFileName() const;
  bool IsListed(const std::string& fileName) const;  // false once it is delivered
  // Its whole messages; none for a file that is missing or holds none.
  std::vector<MessagePtr> ReadSendingFile(const std::string& fileName) const;

  // The transaction under which a sending file went out first. Sent again, it must go under the same one, or the
  // server would take it for a new one.
  std::int32_t TransactionFor(const std::string& fileName, std::int32_t current);

  // Saves the preferences, and whatever else was set in them before.
  void DeleteSendingFile(std::string fileName);
  void DeleteAllSendingFile();

 private:
  struct SendingFile {
    std::string name;
    std::optional<std::int32_t> transaction;
  };

  Path PathOf(const std::string& name) const;
  void Repair();
  void RemoveStrays();
  void StoreList();

  Path folder_;
  std::vector<SendingFile> sending_;  // the oldest first
  std::uint16_t count_ = 0;           // requests in lazy.dat
  std::uint64_t length_ = 0;          // bytes of lazy.dat that hold them
};

}  // namespace talvora
