/*
 * Keeps requests on disk until they are delivered. AppendLazyRequestFileData collects them in one
 * file, in the format that ReadMessages reads. MakeSendingFile renames this file to a GUID and
 * lists it in the preferences, after which it is read, given a transaction id and finally deleted.
 * Init must run first, because it sets the folder and restores the list, and count_ and length_
 * must describe the valid part of the collecting file.
 */
#include "client/protocol/transport/LazyRequestFileManager.hpp"

#include <algorithm>

#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/AESEncrypter.hpp"
#include "engine/app/App.hpp"
#include "engine/base/Guid.hpp"
#include "engine/platform/Preferences.hpp"

namespace talvora {
namespace {

// Not a GUID, so RemoveDeliveredFiles never takes the collecting file for a sending file.
constexpr const char* FileName = "lazy";
constexpr const char* CountKey = "LazyRequestSendingFileCount";

std::string NameKey(std::size_t slot) { return "LazyRequestSendingFile" + std::to_string(slot); }
std::string TransactionKey(std::size_t slot) { return "LazyRequestSendingTransaction" + std::to_string(slot); }

// Writes the high byte first: 300 is 0x012c and becomes 0x01, 0x2c. ReadMessages reads these two
// bytes as its message count.
std::string EncodeCount(std::uint16_t count) {
  return {static_cast<char>(count >> 8), static_cast<char>(count & 0xff)};
}

}  // namespace

Path LazyRequestFileManager::PathOf(const std::string& name) const { return folder_ / (name + ".dat"); }

void LazyRequestFileManager::Init() {
  App& app = App::current();
  const Preferences& preferences = app.preferences();
  folder_ = app.folders().cache;
  sending_.clear();
  // A missing or negative count becomes 0. The cast to an unsigned type below would otherwise make
  // a negative count huge.
  const auto stored = std::clamp<std::int64_t>(preferences.getInteger(CountKey).value_or(0), 0, MaxSendingFiles);
  for (std::size_t slot = 0; slot < static_cast<std::size_t>(stored); ++slot) {
    // Accept only GUIDs, because the names become paths of files that are read and deleted.
    const std::string name = preferences.getText(NameKey(slot)).value_or("");
    if (!ParseGuid(name) || !app.files().exists(PathOf(name))) continue;
    SendingFile file{name, std::nullopt};
    // Without a stored id the field stays empty, and GetTransactionId fills it later.
    if (const auto id = preferences.getInteger(TransactionKey(slot))) file.transaction = static_cast<std::int32_t>(*id);
    sending_.push_back(std::move(file));
  }
  // Must follow the loop above: with an empty list, this would delete requests that still wait to
  // be sent.
  RemoveDeliveredFiles();
  RepairFiles();
}

// Deletes files that a crash has left behind after their requests were delivered.
void LazyRequestFileManager::RemoveDeliveredFiles() {
  Files& files = App::current().files();
  for (const std::string& entry : files.list(folder_)) {
    const Path path = folder_ / entry;
    const std::string name = path.stem().string();
    if (path.extension() == ".dat" && ParseGuid(name) && !IsSendingFile(name)) files.remove(path);
  }
}

// Keeps the complete requests if a crash or a full disk has cut the file short.
void LazyRequestFileManager::RepairFiles() {
  Files& files = App::current().files();
  count_ = 0;
  length_ = 0;
  if (!files.exists(PathOf(FileName))) return;
  const std::string content = GetLazyRequestFileData().value_or("");
  const MessagesRead read = ReadMessages(AsBytes(content));
  // Not even one request is readable. Deleting the file lets the next append start with a new
  // count.
  if (read.messages.empty()) return DeleteLazyRequestFile();
  count_ = static_cast<std::uint16_t>(read.messages.size());
  // Bytes after the last counted request aren't included. If a crash came after the data of a
  // fourth request but before its count, the file still says 3, length_ ends at the third, and the
  // next append cuts off the rest.
  length_ = read.ends.back();
  // If the file says 5 but only 3 requests are readable, the count becomes 3.
  if (!read.whole) files.overwrite(PathOf(FileName), 0, EncodeCount(count_));
}

// Expects exactly one encoded message with its identifier, because the count rises by one.
bool LazyRequestFileManager::AppendLazyRequestFileData(std::span<const std::uint8_t> data) {
  Files& files = App::current().files();
  const Path path = PathOf(FileName);
  if (files.size(path).value_or(0) < length_) RepairFiles();  // the cache was emptied while the game was running
  // The count has 16 bits, so one more request would wrap it to 0.
  if (count_ == 0xffff) return false;
  // Removes what a failed append or a crash left behind. The new request would otherwise follow
  // these bytes and be unreadable.
  if (files.size(path).value_or(0) > length_ && !files.truncate(path, length_)) return false;
  // The first append also creates the two count bytes, so a request of 20 bytes makes length_ 22.
  std::string bytes = count_ == 0 ? EncodeCount(0) : std::string();
  bytes.append(reinterpret_cast<const char*>(data.data()), data.size());
  // Write the data before the count, so that the file remains valid if the game crashes in between.
  if (!files.append(path, bytes) || !files.overwrite(path, 0, EncodeCount(count_ + 1))) return false;
  ++count_;
  length_ += bytes.size();
  return true;
}

std::optional<std::string> LazyRequestFileManager::GetLazyRequestFileData() const {
  auto content = App::current().files().read(PathOf(FileName));
  return content && !content->empty() ? std::move(content) : std::nullopt;
}

// Answers from memory, without looking at the disk.
bool LazyRequestFileManager::IsLazyRequestFileExist() const { return count_ > 0; }

void LazyRequestFileManager::DeleteLazyRequestFile() {
  App::current().files().remove(PathOf(FileName));
  count_ = 0;
  length_ = 0;
}

std::optional<std::string> LazyRequestFileManager::MakeSendingFile(std::optional<std::int32_t> transaction) {
  App& app = App::current();
  // If the file has vanished, RepairFiles sets the count to 0 and the next line returns.
  if (count_ > 0 && !app.files().exists(PathOf(FileName))) RepairFiles();
  // With a full list, the requests stay in the collecting file, which can still grow.
  if (count_ == 0 || sending_.size() == MaxSendingFiles) return std::nullopt;
  std::string name = makeGuid(app.random());
  while (IsSendingFile(name)) name = makeGuid(app.random());
  // Add the name to the list before the file exists. A listed file that is missing does no harm, but a file that isn't
  // listed would be deleted.
  sending_.push_back({name, transaction});
  SaveSendingFileList();
  // The file moves only after the list was saved. If either step fails, the entry is taken back
  // and the requests remain in the collecting file.
  if (!app.preferences().save() || !app.files().move(PathOf(FileName), PathOf(name))) {
    sending_.pop_back();
    SaveSendingFileList();
    return std::nullopt;
  }
  // The collecting file now has another name, so the next append must begin a new one.
  count_ = 0;
  length_ = 0;
  return name;
}

std::optional<std::string> LazyRequestFileManager::GetFirstSendingFileName() const {
  if (sending_.empty()) return std::nullopt;
  // The oldest file, since new ones are added at the end and Init keeps the order.
  return sending_.front().name;
}

bool LazyRequestFileManager::IsSendingFile(const std::string& fileName) const {
  return std::ranges::find(sending_, fileName, &SendingFile::name) != sending_.end();
}

std::vector<MessagePtr> LazyRequestFileManager::ReadSendingFile(const std::string& fileName) const {
  // A file that can't be read gives an empty list, and a damaged one gives the requests before the
  // damage.
  return ReadMessages(AsBytes(App::current().files().read(PathOf(fileName)).value_or(""))).messages;
}

// Ties a file to the id of its first call, so that a repeated delivery uses the same one: after a
// call with 7, a call with 9 still returns 7. The id is saved at once to survive a restart. A name
// that isn't listed just gets `current` back.
std::int32_t LazyRequestFileManager::GetTransactionId(const std::string& fileName, std::int32_t current) {
  for (SendingFile& file : sending_) {
    if (file.name != fileName) continue;
    if (!file.transaction) {
      file.transaction = current;
      SaveSendingFileList();
      App::current().preferences().save();
    }
    return *file.transaction;
  }
  return current;
}

// Takes the name by value, because DeleteAllSendingFile passes a name from the list itself, and
// erasing the entry would invalidate a reference to it.
void LazyRequestFileManager::DeleteSendingFile(std::string fileName) {
  std::erase_if(sending_, [&](const SendingFile& file) { return file.name == fileName; });
  SaveSendingFileList();
  App& app = App::current();
  // Save the list first. If the game crashes in between, RemoveDeliveredFiles deletes the file.
  if (app.preferences().save() && ParseGuid(fileName)) app.files().remove(PathOf(fileName));
}

// Ends even if saving fails, since each call removes its entry from the list in memory.
void LazyRequestFileManager::DeleteAllSendingFile() {
  while (!sending_.empty()) DeleteSendingFile(sending_.back().name);
}

void LazyRequestFileManager::SaveSendingFileList() {
  Preferences& preferences = App::current().preferences();
  // Slots beyond the count may keep old names after the list shrinks, but Init doesn't read them.
  preferences.setInteger(CountKey, static_cast<std::int64_t>(sending_.size()));
  for (std::size_t slot = 0; slot < sending_.size(); ++slot) {
    preferences.setText(NameKey(slot), sending_[slot].name);
    // An entry without an id must remove the key, or it would inherit the id of the file that had
    // this slot before.
    if (sending_[slot].transaction)
      preferences.setInteger(TransactionKey(slot), *sending_[slot].transaction);
    else
      preferences.remove(TransactionKey(slot));
  }
}

}  // namespace talvora
