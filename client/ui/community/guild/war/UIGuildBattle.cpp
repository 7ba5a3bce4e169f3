/*
 * Fills the guild war page with the ranking and the player's own guild, and opens the popups that
 * start from it. Replies aren't drawn directly: once a fetch succeeds, an Update method reads the
 * guild state again. A click on a guild may need one more fetch before its popup can open.
 */
#include "client/ui/community/guild/war/UIGuildBattle.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/social/GuildState.hpp"
#include "client/ui/community/guild/common/GuildViews.hpp"
#include "client/ui/community/guild/war/GuildBattlePopups.hpp"
#include "client/ui/community/guild/war/UIGuildBattleAreaMapPopup.hpp"

namespace talvora {

void UIGuildBattleGuildElement::Init(const GuildInfo& guild, Action<std::string> callbackClick) {
  guid_ = guild.GetGUID();
  callbackClick_ = std::move(callbackClick);
  ShowGuildMark(*ImageGuildMark, guild.GetLevel());
  TextGuildLevel->setText(formatText("LV{0}", guild.GetLevel()));
  ShowPlayerText(*TextGuildName, guild.GetName());
  TextBattlePoint->setText(TextOf("GUILD_WAR_OWN_POINTS"));
}

void UIGuildBattle::OnShown() {
  // Stale data is fetched first and drawn on success. Fresh data is drawn at once.
  Guilds().IsGuildInfoStale(GuildInfoSort::RankingOrder) ? RequestGuildsInRankingRange(false) : UpdateGuildList();
  Guilds().IsMyGuildInfoStale() ? RequestMyGuildInfo(nullptr) : UpdateMyGuildInfo();
}

void UIGuildBattle::RequestGuildsInRankingRange(bool useMyRank) {
  constexpr std::int32_t Around = 50;
  const std::int32_t rank = useMyRank && OwnGuild() ? static_cast<std::int32_t>(OwnGuild()->GetRank()) : 0;
  // Rank 120 asks for ranks 70 to 170, and rank 51 for 1 to 101. Up to rank 50 the lower end would
  // fall below 1, so the call without a range is used, as it is for rank 0, which stands for no
  // known rank.
  OnSuccess(rank > Around ? Actions::FetchRankedGuilds(rank - Around, rank + Around) : Actions::FetchRankedGuilds(),
            [this] { UpdateGuildList(); });
}

void UIGuildBattle::UpdateGuildList() {
  // The reply can arrive after the player has left the page.
  if (!IsShown()) return;
  ShowRows<UIGuildBattleGuildElement>(
      *InfiniteScrollGuildList, Guilds().GetGuildInfos(GuildInfoSort::RankingOrder), Scroll::ToStart,
      [this](auto& row, const GuildInfoPtr& guild) { row.Init(*guild, {this, &UIGuildBattle::OnClickGuildInfo}); });
}

void UIGuildBattle::RequestMyGuildInfo(Action<> then) {
  // Captures a copy of then, because the reply comes after this method has returned. The page is
  // updated before then runs.
  OnSuccess(Actions::FetchOwnGuild(), [this, then] {
    UpdateMyGuildInfo();
    then();
  });
}

void UIGuildBattle::UpdateMyGuildInfo() {
  const GuildInfoPtr guild = OwnGuild();
  if (!guild) return;
  ShowGuildMark(*GuildMarkImage, guild->GetLevel());
  ShowPlayerText(*GuildNameText, guild->GetName());
  GuildLevelText->setText(formatText("Lv.{0}", guild->GetLevel()));
  GuildExpGaugeImage->setFillAmount(LevelProgressOf(*guild));
  GuildRankingNumText->setText(formatText(TextOf("GUILD_PLACE"), guild->GetRank()));
}

// The player's own guild is always fetched again. Another guild is shown at once if its details
// are already stored, and otherwise after they are fetched.
void UIGuildBattle::OnClickGuildInfo(std::string guid) {
  const Action<> show{this, [this, guid] { ShowGuildInfoPopup(guid); }};
  const GuildInfoPtr listed = Guilds().GetGuildInfo(GuildInfoSort::RankingOrder, guid);
  if (guid == Self().GuildGUID)
    RequestMyGuildInfo(show);
  else if (listed && listed->HasDetailInfo())
    show();
  else
    OnSuccess(Actions::FetchListedGuild(GuildInfoSort::RankingOrder, guid), show);
}

void UIGuildBattle::ShowGuildInfoPopup(const std::string& guid) {
  // Looked up only now, so that the popup gets what the fetch has just stored. If the guild isn't
  // found, no popup opens.
  const GuildInfoPtr guild =
      guid == Self().GuildGUID ? OwnGuild() : Guilds().GetGuildInfo(GuildInfoSort::RankingOrder, guid);
  if (guild) OpenPopup<UIGuildBattleGuildInfoPopup>().Init(*guild);
}

void UIGuildBattle::OpenMap(UIGuild::BattleMode mode) { OpenPopup<UIGuildBattleAreaMapPopup>().SetMode(mode); }
void UIGuildBattle::OnClickRewardDetail() { OpenPopup<UIGuildBattleRewardDetailPopup>(); }

}  // namespace talvora
