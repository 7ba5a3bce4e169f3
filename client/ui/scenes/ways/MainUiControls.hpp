#pragma once

#include "client/masterdata/RowPtr.hpp"

namespace talvora {

struct MainUIControlRow;

namespace MainUiControls {

// Opens the screen, web page or service that belongs to an event button on the main display.
void ActiveMainUiControl(const RowPtr<MainUIControlRow>& row);

}  // namespace MainUiControls

}  // namespace talvora
