/*
 * Shows either the player or the owner of a visited village, as chosen by ShowPlayer and
 * ShowFriend. The player's events lead to Refresh in both cases, but it leaves a friend's data
 * untouched.
 */
#include "client/ui/home/hud/panels/UIMainProfile.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/home/Gauges.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIMainProfile::OnShown() {
  PlayerState::Player& player = Self();
  Listen(player.OnChangeLevel, &UIMainProfile::Refresh);
  Listen(player.OnChangeIconId, &UIMainProfile::Refresh);
  Listen(player.OnChangeExp, &UIMainProfile::Refresh);
  Refresh();
}

void UIMainProfile::Hide() { Slide->Hide(IsGainPending(Currency::Exp)); }

void UIMainProfile::ShowPlayer() {
  isFriend_ = false;
  ProfileImage->SetUserId(Self().MemberId);
  Refresh();
}

void UIMainProfile::ShowFriend() {
  const FriendState::FriendTownDeco& owner = Friends().FriendTownDecoData();
  // ShowPerson reads this flag for the layout, so it has to be set first.
  isFriend_ = true;
  ProfileImage->SetUserId(owner.UserId);
  ShowPerson(owner.GetName(), owner.Level, owner.PlayerIcon);
}

void UIMainProfile::Refresh() {
  // Comes before the check for a friend, so a gain of experience can bring the panel back during a
  // visit too.
  Slide->ShowDuringGain(IsGainPending(Currency::Exp));
  if (isFriend_) return;
  const PlayerState::Player& player = Self();
  ShowPerson(player.Nickname, player.Level(), player.IconId());
  const float share = ShareOf(player.Exp(), player.GetExpCapacity(player.Level()));
  ImageFillExp->setFillAmount(share);
  // A share of 0.256 is written as 25.60%.
  TextExp->setText(formatText("{0:F2}%", share * 100));
}

void UIMainProfile::ShowPerson(std::string_view name, std::int32_t level, std::int32_t iconId) {
  Experience->setActive(!isFriend_);
  NameRow->setAlign({0, isFriend_ ? 0.5f : 0});
  TextNickName->setText(name);
  TextLevel->setText(std::to_string(level));
  ShowPlayerIcon(*ImagePlayerIcon, iconId);
}

}  // namespace talvora
