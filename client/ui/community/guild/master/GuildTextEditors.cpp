/*
 * Loads a guild text into the input and sends the edited one through Change, which each popup
 * implements with its own request.
 */
#include "client/ui/community/guild/master/GuildTextEditors.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void GuildTextEditor::OnShown() {
  Input->fits = Actions::IsShortEnough;
  Input->setText(OwnGuild() ? GetCurrentText(*OwnGuild()) : "");
}

void GuildTextEditor::OnClickConfirm() {
  // The base handler waits for success, so a refused text doesn't count as confirmed.
  OnSuccess(Change(Input->text()), [this] { GuildPopup::OnClickConfirm(); });
}

Reply<> UIGuildMasterChangeGuildNoticePopup::Change(std::string text) const {
  return Actions::ChangeGuildNotice(std::move(text));
}

Reply<> UIGuildMasterChangeGuildExplanationPopup::Change(std::string text) const {
  return Actions::ChangeGuildExplanation(std::move(text));
}

}  // namespace talvora
