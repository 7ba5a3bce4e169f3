#pragma once

#include "client/ui/home/items/UIMapItemBase.hpp"

namespace talvora {

// Tests the rewards that hover over buildings: they appear, merge and pop.
class Test_UIMapItem : public Component {
 public:
  void onStart() override;

 private:
  void OnClickAdd();
  void OnClickReset();
  void Pop(UIMapItem& item);

  Ref<UIMapItemBase> MapItemBase;

  DESCRIBE(FIELDS(MapItemBase), OPERATIONS(OnClickAdd, OnClickReset))
};

}  // namespace talvora
