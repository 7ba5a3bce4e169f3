#include "peers/handlers/account/Account.hpp"

#include <algorithm>

#include "client/foundation/text/Nickname.hpp"
#include "client/protocol/Serializer.hpp"
#include "client/protocol/transport/Batch.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

int Small(char letter) { return letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter; }

}  // namespace

std::size_t Account::Language() const {
  const auto own = std::ranges::find(Nations, Nation);
  return own == Nations.end() ? 0 : static_cast<std::size_t>(own - Nations.begin());
}

Bytes Account::Save() const {
  XDR::Writer writer;
  writer.Write(Created);
  writer.Write(LastLogin);
  writer.WriteString(Nickname);
  writer.WriteString(Nation);
  writer.Write(WantsStandPush);
  writer.Write(WantsGemPush);
  writer.Write(CollidedWith);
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
  if (!reader.AtEnd()) CollidedWith = reader.Read<std::int64_t>();  // older stores end before it
}

void SetNickname(Session& session, const std::string& name) {
  if (!IsNickname(name)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "no name for a player");
  for (const std::int64_t member : session.MembersWith<Account>()) {
    const bool isTaken = member != session.MemberId && session.StateOf<Account>(member).Nickname == name;
    if (isTaken) throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another player has this name");
  }
  session.State<Account>().Nickname = name;
}

bool IsSameName(std::string_view name, std::string_view other) {
  return std::ranges::equal(name, other, {}, Small, Small);
}

bool NameContains(std::string_view name, std::string_view keyword) {
  return !std::ranges::search(name, keyword, {}, Small, Small).empty();
}

}  // namespace talvora
