/*
 * Lets the master accept or refuse applicants and switch free joining. The popup keeps its own
 * list of applicants, which OnShown either reuses or fetches again. Once an answer succeeds, the
 * applicant is removed from that list and the rows are rebuilt from it, without another fetch.
 */
#include "client/ui/community/guild/master/UIGuildMasterAcceptMemberPopup.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"

namespace talvora {

void UIGuildMasterAcceptMemberPopupUserElement::Init(const GuildMemberInfo& applicant, Action<> onAccept,
                                                     Action<> onRefuse) {
  onAccept_ = std::move(onAccept);
  onRefuse_ = std::move(onRefuse);
  Card->Show(applicant);
  LastLoginText->setText(LastLoginLine(applicant.GetLastLogin()));
  VisitButton->SetUserId(applicant.GetId());
}

void UIGuildMasterAcceptMemberPopup::OnShown() {
  accepted_ = false;
  isGuildFreeJoin_ = OwnGuild() && OwnGuild()->IsFreeJoin();
  Joining->Show(isGuildFreeJoin_);
  NobodyWaits->setActive(false);
  // The list belongs to one guild, so after a change of guild it is old whatever its age.
  const bool isOld = applicantsGuid_ != Self().GuildGUID || GuildState::IsStale(applicantsUpdateTime_);
  isOld ? RequestGuildAppliedMembers() : UpdateAcceptMemberList();
}

void UIGuildMasterAcceptMemberPopup::RequestGuildAppliedMembers() {
  OnSuccess(Actions::FetchGuildApplicants(), [this](const std::vector<GuildMemberInfo>& applicants) {
    // Stored before UpdateAcceptMemberList checks whether the popup is shown, so a reply that
    // comes after closing can still serve the next opening.
    applicants_ = applicants;
    applicantsGuid_ = Self().GuildGUID;
    applicantsUpdateTime_ = Timer::GetUnixTime();
    UpdateAcceptMemberList();
  });
}

void UIGuildMasterAcceptMemberPopup::UpdateAcceptMemberList() {
  if (!IsShown()) return;
  UserListContainer->Clear();
  NobodyWaits->setActive(applicants_.empty());
  for (const GuildMemberInfo& applicant : applicants_) {
    // The callbacks keep a copy of the id, because they outlive the loop and RemoveApplicant
    // erases the applicant itself.
    const std::int64_t id = applicant.GetId();
    UserListContainer->Add<UIGuildMasterAcceptMemberPopupUserElement>().Init(
        applicant, {this, [this, id] { Accept(id); }}, {this, [this, id] { Refuse(id); }});
  }
}

void UIGuildMasterAcceptMemberPopup::Accept(std::int64_t id) {
  const auto welcome = [this, id] {
    accepted_ = true;
    RemoveApplicant(id);
  };
  // If the server refuses, the list may no longer match the server's, so it is fetched again.
  OnSuccess(Actions::AcceptGuildApplicant(id), welcome,
            {this, &UIGuildMasterAcceptMemberPopup::RequestGuildAppliedMembers});
}

void UIGuildMasterAcceptMemberPopup::Refuse(std::int64_t id) {
  OnSuccess(Actions::RefuseGuildApplicant(id), [this, id] { RemoveApplicant(id); },
            {this, &UIGuildMasterAcceptMemberPopup::RequestGuildAppliedMembers});
}

void UIGuildMasterAcceptMemberPopup::RemoveApplicant(std::int64_t id) {
  std::erase_if(applicants_, [id](const GuildMemberInfo& applicant) { return applicant.GetId() == id; });
  UpdateAcceptMemberList();
}

void UIGuildMasterAcceptMemberPopup::OnToggleGuildFreeJoin(bool isFreeJoin) {
  // A value already in force needs no request. This also covers the case where Joining->Show makes
  // the toggle report the value it was just given.
  if (isFreeJoin == isGuildFreeJoin_) return;
  isGuildFreeJoin_ = isFreeJoin;
  Actions::SetGuildFreeJoin(isFreeJoin).then(*this, [this, isFreeJoin](const Outcome<>& outcome) {
    if (outcome) return;
    // Set back before Show for the same reason: if turning free joining on fails, the field is
    // false again, and a report of false from the toggle is ignored.
    isGuildFreeJoin_ = !isFreeJoin;
    Joining->Show(isGuildFreeJoin_);
  });
}

}  // namespace talvora
