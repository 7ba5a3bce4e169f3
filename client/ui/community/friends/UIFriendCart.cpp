#include "client/ui/community/friends/UIFriendCart.hpp"

#include "client/actions/social/Friends.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/state/social/FriendState.hpp"
#include "client/ui/community/people/UIButtonGetFriendPoint.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "engine/visual/Camera.hpp"

namespace talvora {
namespace {

FriendState::FriendCart& VisitingCart() { return Friends().GetFriendCart(); }

// Null if the cart's owner isn't a friend. Also checks the friend list, because the cart's record may be outdated.
FriendState::FriendPtr VisitingFriend() {
  return VisitingCart().IsFriend ? Friends().GetFriend(VisitingCart().UserId) : nullptr;
}

}  // namespace

// Places the card above the cart. Near the top of the screen, places it below the cart, or the main display would cover
// it.
void UIFriendCart::onLateUpdate() {
  constexpr float OverCart = -66, UnderWheels = 36, TopBar = 100;
  const Rect layer = UIManager::Instance().LayerRect(Layer::World).rect();
  const float panel = object().localPosition().y, height = Card->size().y;
  float offset = OverCart;
  const Camera* camera = Camera::main(world());
  if (camera && panel + OverCart + height > layer.max().y - TopBar) {
    const float cart = layer.min.y + camera->toViewport(VisitingCart().Position).y * layer.size.y;
    offset = cart - UnderWheels - height - panel;
  }
  Card->setAnchoredPosition({0, offset});
}

void UIFriendCart::OnShown() { Listen(Friends().OnChangeFriends, &UIFriendCart::OnChangeFriends); }

void UIFriendCart::Init() {
  const FriendState::FriendCart& visitor = VisitingCart();
  LevelNumText->setText(std::to_string(std::int32_t{visitor.UserLevel}));
  NameText->setText(UIExtension::EscapeTags(visitor.UserName));
  GuildNameText->setText(UIExtension::EscapeTags(visitor.UserGuildName));
  ProfileImage->SetUserId(visitor.UserId);
  ButtonHome->SetUserId(visitor.UserId);
  ButtonAddFriend->SetUserId(visitor.UserId);
  ButtonAddFriend->FriendName = visitor.UserName;
  ButtonAddFriend->OnComplete = {this, [this] {
                                   SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
                                   OnChangeFriends();
                                 }};
  // The owner may have become a friend while the panel was hidden.
  if (!visitor.IsFriend) return OnChangeFriends();
  UpdateButton();
}

void UIFriendCart::UpdateButton() {
  const bool isFriend = VisitingFriend() != nullptr;
  AddFriendObject->setActive(!isFriend);
  GetFriendPointObject->setActive(isFriend);
  GetFriendPointDimObject->setActive(VisitingCart().IsFriendPointReceived || Friends().TodayFPCount == 0);
}

void UIFriendCart::OnChangeFriends() {
  const auto owner = Friends().GetFriend(VisitingCart().UserId);
  VisitingCart().IsFriend = owner != nullptr;
  if (owner) VisitingCart().IsFriendPointReceived = !owner->IsCanReceive();
  UpdateButton();
}

// Sends the request even if no points seem to be left for today, because only the server knows for certain.
void UIFriendCart::OnClickGetFriendPoint() {
  const auto owner = VisitingFriend();
  if (!owner) return;
  const auto tell = [this, name = VisitingCart().UserName](const Outcome<std::int32_t>& points) {
    UpdateButton();
    if (points) SoundManager::Instance().PlayOnce(SoundClip::EffectUiLevelUp);
    UIButtonGetFriendPoint::ShowExchangeResult(points, name);
  };
  if (VisitingCart().IsFriendPointReceived || !owner->IsCanReceive()) {
    VisitingCart().IsFriendPointReceived = true;
    owner->OnReceiveFriendPoint();
    return tell({static_cast<std::int32_t>(NetworkResultCode::METHOD_NOT_ALLOWED)});
  }
  SoundManager::Instance().PlayOnce(SoundClip::EffectUiButtonReaction);
  Actions::ExchangeFriendPointAtCart().then(*this, tell);
}

}  // namespace talvora
