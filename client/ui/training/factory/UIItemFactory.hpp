/*
 * Declares the factory screen, its state and its handlers. The building is set through
 * OpenForBuilding or Init and stays in factory_ until the screen is hidden, with the open tab and
 * the dragged item beside it. The click handlers are listed as operations, while the drag handlers
 * are attached to the strip in onCreated.
 */
#pragma once

#include <vector>

#include "client/state/village/BuildingState.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "client/ui/training/common/QueuePanel.hpp"
#include "client/ui/training/upgrade/UpgradeButton.hpp"

namespace talvora {

// Shows a factory's queue, and the products that the player can drag into it.
class UIItemFactory : public Screen<UIItemFactory>, public IBuildingScreen {
 public:
  static constexpr std::string_view Path = "UI/Village/";
  static constexpr ScreenPolicy Policy{.MayBeCovered = false};

  // The order matters: the value is the index of the tab's highlight, and the grade and the help
  // page are computed from it. None means that no tab is open.
  enum class Tab : std::int32_t { Normal, Rare, Unique, None };

  void OpenForBuilding(std::int32_t buildingId) override;
  void Init(std::int32_t uniqueId);
  Tab GetTab() const { return tab_; }
  // Returns 0 while no factory is shown.
  std::int32_t GetBuildingUID() const { return factory_ ? factory_->UniqueId : 0; }

  void onCreated() override;
  void onUpdate() override { ShowProgress(); }

 private:
  void OnShown() override;
  void OnHidden() override;
  // Undoes the switch-off in OnShown, so drags can start from here on.
  void OnCompleteActiveAnimation() { Queue->Strip->setEnabled(true); }
  void ShowLocks();
  void SetTab(Tab tab);
  void SetItemList();
  void SetItemMakeList();
  void ShowProgress();

  void OnLeaveList(Object& pressed, PointerEvent& event);
  void OnDragItem(PointerEvent& event);
  void OnEndDragItem(PointerEvent& event);
  void StopDragging();
  void MakeItem(std::int32_t itemId);

  void OnClickTab(int tab);
  void OnClickHelp();
  void OnClickItemMakeComplete();
  void OnClickAddSlot();
  void OnClickClose();
  void OnClickDim() { OnClickClose(); }

  Ref<QueuePanel> Queue;
  Ref<InfiniteScroll> Products;
  Ref<Text> NameLevelText;
  std::vector<Ref<Object>> TabHighlights;
  Ref<ControlLock> RareTabLock, UniqueTabLock;
  Ref<UpgradeButton> ButtonLevelUp;
  Ref<Image> DragImage;

  // Null before Init and after OnHidden, and also if Init finds no building or no table row for
  // it.
  Ref<BuildingState::Building> factory_;
  Tab tab_ = Tab::None;
  std::int32_t selectedItem_ = 0;  // the item being pressed or dragged

  DESCRIBE(FIELDS(Queue, Products, NameLevelText, TabHighlights, RareTabLock, UniqueTabLock, ButtonLevelUp, DragImage),
           OPERATIONS(OnClickTab, OnClickHelp, OnClickItemMakeComplete, OnClickAddSlot, OnClickClose, OnClickDim))
};

}  // namespace talvora
