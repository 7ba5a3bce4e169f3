#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/platform/Files.hpp"

namespace talvora {

// Small values that survive the program. They are readable by anyone with the disk: keep secrets in Secrets.
class Preferences {
 public:
  // Reads the file; a damaged one is put aside as "<name>.damaged", and "<name>.copy" takes its place if that is whole.
  Preferences(Files& files, Path file);

  // None where the key is missing or holds another kind of value.
  std::optional<std::int64_t> getInteger(std::string_view key) const;
  std::optional<float> getFloat(std::string_view key) const;
  std::optional<std::string> getText(std::string_view key) const;
  bool has(std::string_view key) const;

  void setInteger(std::string_view key, std::int64_t value);
  void setFloat(std::string_view key, float value);
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);
  void clear();

  // Changes are lost without it. False when they could not be written; the file then holds the old values.
  bool save();
  // Set, and saved at once.
  bool storeInteger(std::string_view key, std::int64_t value);
  bool storeText(std::string_view key, std::string_view value);

 private:
  using Value = std::variant<std::int64_t, float, std::string>;
  template <class T>
  std::optional<T> get(std::string_view key) const;
  void set(std::string_view key, Value value);

  Files& files_;
  Path file_;
  std::map<std::string, Value, std::less<>> values_;
  bool changed_ = false;
};

}  // namespace talvora
