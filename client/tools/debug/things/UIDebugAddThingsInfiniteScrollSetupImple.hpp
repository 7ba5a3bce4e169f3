#pragma once

#include <vector>

#include "client/tools/debug/things/UIDebugAddThingsElement.hpp"
#include "client/ui/framework/widgets/InfiniteScroll.hpp"

namespace talvora {

// Fills the list beside it with all things of a kind that the tables have.
class UIDebugAddThingsInfiniteScrollSetupImple : public Component, public IInfiniteScrollSetup {
 public:
  void Init(ThingType type);
  void Refresh();  // the counts

  void OnPostSetupItems() override;
  void OnUpdateItem(int index, Object& view) override;
  void onEnabled() override;

 private:
  ThingType type_ = ThingType::Max;
  std::vector<std::int32_t> ids_;

  DESCRIBE()
};

}  // namespace talvora
