/*
 * Fills a member card with picture, level and escaped name, and shows the master image if the user
 * leads the player's own guild.
 */
#include "client/ui/community/guild/common/GuildMemberCard.hpp"

#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void GuildMemberCard::Show(std::int64_t userId, std::uint32_t level, std::string_view name) {
  ProfileImage->SetUserId(userId);
  LevelNumText->setText(formatText(LevelFormat, level));
  ShowPlayerText(*NameText, name);
  MasterImage->setActive(IsMasterOfOwnGuild(userId));
}

}  // namespace talvora
