#pragma once

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/ways/BuildingScreens.hpp"
#include "engine/ui/widgets/Text.hpp"

namespace talvora {

// Asks whether to open the market, and shows what that costs: a ticket, or one of the day's free openings.
class UIMarketEnterPopup : public Screen<UIMarketEnterPopup, Layer::Popup>, public IMarketEnterPopup {
 public:
  static constexpr std::string_view Path = "UI/Village/";

  void PromptToOpen(Action<bool> onAnswer) override { Open().Init(std::move(onAnswer)); }
  void Init(Action<bool> callback);

 private:
  void OnClickConfirm(bool confirm);
  void OnClickDim() { OnClickConfirm(false); }

  Ref<Object> TicketPart, FreePart;
  Ref<MultiLanguageText> TicketDescriptionText, TicketTotalCountNumText;
  Ref<Text> FreeEnterCountNumText;
  Answer<bool> answer_{*this, false};

  DESCRIBE(FIELDS(TicketPart, FreePart, TicketDescriptionText, TicketTotalCountNumText, FreeEnterCountNumText),
           OPERATIONS(OnClickConfirm, OnClickDim))
};

}  // namespace talvora
