#include "client/ui/home/overlays/UIVillageText.hpp"

namespace talvora {

void UIVillageText::SetMessage(std::string_view text) const { UIExtension::SetText(object(), text); }

}  // namespace talvora
