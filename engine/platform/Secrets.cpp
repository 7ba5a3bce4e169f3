/*
 * Keeps a map of texts in memory and stores it as one file encrypted with AES-256-GCM, with the
 * key in a second file. The constructor reads and decrypts once. After that, lookups and changes
 * stay in memory until save() packs the whole map as MessagePack, encrypts it and writes it. The
 * changed_ flag links the two: changes set it, and save() writes nothing unless it is set. Changes
 * that aren't followed by save() are lost.
 */
#include "engine/platform/Secrets.hpp"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <nlohmann/json.hpp>

#include "engine/base/Log.hpp"

namespace talvora {
namespace {

constexpr int KeySize = 32, NonceSize = 12, TagSize = 16;

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// The unique_ptr frees the context on every return path of encrypt and decrypt.
Context makeContext() { return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free}; }

unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }
const unsigned char* bytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

std::optional<std::string> randomBytes(int count) {
  std::string bytes(count, '\0');
  if (RAND_bytes(bytesOf(bytes), count) != 1) return std::nullopt;
  return bytes;
}

// Returns the nonce, the tag and the cipher text of AES-256-GCM, concatenated.
std::optional<std::string> encrypt(std::string_view key, std::string_view plain) {
  // Needs a new nonce in each call, because save() reuses the key, and GCM loses its protection if
  // a nonce repeats under the same key.
  const auto nonce = randomBytes(NonceSize);
  const Context context = makeContext();
  if (!nonce || !context) return std::nullopt;
  std::string tag(TagSize, '\0'), cipher(plain.size(), '\0');
  int length = 0;
  // The tag can only be fetched after the final step. GCM adds no padding, so 100 bytes of plain
  // text become 12 + 16 + 100 = 128 bytes.
  const bool done =
      EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(std::string_view(*nonce))) &&
      EVP_EncryptUpdate(context.get(), bytesOf(cipher), &length, bytesOf(plain), static_cast<int>(plain.size())) &&
      EVP_EncryptFinal_ex(context.get(), bytesOf(cipher) + length, &length) &&
      EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, TagSize, tag.data());
  if (!done) return std::nullopt;
  return *nonce + tag + cipher;
}

// Returns nothing if the key is wrong or the data was changed.
std::optional<std::string> decrypt(std::string_view key, std::string_view sealed) {
  const Context context = makeContext();
  // The size check keeps the substr calls below in range. Exactly 28 bytes are valid and hold an
  // empty text.
  if (!context || key.size() != KeySize || sealed.size() < NonceSize + TagSize) return std::nullopt;
  std::string tag(sealed.substr(NonceSize, TagSize));
  const auto cipher = sealed.substr(NonceSize + TagSize);
  std::string plain(cipher.size(), '\0');
  int length = 0;
  // The tag must be set before the final step, which checks it. Until then `plain` is unverified,
  // so it is returned only if all steps succeed.
  const bool done =
      EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytesOf(key), bytesOf(sealed)) &&
      EVP_DecryptUpdate(context.get(), bytesOf(plain), &length, bytesOf(cipher), static_cast<int>(cipher.size())) &&
      EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, TagSize, tag.data()) &&
      EVP_DecryptFinal_ex(context.get(), bytesOf(plain) + length, &length) > 0;
  if (!done) return std::nullopt;
  return plain;
}

}  // namespace

Secrets::Secrets(Files& files, const Path& folder)
    : files_(files), file_(folder / "secrets"), keyFile_(folder / "secrets.key") {
  const auto sealed = files_.read(file_);
  if (!sealed) return;
  const auto plain = decrypt(files_.read(keyFile_).value_or(""), *sealed);
  // The last argument turns exceptions off: unreadable input gives a discarded value, which isn't
  // an object.
  const auto stored = nlohmann::json::from_msgpack(plain.value_or(""), true, false);
  // changed_ stays false here, so the file on the disk is kept until something is changed and
  // saved.
  if (!stored.is_object()) {
    Log::error("The stored secrets can't be decrypted and start empty");
    return;
  }
  for (const auto& [key, text] : stored.items()) {
    if (text.is_string()) texts_[key] = text.get<std::string>();
  }
}

std::optional<std::string> Secrets::getText(std::string_view key) const {
  const auto found = texts_.find(key);
  if (found == texts_.end()) return std::nullopt;
  return found->second;
}

bool Secrets::has(std::string_view key) const { return texts_.contains(key); }

void Secrets::setText(std::string_view key, std::string_view value) {
  texts_.insert_or_assign(std::string(key), value);
  changed_ = true;
}

void Secrets::remove(std::string_view key) {
  const auto found = texts_.find(key);
  if (found == texts_.end()) return;
  texts_.erase(found);
  changed_ = true;
}

void Secrets::clear() {
  texts_.clear();
  changed_ = true;
}

bool Secrets::save() {
  if (!changed_) return true;
  auto key = files_.read(keyFile_);
  // A key of the right size is reused. A new one is written before the secrets, so a failure here
  // leaves the secrets file untouched.
  if (!key || key->size() != KeySize) {
    key = randomBytes(KeySize);
    if (!key || !files_.write(keyFile_, *key, FileAccess::OwnerOnly)) return false;
  }
  const auto packed = nlohmann::json::to_msgpack(nlohmann::json(texts_));
  const auto sealed = encrypt(*key, {reinterpret_cast<const char*>(packed.data()), packed.size()});
  if (!sealed || !files_.write(file_, *sealed, FileAccess::OwnerOnly)) return false;
  // Cleared only after the write succeeded, so that a failed save can be repeated.
  changed_ = false;
  return true;
}

}  // namespace talvora
