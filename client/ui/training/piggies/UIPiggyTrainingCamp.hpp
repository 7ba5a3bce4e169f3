#pragma once

#include <vector>

#include "client/foundation/text/MultiLanguageText.hpp"
#include "client/ui/kit/GridList.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/piggies/PiggySellPanel.hpp"
#include "client/ui/training/piggies/UIPiggyIcon.hpp"
#include "client/ui/training/upgrade/UpgradeButton.hpp"
#include "engine/flow/Routine.hpp"

namespace talvora {

// The piggy camp, where the player trains babies, sells piggies and levels them up.
class UIPiggyTrainingCamp : public Screen<UIPiggyTrainingCamp>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  enum class Tab : std::int32_t { Collect, Baby, Make, None };

  // Used by the tutorial. The callback runs once, when the player next takes a piggy out of its training. It receives 3
  // if that was free, or 4 if the player paid gems because the piggy hadn't grown up yet.
  static void SetBabyPiggyGrowUpCompleteCallback(Action<std::int32_t> callback);

  void OpenForBuilding(std::int32_t buildingId) override;
  void Init(std::int32_t uniqueId);
  Tab GetTab() const { return tab_; }
  void UpdatePage() { OnClickTab(static_cast<int>(tab_)); }
  // Plays the unlock animation on all unlocked controls, even if they were unlocked before.
  void Upgrade();

 private:
  void OnShown() override { ShowPage(Tab::Baby); }
  void OnHidden() override;
  void CompleteActiveUI();
  void ShowPage(Tab tab);
  void ShowTabs();
  void ShowCounts(bool exceptPending);
  void ShowList();
  void Grow(PiggyType type);
  void GrowCompleteCallback(std::int32_t growId, Vec3 slotPosition);
  Routine FinishGrowth(std::int32_t growId, Vec3 slotPosition);
  // Pass the returned callback to the icon. Until it has run, the player can't change tabs or close the camp.
  Action<> TrackFlight(UIPiggyIcon& icon, void (UIPiggyTrainingCamp::*onLanded)());
  bool IsIconFlying() const { return !flyingIcons_.empty(); }
  void OnPiggyLanded();
  void OnGoldLanded() { ShowPage(tab_); }

  void OnClickTab(int tab);
  void OnClickGrowCollect() { Grow(PiggyType::COLLECT); }
  void OnClickGrowMake() { Grow(PiggyType::MAKE); }
  void OnClickSell();
  void OnClickPiggyLevelUp();
  void OnClickGold() { Destinations::OpenGemShop(); }
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<Text> buildingLevelNameText, babyAmountText;
  std::vector<Ref<Text>> inventorySizeText, tabTitleTextObject;  // indexed by tab
  std::vector<Ref<Object>> tabImageObject;
  Ref<Object> sellButtonDimImage, babyPageObject, piggyPageObject;
  Ref<MultiLanguageText> EmptyNote;
  Ref<Object> collectPiggyLevelButtonObject, makePiggyLevelButtonObject;
  Ref<UIToolTipController> babyPointerElement;
  Ref<GridList> List;
  Ref<PiggySellPanel> piggySellPopup;
  Ref<UpgradeButton> ButtonLevelUp;
  std::vector<Ref<ControlLock>> Locks;

  Tab tab_ = Tab::None;
  std::vector<Ref<UIPiggyIcon>> flyingIcons_;

  DESCRIBE(FIELDS(buildingLevelNameText, babyAmountText, inventorySizeText, tabTitleTextObject, tabImageObject,
                  sellButtonDimImage, babyPageObject, piggyPageObject, EmptyNote, collectPiggyLevelButtonObject,
                  makePiggyLevelButtonObject, babyPointerElement, List, piggySellPopup, ButtonLevelUp, Locks),
           OPERATIONS(OnClickTab, OnClickGrowCollect, OnClickGrowMake, OnClickSell, OnClickPiggyLevelUp, OnClickGold,
                      OnClickClose, OnClickDim, Upgrade))
};

}  // namespace talvora
