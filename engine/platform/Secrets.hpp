#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/platform/Files.hpp"

namespace talvora {

// Texts such as session keys: encrypted on the disk, in files that only their owner can read.
class Secrets {
 public:
  // Keeps "secrets" and its "secrets.key" in `folder`. What can't be decrypted counts as missing.
  Secrets(Files& files, const Path& folder);

  std::optional<std::string> getText(std::string_view key) const;
  bool has(std::string_view key) const;
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);
  void clear();

  // Changes are lost without it. False when they could not be written; the file then holds the old texts.
  bool save();

 private:
  Files& files_;
  Path file_, keyFile_;
  std::map<std::string, std::string, std::less<>> texts_;
  bool changed_ = false;
};

}  // namespace talvora
