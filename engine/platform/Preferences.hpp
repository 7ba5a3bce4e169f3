#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

#include "engine/platform/Files.hpp"

namespace talvora {

// Small values that are kept between runs. The file isn't encrypted: store secrets in Secrets.
class Preferences {
 public:
  // Reads the file or, if it is missing or damaged, the backup "<name>.copy". A damaged file is renamed to
  // "<name>.damaged".
  Preferences(Files& files, Path file);

  // Empty if the key is missing or its value has another type.
  std::optional<std::int64_t> getInteger(std::string_view key) const;
  std::optional<float> getFloat(std::string_view key) const;
  std::optional<std::string> getText(std::string_view key) const;
  bool has(std::string_view key) const;

  void setInteger(std::string_view key, std::int64_t value);
  void setFloat(std::string_view key, float value);
  void setText(std::string_view key, std::string_view value);
  void remove(std::string_view key);
  void clear();

  // Writes changes to the disk. If that fails, returns false, and the file keeps the old values.
  bool save();
  bool setIntegerAndSave(std::string_view key, std::int64_t value);
  bool setTextAndSave(std::string_view key, std::string_view value);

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
