/*
 * Fills a cell with a kind's picture and count, and stores the id and callback that its pointer
 * handlers use. A cell given a new kind therefore reports the new id.
 */
#include "client/ui/training/piggies/UIPointerElement.hpp"

#include "client/state/village/PiggyState.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"

namespace talvora {

void UIPointerElement::Init(const PiggyTables::Piggy& kind, bool isTarget, Action<std::int32_t, Vec2> touchCallback) {
  id_ = kind.Id;
  touchCallback_ = std::move(touchCallback);
  object().name = kind.AssetPath;
  PiggyKinds::ShowInFrame(kind, *imageBack, *piggiesImage);
  amountText->setText(std::to_string(Piggies().GetPiggyCount(id_)));
  amountText->object().setActive(!PiggyKinds::IsLocked(kind));
  expDoubleObject->setActive(isTarget);
}

}  // namespace talvora
