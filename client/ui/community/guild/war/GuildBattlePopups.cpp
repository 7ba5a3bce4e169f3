/*
 * Fills two guild war popups. One takes all its guild data from the GuildInfo given to Init(), and
 * the other reads the guild state each time it is shown.
 */
#include "client/ui/community/guild/war/GuildBattlePopups.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildBattleGuildInfoPopup::Init(const GuildInfo& guild) {
  // The same for every guild, not read from the guild's data.
  constexpr int BenefitPercent = 5;
  ShowGuildMark(*ImageGuildMark, guild.GetLevel());
  ShowPlayerText(*TextGuildName, guild.GetName());
  TextGuildLevel->setText(formatText("LV {0}", guild.GetLevel()));
  TextGuildMember->setText(formatText(TextOf("GUILD_DETAIL_MEMBERS"), guild.GetMemberCount(), MaxMembersOf(guild)));
  TextGuildMasterLevel->setText(formatText("LV {0}", guild.GetGuildMasterLevel()));
  ShowPlayerText(*TextGuildMasterName, guild.GetGuildMasterName());
  TextGuildRank->setText(formatText(TextOf("GUILD_DETAIL_PLACE"), guild.GetRank()));
  TextGuildBenefit->setText(formatText(TextOf("GUILD_DETAIL_BENEFIT"), BenefitPercent));
  ShowPlayerText(*TextGuildExplanation, guild.GetExplanation());
}

void UIGuildBattleNeedMoreMemberPopup::OnShown() {
  constexpr std::size_t MembersForWar = 15;
  const std::size_t members = Guilds().GetMyGuildMemberInfos().size();
  ShowNumber(*TextCurrentMember, members);
  // From season 1 on, the message doesn't depend on the number of members. Without a season or a
  // guild, 14 members get the call to recruit in time, and 15 get the message to wait.
  if (OwnGuild() && OwnGuild()->GetGuildWarSeasonId() >= 1)
    TextNeedMessage->setText(TextOf("GUILD_WAR_RECRUIT"));
  else
    TextNeedMessage->setText(members < MembersForWar ? TextOf("GUILD_WAR_RECRUIT_IN_TIME") : TextOf("GUILD_WAR_WAIT"));
}

}  // namespace talvora
