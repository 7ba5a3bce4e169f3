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

// The disk. Every operation reports failure in its result and names the reason in the log; none throws.
// Tests replace single operations to play a full or broken disk.
class Files {
 public:
  virtual ~Files() = default;

  virtual std::optional<std::string> read(const Path& file) const;
  // Replaces the whole file: after a crash at any moment it holds the old bytes or the new ones. Makes its folders.
  virtual bool write(const Path& file, std::string_view bytes, FileAccess access = FileAccess::Everyone);
  // All of the bytes or none. Makes the file and its folders where they are missing.
  virtual bool append(const Path& file, std::string_view bytes);
  // Writes over bytes in the middle of an existing file.
  virtual bool overwrite(const Path& file, std::uint64_t offset, std::string_view bytes);
  // Cuts what lies beyond `size`.
  virtual bool truncate(const Path& file, std::uint64_t size);
  // Removes a file, or a folder with all it holds. True when nothing is left there.
  virtual bool remove(const Path& path);
  // Replaces a file at `to` and makes its folders; works between file systems.
  virtual bool move(const Path& from, const Path& to);
  virtual bool createFolder(const Path& folder);

  virtual bool exists(const Path& path) const;
  virtual std::optional<std::uint64_t> size(const Path& file) const;
  // Names of the files and folders directly in `folder`, sorted; empty where there is no such folder.
  virtual std::vector<std::string> list(const Path& folder) const;
  // Bytes that the program may still write there. The folder itself need not exist yet.
  virtual std::optional<std::uint64_t> freeSpace(const Path& folder) const;
};

// Where `name`, which comes from outside, lies below `root`. None for an empty or absolute name and for one with an
// empty, "." or ".." part, a backslash or a NUL.
std::optional<Path> pathBelow(const Path& root, std::string_view name);

// The program's own folders.
struct Folders {
  Path data;       // preferences, downloaded content
  Path cache;      // outlives the run, but the user may empty it: partial downloads, requests not yet sent
  Path temporary;  // of no use after the run

  // All below one folder, as tests want it.
  static Folders below(const Path& root);
  // The user's usual places, or all below the folder that the environment variable TALVORA_HOME names.
  static Folders ofUser();
};

}  // namespace talvora
