#pragma once

#include "client/masterdata/Record.hpp"

namespace talvora {

struct MainUIControlRow;

namespace MainUiControls {

// Opens what an event button of the main display points to.
void ActiveMainUiControl(const Record<MainUIControlRow>& row);

}  // namespace MainUiControls

}  // namespace talvora
