/*
 * Fills one entry of the list of kinds with its picture, level, selection mark and tooltip, and
 * passes the kind's id to the list's callback when tapped.
 */
#include "client/ui/training/piggies/UIPiggyListElement.hpp"

#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/common/Shorthands.hpp"
#include "client/ui/training/piggies/PiggyKinds.hpp"

namespace talvora {

void UIPiggyListElement::Init(const PiggyTables::Piggy& kind, bool isSelected, Action<std::int32_t> clickCallback) {
  id_ = kind.Id;
  clickCallback_ = std::move(clickCallback);
  const bool isLocked = PiggyKinds::IsLocked(kind);
  object().name = kind.AssetPath;
  // A locked kind has a picture of its own: the path "pig" would become "pig_ListLock". Its level
  // is hidden below as well.
  SetSprite(*piggyImage, kind.AssetPath + (isLocked ? "_ListLock" : ""));
  levelText->setText(LevelLabel(PiggyKinds::LevelOf(kind)));
  levelText->object().setActive(!isLocked);
  selectImageObject->setActive(isSelected);
  PiggyKinds::InitToolTip(kind, *controller);
}

// Copy the callback, because it fills this list again and replaces the original.
void UIPiggyListElement::OnClick() {
  const auto choose = clickCallback_;
  choose(id_);
}

}  // namespace talvora
