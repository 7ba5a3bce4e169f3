/*
 * Holds the state shared by all services: the stored data, the journal and the queue of pending
 * jobs. Open loads the data from a folder, and Save writes it back if it has changed since.
 * RemoveDueJobs counts down the current device's jobs each time it is called and hands over those
 * that are due.
 */
#include "peers/cloud/library/core/Cloud.hpp"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <utility>

#include "peers/cloud/library/core/Json.hpp"
#include "peers/cloud/library/core/Service.hpp"

namespace localcloud {

namespace {

constexpr std::size_t JournalLines = 1000;
// Keeps the conversion to milliseconds in range: 1000 times this is 10^15, far below the 64-bit
// limit of about 9.2 * 10^18.
constexpr std::uint64_t LongestWaitInSeconds = 1'000'000'000'000;
constexpr const char* StoreFile = "/cloud.json";

}  // namespace

Cloud& TheCloud() {
  static Cloud cloud;
  return cloud;
}

void Cloud::Open(const std::string& folder) {
  folder_ = folder;
  try {
    // A missing file counts as an empty object, so a first start isn't treated as damage.
    store = FromJson<Store>(ReadFile(folder + StoreFile).value_or("{}"));
  } catch (const Refusal&) {
    std::error_code ignored;
    // Moved aside, because the next Save would overwrite it.
    std::filesystem::rename(folder + StoreFile, folder + StoreFile + ".damaged", ignored);
    Log("store damaged");
  }
  // Save compares with this text, so an unchanged store isn't written.
  saved_ = ToJson(store);
}

void Cloud::Save() {
  if (folder_.empty()) return;
  std::string text = ToJson(store);
  if (text == saved_) return;
  // After a failure saved_ keeps the old text, so the next Save tries again.
  if (WriteFile(folder_ + StoreFile, text))
    saved_ = std::move(text);
  else
    Log("store not saved");
}

std::int64_t Cloud::Now() const {
  using namespace std::chrono;
  return clock ? clock() : duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

std::int64_t Cloud::TimeAfter(std::uint64_t seconds) const {
  return Now() + 1000 * static_cast<std::int64_t>(std::min(seconds, LongestWaitInSeconds));
}

void Cloud::Log(std::string line, const TextMap& details) {
  for (const auto& [key, value] : details) line += " " + key + "=" + value;
  journal_.push_back(line);
  if (journal_.size() > JournalLines) journal_.pop_front();
  if (logger && logsItself) logger(line.c_str());
}

std::vector<Job> Cloud::RemoveDueJobs() {
  std::vector<Job> due;
  const Int device = Device();
  if (suspended.contains(device)) return due;
  // Takes the whole queue and puts the jobs that must wait back in their old order.
  for (Job& job : std::exchange(jobs_, {})) {
    const auto owner = job.owner.lock();
    // Only jobs of the current device count down. One with updatesLeft 2 stays at the first call
    // and is due at the second. Jobs must start with at least 1, because only exactly 0 is due.
    // Those without a living owner are dropped.
    if (owner) (owner->device == device && --job.updatesLeft == 0 ? due : jobs_).push_back(std::move(job));
  }
  return due;
}

void Cloud::Register(const std::shared_ptr<Service>& service) {
  // Removes deleted services here, so that the list doesn't keep growing.
  std::erase_if(services_, [](const auto& each) { return each.expired(); });
  services_.push_back(service);
}

std::optional<std::string> ReadFile(const std::string& path) {
  std::error_code unknown;
  if (!std::filesystem::is_regular_file(path, unknown)) return {};
  std::ifstream file(path, std::ios::binary);
  if (!file) return {};
  return std::string(std::istreambuf_iterator<char>(file), {});
}

bool WriteFile(const std::string& path, const std::string& bytes) {
  std::error_code error;
  std::filesystem::create_directories(std::filesystem::path(path).parent_path(), error);
  // Written under another name and then renamed, so a failed write leaves the previous file
  // intact.
  std::ofstream file(path + ".new", std::ios::binary);
  file << bytes;
  // Closing flushes the last bytes, so a full disk may only show up in the test after it.
  file.close();
  if (!file) return false;
  std::filesystem::rename(path + ".new", path, error);
  return !error;
}

}  // namespace localcloud
