// Two popups that ask for confirmation before the player opens a market. Unused: the village shows UIMarketEnterPopup.
#pragma once

#include "client/ui/framework/core/Screen.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

class MarketCreateQuestion : public ScreenBase {
 public:
  static constexpr std::string_view Path = "UI/Village/";

  void Init(Action<> callbackClickCancel, Action<> callbackClickConfirm);

 private:
  virtual void ShowTerms() = 0;
  void OnClickCancel() { CloseAndAnswer(answer_, false); }
  void OnClickConfirm() { CloseAndAnswer(answer_, true); }

  Answer<bool> answer_{*this, false};

  DESCRIBE(OPERATIONS(OnClickCancel, OnClickConfirm))
};

// Asks whether to use one of the free market openings.
class UIMarketCreatePopup : public Screen<UIMarketCreatePopup, Layer::Popup, MarketCreateQuestion> {
  void ShowTerms() override;

  Ref<Text> CreatePossibleCountNumText;

  DESCRIBE(INHERITS(MarketCreateQuestion), FIELDS(CreatePossibleCountNumText))
};

// Asks whether to spend a ticket to open the market.
class UIMarketCreateWithItemPopup : public Screen<UIMarketCreateWithItemPopup, Layer::Popup, MarketCreateQuestion> {
  void ShowTerms() override;

  Ref<Image> ItemImage;
  Ref<Text> RemainItemCountNumText;

  DESCRIBE(INHERITS(MarketCreateQuestion), FIELDS(ItemImage, RemainItemCountNumText))
};

}  // namespace talvora
