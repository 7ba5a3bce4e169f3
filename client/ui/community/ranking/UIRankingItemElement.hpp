#pragma once

#include "client/ui/community/people/UIButtonAddFriend.hpp"
#include "client/ui/community/people/UIButtonHome.hpp"
#include "client/ui/community/people/UIProfileImage.hpp"
#include "client/ui/community/ranking/UIRanking.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// An entry of a ranking, or the player's own entry above the list.
class UIRankingItemElement : public ScreenPart {
 public:
  void Init(const UIRanking::RankingUserInfo& userInfo);

 private:
  const UIRanking& Ranking() const { return *object().getInParents<UIRanking>(); }
  void UpdateUi(const UIRanking::RankingUserInfo& entry);
  void UpdateButtons();
  void OnClickReward();

  Ref<UIProfileImage> Profile;
  Ref<Image> ImageMedal, ImageIcon;
  Ref<Object> RankGroup;
  Ref<Text> TextRank, TextPer, TextLevel, TextName, TextScore;
  Ref<UIButtonAddFriend> ButtonAdd;
  Ref<UIButtonHome> ButtonHome;

  DESCRIBE(FIELDS(Profile, ImageMedal, ImageIcon, RankGroup, TextRank, TextPer, TextLevel, TextName, TextScore,
                  ButtonAdd, ButtonHome),
           OPERATIONS(OnClickReward))
};

}  // namespace talvora
