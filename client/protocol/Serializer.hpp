#pragma once

#include <bit>
#include <concepts>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>

namespace talvora::XDR {

// Thrown if a message can't be decoded.
class XDRException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Types that are encoded as a plain number: integers, floating point numbers, enumerations and booleans.
template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;

namespace detail {
template <std::size_t Size>
using Unsigned = std::conditional_t<
    Size == 1, std::uint8_t,
    std::conditional_t<Size == 2, std::uint16_t, std::conditional_t<Size == 4, std::uint32_t, std::uint64_t>>>;

template <class Bits>
constexpr Bits ToBigEndian(Bits bits) {
  if constexpr (std::endian::native == std::endian::big || sizeof(Bits) == 1) return bits;
  if constexpr (sizeof(Bits) == 2) return __builtin_bswap16(bits);
  if constexpr (sizeof(Bits) == 4) return __builtin_bswap32(bits);
  if constexpr (sizeof(Bits) == 8) return __builtin_bswap64(bits);
}
}  // namespace detail

// Writes a number in big-endian order, and returns the address after its last byte.
template <Number T>
std::uint8_t* WriteNumber(std::uint8_t* out, T value) {
  const auto bits = detail::ToBigEndian(std::bit_cast<detail::Unsigned<sizeof(T)>>(value));
  std::memcpy(out, &bits, sizeof bits);
  return out + sizeof bits;
}

template <Number T>
T ReadNumber(const std::uint8_t* in) {
  detail::Unsigned<sizeof(T)> bits;
  std::memcpy(&bits, in, sizeof bits);
  if constexpr (std::is_same_v<T, bool>) {
    return bits != 0;
  } else {
    return std::bit_cast<T>(detail::ToBigEndian(bits));
  }
}

// Encodes values as bytes. Numbers are big-endian. A string is its length in bytes (int32), followed by the bytes.
class Writer {
 public:
  template <Number T>
  void Write(T value) {
    WriteNumber(Extend(sizeof(T)), value);
  }
  void WriteString(std::string_view text);
  void WriteBytes(std::span<const std::uint8_t> bytes);

  // Adds `count` bytes and returns their address. The caller must fill them.
  std::uint8_t* Extend(std::size_t count) {
    if (count > capacity_ - size_) Grow(count);
    size_ += count;
    return bytes_.get() + size_ - count;
  }

  std::span<const std::uint8_t> Bytes() const { return {bytes_.get(), size_}; }
  // Returns the bytes as characters, for files and HTTP bodies.
  std::string_view Text() const { return {reinterpret_cast<const char*>(bytes_.get()), size_}; }
  void Clear() { size_ = 0; }

 private:
  void Grow(std::size_t count);

  // Not a vector, because that would fill new memory with zeros.
  std::unique_ptr<std::uint8_t[]> bytes_;
  std::size_t size_ = 0;
  std::size_t capacity_ = 0;
};

// Decodes the bytes from a Writer. The caller must keep the bytes alive. Throws XDRException if they end too early.
class Reader {
 public:
  explicit Reader(std::span<const std::uint8_t> bytes) : rest_(bytes) {}
  explicit Reader(std::string_view bytes) : rest_(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()) {}

  template <Number T>
  T Read() {
    return ReadNumber<T>(ReadBytes(sizeof(T)).data());
  }
  // Returns an empty string if the length is zero or negative.
  std::string ReadString();
  // Reads the number of elements, each of which takes at least `minSize` bytes. Returns 0 for negative numbers. Throws
  // if the input is too short for that many elements.
  std::size_t ReadCount(std::size_t minSize);
  std::span<const std::uint8_t> ReadBytes(std::size_t count);

  std::span<const std::uint8_t> Rest() const { return rest_; }
  bool AtEnd() const { return rest_.empty(); }

 private:
  std::span<const std::uint8_t> rest_;
};

}  // namespace talvora::XDR
