#pragma once

#include <cstdint>
#include <string>

#include "client/protocol/transport/AESEncrypter.hpp"

namespace talvora {

// Settings that must be the same on the client and the game server. The defaults are those of the local server.
struct ProtocolSettings {
  std::string GameId = "5b0c7c1e-3a54-4d0e-9b1f-6f2d8a7e4c10";
  std::string VersionId = "e2f4a6b8-1c3d-4e5f-8a9b-0c1d2e3f4a5b";
  GuidBytes IV = AESEncrypter::StandardIV;

  // Returns the cipher for the login, when there is no session yet.
  AESEncrypter LoginCipher(std::int64_t memberId) const;
};

}  // namespace talvora
