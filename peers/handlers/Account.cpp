/*
 * Writes an account to bytes, reads it back in the same order, and sets a nickname that passes the
 * format check and that no other member uses.
 */
#include "peers/handlers/Account.hpp"

#include "client/foundation/Nickname.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "peers/server/Session.hpp"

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

// Each read must match the type and position of the write in Save, because the writer gets values
// without field names. A field added on one side only would shift those after it.
void Account::Load(std::span<const std::uint8_t> bytes) {
  XDR::Reader reader(bytes);
  Created = reader.Read<std::int64_t>();
  LastLogin = reader.Read<std::int64_t>();
  Nickname = reader.ReadString();
  Nation = reader.ReadString();
  WantsStandPush = reader.Read<bool>();
  WantsGemPush = reader.Read<bool>();
}

void SetNickname(Session& session, const std::string& name) {
  if (!IsNickname(name)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "no name for a player");
  // The member's own account doesn't count as a conflict, so sending the current name again
  // succeeds.
  for (const std::int64_t member : session.MembersWith<Account>()) {
    const bool isTaken = member != session.MemberId && session.StateOf<Account>(member).Nickname == name;
    if (isTaken) throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another player has this name");
  }
  session.State<Account>().Nickname = name;
}

}  // namespace talvora
