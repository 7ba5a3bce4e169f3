/*
 * Opens and closes the village market, and swaps the map's music for the market's. OpenMarket goes
 * to OpenMarketResult instead if a reward is waiting; that fetches the result first and then opens
 * the popup.
 */
#include "client/ui/commerce/market/UIMarket.hpp"

#include "client/actions/trade/Market.hpp"
#include "client/foundation/sound/SoundClip.hpp"
#include "client/state/map/MapState.hpp"
#include "client/ui/commerce/market/Shorthands.hpp"
#include "client/ui/commerce/market/UIMarketResultPopup.hpp"
#include "client/ui/framework/core/UIManager.hpp"

namespace talvora {
namespace {

SoundClip MapMusic() { return SoundManager::GetMapThema(Maps().GetCurrentMapId()); }

void CrossFade(SoundClip from, SoundClip to) {
  constexpr float Seconds = 1;
  // The same clip would otherwise be told to fade out and in at once.
  if (from == to) return;
  SoundManager::Instance().FadeOut(from, Seconds);
  SoundManager::Instance().PlayLoopFadeIn(to, Seconds, 1);
}

}  // namespace

void UIMarket::OpenMarket() {
  if (Markets().IsMarketRewardExist()) return OpenMarketResult(true, {});
  Open();
  Trade->object().setActive(true);
  CrossFade(MapMusic(), SoundClip::BgmMarket);
}

// Ignores a second call for the same result: the player may tap the market building just before the result opens by
// itself.
void UIMarket::OpenMarketResult(bool returnsFocus, Action<> onClose) {
  if (isSettling_ || !Markets().IsMarketRewardExist()) return;
  isSettling_ = true;
  // The callback holds a copy, so input stays blocked until the reply has been handled.
  const auto blocked = UIManager::Instance().BlockInput();
  Actions::FetchMarketResult().then(*this, [this, returnsFocus, onClose, blocked](const Outcome<>& settled) {
    isSettling_ = false;
    if (settled) return UIMarketResultPopup::Open().Init(returnsFocus, onClose);
    // No popup opens after a failure, so the focus has to be returned here.
    if (returnsFocus) ReturnVillageFocus();
  });
}

void UIMarket::Leave() {
  UIManager::Instance().ShowBackground();
  Close();
  CrossFade(SoundClip::BgmMarket, MapMusic());
}

}  // namespace talvora
