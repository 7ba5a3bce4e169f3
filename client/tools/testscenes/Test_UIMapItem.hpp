#pragma once

#include "client/ui/home/items/UIMapItemBase.hpp"

namespace talvora {

// Lets rewards hover, join each other and pop, as they do at a building.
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
