/*
 * Computes the shortened SHA-256 digests used to identify bundles, as lower-case hexadecimal text.
 * Both public functions feed bytes to a Hasher with Add and then take the text from Finish, so the
 * same content gives the same hash whether it comes from memory or from a file.
 */
#include "client/foundation/assets/BundleHash.hpp"

#include <openssl/evp.h>

#include <array>
#include <fstream>
#include <memory>
#include <span>
#include <stdexcept>

namespace talvora {
namespace {

class Hasher {
 public:
  Hasher() {
    if (!context_ || EVP_DigestInit_ex(context_.get(), EVP_sha256(), nullptr) != 1)
      throw std::runtime_error("SHA-256 isn't available");
  }
  void Add(std::string_view bytes) { EVP_DigestUpdate(context_.get(), bytes.data(), bytes.size()); }
  // Ends the digest, so a Hasher serves for one hash only: no Add or second Finish may follow.
  std::string Finish() {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest{};
    EVP_DigestFinal_ex(context_.get(), digest.data(), nullptr);
    std::string text;
    for (const unsigned char byte : std::span(digest).first(HashBytes)) {
      // The high half of the byte comes first: 0xA7 gives 10 and 7, so "a7" is appended.
      for (const int digit : {byte >> 4, byte & 15}) text += "0123456789abcdef"[digit];
    }
    return text;
  }

 private:
  static constexpr std::size_t HashBytes = 16;
  std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context_{EVP_MD_CTX_new(), EVP_MD_CTX_free};
};

}  // namespace

std::string BundleHashOf(std::string_view bytes) {
  Hasher hasher;
  hasher.Add(bytes);
  return hasher.Finish();
}

std::optional<std::string> BundleHashOfFile(const Path& file) {
  constexpr std::streamsize PieceSize = 256 * 1024;
  Hasher hasher;
  std::ifstream stream(file, std::ios::binary);
  // The last read usually comes up short, which ends the loop, but its bytes still count through
  // gcount. A file of 600 KiB is added as 256, 256 and 88 KiB.
  for (std::string piece(PieceSize, '\0'); stream;) {
    stream.read(piece.data(), PieceSize);
    hasher.Add({piece.data(), static_cast<std::size_t>(stream.gcount())});
  }
  // A file that can't be opened skips the loop without reaching its end, and a read error also
  // stops before the end, so neither yields a hash of partial data.
  return stream.eof() ? std::optional(hasher.Finish()) : std::nullopt;
}

}  // namespace talvora
