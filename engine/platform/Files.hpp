#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace talvora {

using Path = std::filesystem::path;

enum class FileAccess { Everyone, OwnerOnly };

// The file system. The functions never throw: on failure, they return false or nothing. Failed reads and writes are
// logged with the reason. Tests override single functions to simulate a full or broken disk.
class Files {
 public:
  virtual ~Files() = default;

  virtual std::optional<std::string> read(const Path& file) const;
  // Replaces the file's content and creates missing folders. If the program crashes, the file holds either the old or
  // the new content.
  virtual bool write(const Path& file, std::string_view bytes, FileAccess access = FileAccess::Everyone);
  // Appends all of the bytes or none. Creates the file and its folders if missing.
  virtual bool append(const Path& file, std::string_view bytes);
  // Overwrites bytes of a file. Fails if the file doesn't exist.
  virtual bool overwrite(const Path& file, std::uint64_t offset, std::string_view bytes);
  virtual bool truncate(const Path& file, std::uint64_t size);
  // Removes a file, or a folder with its content. Also returns true if the path doesn't exist.
  virtual bool remove(const Path& path);
  // Replaces an existing file at `to` and creates missing folders. Also works between file systems.
  virtual bool move(const Path& from, const Path& to);
  virtual bool createFolder(const Path& folder);

  virtual bool exists(const Path& path) const;
  virtual std::optional<std::uint64_t> size(const Path& file) const;
  // Returns the sorted names of the files and folders directly in `folder`. Empty if the folder doesn't exist.
  virtual std::vector<std::string> list(const Path& folder) const;
  // Returns the free space on the folder's disk, in bytes. The folder needn't exist yet.
  virtual std::optional<std::uint64_t> freeSpace(const Path& folder) const;
};

// Returns the path of `name` below `root`. Use it for untrusted names: it returns nothing if the name is empty or
// absolute, has an empty, "." or ".." part, or contains a backslash or NUL.
std::optional<Path> pathBelow(const Path& root, std::string_view name);

// The folders in which the program stores its files.
struct Folders {
  Path data;       // preferences, downloaded content
  Path cache;      // partial downloads, unsent requests; kept between runs, but the user may delete it
  Path temporary;  // not needed after the run

  // Returns the folders "data", "cache" and "temporary" below `root`.
  static Folders below(const Path& root);
  // Returns the user's standard folders, or folders below the environment variable TALVORA_HOME if it is set.
  static Folders ofUser();
};

}  // namespace talvora
