#include "client/masterdata/MasterDataCache.hpp"

#include <openssl/evp.h>

#include <algorithm>
#include <array>

#include "client/protocol/Message.hpp"
#include "client/protocol/Registry.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/AESEncrypter.hpp"
#include "engine/base/Log.hpp"

namespace talvora {

namespace {

// Returns a valid file name for the data: the SHA-256 digest of `name` in Base64, without slashes.
std::string FileNameOf(const std::string& name) {
  std::array<std::uint8_t, 32> digest{};
  EVP_Digest(name.data(), name.size(), digest.data(), nullptr, EVP_sha256(), nullptr);
  std::array<std::uint8_t, 45> text{};
  EVP_EncodeBlock(text.data(), digest.data(), digest.size());
  std::string fileName(text.begin(), text.end() - 1);
  std::erase(fileName, '/');
  return fileName;
}

// Each file has its own key, so that a file copied over another file is rejected.
AESEncrypter CipherOf(const std::string& name, const std::string& fileName) {
  const std::string text = name + fileName;
  GuidBytes first{}, last{};
  std::copy_n(text.begin(), first.size(), first.begin());
  std::copy_n(text.end() - last.size(), last.size(), last.begin());
  return AESEncrypter(first, last);
}

}  // namespace

void MasterDataCache::SaveMessageToFile(const XDR::IMessage& response, const std::string& name) const {
  const std::string fileName = FileNameOf(name);
  XDR::Writer writer;
  response.Save(writer);
  const auto bytes = CipherOf(name, fileName).Encrypt(writer.Bytes());
  if (bytes) files_->write(folder_ / fileName, {reinterpret_cast<const char*>(bytes->data()), bytes->size()});
}

std::unique_ptr<XDR::IMessage> MasterDataCache::LoadMessageFromFile(const XDR::MessageType& type,
                                                                    const std::string& name) const {
  const std::string fileName = FileNameOf(name);
  const Path file = folder_ / fileName;
  if (!files_->exists(file)) return nullptr;
  const auto stored = files_->read(file);
  if (!stored) return nullptr;
  const auto bytes =
      CipherOf(name, fileName).Decrypt({reinterpret_cast<const std::uint8_t*>(stored->data()), stored->size()});
  if (!bytes) return nullptr;
  try {
    XDR::Reader reader(*bytes);
    auto response = type.Create();
    response->Load(reader);
    return response;
  } catch (const std::exception& error) {
    Log::warning("the cached ", name, " is damaged: ", error.what());
    return nullptr;
  }
}

}  // namespace talvora
