/*
 * Declares the guild search page, the row for one guild in its lists, and the popup shown after a
 * join request. A row hands its guid to the callback it was given, so it needs to know nothing
 * about the page. Both order buttons go through FetchAndShowList() and differ only in the sort,
 * while the search field just stores its text for later use. The list on show is kept apart from
 * the list wanted, because the wanted one may still have to be fetched.
 */
#pragma once

#include "client/ui/community/guild/common/GuildPart.hpp"
#include "engine/ui/widgets/InputField.hpp"

namespace talvora {

class UIGuildSearchGuildElement : public GuildPart {
 public:
  void Init(const GuildInfo& guild, bool isSelected, Action<std::string> callbackClick);

 private:
  // Calls a copy, because the callback can lead to another Init() on this row, which would replace
  // callbackClick_ while it runs.
  void OnClick() { Action<std::string>{callbackClick_}(guid_); }

  std::string guid_;
  Action<std::string> callbackClick_;

  Ref<Image> GuildMark;
  Ref<Text> LevelNumText, NameText, MemberCountNumText;
  Ref<Object> FreeJoinText;

  DESCRIBE(FIELDS(GuildMark, LevelNumText, NameText, MemberCountNumText, FreeJoinText), OPERATIONS(OnClick))
};

// Tells the player that they have joined a guild, or applied to it.
class UIGuildMemberRequestJoinCheckPopup : public GuildPopup {
 public:
  void Init(const GuildInfo& guild, bool joined);

 private:
  Ref<Image> GuildMark;
  Ref<Text> GuildName, GuildMasterName, GuildNameInMessage, Message;

  DESCRIBE(INHERITS(GuildPopup), FIELDS(GuildMark, GuildName, GuildMasterName, GuildNameInMessage, Message))
};

// The page with three lists of guilds, and the details of the selected guild.
class UIGuildSearch : public GuildPart {
 private:
  void OnShown() override;
  void FetchAndShowList(GuildInfoSort list);
  void ShowListWhenFetched(const Reply<>& reply);
  void ShowList();
  void Select(std::string guid);
  void ShowDetails();
  GuildInfoPtr SelectedGuild() const;

  // Only remembers the text. Nothing is fetched or redrawn here.
  void OnSearchInputFieldEndEdit(std::string searchName) { searchName_ = std::move(searchName); }
  void OnClickSearch();
  void OnClickRecommendOrder() { FetchAndShowList(GuildInfoSort::Recommended); }
  void OnClickRankingOrder() { FetchAndShowList(GuildInfoSort::RankingOrder); }
  void OnClickRequestJoin();

  GuildInfoSort list_ = GuildInfoSort::RankingOrder;  // the list currently shown
  // Must stay declared after list_, because members are initialised in order of declaration.
  GuildInfoSort wantedList_ = list_;                  // the player's latest choice; shown when it is fetched
  std::string selectedGuid_, searchName_;

  Ref<InfiniteScroll> InfiniteScrollGuildList;
  Ref<InputField> InputKeyword;
  Ref<Object> TabRanking, TabRecommended, NothingFound, Details, RequestJoinButton;
  Ref<Image> GuildMarkImage;
  Ref<Text> GuildNameText, GuildMemberCountText, RankText, ExplanationContentsText;

  DESCRIBE(FIELDS(InfiniteScrollGuildList, InputKeyword, TabRanking, TabRecommended, NothingFound, Details,
                  RequestJoinButton, GuildMarkImage, GuildNameText, GuildMemberCountText, RankText,
                  ExplanationContentsText),
           OPERATIONS(OnSearchInputFieldEndEdit, OnClickSearch, OnClickRecommendOrder, OnClickRankingOrder,
                      OnClickRequestJoin))
};

}  // namespace talvora
