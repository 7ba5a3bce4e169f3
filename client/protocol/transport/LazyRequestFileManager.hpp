#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "client/foundation/Singleton.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "engine/platform/Files.hpp"

namespace talvora {

// Stores requests that need no response on the disk until the server has received them. After a crash, no request is
// lost or executed twice.
//
// New requests are added to "lazy.dat". This file is renamed before it is sent, and the preferences list the renamed
// files.
class LazyRequestFileManager : public Singleton<LazyRequestFileManager> {
 public:
  static constexpr std::size_t MaxSendingFiles = 10;

  // Loads the list of files that the server hasn't received yet, and repairs files that a crash has damaged.
  void Init();

  // Adds a request, encoded with its identifier. Returns false if it can't be stored.
  bool AppendLazyRequestFileData(std::span<const std::uint8_t> data);
  // Returns the content of "lazy.dat": the number of requests, and then the requests. Nullopt if there are none.
  std::optional<std::string> GetLazyRequestFileData() const;
  bool IsLazyRequestFileExist() const;
  void DeleteLazyRequestFile();

  // Moves the stored requests to a new file for sending, and returns its name. Nullopt if there are no requests, if
  // there are already MaxSendingFiles, or on a disk error. Pass the transaction id if the file is sent immediately.
  std::optional<std::string> MakeSendingFile(std::optional<std::int32_t> transaction = std::nullopt);
  std::size_t GetSendingFileCount() const { return sending_.size(); }
  std::optional<std::string> GetFirstSendingFileName() const;
  bool IsSendingFile(const std::string& fileName) const;  // false after the delivery
  // Returns the complete messages of the file. Empty if the file is missing.
  std::vector<MessagePtr> ReadSendingFile(const std::string& fileName) const;

  // Returns the transaction id with which the file must be sent: the one from the first attempt, or `current` if there
  // was none. With a new id, the server would execute the requests again.
  std::int32_t GetTransactionId(const std::string& fileName, std::int32_t current);

  // Deletes a file whose requests no longer need to be sent. Also saves all pending changes to the preferences.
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
