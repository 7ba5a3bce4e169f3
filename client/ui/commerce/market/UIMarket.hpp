#pragma once

#include "client/state/Reply.hpp"
#include "client/ui/commerce/market/trade/UIMarketTrade.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"

namespace talvora {

// The village market: it holds the trade view, plays the music, and fetches the result of an opening that is over.
class UIMarket : public Screen<UIMarket>, public IMarketScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr Manners Manner{.MayBeCovered = false, .LeavesWith = Place::Village | Place::Home};

  void OpenMarket() override;
  // The screen itself stays hidden for that.
  void OpenMarketResult(bool returnsFocus, Action<> onClose) override;
  // Back to the village, with its display and its music.
  void Leave();

 private:
  void OnHidden() override { Trade->object().setActive(false); }

  Ref<UIMarketTrade> Trade;
  bool isSettling_ = false;

  DESCRIBE(FIELDS(Trade))
};

}  // namespace talvora
