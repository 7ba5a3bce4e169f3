/*
 * Shows the player's own guild with its progress and members, and runs the actions of members and
 * of the master. Data flows from the fetches through ShowFetchedGuild and ShowKnownGuild to the
 * widgets, which are filled from the shared guild state on each redraw. state_ decides which
 * buttons are visible and is passed on to the rows, and order_ decides how members are sorted.
 * Leaving, donating, levelling up, banishing and dismissing open a popup first and send their
 * request from its callback. Several refused requests lead back to RequestGuildInfo, because
 * others may have changed the guild.
 */
#include "client/ui/community/guild/info/UIGuildInfo.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/GuildTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/community/guild/UIGuild.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/common/UIGuildCommonPopup.hpp"
#include "client/ui/community/guild/info/UIGuildDonationPopup.hpp"
#include "client/ui/community/guild/info/UIGuildInfoGuildMemberElement.hpp"
#include "client/ui/community/guild/master/GuildLevelPopups.hpp"
#include "client/ui/community/guild/master/GuildTextEditors.hpp"
#include "client/ui/community/guild/master/MasterCheckPopups.hpp"
#include "client/ui/community/guild/master/UIGuildMasterAcceptMemberPopup.hpp"
#include "client/ui/community/guild/master/UIGuildMasterEntrustSelectMemberPopup.hpp"
#include "client/ui/scenes/ways/Shortages.hpp"

