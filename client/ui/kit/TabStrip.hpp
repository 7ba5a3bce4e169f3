#pragma once

#include <vector>

#include "client/ui/framework/core/Screen.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

// A row of tabs of which one is chosen. The chosen tab shows its child "On" and its page, the others their child "Off".
class TabStrip : public Component {
 public:
  std::vector<Ref<Button>> Tabs;
  std::vector<Ref<Object>> Pages;  // in the tabs' order; none where the screen fills one page anew

  Signal<int> Chosen;  // by the player, and only where it is a change

  int Selected() const { return selected_; }
  void Select(int tab);  // tells nobody

  void onCreated() override;

 private:
  void OnTap(int tab);

  int selected_ = 0;

  DESCRIBE(FIELDS(Tabs), OPTIONAL_FIELDS(Pages))
};

}  // namespace talvora
