/*
 * Shows what a level brings, both when the master is asked to confirm the rise and when it has
 * happened. The two popups share GuildLevelTable, which takes the lower level and works out the
 * higher one itself.
 */
#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// Compares the guild's benefits at one level with those at the next.
class GuildLevelTable : public Component {
 public:
  void Show(std::uint32_t level);

 private:
  Ref<Text> TextLevelCurr, TextLevelNext, TextMemberCurr, TextMemberNext, TextMemberIncreased, TextQuestCurr,
      TextQuestNext, TextQuestIncreased;

  DESCRIBE(FIELDS(TextLevelCurr, TextLevelNext, TextMemberCurr, TextMemberNext, TextMemberIncreased, TextQuestCurr,
                  TextQuestNext, TextQuestIncreased))
};

class UIGuildMasterGuildLevelUpCheckPopup : public GuildPopup {
 public:
  void Init(Action<> onClickConfirm, std::uint32_t level) {
    onConfirm_ = std::move(onClickConfirm);
    Table->Show(level);
  }

 private:
  Ref<GuildLevelTable> Table;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Table))
};

class UIGuildMasterGuildLevelUpResultPopup : public GuildPopup {
 public:
  // Needs the old level even though the guild has already risen: 4 compares levels 4 and 5, while
  // passing the new level, 5, would compare 5 and 6.
  void Init(std::uint32_t levelBefore) { Table->Show(levelBefore); }

 private:
  Ref<GuildLevelTable> Table;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Table))
};

}  // namespace talvora