namespace talvora {

void UIGuildInfo::OnShown() {
  order_ = MemberSortingOrder::ContributionPoint;
  // Stale data is still shown while the fetch runs, but as for a plain member, so the master's
  // buttons appear only once the fetches have succeeded.
  if (!Guilds().AreMembersStale()) return ShowFetchedGuild();
  ShowKnownGuild(State::Member);
  RequestGuildInfo();
}

void UIGuildInfo::RequestGuildInfo() {
  const auto noteFailure = [this](const Outcome<>& fetched) {
    // The note appears only if no sheet is visible, so a failed refresh leaves the older guild on
    // display.
    if (!fetched) NotFetched->setActive(!Sheet->isActiveSelf());
  };
  const auto show = [this] {
    // OnSuccess checks only the whole screen, but the player may have switched to another tab.
    if (IsShown()) ShowFetchedGuild();
  };
  // Copies the lambdas, because this method returns before the replies arrive. The members are
  // fetched only after the guild.
  const auto fetchMembers = [=, this] { OnSuccess(Actions::FetchGuildMembers().then(*this, noteFailure), show); };
  OnSuccess(Actions::FetchOwnGuild().then(*this, noteFailure), fetchMembers);
}

// Also ends MasterManage, since a fetch brings the master back to the Master state.
void UIGuildInfo::ShowFetchedGuild() { ShowKnownGuild(Self().IsGuildMaster ? State::Master : State::Member); }

void UIGuildInfo::ShowKnownGuild(State state) {
  Sheet->setActive(OwnGuild() != nullptr);
  NotFetched->setActive(false);
  UpdateGuildAndMemberInfo();
  // Fills the rows a second time, because the call above still gave them the old state_.
  SetState(state);
}

void UIGuildInfo::SetState(State state) {
  state_ = state;
  // At most one of these flags is true. The sort button is for both views of the master, and the
  // star, donation and quest controls disappear only while managing.
  const bool leads = state == State::Master, manages = state == State::MasterManage, belongs = state == State::Member;
  ButtonMemberGuildQuit->setActive(belongs);
  ButtonMasterSortMember->setActive(!belongs);
  for (const auto& control : {ButtonMasterAcceptMember, ButtonMasterGuildManage}) control->setActive(leads);
  for (const auto& control : {GuildStarObject, ButtonAllDonation, ButtonAllQuest}) control->setActive(!manages);
  for (const auto& control :
       {ButtonMasterGuildDisperse, ButtonMasterGuildManageComplete, ButtonMasterGuildNoticeChange,
        GuildExplanationObject, ButtonMasterGuildExplanationChange, ButtonMasterGuildMasterEntrust})
    control->setActive(manages);
  if (!manages) ButtonMasterGuildStarUsageDetail->setActive(leads);
  ShowMembers();
}

void UIGuildInfo::UpdateGuildAndMemberInfo() {
  if (!OwnGuild()) return;
  ShowGuild();
  // Sort before the rows are filled, because ShowMembers takes the members in the order the guild
  // state holds them. Init then scrolls to the start, which ShowMembers by itself doesn't do.
  Guilds().SortMyGuildMemberInfo(order_);
  InfiniteScrollMemberList->Init();
  ShowMembers();
}

void UIGuildInfo::ShowGuild() {
  const GuildInfoPtr guild = OwnGuild();
  if (!guild) return;
  ShowGuildMark(*GuildMarkImage, guild->GetLevel());
  ShowPlayerText(*GuildNameText, guild->GetName());
  GuildLevelText->setText(formatText("Lv.{0}", guild->GetLevel()));
  GuildMemberCountText->setText(formatText(TextOf("GUILD_OWN_MEMBERS"), guild->GetMemberCount(), MaxMembersOf(*guild)));
  ShowNumber(*RankText, guild->GetRank());
  ShowPlayerText(*GuildNoticeText, guild->GetNotice());
  ShowPlayerText(*GuildExplanationText, guild->GetExplanation());
  ShowProgress(*guild);
}

void UIGuildInfo::ShowProgress(const GuildInfo& guild) {
  const auto rules = GuildRows().GetGuildLevel(guild.GetLevel());
  const std::uint64_t neededExp = rules ? rules->GetLevelUpExp() : 0, maxStars = rules ? rules->GetGuildStarMax() : 0;
  const bool isReady = Actions::HasGuildExpForLevelUp();
  // Rounds down, so 450 of 1200 gives 37%. A level that needs no experience, or has no row, counts
  // as 100%, which also avoids dividing by 0.
  const std::uint64_t percent = neededExp == 0 ? 100 : guild.GetGuildExp() * 100 / neededExp;
  GuildExpGaugeImage->setFillAmount(LevelProgressOf(guild));
  GuildExpNumText->setText(isReady ? TextOf("GUILD_CAN_LEVEL_UP") : formatText("{0}%", percent));
  ButtonMasterGuildLevelUp->setInteractable(Actions::CanLevelUpGuild());

  GuildStarNumText->setText(formatText("{0:N0} / {1:N0}", guild.GetGuildStar(), maxStars));
  GuildStarGaugeImage->setFillAmount(
      maxStars == 0 ? 0 : static_cast<float>(guild.GetGuildStar()) / static_cast<float>(maxStars));
}

void UIGuildInfo::ShowMembers() {
  if (!OwnGuild()) return;
  MemberSortingOrderText->setText(order_ == MemberSortingOrder::ContributionPoint ? TextOf("GUILD_BY_CONTRIBUTION")
                                                                                  : TextOf("GUILD_BY_DONATION"));
  ShowRows<UIGuildInfoGuildMemberElement>(*InfiniteScrollMemberList, Guilds().GetMyGuildMemberInfos(), Scroll::Stay,
                                          [this](auto& row, const auto& member) {
                                            // The callback holds its own pointer to the member,
                                            // because the reference may end when the list gets new
                                            // items.
                                            row.Init(*member, {this, [this, member] { PromptToBanish(member); }});
                                            row.SetState(state_);
                                          });
}

void UIGuildInfo::OnClickMasterSortMember() {
  order_ = order_ == MemberSortingOrder::ContributionPoint ? MemberSortingOrder::ContributionGold
                                                           : MemberSortingOrder::ContributionPoint;
  UpdateGuildAndMemberInfo();
}

void UIGuildInfo::OnClickMemberGuildQuit() {
  if (Actions::IsGuildAtWar()) return OpenPopup<UIGuildCommonPopup>().Init(TextOf("GUILD_NO_LEAVING_AT_WAR"));
  OpenPopup<UIGuildCommonPopup>().Init({this, &UIGuildInfo::RequestLeaveGuild}, TextOf("GUILD_LEAVE_QUESTION"), true);
}

void UIGuildInfo::RequestLeaveGuild() {
  const GuildInfoPtr guild = OwnGuild();
  if (!guild) return;
  // Holds the guild, because OwnGuild gives null once the player has left and the message needs
  // the name. The menu restarts when the message is confirmed, also by the back key, since there
  // is no cancel button.
  const auto tell = [this, guild] {
    OpenPopup<UIGuildCommonPopup>().Init({this, [this] { RestartGuildMenu(); }}, guild->GetName(), TextOf("GUILD_LEFT"),
                                         false);
  };
  // If the server refuses, fetch the guild again, because the player may have become its master, who can't leave.
  OnSuccess(Actions::LeaveGuild(), tell, {this, &UIGuildInfo::RequestGuildInfo});
}

void UIGuildInfo::OnClickAllDonation() {
  constexpr std::int64_t MinGoldHeld = 1000;
  if (Self().Gold() < MinGoldHeld) return Shortages::Instance().ShowNotEnoughCurrencyMessage(Currency::Gold);
  const auto donate = [this](std::int32_t gold) {
    const auto tellLimit = [this, gold] {
      OpenPopup<UIGuildCommonPopup>().Init(TextOf(gold > 0 ? "GUILD_TOO_MANY_STARS" : "GUILD_STARS_FULL"));
    };
    // Checked at confirming rather than at opening, because the verdict depends on the chosen
    // amount.
    const Verdict verdict = Actions::CanDonate(gold);
    if (verdict.Why == Verdict::Reason::AtLimit) return tellLimit();
    if (Shortages::Instance().Tell(verdict)) return;
    // Other members may have donated in the meantime.
    const Reply<> reply = Actions::Donate(gold);
    OnSuccess(reply, [this] { ShowGuild(); }, {this, &UIGuildInfo::RequestGuildInfo});
    // A second handler on the same reply, because onRefused isn't told why the server refused.
    reply.then(*this, [this, tellLimit](const Outcome<>& outcome) {
      if (outcome.Is(NetworkResultCode::MAX_REACHED) && IsShown()) tellLimit();
    });
  };
  OpenPopup<UIGuildDonationPopup>().Init({this, donate});
}

void UIGuildInfo::OnClickAllQuest() {
  object().getInParents<UIGuild>()->ShowGuildQuestPopup({this, &UIGuildInfo::RequestGuildInfo});
}

void UIGuildInfo::OnClickMasterAcceptMember() {
  OpenPopup<UIGuildMasterAcceptMemberPopup>().Init({this, &UIGuildInfo::RequestGuildInfo});
}

void UIGuildInfo::OnClickMasterGuildNoticeChange() {
  OpenPopup<UIGuildMasterChangeGuildNoticePopup>().Init({this, &UIGuildInfo::ShowGuild});
}

void UIGuildInfo::OnClickMasterGuildExplanationChange() {
  OpenPopup<UIGuildMasterChangeGuildExplanationPopup>().Init({this, &UIGuildInfo::ShowGuild});
}

void UIGuildInfo::OnClickMasterGuildMasterEntrust() {
  // The fetch matters if the player hands over the guild, because ShowFetchedGuild then picks the
  // view of a plain member.
  OpenPopup<UIGuildMasterEntrustSelectMemberPopup>().Init({this, &UIGuildInfo::RequestGuildInfo});
}

void UIGuildInfo::OnClickMasterGuildLevelUp() {
  if (Shortages::Instance().Tell(Actions::CanLevelUpGuild())) return;
  OpenPopup<UIGuildMasterGuildLevelUpCheckPopup>().Init({this, &UIGuildInfo::RequestLevelUpGuild},
                                                        OwnGuild()->GetLevel());
}

void UIGuildInfo::RequestLevelUpGuild() {
  // Checked again, because the verdict may have changed while the popup was open.
  if (Shortages::Instance().Tell(Actions::CanLevelUpGuild())) return;
  // Read now, because by the time the reply arrives the guild may already have its new level.
  const std::uint32_t before = OwnGuild()->GetLevel();
  OnSuccess(Actions::LevelUpGuild(), [this, before] {
    UpdateGuildAndMemberInfo();
    // The guild keeps the experience that the previous level didn't need.
    OnSuccess(Actions::FetchOwnGuild(), [this] { ShowGuild(); });
    OpenPopup<UIGuildMasterGuildLevelUpResultPopup>().Init(before);
  });
}

void UIGuildInfo::PromptToBanish(GuildState::GuildMemberInfoPtr member) {
  if (Actions::IsGuildAtWar()) return OpenPopup<UIGuildCommonPopup>().Init(TextOf("GUILD_NO_BANISHING_AT_WAR"));
  OpenPopup<UIGuildMasterBanishMemberCheckPopup>().Init({this, [this, member] { RequestExpelGuildMember(*member); }},
                                                        *member);
}

void UIGuildInfo::RequestExpelGuildMember(const GuildMemberInfo& member) {
  // Copies the name, because the member may be gone from the guild state when the reply arrives.
  const auto tell = [this, name = member.GetName()] {
    ShowGuild();
    ShowMembers();
    OpenPopup<UIGuildCommonPopup>().Init(name, TextOf("GUILD_BANISHED"));
  };
  OnSuccess(Actions::ExpelGuildMember(member.GetId()), tell, {this, &UIGuildInfo::RequestGuildInfo});
}

void UIGuildInfo::OnClickMasterGuildDisperse() {
  OpenPopup<UIGuildMasterDisperseGuildCheckPopup>().Init({this, &UIGuildInfo::RequestDismissGuild});
}

void UIGuildInfo::RequestDismissGuild() {
  // Restarting clears the page, so that the tabs are chosen again for a player without a guild. On
  // a refusal the page stays, unless the player is no longer a member.
  OnSuccess(Actions::DismissGuild(), [this] { RestartGuildMenu(); });
}

}  // namespace talvora
