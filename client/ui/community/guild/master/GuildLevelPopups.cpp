/*
 * Fills the table that sets one guild level beside the next, using the guild level rows of the
 * master data.
 */
#include "client/ui/community/guild/master/GuildLevelPopups.hpp"

#include "client/masterdata/tables/GuildTables.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void GuildLevelTable::Show(std::uint32_t level) {
  TextLevelCurr->setText(formatText("LV {0}", level));
  TextLevelNext->setText(formatText("LV {0}", level + 1));
  const auto current = GuildRows().GetGuildLevel(level), next = GuildRows().GetGuildLevel(level + 1);
  // At the last level there is no next row. The two level labels have changed by then, but the
  // other texts keep what they had.
  if (!current || !next) return;
  const auto compare = [](std::int64_t from, std::int64_t to, Text& before, Text& after, Text& increase) {
    ShowNumber(before, from);
    ShowNumber(after, to);
    // A limit that goes from 20 to 25 gives (+5).
    increase.setText(formatText("(+{0})", to - from));
  };
  compare(current->GetMemberMax(), next->GetMemberMax(), *TextMemberCurr, *TextMemberNext, *TextMemberIncreased);
  compare(current->GetGuildQuestMax(), next->GetGuildQuestMax(), *TextQuestCurr, *TextQuestNext, *TextQuestIncreased);
}

}  // namespace talvora
