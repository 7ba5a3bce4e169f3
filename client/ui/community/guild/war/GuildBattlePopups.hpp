// The small popups of the guild war that only show information.
#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// Shows the details of one guild. It keeps no link to the guild: Init() turns the values into text
// at once, so later changes appear only after another Init().
class UIGuildBattleGuildInfoPopup : public GuildPopup {
 public:
  void Init(const GuildInfo& guild);

 private:
  Ref<Image> ImageGuildMark;
  Ref<Text> TextGuildLevel, TextGuildName, TextGuildMember, TextGuildMasterLevel, TextGuildMasterName, TextGuildRank,
      TextGuildBenefit, TextGuildExplanation;

  DESCRIBE(INHERITS(GuildPopup),
           FIELDS(ImageGuildMark, TextGuildLevel, TextGuildName, TextGuildMember, TextGuildMasterLevel,
                  TextGuildMasterName, TextGuildRank, TextGuildBenefit, TextGuildExplanation))
};

// Needs no Init(): opening it is enough, because OnShown() reads the member list and the player's
// guild itself. The number and the message are not updated while the popup stays open.
class UIGuildBattleNeedMoreMemberPopup : public GuildPopup {
  void OnShown() override;

  Ref<Text> TextCurrentMember, TextNeedMessage;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(TextCurrentMember, TextNeedMessage))
};

// The following four popups have no code, only a template.
class UIGuildBattleRewardDetailPopup : public GuildPopup {
  DESCRIBE(INHERITS(GuildPopup))
};
class UIGuildBattleReceiveRewardPopup : public GuildPopup {
  DESCRIBE(INHERITS(GuildPopup))
};
class UIGuildBattleDefenceAddDefenceAreaCheckPopup : public GuildPopup {
  DESCRIBE(INHERITS(GuildPopup))
};
class UIGuildBattleDefenceAddDefenceAreaResultPopup : public GuildPopup {
  DESCRIBE(INHERITS(GuildPopup))
};

}  // namespace talvora
