#include "peers/handlers/Account.hpp"

#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"

namespace talvora {

Bytes Account::Save() const {
  XDR::Writer writer;
  writer.Write(Created);
  writer.Write(LastLogin);
  writer.WriteString(Nickname);
  writer.WriteString(Nation);
  writer.Write(WantsStandPush);
  writer.Write(WantsGemPush);
  return BytesOf(writer);
}

void Account::Load(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  Created = reader.Read<std::int64_t>();
  LastLogin = reader.Read<std::int64_t>();
  Nickname = reader.ReadString();
  Nation = reader.ReadString();
  WantsStandPush = reader.Read<bool>();
  WantsGemPush = reader.Read<bool>();
}

}  // namespace talvora
