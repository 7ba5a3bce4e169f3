/*
 * Implements file access on top of std::filesystem and, where flags, modes or syncing matter,
 * POSIX calls. Changes to files pass their errors to logFailure(), which logs the reason and
 * returns false. write() and the fallback in move() first prepare a neighbour with the suffix
 * ".new" and then rename it over the target, so readers see a whole file. pathBelow() and Folders
 * work out paths without touching the disk.
 */
#include "engine/platform/Files.hpp"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <system_error>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

namespace fs = std::filesystem;

// Call this directly after the failed call, because later calls may change errno.
std::error_code lastError() { return {errno, std::generic_category()}; }

// Returns false in every case, so that callers can write `success || logFailure(...)`.
bool logFailure(const char* what, const Path& path, const std::error_code& error) {
  Log::error("Can't ", what, " ", path.string(), ": ", error.message());
  return false;
}

// write() may take fewer bytes than it is given. If it takes 4096 of 10000, the loop goes on with
// the remaining 5904. A call that a signal interrupted is repeated.
bool writeAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t written = ::write(file, bytes.data(), bytes.size());
    if (written < 0 && errno == EINTR) continue;
    if (written < 0) return false;
    bytes.remove_prefix(static_cast<std::size_t>(written));
  }
  return true;
}

// Writes `bytes` to a file. With `sync`, waits until they are on the disk.
bool writeFile(const Path& path, int flags, mode_t mode, std::string_view bytes, bool sync) {
  const int file = ::open(path.c_str(), flags | O_WRONLY | O_CREAT | O_CLOEXEC, mode);
  if (file < 0) return false;
  const bool written = writeAll(file, bytes) && (!sync || ::fsync(file) == 0);
  // close() may overwrite errno, so the reason of a failed write is kept and put back for
  // lastError().
  const int reason = errno;
  const bool closed = ::close(file) == 0;
  if (!written) errno = reason;
  // A failed close() counts too, because some file systems report write errors only then.
  return written && closed;
}

// Makes a rename in the folder last through a power cut; syncing the file alone doesn't cover its
// name. Failure is ignored, as the new content is already in place.
void syncFolder(const Path& folder) {
  const int file = ::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (file < 0) return;
  ::fsync(file);
  ::close(file);
}

// The name stays in the same folder and thus normally on the same file system, which rename()
// needs.
Path temporaryFileFor(const Path& file) {
  Path path = file;
  path += ".new";
  return path;
}

}  // namespace

std::optional<std::string> Files::read(const Path& file) const {
  std::error_code error;
  const auto size = fs::file_size(file, error);
  if (error) {
    // A missing file is an ordinary answer, so it isn't logged.
    if (error != std::errc::no_such_file_or_directory) logFailure("read", file, error);
    return std::nullopt;
  }
  std::ifstream stream(file, std::ios::binary);
  std::string bytes(size, '\0');
  // Also fails if the file has shrunk since its size was taken. An empty file gives an empty
  // string, not nullopt.
  if (!stream.read(bytes.data(), static_cast<std::streamsize>(size))) {
    logFailure("read", file, std::make_error_code(std::errc::io_error));
    return std::nullopt;
  }
  return bytes;
}

bool Files::write(const Path& file, std::string_view bytes, FileAccess access) {
  if (!createFolder(file.parent_path())) return false;
  const Path fresh = temporaryFileFor(file);
  ::unlink(fresh.c_str());  // a file that a crash has left may be readable by other users
  const mode_t mode = access == FileAccess::OwnerOnly ? 0600 : 0666;
  // O_EXCL makes open() fail if the file exists, so `mode` surely applies to a new file. The bytes
  // are synced before the rename; otherwise a crash could leave the final name on incomplete
  // content.
  if (!writeFile(fresh, O_EXCL, mode, bytes, true) || ::rename(fresh.c_str(), file.c_str()) != 0) {
    // Taken before unlink(), which may change errno.
    const auto error = lastError();
    ::unlink(fresh.c_str());
    return logFailure("write", file, error);
  }
  syncFolder(file.parent_path());
  return true;
}

bool Files::append(const Path& file, std::string_view bytes) {
  if (!createFolder(file.parent_path())) return false;
  // The old size is the point to which a failed append is cut back.
  const auto before = size(file);
  if (writeFile(file, O_APPEND, 0666, bytes, false)) return true;
  const auto error = lastError();
  ::truncate(file.c_str(), static_cast<off_t>(before.value_or(0)));  // removes the bytes that were written
  return logFailure("append to", file, error);
}

