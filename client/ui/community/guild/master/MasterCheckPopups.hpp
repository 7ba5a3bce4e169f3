// Popups that ask the guild master to confirm an action that can't be undone.
#pragma once

#include "client/ui/community/guild/common/GuildMemberCard.hpp"

namespace talvora {

// Each popup takes the action to confirm as a callback through Init and sends no request itself,
// so the opener decides what confirming does. The rest is display: the member to banish, the two
// masters of a handover, or the guild to disperse.
class UIGuildMasterBanishMemberCheckPopup : public GuildPopup {
 public:
  void Init(Action<> onClickConfirm, const GuildMemberInfo& member);

 private:
  Ref<GuildMemberCard> Member;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Member))
};

class UIGuildMasterEntrustCheckPopup : public GuildPopup {
 public:
  void Init(Action<> onClickConfirm, const GuildMemberInfo& member);

 private:
  // Prev is the present master, Next the chosen successor.
  Ref<GuildMemberCard> Prev, Next;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(Prev, Next))
};

class UIGuildMasterDisperseGuildCheckPopup : public GuildPopup {
 public:
  void Init(Action<> onClickConfirm);

 private:
  Ref<Image> GuildMark;
  Ref<Text> GuildName;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(GuildMark, GuildName))
};

}  // namespace talvora
