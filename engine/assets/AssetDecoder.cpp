#include "engine/assets/AssetDecoder.hpp"

#include <cstring>
#include <stdexcept>

namespace talvora {

namespace {

TextAsset textOf(std::string bytes) {
  constexpr std::string_view ByteOrderMark = "\xEF\xBB\xBF";
  if (bytes.starts_with(ByteOrderMark)) bytes.erase(0, ByteOrderMark.size());
  return {std::move(bytes)};
}

DataAsset dataOf(const std::string& bytes) {
  DataAsset data{std::vector<std::byte>(bytes.size())};
  std::memcpy(data.bytes.data(), bytes.data(), bytes.size());
  return data;
}

}  // namespace

Asset decodeAsset(Bundle&, AssetKind kind, const std::string&, std::string bytes) {
  switch (kind) {
    case AssetKind::Text:
      return std::make_shared<TextAsset>(textOf(std::move(bytes)));
    case AssetKind::Data:
      return std::make_shared<DataAsset>(dataOf(bytes));
    default:
      throw std::runtime_error("no such kind of asset");
  }
}

}  // namespace talvora
