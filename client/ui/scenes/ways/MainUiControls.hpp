#pragma once

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct MainUIControlRow;

namespace MainUiControls {

// Opens the screen or page for an event button of the main display.
void ActiveMainUiControl(const RowPtr<MainUIControlRow>& row);

}  // namespace MainUiControls

}  // namespace talvora
