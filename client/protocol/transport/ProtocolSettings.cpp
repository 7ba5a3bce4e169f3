#include "client/protocol/transport/ProtocolSettings.hpp"

#include <algorithm>
#include <stdexcept>

#include "client/protocol/Serializer.hpp"

namespace talvora {

AESEncrypter ProtocolSettings::LoginCipher(std::int64_t memberId) const {
  const auto game = ParseGuid(GameId), version = ParseGuid(VersionId);
  if (!game || !version) throw std::invalid_argument("GameId and VersionId must be GUIDs");
  GuidBytes key;
  XDR::WriteNumber(key.data(), memberId);
  std::copy(game->begin() + 8, game->end(), key.begin() + 8);
  return AESEncrypter(*version, key, IV);
}

}  // namespace talvora
