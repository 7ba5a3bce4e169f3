/*
 * Checks what the acting player may do with friends, message boards and guilds, and validates the
 * texts that go with it. The checks compare the player's state with rows for the player level, the
 * guild level and the founding of guilds, and a missing row makes them fail. CanLevelUpGuild
 * builds on HasGuildExpForLevelUp, which can also be asked alone when the player isn't the master.
 */
#include "client/state/rules/checks/Social.hpp"

#include <algorithm>
#include <utility>

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Costs.hpp"
#include "engine/base/Utf8.hpp"
#include "engine/visual/text/Clusters.hpp"

namespace talvora::Actions {

Verdict CanAddFriend() {
  const auto row = PlayerRows().GetPlayerLevel(Acting().Level());
  return Check(row && Acting().GetFriendCount() < row->FriendMax, Reason::AtLimit);
}

Verdict CanWriteOnBoard(std::int64_t ownerId, bool isForMutualFriends) {
  // Owners are admitted to their own board, although they aren't their own mutual friends.
  const bool isAdmitted = ownerId == Acting().GetMemberId() || Acting().IsMutualFriend(ownerId);
  return Check(!isForMutualFriends || isAdmitted, Reason::WrongState);
}

bool IsShortEnough(std::string_view text) { return text.size() <= 1000; }  // bytes of UTF-8

bool IsValidPost(std::string_view text) { return !isBlank(text) && IsShortEnough(text); }

Verdict CanCreateGuild() {
  const auto row = GuildRows().GetGuildCreation();
  if (!row) return {Reason::Unknown};
  return AllOf({Check(!Acting().GetGuild(), Reason::WrongState), HasPlayerLevel(row->GetRequiredPlayerLevel()),
                HasGoods(Currency::Gold, row->GetPrice())});
}

// Walks through the name by cluster, so a letter and its combining marks are judged as one.
// BadLetter wins over TooShort: "ab<" gives BadLetter, while "abc" and an empty name give
// TooShort. Length counts UTF-16 units, so an emoji outside the basic plane counts as 2.
GuildNameFault FindGuildNameFault(std::string_view name) {
  constexpr std::size_t FewestUnits = 4;  // UTF-16 code units
  for (std::string_view rest = name; !rest.empty();) {
    const std::string_view letter = firstCluster(rest);
    const bool beginsTag = letter.starts_with('<');
    if (beginsTag || !isVisible(letter)) return GuildNameFault::BadLetter;
    rest.remove_prefix(letter.size());
  }
  return utf16Length(name) < FewestUnits ? GuildNameFault::TooShort : GuildNameFault::None;
}

Verdict CanDonate(std::int64_t gold) {
  const auto guild = Acting().GetGuild();
  const auto rules = guild ? GuildRows().GetGuildLevel(guild->Level) : nullptr;
  if (!rules) return {Reason::WrongState};
  const std::int64_t room = static_cast<std::int64_t>(rules->GetGuildStarMax()) - guild->Stars;
  // If the guild holds 970 of 1000 stars, the room is 30. With a minimum of 50, the lower bound
  // drops to 30, so exactly 30 is accepted. A full guild has room 0, and no amount passes.
  const bool isFair = gold > 0 && gold <= room && gold <= rules->GetGoldDonationMax() &&
                      gold >= std::min<std::int64_t>(rules->GetGoldDonationMin(), room);
  return AllOf({Check(isFair, Reason::AtLimit), HasGoods(Currency::Gold, gold)});
}

Verdict CanCompleteGuildMission(std::int32_t missionId) {
  // Holds no value if the mission isn't known for this guild, which is different from a known
  // mission that isn't done.
  const auto isDone = Acting().IsGuildMissionDone(missionId);
  const auto row = GuildRows().GetGuildQuest(missionId);
  if (!isDone || !row) return {Reason::Unknown};
  return AllOf({Check(!*isDone, Reason::WrongState), HasItems(row->GetTargetItemId(), row->GetTargetItemCount())});
}

bool HasGuildExpForLevelUp() {
  const auto guild = Acting().GetGuild();
  const auto founding = GuildRows().GetGuildCreation();
  const auto rules = guild ? GuildRows().GetGuildLevel(guild->Level) : nullptr;
  // The std::cmp functions compare by value even if one side is unsigned. Experience equal to
  // LevelUpExp is enough.
  return founding && rules && std::cmp_less(guild->Level, founding->GetLevelMax()) &&
         std::cmp_greater_equal(guild->Exp, rules->GetLevelUpExp());
}

Verdict CanLevelUpGuild() {
  // The order matters: the first condition is true only if there is a guild, so the dereference
  // after it can't hit null.
  return Check(HasGuildExpForLevelUp() && Acting().GetGuild()->IsMaster, Reason::WrongState);
}

}  // namespace talvora::Actions
