#include "client/tools/menu/UIToolsButton.hpp"

#include "client/tools/menu/UITools.hpp"

namespace talvora {

void UIToolsButton::OnClickTools() { UITools::Open(); }

}  // namespace talvora
