/*
 * Lets the master pick a successor and hands the guild over. A tap on a row goes to Select, which
 * stores the id and moves the highlight. OnClickConfirm turns that id back into a member and asks
 * for confirmation in a second popup, and only that popup's callback sends the request.
 */
#include "client/ui/community/guild/master/UIGuildMasterEntrustSelectMemberPopup.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/common/UIGuildCommonPopup.hpp"
#include "client/ui/community/guild/master/MasterCheckPopups.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {

void UIGuildMasterEntrustSelectMemberPopupMemberElement::Init(const GuildMemberInfo& member,
                                                              Action<std::int64_t> callbackClick) {
  id_ = member.GetId();
  callbackClick_ = std::move(callbackClick);
  Card->Show(member);
  ShowContribution(*ContributionPointText, member.GetContrubutionPoint());
}

void UIGuildMasterEntrustSelectMemberPopupMemberElement::MarkIfSelected(std::int64_t selectedId) {
  Highlight(object(), id_ == selectedId);
}

void UIGuildMasterEntrustSelectMemberPopup::OnShown() {
  for (const auto& member : Guilds().GetMyGuildMemberInfos()) {
    // The player is the master already and can't be the successor.
    if (member->GetId() == Self().MemberId) continue;
    MemberListContainer->Add<UIGuildMasterEntrustSelectMemberPopupMemberElement>().Init(
        *member, {this, &UIGuildMasterEntrustSelectMemberPopup::Select});
  }
  // Drops the choice made in an earlier opening.
  Select(Nobody);
}

void UIGuildMasterEntrustSelectMemberPopup::Select(std::int64_t memberId) {
  selectedMemberId_ = memberId;
  for (auto* row : object().getAllInChildren<UIGuildMasterEntrustSelectMemberPopupMemberElement>(true))
    row->MarkIfSelected(memberId);
}

void UIGuildMasterEntrustSelectMemberPopup::OnClickConfirm() {
  // Looked up at the time of the tap, so this covers both an empty choice and a member who is no
  // longer in the list.
  const auto member = Guilds().GetMyGuildMemberInfo(selectedMemberId_);
  if (!member) return Refusal::log(object(), "no member is selected");
  Hide();
  // The callback keeps the id, not the member, so the request doesn't depend on the member's
  // record staying in the list.
  OpenPopup<UIGuildMasterEntrustCheckPopup>().Init(
      {this, [this, id = member->GetId()] { RequestChangeGuildMaster(id); }}, *member);
}

void UIGuildMasterEntrustSelectMemberPopup::RequestChangeGuildMaster(std::int64_t memberId) {
  const auto tell = [this] {
    // The callback runs before the message opens, so nothing it does to the screen comes after the
    // message.
    guildMasterEntrustCallback_();
    OpenPopup<UIGuildCommonPopup>().Init(TextOf("GUILD_MASTER_CHANGED"));
  };
  // A refusal runs the callback too, but without the message, so the opener is told in both cases.
  OnSuccess(Actions::ChangeGuildMaster(memberId), tell, guildMasterEntrustCallback_);
}

}  // namespace talvora
