#pragma once

#include <string>

#include "client/foundation/Singleton.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"

namespace talvora {

// Opens what an event button of the main display points to. Whoever can show what lies outside the game connects to the
// signals.
class MainUiControls : public Singleton<MainUiControls> {
 public:
  // With an http(s) address for the device's browser.
  Signal<const std::string&> OnOpenBrowser;
  // Those of the game services, to which the player has to be signed in first.
  Signal<> OnOpenAchievements;

  void ActiveMainUiControl(const Record<ScreenTables::MainUIControl>& row);
};

}  // namespace talvora
