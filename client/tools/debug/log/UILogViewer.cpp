/*
 * Each update fetches the unread log lines and clones LineBase for each of them. Scrolling to the
 * end is put off to the next AddNewLines call through goesToEnd_.
 */
#include "client/tools/debug/log/UILogViewer.hpp"

#include "engine/ui/widgets/Text.hpp"

namespace talvora {
namespace {

Colour ColourOf(LogLevel level) {
  if (level == LogLevel::Error) return {0.86f, 0.13f, 0.08f};
  if (level == LogLevel::Warning) return {0.76f, 0.43f, 0.0f};
  return {0.36f, 0.23f, 0.15f};
}

}  // namespace

void UILogViewer::OnShown() {
  AddNewLines();
  // Set after AddNewLines, which would otherwise use up the flag before the new lines are laid
  // out.
  goesToEnd_ = true;
}

void UILogViewer::AddNewLines() {
  if (std::exchange(goesToEnd_, false)) Scroll->setNormalisedPosition({0, 0});
  const auto added = world().service<LogHistory>().ReadNewLines(known_);
  if (added.empty()) return;
  goesToEnd_ = Scroll->normalisedPosition().y <= 0.01f;  // keep following new lines, unless the user has scrolled up
  for (const LogHistory::Line& line : added) AddLine(line);
  const std::vector<Object*> all = Lines->children();
  // With 205 children and a limit of 200, the first five are destroyed.
  for (std::size_t i = 0; i + LogHistory::MaxLines < all.size(); ++i) all[i]->destroy();
}

void UILogViewer::AddLine(const LogHistory::Line& line) {
  Text& text = *world().clone(*LineBase, Lines.get()).get<Text>();
  text.setText(line.Text);
  text.setColour(ColourOf(line.Level));
}

}  // namespace talvora
