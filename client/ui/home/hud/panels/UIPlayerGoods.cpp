/*
 * Writes the player's gold, gems and friend points into the counters that the template has, and
 * finds the icon to which a flying gain goes. All three change events lead to the same Refresh.
 */
#include "client/ui/home/hud/panels/UIPlayerGoods.hpp"

#include "client/state/player/PlayerState.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/base/Format.hpp"
#include "engine/scene/World.hpp"

namespace talvora {

Object* UIPlayerGoods::FindVisibleIcon(Currency currency) {
  // Friend points can have a counter here, but they aren't a target for flights.
  if (currency != Currency::Gold && currency != Currency::Gem) return nullptr;
  Object* front = nullptr;
  for (const UIPlayerGoods* bar : World::current().findAll<UIPlayerGoods>()) {
    const Ref<Text>& counter = currency == Currency::Gold ? bar->TextGold : bar->TextGem;
    // The icon has to be a sibling of the counter's text. If several bars are active, the last one
    // that findAll returns wins.
    if (counter && counter->isActiveAndEnabled()) front = counter->object().parent()->child("Icon");
  }
  return front;
}

void UIPlayerGoods::OnShown() {
  PlayerState::Player& player = Self();
  for (auto* changed : {&player.OnChangeGold, &player.OnChangeGem, &player.OnChangeFriendPoint})
    Listen(*changed, &UIPlayerGoods::Refresh);
  Refresh();
}

void UIPlayerGoods::Refresh() {
  const PlayerState::Player& player = Self();
  if (TextGold) TextGold->setText(formatText("{0:N0}", player.Gold()));
  if (TextGem) TextGem->setText(formatText("{0:N0}", player.Gem()));
  if (TextFriendPoint) {
    TextFriendPoint->setText(
        formatText("{0:N0}/{1:N0}", player.FriendPoint(), player.GetGoodsMax(Currency::FriendPoint)));
  }
}

void UIPlayerGoods::OnClickShop() {
  if (IsMoveShop) Destinations::OpenGemShop();
}

}  // namespace talvora
