/*
 * Lists ranked, recommended or searched guilds and lets the player join one or apply to it.
 * wantedList_ is the list last asked for, and list_ the one on the screen; they differ while a
 * request is under way. FetchAndShowList and OnClickSearch set the first, and ShowList copies it
 * to the second once the guilds are there. Select then fills the rows and the details from list_.
 */
#include "client/ui/community/guild/search/UIGuildSearch.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "engine/ui/Refusal.hpp"

namespace talvora {

void UIGuildSearchGuildElement::Init(const GuildInfo& guild, bool isSelected, Action<std::string> callbackClick) {
  guid_ = guild.GetGUID();
  callbackClick_ = std::move(callbackClick);
  ShowGuildMark(*GuildMark, guild.GetLevel());
  LevelNumText->setText(formatText("LV{0}", guild.GetLevel()));
  ShowPlayerText(*NameText, guild.GetName());
  MemberCountNumText->setText(formatText("{0}/{1}", guild.GetMemberCount(), MaxMembersOf(guild)));
  FreeJoinText->setActive(guild.IsFreeJoin());
  Highlight(object(), isSelected);
}

void UIGuildMemberRequestJoinCheckPopup::Init(const GuildInfo& guild, bool joined) {
  ShowGuildMark(*GuildMark, guild.GetLevel());
  ShowPlayerText(*GuildName, guild.GetName());
  ShowPlayerText(*GuildNameInMessage, guild.GetName());
  ShowPlayerText(*GuildMasterName, guild.GetGuildMasterName());
  // When joined is false, the player has only applied and still waits for an answer.
  Message->setText(joined ? TextOf("GUILD_JOINED") : TextOf("GUILD_APPLIED"));
}

void UIGuildSearch::OnShown() {
  Listen(InputKeyword->submitted, &UIGuildSearch::OnClickSearch);
  InputKeyword->setText("");
  searchName_.clear();
  FetchAndShowList(GuildInfoSort::RankingOrder);
}

void UIGuildSearch::FetchAndShowList(GuildInfoSort list) {
  // Set before the request, because ShowListWhenFetched notes it to recognize a late reply.
  wantedList_ = list;
  if (!Guilds().IsGuildInfoStale(list)) return ShowList();
  ShowListWhenFetched(list == GuildInfoSort::Recommended ? Actions::FetchRecommendedGuilds()
                                                         : Actions::FetchRankedGuilds());
}

void UIGuildSearch::OnClickSearch() {
  if (searchName_.empty()) return Refusal::log(object(), "no name was entered");
  wantedList_ = GuildInfoSort::Searched;
  ShowListWhenFetched(Actions::SearchGuilds(searchName_));
}

void UIGuildSearch::ShowListWhenFetched(const Reply<>& reply) {
  OnSuccess(reply, [this, asked = wantedList_] {
    // If the player asks for the recommended guilds and then for the ranking, a late reply to the
    // first request finds that wantedList_ has changed and shows nothing. Its guilds don't replace
    // the list the player wants.
    if (IsShown() && asked == wantedList_) ShowList();
  });
}

void UIGuildSearch::ShowList() {
  // Changes only here, so until a reply comes, Select and SelectedGuild go on working with the
  // guilds that are on the screen.
  list_ = wantedList_;
  // Neither tab is highlighted for search results.
  Highlight(*TabRanking, list_ == GuildInfoSort::RankingOrder);
  Highlight(*TabRecommended, list_ == GuildInfoSort::Recommended);
  const auto& guilds = Guilds().GetGuildInfos(list_);
  NothingFound->setActive(guilds.empty());
  InfiniteScrollGuildList->Init();
  Select(guilds.empty() ? "" : guilds.front()->GetGUID());
}

// Takes the GUID by value, because a caller may pass selectedGuid_ itself, as the refetch after a
// refused join does. The rows are all filled again to move the highlight, and the scroll position
// stays.
void UIGuildSearch::Select(std::string guid) {
  selectedGuid_ = std::move(guid);
  ShowRows<UIGuildSearchGuildElement>(*InfiniteScrollGuildList, Guilds().GetGuildInfos(list_), Scroll::Stay,
                                      [this](auto& row, const GuildInfoPtr& guild) {
                                        row.Init(*guild, guild->GetGUID() == selectedGuid_,
                                                 {this, &UIGuildSearch::Select});
                                      });
  ShowDetails();
  // What is known is shown at once, and the rest follows when it has been fetched. ShowDetails
  // looks up the selection anew, so a late reply doesn't bring back a guild the player has left.
  if (const GuildInfoPtr guild = SelectedGuild(); guild && !guild->HasDetailInfo())
    OnSuccess(Actions::FetchListedGuild(list_, selectedGuid_), [this] { ShowDetails(); });
}

GuildPart::GuildInfoPtr UIGuildSearch::SelectedGuild() const { return Guilds().GetGuildInfo(list_, selectedGuid_); }

void UIGuildSearch::ShowDetails() {
  const GuildInfoPtr guild = SelectedGuild();
  Details->setActive(guild != nullptr);
  if (!guild) return;
  ShowGuildMark(*GuildMarkImage, guild->GetLevel());
  ShowPlayerText(*GuildNameText, guild->GetName());
  GuildMemberCountText->setText(
      formatText(TextOf("GUILD_MEMBER_COUNT"), guild->GetMemberCount(), MaxMembersOf(*guild)));
  RankText->setText(formatText(TextOf("GUILD_PLACE"), guild->GetRank()));
  ShowPlayerText(*ExplanationContentsText, guild->GetExplanation());
  // Being full matters only with free joining. At 30 of 30 members, such a guild hides the button,
  // while one that takes applications still shows it.
  const bool takesNobody = guild->IsFreeJoin() && guild->GetMemberCount() >= MaxMembersOf(*guild);
  RequestJoinButton->setActive(!Self().HasJoinedGuild && !takesNobody);
}

void UIGuildSearch::OnClickRequestJoin() {
  const GuildInfoPtr guild = SelectedGuild();
  if (!guild) return Refusal::log(object(), "no guild is selected");
  // Holds the guild that was asked, so the message names the right one even if the selection has
  // changed since.
  const auto tell = [this, guild](bool joined) {
    // The menu restarts before the message opens, so the message comes on top of the new state.
    if (joined) RestartGuildMenu();
    OpenPopup<UIGuildMemberRequestJoinCheckPopup>().Init(*guild, joined);
  };
  // If the server refuses and the player still has no guild, fetch the guild again, because it may have become full.
  const auto refetch = [this] {
    OnSuccess(Actions::FetchListedGuild(list_, selectedGuid_), [this] { Select(selectedGuid_); });
  };
  // The player may have got a guild in the meantime through an earlier application. The refetch is
  // therefore handed over as a fallback and not run at once.
  const auto onRefused = [this, refetch] { ShowOwnGuildIfAccepted({this, refetch}); };
  OnSuccess(Actions::JoinGuild(guild->GetGUID()), tell, {this, onRefused});
}

}  // namespace talvora
