#pragma once

#include "client/masterdata/tables/ScreenTables.hpp"

namespace talvora {

namespace MainUiControls {

// Opens what an event button of the main display points to.
void ActiveMainUiControl(const Record<ScreenTables::MainUIControl>& row);

}  // namespace MainUiControls

}  // namespace talvora
