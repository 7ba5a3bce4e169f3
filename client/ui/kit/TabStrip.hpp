#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// A row of tabs. The selected tab shows its child "On" and its page. The other tabs show their child "Off".
class TabStrip : public Component {
 public:
  std::vector<Ref<Button>> Tabs;
  std::vector<Ref<Object>> Pages;  // one per tab, or empty if the screen refills a single page

  Signal<int> Chosen;  // raised when the player selects another tab

  int Selected() const { return selected_; }
  void Select(int tab);  // doesn't raise Chosen

  void onCreated() override;

 private:
  void OnTap(int tab);

  int selected_ = 0;

  DESCRIBE(FIELDS(Tabs), OPTIONAL_FIELDS(Pages))
};

}  // namespace talvora
