#pragma once

#include <vector>

#include "client/ui/community/guild/common/GuildJoining.hpp"
#include "client/ui/community/guild/common/GuildMemberCard.hpp"
#include "client/ui/community/guild/common/PooledRows.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"

namespace talvora {

class UIGuildMasterAcceptMemberPopupUserElement : public GuildPart {
 public:
  void Init(const GuildMemberInfo& applicant, Action<> onAccept, Action<> onRefuse);

 private:
  void OnClickAccept() { onAccept_(); }
  void OnClickRefuse() { onRefuse_(); }

  Action<> onAccept_, onRefuse_;

  Ref<GuildMemberCard> Card;
  Ref<Text> LastLoginText;
  Ref<UIButtonHome> VisitButton;

  DESCRIBE(FIELDS(Card, LastLoginText, VisitButton), OPERATIONS(OnClickAccept, OnClickRefuse))
};

// Lists the applicants to the guild. The master can also choose whether players may join without applying.
class UIGuildMasterAcceptMemberPopup : public GuildPopup {
 public:
  // The callback runs when the player confirms the popup, but only if an applicant was accepted.
  void Init(Action<> confirmCallback) { onConfirm_ = std::move(confirmCallback); }

 private:
  void OnShown() override;
  void RequestGuildAppliedMembers();
  void UpdateAcceptMemberList();
  void Accept(std::int64_t id);
  void Refuse(std::int64_t id);
  void RemoveApplicant(std::int64_t id);

  void OnToggleGuildFreeJoin(bool isFreeJoin);
  void OnClickConfirm() override { accepted_ ? GuildPopup::OnClickConfirm() : Hide(); }

  // Cached while the popup is closed.
  std::vector<GuildMemberInfo> applicants_;
  std::string applicantsGuid_;
  std::uint64_t applicantsUpdateTime_ = 0;  // Unix seconds
  bool accepted_ = false, isGuildFreeJoin_ = false;

  Ref<PooledRows> UserListContainer;
  Ref<GuildJoining> Joining;
  Ref<Object> NobodyWaits;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(UserListContainer, Joining, NobodyWaits), OPERATIONS(OnToggleGuildFreeJoin))
};

}  // namespace talvora
