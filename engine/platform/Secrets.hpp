#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/platform/Files.hpp"

namespace talvora {

// Strings such as session keys, stored encrypted in files that only their owner can read.
class Secrets {
 public:
  // Uses the files "secrets" and "secrets.key" in `folder`. If the file can't be decrypted, starts empty.
  Secrets(Files& files, const Path& folder);

  std::optional<std::string> getText(std::string_view key) const;
  bool has(std::string_view key) const;
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);
  void clear();

  // Writes changes to the disk. If that fails, returns false, and the file keeps the old values.
  bool save();

 private:
  Files& files_;
  Path file_, keyFile_;
  std::map<std::string, std::string, std::less<>> texts_;
  bool changed_ = false;
};

}  // namespace talvora
