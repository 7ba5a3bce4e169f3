/*
 * Keeps the tabs and pages in step with the selected index, whether it is set by code or by a tap.
 */
#include "client/ui/kit/TabStrip.hpp"

namespace talvora {

void TabStrip::onCreated() {
  for (int tab = 0; tab < std::ssize(Tabs); ++tab) Tabs[tab]->clicked.Add({this, [this, tab] { OnTap(tab); }});
  // Also applies a selection that was made before the component was created.
  Select(selected_);
}

void TabStrip::Select(int tab) {
  selected_ = tab;
  for (int each = 0; each < std::ssize(Tabs); ++each) {
    const Object& button = Tabs[each]->object();
    if (Object* on = button.child("On")) on->setActive(each == tab);
    if (Object* off = button.child("Off")) off->setActive(each != tab);
    if (each < std::ssize(Pages)) Pages[each]->setActive(each == tab);
  }
}

void TabStrip::OnTap(int tab) {
  if (tab == selected_ || !ScreenPart::AcceptsTap(object())) return;
  // Comes before Chosen, so that handlers already see the new tab in Selected().
  Select(tab);
  Chosen(tab);
}

}  // namespace talvora
