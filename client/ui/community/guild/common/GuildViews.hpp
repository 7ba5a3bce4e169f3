// Helper functions that show guilds and their members in the same style on all guild screens.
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

// Null until the guild is fetched, and after the player has left it.
inline GuildState::GuildInfoPtr OwnGuild() { return Guilds().GetMyGuildInfo(); }
bool IsMasterOfOwnGuild(std::int64_t userId);
std::uint32_t MaxMembersOf(const GuildState::GuildInfo& guild);
// Progress towards the next level, from 0 to 1.
float LevelProgressOf(const GuildState::GuildInfo& guild);

// Shows a name or text written by a player, on one line and with its tags escaped.
void ShowPlayerText(Text& label, std::string_view text);
inline void ShowNumber(Text& label, const FormatValue& number) { label.setText(formatText("{0}", number)); }
// Shows what a member has contributed, or hides the label if `amount` is 0.
void ShowContribution(Text& label, std::uint64_t amount);
void ShowGuildMark(Image& mark, std::uint32_t guildLevel);
std::string LastLoginLine(DateTime lastLogin);
// Shows the child "On" of a tab or row if it is chosen, otherwise the child "Off".
inline void Highlight(const Object& object, bool isChosen) { UIExtension::ToggleUI(object, isChosen); }

enum class Scroll { ToStart, Stay };

// The list keeps its own copy of the items, so later changes don't affect it.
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
