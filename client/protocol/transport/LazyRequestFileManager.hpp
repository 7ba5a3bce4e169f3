#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Requests that need no response are stored on the disk until the server has received them. New ones are added to
// "lazy.dat". To send them, that file is renamed to a sending file, which is listed in the preferences until it is
// delivered. After a crash, no request is lost or executed twice.
class LazyRequestFileManager : public Singleton<LazyRequestFileManager> {
 public:
  static constexpr std::size_t MaxSendingFiles = 10;

  // Reads the list of sending files, and repairs the files after a crash.
  void Init();

  // Adds a request, encoded with its identifier. Returns false if it can't be stored.
  bool AppendLazyRequestFileData(std::span<const std::uint8_t> data);
  // Returns the content of "lazy.dat": the number of requests, and then the requests. Nullopt if there are none.
  std::optional<std::string> GetLazyRequestFileData() const;
  bool IsLazyRequestFileExist() const;
  void DeleteLazyRequestFile();

  // Renames "lazy.dat" to a sending file, and returns the new name. Nullopt if there is nothing to send, if there are
  // already MaxSendingFiles, or on a disk error. Pass the transaction id if the file is sent immediately.
  std::optional<std::string> MakeSendingFile(std::optional<std::int32_t> transaction = std::nullopt);
  std::size_t GetSendingFileCount() const { return sending_.size(); }
  std::optional<std::string> GetFirstSendingFileName() const;
  bool IsSendingFile(const std::string& fileName) const;  // false after the delivery
  // Returns the complete messages of the file. Empty if the file is missing.
  std::vector<MessagePtr> ReadSendingFile(const std::string& fileName) const;

  // Returns the transaction id with which a sending file was first sent, or `current` if it is sent for the first time.
  // With a new id, the server would execute the requests again.
  std::int32_t GetTransactionId(const std::string& fileName, std::int32_t current);

  // Deletes a sending file that is no longer needed. Also saves all pending changes to the preferences.
  void DeleteSendingFile(std::string fileName);
  void DeleteAllSendingFile();

 private:
  struct SendingFile {
    std::string name;
    std::optional<std::int32_t> transaction;
  };

  Path PathOf(const std::string& name) const;
  void RepairFiles();
  void RemoveDeliveredFiles();
  void SaveSendingFileList();

  Path folder_;
  std::vector<SendingFile> sending_;  // oldest first
  std::uint16_t count_ = 0;           // number of requests in lazy.dat
  std::uint64_t length_ = 0;          // valid bytes in lazy.dat
};

}  // namespace talvora
