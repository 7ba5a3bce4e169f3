#include "client/state/rules/checks/Social.hpp"

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/masterdata/tables/PlayerTables.hpp"
#include "client/state/rules/PlayerView.hpp"
#include "client/state/rules/checks/Costs.hpp"

namespace talvora::Actions {

Verdict CanAddFriend() {
  const auto row = PlayerRows().GetPlayerLevel(Acting().Level());
  return Needs(row && Acting().GetFriendCount() < row->FriendMax, Reason::AtLimit);
}

Verdict CanFoundGuild() {
  const auto row = GuildRows().GetGuildCreation();
  if (!row) return {Reason::Unknown};
  return AllOf({Needs(!Acting().HasGuild(), Reason::WrongState), NeedsLevel(row->GetRequiredPlayerLevel()),
                NeedsGoods(Currency::Gold, row->GetPrice())});
}

GuildNameFault JudgeGuildName(std::string_view name) {
  constexpr int FewestUnits = 4;  // as UTF-16 counts them
  int units = 0;
  for (const unsigned char byte : name) {
    if (byte <= ' ') return GuildNameFault::Blank;
    const bool beginsCharacter = (byte & 0xc0) != 0x80;
    if (beginsCharacter) units += byte >= 0xf0 ? 2 : 1;
  }
  return units < FewestUnits ? GuildNameFault::TooShort : GuildNameFault::None;
}

}  // namespace talvora::Actions
