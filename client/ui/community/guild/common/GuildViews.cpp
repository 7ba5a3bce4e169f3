/*
 * Turns guild and member data into the texts, gauges and marks that the guild pages show. Limits
 * and marks come from the master data row of the guild's level, and a level without a row gives 0
 * or leaves the mark as it is.
 */
#include "client/ui/community/guild/common/GuildViews.hpp"

#include <algorithm>

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/ui/scenes/Shorthands.hpp"

namespace talvora {

bool GuildViews::IsMasterOfOwnGuild(std::int64_t userId) {
  return OwnGuild() && OwnGuild()->GetGuildMasterId() == userId;
}

std::uint32_t GuildViews::MaxMembersOf(const GuildState::GuildInfo& guild) {
  const auto rules = GuildRows().GetGuildLevel(guild.GetLevel());
  return rules ? rules->GetMemberMax() : 0;
}

float GuildViews::LevelProgressOf(const GuildState::GuildInfo& guild) {
  const auto rules = GuildRows().GetGuildLevel(guild.GetLevel());
  if (!rules) return 0;
  // Also catches a needed amount of 0, so the division below has no zero divisor. With 300 of 1200
  // the result is 0.25.
  if (guild.GetGuildExp() >= rules->GetLevelUpExp()) return 1;
  return static_cast<float>(guild.GetGuildExp()) / static_cast<float>(rules->GetLevelUpExp());
}

void GuildViews::ShowPlayerText(Text& label, std::string_view text) {
  std::string line = UIExtension::EscapeTags(text);
  std::ranges::replace(line, '\n', ' ');
  label.setText(line);
}

void GuildViews::ShowContribution(Text& label, std::uint64_t amount) {
  label.setText(formatText("{0:N0}", amount));
  label.object().setActive(amount > 0);
}

void GuildViews::ShowGuildMark(Image& mark, std::uint32_t guildLevel) {
  if (const auto rules = GuildRows().GetGuildLevel(guildLevel)) SetSprite(mark, rules->GuildMarkResourceName());
}

std::string GuildViews::LastLoginLine(DateTime lastLogin) {
  const DateTime now = Timer::ConvertUnixTimeToDateTime(Timer::GetUnixTime());
  // A login later than now, as when clocks differ, counts as now and gives 0 minutes. 135 minutes
  // show as 2 hours and 15 minutes, 1500 minutes as 1 day.
  const std::int64_t minutes = std::chrono::floor<std::chrono::minutes>(now - std::min(lastLogin, now)).count();
  constexpr std::int64_t Hour = 60, Day = 24 * Hour;
  if (minutes == 0) return TextOf("JUST_NOW");
  if (minutes < Hour) return formatText(TextOf("GUILD_SEEN_MINUTES"), minutes);
  if (minutes < Day) return formatText(TextOf("GUILD_SEEN_HOURS"), minutes / Hour, minutes % Hour);
  return formatText(TextOf("GUILD_SEEN_DAYS"), minutes / Day);
}

}  // namespace talvora
