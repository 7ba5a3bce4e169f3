#pragma once

#include "client/state/Reply.hpp"
#include "client/ui/commerce/market/trade/UIMarketTrade.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// The village market. Contains the trade view and plays the market's music. When the market has closed, shows what the
// player has earned.
class UIMarket : public Screen<UIMarket>, public IMarketScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Village | GameArea::Home};

  void OpenMarket() override;
  // Call when the market has closed. Opens a popup with the player's earnings, but not this screen.
  void OpenMarketResult(bool returnsFocus, Action<> onClose) override;
  // Closes the market, and restores the village's main display and music.
  void Leave();

 private:
  void OnHidden() override { Trade->object().setActive(false); }

  Ref<UIMarketTrade> Trade;
  bool isSettling_ = false;

  DESCRIBE(FIELDS(Trade))
};

}  // namespace talvora
