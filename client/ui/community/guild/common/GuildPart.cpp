/*
 * Connects the guild pages and popups with the UIGuild screen above them, whose menu they restart
 * or leave when the player's membership changes.
 */
#include "client/ui/community/guild/common/GuildPart.hpp"

#include <utility>

#include "client/actions/social/Guild.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/guild/UIGuild.hpp"

namespace talvora {

void GuildPart::RestartGuildMenu() const { static_cast<UIGuild&>(GuildScreen()).ShowGuildMenu(true); }

void GuildPart::ShowOwnGuildIfAccepted(Action<> onNoGuild) {
  // HasJoinedGuild is read when the reply arrives, not when the request is sent, since a master
  // may accept the player in between.
  OnSuccess(Actions::CheckGuildApplication(),
            [this, onNoGuild] { Self().HasJoinedGuild ? RestartGuildMenu() : onNoGuild(); });
}

void GuildPart::ReturnToMenuIfNotMember() const { static_cast<UIGuild&>(GuildScreen()).ReturnToMenuIfNotMember(); }

void GuildPopup::Show() {
  // The index lies past the last sibling, which puts this popup above the others.
  object().setSiblingIndex(static_cast<int>(object().parent()->children().size()));
  object().setActive(true);
}

void GuildPopup::OnClickConfirm() {
  Hide();
  std::exchange(onConfirm_, nullptr)();  // reset first, because the callback may open this popup again
}

}  // namespace talvora
