/*
 * Connects a button to the help page that its two category fields select.
 */
#include "client/ui/scenes/ways/UIButtonHelp.hpp"

#include "client/ui/framework/core/Screen.hpp"
#include "client/ui/scenes/ways/Destinations.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {

void UIButtonHelp::OnClickHelp() {
  if (ScreenPart::AcceptsTap(object())) Destinations::ShowUIHelp(MainCategory, SubCategory);
}

void UIButtonHelp::onCreated() {
  // On an object without a button nothing is connected, and no help opens.
  if (auto* button = object().get<Button>()) button->clicked.Add({this, &UIButtonHelp::OnClickHelp});
}

}  // namespace talvora
