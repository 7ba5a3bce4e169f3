#pragma once

#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace talvora {

// Reads little-endian values from untrusted data. Throws std::out_of_range if the data is too short.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes) : rest_(bytes) {}

  std::string_view take(std::size_t count) {
    if (count > rest_.size()) throw std::out_of_range("the data is incomplete");
    std::string_view taken = rest_.substr(0, count);
    rest_.remove_prefix(count);
    return taken;
  }
  template <class T>
    requires std::is_arithmetic_v<T>
  T read() {
    T value;
    std::memcpy(&value, take(sizeof(T)).data(), sizeof(T));
    return value;
  }
  // Reads a string that is preceded by its length in two bytes.
  std::string text() { return std::string(take(read<std::uint16_t>())); }
  std::string_view rest() const { return rest_; }

 private:
  std::string_view rest_;
};

// Writes the format that ByteReader reads.
class ByteWriter {
 public:
  template <class T>
    requires std::is_arithmetic_v<T>
  ByteWriter& write(T value) {
    bytes_.append(reinterpret_cast<const char*>(&value), sizeof(T));
    return *this;
  }
  ByteWriter& text(std::string_view text) {
    if (text.size() > UINT16_MAX) throw std::invalid_argument("a text is too long");
    write(static_cast<std::uint16_t>(text.size()));
    return raw(text);
  }
  ByteWriter& raw(std::string_view bytes) {
    bytes_.append(bytes);
    return *this;
  }
  const std::string& bytes() const { return bytes_; }

 private:
  std::string bytes_;
};

}  // namespace talvora
