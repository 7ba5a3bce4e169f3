/*
 * Keeps a player's sessions in login order and treats ended_ as the index of the earliest one that
 * Activate still accepts. Opening a session ends nothing; activating one moves that index up to
 * it.
 */
#include "peers/server/Logins.hpp"

#include <openssl/rand.h>

#include <algorithm>
#include <stdexcept>

namespace talvora {
namespace {

// Uses cryptographic random numbers, because the game's own can be guessed.
std::string CreateSecretGuid() {
  GuidBytes bytes;
  if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1)
    throw std::runtime_error("can't generate random numbers");
  std::string text;
  for (std::size_t i = 0; i < bytes.size(); ++i) {
    if (i == 4 || i == 6 || i == 8 || i == 10) text += '-';
    text += "0123456789abcdef"[bytes[i] >> 4];
    text += "0123456789abcdef"[bytes[i] & 15];
  }
  return text;
}

}  // namespace

Logins::Session Logins::Open() {
  sessions_.push_back({CreateSecretGuid(), CreateSecretGuid()});
  if (sessions_.size() > Remembered) {
    sessions_.erase(sessions_.begin());
    // Erasing the oldest shifts the other indexes down by one, so an ended_ of 3 becomes 2 and
    // still points at the same session.
    ended_ = std::max(ended_ - 1, 0);
  }
  return sessions_.back();
}

const Logins::Session* Logins::Find(const std::string& id) const {
  const auto found = std::ranges::find(sessions_, id, &Session::Id);
  return found == sessions_.end() ? nullptr : &*found;
}

bool Logins::Activate(const Session& session) {
  // The index comes from the address, so the session must be the element that Find returned, not
  // the copy from Open.
  const auto place = static_cast<std::int32_t>(&session - sessions_.data());
  if (place < ended_) return false;
  ended_ = place;
  return true;
}

}  // namespace talvora
