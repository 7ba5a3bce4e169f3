#include "client/protocol/Serializer.hpp"

#include <algorithm>

namespace talvora::XDR {

void Writer::WriteString(std::string_view text) {
  Write(static_cast<std::int32_t>(text.size()));
  std::ranges::copy(text, Extend(text.size()));
}

void Writer::WriteBytes(std::span<const std::uint8_t> bytes) { std::ranges::copy(bytes, Extend(bytes.size())); }

void Writer::Grow(std::size_t count) {
  capacity_ = std::max(size_ + count, 2 * capacity_);
  auto larger = std::make_unique_for_overwrite<std::uint8_t[]>(capacity_);
  std::copy_n(bytes_.get(), size_, larger.get());
  bytes_ = std::move(larger);
}

std::string Reader::ReadString() {
  const auto bytes = ReadBytes(ReadCount(1));
  return {bytes.begin(), bytes.end()};
}

std::size_t Reader::ReadCount(std::size_t minSize) {
  const auto count = Read<std::int32_t>();
  if (count < 1) return 0;
  if (static_cast<std::size_t>(count) > rest_.size() / minSize)
    throw XDRException("The input is too short for the number of elements");
  return count;
}

std::span<const std::uint8_t> Reader::ReadBytes(std::size_t count) {
  if (count > rest_.size()) throw XDRException("The input ends early");
  const auto bytes = rest_.first(count);
  rest_ = rest_.subspan(count);
  return bytes;
}

}  // namespace talvora::XDR
