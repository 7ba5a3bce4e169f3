#pragma once

#include <vector>

#include "client/ui/commerce/store/UIStoreBuildingItemElement.hpp"
#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"
#include "client/ui/framework/widgets/ScrollRectDrag.hpp"
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

// The strip of buildings and decorations that the player can place. Nothing is paid here: the player drags a card out
// of the strip and into the village.
class UIStoreBuilding : public Screen<UIStoreBuilding, Layer::Sub> {
 public:
  using Shape = LocalData::Shape;  // each shape has a tab

  // Returns the buildings in this order: newly available ones, others that can be placed, locked ones, and those that
  // have reached their limit.
  static std::vector<Ref<LocalData::Building>> BuildingDatas(Shape shape);

  void onCreated() override;

 private:
  void OnShown() override;
  void OnHidden() override;
  void OnClickClose() { Close({}); }
  void OnChooseTab(int tab);
  void FillList();
  void ResizeCards(std::size_t count);
  void OnChangeNew();

  void OnBeginDragBuilding(PointerEvent& event);
  void OnDragBuilding(PointerEvent& event);
  void DragEnd();

  Ref<RectTransform> Strip;
  Ref<TabStrip> Tabs;
  Ref<Object> TabBuildingNew, TabDecoNew;
  Ref<ScrollRectDrag> Scroll;
  Ref<InfiniteScroll> List;
  Ref<Image> ImageDrag;

  float cardWidth_ = 0;
  Shape currentTab_ = Shape::Building;
  std::optional<std::int32_t> draggedId_;  // an id instead of a card, because the list reuses its cards

  DESCRIBE(FIELDS(Strip, Tabs, TabBuildingNew, TabDecoNew, Scroll, List, ImageDrag), OPERATIONS(OnClickClose))
};

}  // namespace talvora
