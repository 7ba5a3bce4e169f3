#include "client/ui/community/ranking/UIRankingItemElement.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/Shorthands.hpp"
#include "client/ui/community/ranking/Ranks.hpp"
#include "client/ui/community/ranking/UIRankingRewardList.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"

namespace talvora {

void UIRankingItemElement::Init(const UIRanking::RankingUserInfo& userInfo) {
  Profile->SetUserId(userInfo.UserId);
  ButtonHome->SetUserId(userInfo.UserId);
  ButtonAdd->SetUserId(userInfo.UserId);
  ButtonAdd->FriendName = userInfo.GetName();
  ButtonAdd->OnComplete = {this, &UIRankingItemElement::UpdateButtons};
  UpdateButtons();
  UpdateUi(userInfo);
}

void UIRankingItemElement::UpdateButtons() {
  const std::int64_t userId = Profile->UserId();
  const bool isOther = userId != Self().MemberId;
  ButtonHome->object().setActive(isOther);
  ButtonAdd->object().setActive(isOther && !Friends().IsFriend(userId) &&
                                Ranking().FilterType() != UIRanking::Filter::Friend);
}

void UIRankingItemElement::UpdateUi(const UIRanking::RankingUserInfo& entry) {
  const bool hasMedal = entry.Rank >= 1 && entry.Rank <= LastRankWithMedal;
  ImageMedal->object().setActive(hasMedal);
  RankGroup->setActive(!hasMedal);
  if (hasMedal) SetSprite(*ImageMedal, MedalSpriteOf(entry.Rank));
  const bool hasRank = entry.Rank > 0;  // 0 for players without a score
  TextRank->setText(hasRank ? std::to_string(entry.Rank) : "-");
  TextPer->object().setActive(hasRank && entry.RankTotalCount > 0);
  TextPer->setText(formatText("({0:F1}%)", TopPercent(entry.Rank, entry.RankTotalCount)));

  TextLevel->setText(std::to_string(entry.Level));
  ShowPlayerIcon(*ImageIcon, entry.PlayerIcon);
  TextName->setText(EscapeTags(entry.GetName()));
  constexpr double HighestScore = 1e18;
  const double score = entry.Score(Ranking().CurrentTab());
  TextScore->setText(ToMoneyString(static_cast<std::int64_t>(score > 0 ? std::min(score, HighestScore) : 0)));
}

void UIRankingItemElement::OnClickReward() {
  UIRankingRewardList::Open(Destinations::SlideInFromAbove()).ShowRewardsOf(Ranking().CurrentTab());
}

}  // namespace talvora
