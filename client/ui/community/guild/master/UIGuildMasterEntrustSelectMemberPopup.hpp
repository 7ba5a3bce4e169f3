/*
 * Declares the list for choosing a successor. Rows report taps by member id and are told the
 * selected id in return; the popup alone holds the choice.
 */
#pragma once

#include "client/ui/community/guild/common/GuildMemberCard.hpp"
#include "client/ui/community/guild/common/PooledRows.hpp"

namespace talvora {

class UIGuildMasterEntrustSelectMemberPopupMemberElement : public GuildPart {
 public:
  void Init(const GuildMemberInfo& member, Action<std::int64_t> callbackClick);
  void MarkIfSelected(std::int64_t selectedId);

 private:
  void OnClick() { callbackClick_(id_); }

  std::int64_t id_ = 0;
  Action<std::int64_t> callbackClick_;

  Ref<GuildMemberCard> Card;
  Ref<Text> ContributionPointText;

  DESCRIBE(FIELDS(Card, ContributionPointText), OPERATIONS(OnClick))
};

// Lets the guild master choose a successor.
class UIGuildMasterEntrustSelectMemberPopup : public GuildPopup {
 public:
  // The callback runs when the server has accepted or refused the handover, not when the master
  // merely picks a member or leaves the confirmation.
  void Init(Action<> guildMasterEntrustCallback) {
    guildMasterEntrustCallback_ = std::move(guildMasterEntrustCallback);
  }

 private:
  // Matches no row, so Select(Nobody) clears every highlight, and confirming then logs a refusal
  // instead of opening the check.
  static constexpr std::int64_t Nobody = -1;

  void OnShown() override;
  void Select(std::int64_t memberId);
  void OnClickConfirm() override;
  void RequestChangeGuildMaster(std::int64_t memberId);

  std::int64_t selectedMemberId_ = Nobody;
  Action<> guildMasterEntrustCallback_;

  Ref<PooledRows> MemberListContainer;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(MemberListContainer))
};

}  // namespace talvora
