/*
 * Sets nicknames and compares them in a folded form, so that names that differ only in case or
 * width count as the same, and finds the index of a player's language.
 */
#include "peers/handlers/account/Account.hpp"

#include <unicode/normalizer2.h>

#include <algorithm>

#include "client/foundation/text/Nickname.hpp"
#include "engine/visual/text/Clusters.hpp"
#include "peers/server/Session.hpp"

namespace talvora {

std::size_t Account::Language() const {
  const auto own = std::ranges::find(Nations, Nation);
  // The index is the position in Nations: "JPN" gives 2, while an empty or unlisted nation gives
  // 0.
  return own == Nations.end() ? 0 : static_cast<std::size_t>(own - Nations.begin());
}

void SetNickname(Session& session, const std::string& typed) {
  // Normalising comes first, so that the check, the comparison and the stored name all start from
  // the same text.
  const std::string name = normaliseUnicode(typed);
  if (!IsNickname(name)) throw Refusal(NetworkResultCode::PARAMETER_OUT_OF_RANGE, "the nickname is invalid");
  for (const std::int64_t member : session.FindMembersWithState<Account>()) {
    if (member != session.MemberId && IsSameName(session.StateOf<Account>(member).Nickname, name))
      throw Refusal(NetworkResultCode::DUPLICATE_REQUEST, "another player has this name");
  }
  session.State<Account>().Nickname = name;
}

std::string FoldName(std::string_view name) {
  UErrorCode status = U_ZERO_ERROR;
  std::string folded;
  const icu::Normalizer2* form = icu::Normalizer2::getNFKCCasefoldInstance(status);
  const auto letters = icu::UnicodeString::fromUTF8({name.data(), static_cast<std::int32_t>(name.size())});
  // ICU returns null if it can't load the data for this form, and owns the instance otherwise. On
  // failure the name is returned unfolded.
  if (form) form->normalize(letters, status).toUTF8String(folded);
  return U_SUCCESS(status) ? folded : std::string(name);
}

bool IsSameName(std::string_view name, std::string_view other) { return FoldName(name) == FoldName(other); }

bool NameContains(std::string_view name, std::string_view keyword) {
  const std::string part = FoldName(keyword);
  // An empty string is found in every text, so without this test a keyword that folds to nothing
  // would match all names.
  return !part.empty() && FoldName(name).find(part) != std::string::npos;
}

}  // namespace talvora
