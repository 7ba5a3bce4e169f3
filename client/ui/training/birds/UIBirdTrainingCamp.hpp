/*
 * Declares the camp screen, which is opened for a building through IBuildingScreen. The shown camp
 * lives in camp_ from Init until the screen is hidden, and the methods that draw it depend on
 * that. Player input arrives through the click operations and the strip's drag callbacks, while
 * onUpdate keeps the progress of the first order current.
 */
#pragma once

#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/birds/BirdView.hpp"
#include "client/ui/training/common/QueuePanel.hpp"
#include "client/ui/training/upgrade/UpgradeButton.hpp"

namespace talvora {

// Shows the bird camp's queue, and the kinds of birds that the player can drag into it.
class UIBirdTrainingCamp : public Screen<UIBirdTrainingCamp>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  // Opens the screen and then calls Init with the same id.
  void OpenForBuilding(std::int32_t buildingId) override;
  void Init(std::int32_t uniqueId);
  void SetData();

  void onCreated() override;
  // Runs every frame, so ShowProgress touches just the first order's progress and leaves the slots
  // and models alone.
  void onUpdate() override { ShowProgress(); }

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnCompleteActiveAnimation() { Queue->Strip->setEnabled(true); }
  void SetUnitList();
  void SetUnitMakeList();
  void ShowProgress();
  void BirdLevelUpCallback(bool levelUp);
  // Called by animations.
  void SummonCallback() { SetData(); }
  void CloseComplete() { SetUnitList(); }

  void OnLeaveList(Object& pressed, PointerEvent& event);
  void OnDragUnit(PointerEvent& event);
  void OnEndDragUnit(PointerEvent& event);
  // Ends a drag without ordering anything. OnEndDragUnit calls it before it places an order.
  void StopDragging();

  void OnClickUnitMakeComplete();
  void OnClickAddSlot();
  void OnClickBirdManage();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<QueuePanel> Queue;
  Ref<InfiniteScroll> infiniteScrollItems;
  Ref<Text> titleText, inventorySizeText;
  Ref<UpgradeButton> ButtonLevelUp;
  Ref<ControlLock> ManageLock;
  Ref<BirdView> ActiveBird, DraggedBird;

  // Null until Init and again after hiding. Init looks the building up by its unique id.
  Ref<BuildingState::Building> camp_;
  std::int32_t selectedUnit_ = 0;  // the kind being pressed or dragged

  DESCRIBE(FIELDS(Queue, infiniteScrollItems, titleText, inventorySizeText, ButtonLevelUp, ManageLock, ActiveBird,
                  DraggedBird),
           OPERATIONS(OnClickUnitMakeComplete, OnClickAddSlot, OnClickBirdManage, OnClickClose, OnClickDim,
                      SummonCallback, CloseComplete))
};

}  // namespace talvora
