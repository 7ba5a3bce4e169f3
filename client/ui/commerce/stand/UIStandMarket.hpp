#pragma once

#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/commerce/stand/UIStandMarketSlot.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/kit/TabStrip.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The stand market: a newspaper that lists one offer per seller, with strangers and friends on separate tabs. Tapping
// an offer opens the seller's stand.
class UIStandMarket : public Screen<UIStandMarket>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};
  static UIShow DefaultShow() { return Destinations::SlideInFromAbove(); }

  void OpenForBuilding(std::int32_t) override { Open().Init(false); }
  // Pass true for `keepsList` when the player returns from a stand, to keep the same sellers and the scroll position.
  void Init(bool keepsList);
  void Refresh(bool keepsList);
  void OnClickSlot(const UIStandMarketSlot& slot);

 private:
  void OnShown() override {
    Listen(Tabs->Chosen, [this] { Refresh(false); });
  }
  Routine FetchPeriodically();
  void ShowTime();
  void FillListing(int index, Object& view);
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<TabStrip> Tabs;  // for strangers and friends
  Ref<GridList> List;
  Ref<Object> PanelNoItem;
  Ref<Text> TextTime;
  Ref<MultiLanguageText> TextCommissionRate;
  std::vector<std::int64_t> sellers_;  // sellers listed on this tab, including those who have left the market since
  RoutineHandle fetching_;

  DESCRIBE(FIELDS(Tabs, List, PanelNoItem, TextTime, TextCommissionRate), OPERATIONS(OnClickClose, OnClickDim))
};

}  // namespace talvora
