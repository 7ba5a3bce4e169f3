/*
 * Fills the master's confirmation popups. Each Init stores the callback for the confirm button and
 * shows whom or what the action affects.
 */
#include "client/ui/community/guild/master/MasterCheckPopups.hpp"

#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildMasterBanishMemberCheckPopup::Init(Action<> onClickConfirm, const GuildMemberInfo& member) {
  onConfirm_ = std::move(onClickConfirm);
  Member->Show(member);
}

void UIGuildMasterEntrustCheckPopup::Init(Action<> onClickConfirm, const GuildMemberInfo& member) {
  onConfirm_ = std::move(onClickConfirm);
  // The current master's card is built from the guild's own fields, not from a member record. If
  // no guild is known, Prev is left as it was.
  if (const GuildInfoPtr guild = OwnGuild())
    Prev->Show(guild->GetGuildMasterId(), guild->GetGuildMasterLevel(), guild->GetGuildMasterName());
  Next->Show(member);
}

void UIGuildMasterDisperseGuildCheckPopup::Init(Action<> onClickConfirm) {
  onConfirm_ = std::move(onClickConfirm);
  if (const GuildInfoPtr guild = OwnGuild()) {
    ShowGuildMark(*GuildMark, guild->GetLevel());
    ShowPlayerText(*GuildName, guild->GetName());
  }
}

}  // namespace talvora
