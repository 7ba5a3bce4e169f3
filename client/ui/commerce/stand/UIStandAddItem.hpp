#pragma once

#include <optional>

#include "client/actions/trade/Stand.hpp"
#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/commerce/stand/StandDraft.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/storage/UIInventoryItemElement.hpp"
#include "engine/ui/widgets/Toggle.hpp"

namespace talvora {

// Creates an offer for an empty slot: the player chooses the item, amount and price. Closing the screen opens the
// player's stand again.
class UIStandAddItem : public Screen<UIStandAddItem> {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static UIShow DefaultShow() { return Destinations::SlideInFromAbove(); }

  // Calls `callback` with the offer after the player has confirmed it and the stand is open again. The callback must
  // set the offer's slot id.
  void Init(Action<Actions::StandOffer> callback) { callback_ = std::move(callback); }

 private:
  void OnShown() override;
  void ShowAdvertising();
  void Reset();
  void SetItemSelected(bool selected);
  void OnSelectItem(std::int32_t itemId);
  void ShowChange(bool plus);

  void OnClickTab();
  void OnClickAmount(bool plus);
  void OnClickAmountMax();
  void OnClickPrice(bool plus);
  void OnClickPriceMax();
  void OnClickAdvertise();
  void OnClickAddItem();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;  // for materials and products
  Ref<GridList> List;
  Ref<Object> PanelItem, TextSelecteItem, TextNoItem;
  Ref<Image> ImageItem;
  Ref<UIToolTipController> ToolTip;
  Ref<Text> TextItem, TextAmount, TextPrice;
  Ref<Toggle> ToggleAdvertise;
  Ref<MultiLanguageText> TextAdvertiseTime, TextAdvertiseCommission;
  Action<Actions::StandOffer> callback_;
  std::int32_t itemId_ = 0;
  std::optional<StandDraft> draft_;  // empty while no item is selected

  DESCRIBE(FIELDS(Tabs, List, PanelItem, TextSelecteItem, TextNoItem, ImageItem, ToolTip, TextItem, TextAmount,
                  TextPrice, ToggleAdvertise, TextAdvertiseTime, TextAdvertiseCommission),
           OPERATIONS(OnClickAmount, OnClickAmountMax, OnClickPrice, OnClickPriceMax, OnClickAdvertise, OnClickAddItem,
                      OnClickClose, OnClickDim))
};

}  // namespace talvora
