/*
 * Declares the page for the player's own guild. The mode in state_ separates an ordinary member, a
 * master, and a master who is managing the guild; SetState is the way from one to another, and the
 * two manage buttons do nothing but call it. Tapping NotFetched starts the guild request again.
 * Widgets are held as Ref fields and named together with the tap handlers in the DESCRIBE list at
 * the end.
 */
#pragma once

#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildPart.hpp"

namespace talvora {

// The page of the player's own guild.
class UIGuildInfo : public GuildPart {
 public:
  // Min and Max bound the range rather than name modes: Min equals Master, 0, and Max is one past
  // Member, 3. A loop from Min up to but not including Max thus visits three modes. A new mode has
  // to go before Max and push it up.
  enum class State : std::int32_t { Min = 0, Master = 0, MasterManage = 1, Member = 2, Max = 3 };

 private:
  using MemberSortingOrder = GuildState::GuildManager::MemberSortingOrder;

  void OnShown() override;
  void SetState(State state);
  void RequestGuildInfo();
  void ShowFetchedGuild();
  void ShowKnownGuild(State state);
  void UpdateGuildAndMemberInfo();
  void ShowGuild();
  void ShowProgress(const GuildInfo& guild);
  void ShowMembers();

  void RequestLeaveGuild();
  void RequestDismissGuild();
  void RequestLevelUpGuild();
  void PromptToBanish(GuildState::GuildMemberInfoPtr member);
  void RequestExpelGuildMember(const GuildMemberInfo& member);

  void OnClickNotFetched() { RequestGuildInfo(); }
  void OnClickMemberGuildQuit();
  void OnClickAllDonation();
  void OnClickAllQuest();
  void OnClickMasterAcceptMember();
  // The manage mode also reaches the member rows: UIGuildInfoGuildMemberElement::SetState swaps
  // the visit object for the banish object in it.
  void OnClickMasterGuildManage() { SetState(State::MasterManage); }
  void OnClickMasterGuildManageComplete() { SetState(State::Master); }
  void OnClickMasterSortMember();
  void OnClickMasterGuildLevelUp();
  void OnClickMasterGuildNoticeChange();
  void OnClickMasterGuildExplanationChange();
  void OnClickMasterGuildStarUsageDetail() {}
  void OnClickMasterGuildMasterEntrust();
  void OnClickMasterGuildDisperse();

  State state_ = State::Member;
  // Member rows don't read this field. They ask Guilds() for its sorting order to choose between
  // points and gold, so changing the value here alone doesn't alter what a row shows.
  MemberSortingOrder order_ = MemberSortingOrder::ContributionPoint;

  Ref<Object> Sheet;       // the whole page; hidden until the guild is fetched
  Ref<Object> NotFetched;  // shown instead of Sheet if fetching fails; tapping it tries again
  Ref<InfiniteScroll> InfiniteScrollMemberList;
  Ref<Text> GuildMemberCountText, MemberSortingOrderText, GuildNameText, GuildLevelText, GuildExpNumText, RankText,
      GuildNoticeText, GuildStarNumText, GuildExplanationText;
  Ref<Image> GuildMarkImage, GuildExpGaugeImage, GuildStarGaugeImage;
  // Held as a Button, unlike the Object refs below, which gives access to setInteractable as well
  // as to showing and hiding.
  Ref<Button> ButtonMasterGuildLevelUp;
  Ref<Object> ButtonMemberGuildQuit, ButtonMasterAcceptMember, ButtonMasterGuildDisperse, ButtonMasterGuildManage,
      ButtonMasterGuildManageComplete, ButtonMasterSortMember, ButtonMasterGuildNoticeChange, GuildStarObject,
      ButtonMasterGuildStarUsageDetail, GuildExplanationObject, ButtonMasterGuildExplanationChange, ButtonAllDonation,
      ButtonAllQuest, ButtonMasterGuildMasterEntrust;

  // Each Ref field and each OnClick handler is listed, but not state_ or order_, so a new widget
  // or handler needs its own entry.
  DESCRIBE(FIELDS(Sheet, NotFetched, InfiniteScrollMemberList, GuildMemberCountText, MemberSortingOrderText,
                  GuildNameText, GuildLevelText, GuildExpNumText, RankText, GuildNoticeText, GuildStarNumText,
                  GuildExplanationText, GuildMarkImage, GuildExpGaugeImage, GuildStarGaugeImage,
                  ButtonMasterGuildLevelUp, ButtonMemberGuildQuit, ButtonMasterAcceptMember, ButtonMasterGuildDisperse,
                  ButtonMasterGuildManage, ButtonMasterGuildManageComplete, ButtonMasterSortMember,
                  ButtonMasterGuildNoticeChange, GuildStarObject, ButtonMasterGuildStarUsageDetail,
                  GuildExplanationObject, ButtonMasterGuildExplanationChange, ButtonAllDonation, ButtonAllQuest,
                  ButtonMasterGuildMasterEntrust),
           OPERATIONS(OnClickNotFetched, OnClickMemberGuildQuit, OnClickAllDonation, OnClickAllQuest,
                      OnClickMasterAcceptMember, OnClickMasterGuildManage, OnClickMasterGuildManageComplete,
                      OnClickMasterSortMember, OnClickMasterGuildLevelUp, OnClickMasterGuildNoticeChange,
                      OnClickMasterGuildExplanationChange, OnClickMasterGuildStarUsageDetail,
                      OnClickMasterGuildMasterEntrust, OnClickMasterGuildDisperse))
};

}  // namespace talvora
