// For the sources of the market's screens.
#pragma once

#include "client/actions/Shorthands.hpp"
#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/foundation/sound/SoundManager.hpp"
#include "client/foundation/text/TextManager.hpp"
#include "client/state/trade/MarketManager.hpp"
#include "client/ui/scenes/IVillage.hpp"
#include "engine/base/Format.hpp"

namespace talvora {
inline namespace Marketplace {

using Actions::Data;
using Actions::Self;
using Actions::Tables;
using Good = MarketState::MarketItem;

inline MarketManager& Markets() { return MarketManager::Instance(); }
// Null unless the market is open and trades in it. Never keep it: each fetch of the market makes the goods anew.
inline const Good* GoodWith(std::int32_t id) {
  return Markets().IsClosed() ? nullptr : Markets().Get()->GetMarketItem(id);
}
// Of one piece, in the open market.
inline std::int64_t TaxOn(std::uint32_t price) {
  return static_cast<std::int64_t>(Markets().Get()->GetDefaultTax() * static_cast<float>(price));
}
inline float TaxPercent() { return Markets().Get()->GetDefaultTax() * 100; }
inline std::string RateText(const Good& good) { return formatText("{0:F1}%", good.GetCurrentPriceChangeRate() * 100); }

inline void ShowPicture(Image& image, const Good& good) {
  if (const auto& row = good.GetMarketItemData()) ImageExtension::ChangeSprite(image, row->GetResourceName(), false);
}
inline void PlaySound(SoundClip clip) { SoundManager::Instance().PlayOnce(clip); }
inline void ReturnCamera() {
  if (IVillage* village = IVillage::Current()) village->ReturnFocus({});
}

}  // namespace Marketplace
}  // namespace talvora
