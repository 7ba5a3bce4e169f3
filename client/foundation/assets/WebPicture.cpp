#include "client/foundation/assets/WebPicture.hpp"

#include <optional>
#include <span>

#include "engine/app/App.hpp"

namespace talvora {
namespace {

constexpr std::uint64_t MaxFileSize = 8 * 1024 * 1024;
constexpr unsigned MaxSide = 4096;  // pixels; even a small file can decode to a picture that fills the memory

struct Size {
  unsigned width, height;
};

unsigned ReadBigEndian(std::string_view bytes, std::size_t offset, std::size_t length) {
  unsigned number = 0;
  for (const char byte : bytes.substr(offset, length)) number = number << 8 | static_cast<unsigned char>(byte);
  return number;
}

std::optional<Size> ReadPngSize(std::string_view bytes) {
  if (!bytes.starts_with("\x89PNG") || bytes.size() < 24) return std::nullopt;
  return Size{ReadBigEndian(bytes, 16, 4), ReadBigEndian(bytes, 20, 4)};
}

// Reads the size from the first frame header (markers 0xC0 to 0xCF, except C4, C8 and CC). Rejects files with unusual
// data before that header, because the decoder might skip it and use a different header.
std::optional<Size> ReadJpegSize(std::string_view bytes) {
  if (!bytes.starts_with("\xFF\xD8")) return std::nullopt;
  for (std::size_t offset = 2; offset + 9 <= bytes.size(); offset += 2 + ReadBigEndian(bytes, offset + 2, 2)) {
    const unsigned marker = ReadBigEndian(bytes, offset, 2);
    if (marker < 0xFFC0 || (marker >= 0xFFD0 && marker <= 0xFFDA) || marker == 0xFFFF) return std::nullopt;
    if (marker <= 0xFFCF && marker != 0xFFC4 && marker != 0xFFC8 && marker != 0xFFCC) {
      return Size{ReadBigEndian(bytes, offset + 7, 2), ReadBigEndian(bytes, offset + 5, 2)};
    }
  }
  return std::nullopt;
}

}  // namespace

std::shared_ptr<HttpCall> WebPicture::Request(const std::string& url) {
  const auto call = std::make_shared<HttpCall>();
  HttpRequest request;
  request.url = url;
  request.onProgress = [held = std::weak_ptr(call)](std::uint64_t received, std::uint64_t expected) {
    const auto running = held.lock();
    if (running && std::max(received, expected) > MaxFileSize) running->abort();
  };
  *call = App::current().http().send(std::move(request));
  return call;
}

TexturePtr WebPicture::Decode(const std::string& bytes) {
  const auto size = bytes.starts_with('\x89') ? ReadPngSize(bytes) : ReadJpegSize(bytes);
  if (!size || size->width > MaxSide || size->height > MaxSide) return nullptr;
  try {
    return std::make_shared<Texture>(Picture::decode(std::as_bytes(std::span(bytes))));
  } catch (const std::exception& error) {
    Log::warning("a picture from the web can't be read: ", error.what());
    return nullptr;
  }
}

}  // namespace talvora
