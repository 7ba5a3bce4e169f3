#include "peers/handlers/account/Account.hpp"

#include <algorithm>

#include "client/foundation/text/Nickname.hpp"
#include "engine/visual/text/Clusters.hpp"
#include "peers/server/Session.hpp"

namespace talvora {
namespace {

int ToLowerAscii(char letter) { return letter >= 'A' && letter <= 'Z' ? letter - 'A' + 'a' : letter; }

}  // namespace

std::size_t Account::Language() const {
  const auto own = std::ranges::find(Nations, Nation);
  return own == Nations.end() ? 0 : static_cast<std::size_t>(own - Nations.begin());
}

void SetNickname(Session& session, const std::string& typed) {
  const std::string name = normaliseUnicode(typed);
  if (!IsNickname(name)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the nickname is invalid");
  for (const std::int64_t member : session.FindMembersWithState<Account>()) {
    if (member != session.MemberId && IsSameName(session.StateOf<Account>(member).Nickname, name))
      throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another player has this name");
  }
  session.State<Account>().Nickname = name;
}

bool IsSameName(std::string_view name, std::string_view other) {
  return std::ranges::equal(normaliseUnicode(name), normaliseUnicode(other), {}, ToLowerAscii, ToLowerAscii);
}

bool NameContains(std::string_view name, std::string_view keyword) {
  const std::string whole = normaliseUnicode(name), part = normaliseUnicode(keyword);
  return !std::ranges::search(whole, part, {}, ToLowerAscii, ToLowerAscii).empty();
}

}  // namespace talvora
