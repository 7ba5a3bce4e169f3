#pragma once

#include <array>
#include <string>
#include <string_view>

#include "peers/server/StoredFields.hpp"

namespace talvora {

class Session;

// What is known about a member, whatever he does in the game. It exists from his first login on.
class Account final : public StoredFields<Account> {
 public:
  static constexpr const char* Name = "account";
  static constexpr bool OutlivesVillage = true;
  // Of the languages in which the world's people speak, in the order of its sources.
  static constexpr std::array<std::string_view, 5> Nations{"ENG", "KOR", "JPN", "TWN", "THA"};

  std::int64_t Created = 0, LastLogin = 0;  // Unix seconds
  std::string Nickname;                     // empty until he chooses one
  std::string Nation;                       // of his language, such as "KOR"
  bool WantsStandPush = true, WantsGemPush = true;
  // The member whose identity he has last signed in to, as the platform has told.
  std::int64_t CollidedWith = 0;

  // Which of the Nations he has; the first if it is none of them.
  std::size_t Language() const;

  auto Fields() { return std::tie(Created, LastLogin, Nickname, Nation, WantsStandPush, WantsGemPush, CollidedWith); }
};

// Refuses what is no name, and one that another player has.
void SetNickname(Session& session, const std::string& name);

// For both, capitals and small letters are the same.
bool IsSameName(std::string_view name, std::string_view other);
bool NameContains(std::string_view name, std::string_view keyword);

}  // namespace talvora
