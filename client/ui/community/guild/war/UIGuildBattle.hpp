/*
 * Declares the guild war page and the row for one guild in its ranking. A clicked row passes its
 * guid up to the page, which finds the guild and fetches its details if needed. Each Request
 * method ends in the matching Update method, which can also be called alone when the stored data
 * is fresh.
 */
#pragma once

#include "client/ui/community/guild/UIGuild.hpp"

namespace talvora {

class UIGuildBattleGuildElement : public GuildPart {
 public:
  // Keeps only the guid, so the guild needn't outlive the call.
  void Init(const GuildInfo& guild, Action<std::string> callbackClick);

 private:
  void OnClickGuildInfo() { callbackClick_(guid_); }

  std::string guid_;
  Action<std::string> callbackClick_;

  Ref<Image> ImageGuildMark;
  Ref<Text> TextGuildLevel, TextGuildName, TextBattlePoint;

  DESCRIBE(FIELDS(ImageGuildMark, TextGuildLevel, TextGuildName, TextBattlePoint), OPERATIONS(OnClickGuildInfo))
};

// The page of the guild war. Shows the ranking of the guilds, and opens the map for attack or defence.
class UIGuildBattle : public GuildPart {
 private:
  void OnShown() override;
  void RequestGuildsInRankingRange(bool useMyRank);
  void UpdateGuildList();
  // Runs then only if the fetch succeeds.
  void RequestMyGuildInfo(Action<> then);
  void UpdateMyGuildInfo();
  void OnClickGuildInfo(std::string guid);
  void ShowGuildInfoPopup(const std::string& guid);
  void OpenMap(UIGuild::BattleMode mode);

  // Attack and defence share one map popup, and only the mode differs.
  void OnClickDefence() { OpenMap(UIGuild::BattleMode::Defence); }
  void OnClickStart() { OpenMap(UIGuild::BattleMode::Attack); }
  void OnClickRewardDetail();
  void OnClickUpperGuild() {}
  void OnClickMyGuild() {}
  void OnClickReceiveReward() {}

  Ref<InfiniteScroll> InfiniteScrollGuildList;
  Ref<Image> GuildMarkImage, GuildExpGaugeImage;
  Ref<Text> GuildNameText, GuildLevelText, GuildRankingNumText;

  DESCRIBE(FIELDS(InfiniteScrollGuildList, GuildMarkImage, GuildExpGaugeImage, GuildNameText, GuildLevelText,
                  GuildRankingNumText),
           OPERATIONS(OnClickDefence, OnClickStart, OnClickRewardDetail, OnClickUpperGuild, OnClickMyGuild,
                      OnClickReceiveReward))
};

}  // namespace talvora
