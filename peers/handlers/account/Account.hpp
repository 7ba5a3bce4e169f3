#pragma once

#include <array>
#include <string>
#include <string_view>

#include "peers/server/StoredFields.hpp"

namespace talvora {

class Session;

// What the server stores about a member apart from the game's progress. Created at the first login.
class Account final : public StoredFields<Account> {
 public:
  static constexpr const char* Name = "account";
  static constexpr bool OutlivesVillage = true;
  // The nations whose languages the sample world supports, in the order of its translated texts.
  static constexpr std::array<std::string_view, 5> Nations{"ENG", "KOR", "JPN", "TWN", "THA"};

  std::int64_t Created = 0, LastLogin = 0;  // Unix seconds
  std::string Nickname;                     // empty until the player chooses one
  std::string Nation;                       // for the player's language, such as "KOR"
  bool WantsStandPush = true, WantsGemPush = true;
  // Another member, who owns the social account that this player last tried to link. The player may look up this
  // member's name, level and goods.
  std::int64_t CollidedWith = 0;

  // Returns the player's language as an index into Nations. English if the player's nation isn't listed.
  std::size_t Language() const;

  auto Fields() { return std::tie(Created, LastLogin, Nickname, Nation, WantsStandPush, WantsGemPush, CollidedWith); }
};

// Refuses a name that is invalid or taken.
void SetNickname(Session& session, const std::string& name);

// Removes differences of case and width: "Ａnn" becomes "ann".
std::string FoldName(std::string_view name);
// Both functions compare folded names.
bool IsSameName(std::string_view name, std::string_view other);
bool NameContains(std::string_view name, std::string_view keyword);

}  // namespace talvora
