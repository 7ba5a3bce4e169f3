/*
 * Shows the star bottle's level, and its stars against the price of the next upgrade.
 */
#include "client/ui/home/overlays/UIStarBottleBar.hpp"

#include <algorithm>

#include "client/masterdata/tables/BuildingTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/ui/home/Gauges.hpp"
#include "engine/base/Format.hpp"

namespace talvora {

void UIStarBottleBar::Init(const BuildingState::Building& bottle) {
  TextLevel->setText(std::to_string(bottle.Level));
  const auto& upgrade = bottle.MasterDataBuildingUpgrade();
  // Without an upgrade, only the level is set.
  if (!upgrade) return;
  const std::int64_t price = upgrade->UpgradePrice;
  // Caps the display at the price: 120 stars for a price of 100 show as 100/100.
  const std::int64_t stars = std::min(Self().BottleExp(), price);
  TextCount->setText(formatText("{0}/{1}", stars, price));
  ImageBar->setFillAmount(ShareOf(stars, price));
}

}  // namespace talvora
