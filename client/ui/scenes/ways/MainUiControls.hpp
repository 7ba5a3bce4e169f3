#pragma once

#include "client/masterdata/Record.hpp"

namespace talvora {

struct MainUIControlRow;

namespace MainUiControls {

// Opens the screen or page for an event button of the main display.
void ActiveMainUiControl(const Record<MainUIControlRow>& row);

}  // namespace MainUiControls

}  // namespace talvora
