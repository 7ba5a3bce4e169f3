// For the sources of the guild screens, which all show guilds and their members alike.
#pragma once

#include "client/actions/social/Guild.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

inline namespace GuildViews {

// Null until it has been fetched, and from the moment he leaves it.
inline GuildState::GuildInfoPtr OwnGuild() { return Guilds().GetMyGuildInfo(); }
bool LeadsOwnGuild(std::int64_t userId);
std::uint32_t MemberMaxOf(const GuildState::GuildInfo& guild);
// Towards its next level, from 0 to 1.
float ExpShareOf(const GuildState::GuildInfo& guild);

// A name or text that a player wrote. Its line breaks would push away what stands below it.
void ShowWritten(Text& label, std::string_view text);
inline void ShowNumber(Text& label, const FormatValue& number) { label.setText(formatText("{0}", number)); }
// A medal and its number, for whoever has given something.
void ShowContribution(Text& label, std::uint64_t amount);
void ShowGuildMark(Image& mark, std::uint32_t guildLevel);
std::string LastLoginLine(DateTime lastLogin);
// Marks one of several tabs or rows by its child "On".
inline void Highlight(const Object& object, bool isChosen) { UIExtension::ToggleUI(object, isChosen); }

enum class Scroll { ToStart, Stay };

// The list keeps a copy of the items: what it shows doesn't change under it.
template <class Row, class Item, class Fill>
void ShowRows(InfiniteScroll& list, std::vector<Item> items, Scroll scroll, Fill fill) {
  if (scroll == Scroll::ToStart) list.Init();
  const std::size_t count = items.size();
  list.SetItems(count, {list, [items = std::move(items), fill](int row, Object& view) {
                          fill(*view.get<Row>(), items[static_cast<std::size_t>(row)]);
                        }});
}

}  // namespace GuildViews

}  // namespace talvora
