/*
 * Fills one row of the member list and adapts it to the page's mode. Init decides whether the row
 * is the player's own, and SetState depends on that, so Init must run first.
 */
#include "client/ui/community/guild/info/UIGuildInfoGuildMemberElement.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildInfoGuildMemberElement::Init(const GuildMemberInfo& member, Action<> onBanish) {
  isPlayer_ = member.GetId() == Self().MemberId;
  onBanish_ = std::move(onBanish);
  Card->Show(member);
  // The player is online now, so their own row ignores the recorded login time.
  LastLoginText->setText(isPlayer_ ? TextOf("JUST_NOW") : LastLoginLine(member.GetLastLogin()));
  const bool isByPoints =
      Guilds().GetMyGuildMemberInfoSortingOrder() == GuildState::GuildManager::MemberSortingOrder::ContributionPoint;
  ShowContribution(*ContributionNumText, isByPoints ? member.GetContrubutionPoint() : member.GetContrubutionGold());
  VisitObject->SetUserId(member.GetId());
}

void UIGuildInfoGuildMemberElement::SetState(UIGuildInfo::State state) {
  const bool manages = state == UIGuildInfo::State::MasterManage;
  // At most one of the two objects is active, and the player's own row has neither.
  VisitObject->object().setActive(!isPlayer_ && !manages);
  BanishObject->setActive(!isPlayer_ && manages);
}

}  // namespace talvora