bool Files::overwrite(const Path& file, std::uint64_t offset, std::string_view bytes) {
  const int opened = ::open(file.c_str(), O_WRONLY | O_CLOEXEC);
  if (opened < 0) return logFailure("write into", file, lastError());
  const auto written = ::pwrite(opened, bytes.data(), bytes.size(), static_cast<off_t>(offset));
  const auto error = lastError();
  ::close(opened);
  // Writing fewer bytes than given counts as a failure. Unlike append(), this doesn't restore the
  // old bytes.
  return written == static_cast<ssize_t>(bytes.size()) || logFailure("write into", file, error);
}

bool Files::truncate(const Path& file, std::uint64_t size) {
  return ::truncate(file.c_str(), static_cast<off_t>(size)) == 0 || logFailure("cut", file, lastError());
}

bool Files::remove(const Path& path) {
  std::error_code error;
  fs::remove_all(path, error);
  return !error || logFailure("remove", path, error);
}

bool Files::move(const Path& from, const Path& to) {
  if (!createFolder(to.parent_path())) return false;
  std::error_code error;
  fs::rename(from, to, error);
  // rename() can't cross file systems. The copy is made beside the target and then renamed, so
  // `to` never holds half a file, and `from` is removed last, so a failure before that leaves the
  // source intact.
  if (error == std::errc::cross_device_link) {
    const Path fresh = temporaryFileFor(to);
    error.clear();
    fs::copy_file(from, fresh, fs::copy_options::overwrite_existing, error);
    if (!error) fs::rename(fresh, to, error);
    if (!error) fs::remove(from, error);
  }
  return !error || logFailure("move", from, error);
}

bool Files::createFolder(const Path& folder) {
  // A bare file name has an empty parent path, which means the current folder.
  if (folder.empty()) return true;
  std::error_code error;
  fs::create_directories(folder, error);
  return !error || logFailure("make folder", folder, error);
}

bool Files::exists(const Path& path) const {
  std::error_code error;
  return fs::exists(path, error);
}

std::optional<std::uint64_t> Files::size(const Path& file) const {
  std::error_code error;
  const auto size = fs::file_size(file, error);
  if (error) return std::nullopt;
  return size;
}

std::vector<std::string> Files::list(const Path& folder) const {
  std::vector<std::string> names;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
    names.push_back(entry->path().filename().string());
  }
  // The file system returns entries in no particular order.
  std::sort(names.begin(), names.end());
  return names;
}

std::optional<std::uint64_t> Files::freeSpace(const Path& folder) const {
  std::error_code error;
  // Climbs to the nearest folder that exists, because space() fails for a missing one. If only
  // /data exists, /data/a/b is measured at /data. The loop ends at the root, which has no relative
  // part.
  Path existing = fs::absolute(folder, error);
  while (!exists(existing) && existing.has_relative_path()) existing = existing.parent_path();
  const auto space = fs::space(existing, error);
  if (error) return std::nullopt;
  return space.available;
}

std::optional<Path> pathBelow(const Path& root, std::string_view name) {
  if (name.find('\\') != name.npos || name.find('\0') != name.npos) return std::nullopt;
  Path path = root;
  // `<=` lets a trailing slash produce an empty last part: "a/" gives "a" and then "" at start 2,
  // and is rejected. So are "" and "/a", whose first part is empty. For "a/b", start ends at 4,
  // beyond the size 3.
  for (std::size_t start = 0; start <= name.size();) {
    const auto end = std::min(name.find('/', start), name.size());
    const auto part = name.substr(start, end - start);
    if (part.empty() || part == "." || part == "..") return std::nullopt;
    path /= part;
    start = end + 1;
  }
  return path;
}

Folders Folders::below(const Path& root) { return {root / "data", root / "cache", root / "temporary"}; }

Folders Folders::ofUser() {
  const auto variable = [](const char* name) -> Path {
    const char* value = std::getenv(name);
    // An unset variable is treated like an empty one.
    return value ? value : "";
  };
  if (const Path root = variable("TALVORA_HOME"); !root.empty()) return below(root);

  const Path home = variable("HOME");
  const auto place = [&](const char* name, const char* usual) {
    const Path set = variable(name);
    // A relative path in an XDG variable is ignored, as the XDG standard demands. With
    // HOME=/home/u and no XDG variables, the data folder is /home/u/.local/share/talvora.
    return (set.is_absolute() ? set : home / usual) / "talvora";
  };
  const Path cache = place("XDG_CACHE_HOME", ".cache");
  // The temporary folder lies inside the cache, so deleting the cache removes it too.
  return {place("XDG_DATA_HOME", ".local/share"), cache, cache / "temporary"};
}

}  // namespace talvora
