#pragma once

#include "client/state/Reply.hpp"
#include "client/ui/commerce/market/trade/UIMarketTrade.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// The village market. Contains the trade view and plays the market's music. Shows the result when the market has
// closed.
class UIMarket : public Screen<UIMarket>, public IMarketScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false, .HidesOnLeaving = GameArea::Village | GameArea::Home};

  void OpenMarket() override;
  // Fetches the closed market's result and shows it in a popup, without opening this screen.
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
