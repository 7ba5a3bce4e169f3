/*
 * Fills a row with one slot per entry, reusing the slots of earlier calls, and aligns it for its
 * scroll view.
 */
#include "client/ui/home/world/popups/RewardStrip.hpp"

#include "client/foundation/helpers/ImageExtension.hpp"
#include "client/ui/framework/core/UIExtension.hpp"
#include "engine/ui/widgets/Image.hpp"
#include "engine/ui/widgets/ScrollRect.hpp"

namespace talvora {

void RewardStrip::Show(const std::vector<Entry>& entries) {
  while (slots_.size() < entries.size()) slots_.emplace_back(world().clone(*Sample, &object())).get()->name = "Slot";
  for (std::size_t i = 0; i < slots_.size(); ++i) {
    // Spare slots are hidden and kept: after 5 entries, a call with 3 leaves slots 3 and 4
    // inactive.
    slots_[i]->setActive(i < entries.size());
    if (i >= entries.size()) continue;
    ImageExtension::ChangeSprite(*slots_[i]->child("Icon")->get<Image>(), entries[i].Sprite, false);
    UIExtension::SetText(*slots_[i]->child("Count"), std::to_string(entries[i].Count));
  }

  const bool scrolls = std::ssize(entries) > SlotsInView;
  if (auto* window = object().getInParents<ScrollRect>()) window->setHorizontal(scrolls);
  RectTransform& strip = *rectOf(object());
  // 7 entries with SlotsInView at 6 pin the row by its left edge, so it starts at the first slot.
  const Vec2 edge{scrolls ? 0 : 0.5f, 0.5f};
  strip.setAnchor(edge);
  strip.setPivot(edge);
  strip.setAnchoredPosition(Vec2(0));
}

}  // namespace talvora
