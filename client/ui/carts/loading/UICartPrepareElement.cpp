/*
 * Shows one kind of bird or piggy and lets the player tap it while some are left. The two Init
 * methods look up the kind, decide whether it is locked and hand the sprite, name and counts to
 * Show, which sets the widgets. An unknown id hides the element.
 */
#include "client/ui/carts/loading/UICartPrepareElement.hpp"

#include "client/masterdata/tables/PiggyTables.hpp"
#include "client/masterdata/tables/UnitTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/rules/Requirements.hpp"
#include "client/state/village/UnitState.hpp"
#include "client/ui/scenes/Shorthands.hpp"
#include "client/ui/training/birds/BirdKinds.hpp"
#include "client/ui/training/common/Shorthands.hpp"

namespace talvora {

void UICartPrepareElement::InitAsBird(std::int32_t id, std::int64_t count, std::int64_t away) {
  id_ = id;
  const auto kind = UnitRows().GetUnit(id);
  const auto row = BirdKinds::LevelRow(id);
  if (!kind || !row) return object().setActive(false);
  // Owning at least one bird overrules the lock, whatever IsUnlock says.
  const bool isLocked = count < 1 && !Units().IsUnlock(id);
  Show(isLocked ? row->GetDriverResourceName() + "_Lock" : row->GetResourceName(), kind->GetName(), count, away,
       isLocked);
}

void UICartPrepareElement::InitAsPiggy(std::int32_t id, std::int64_t count, std::int64_t away) {
  id_ = id;
  const auto kind = PiggyRows().GetPiggy(id);
  if (!kind) return object().setActive(false);
  const bool isLocked = count == 0 && Self().Level() < PlayerLevelForPiggy(id);
  Show(isLocked ? kind->AssetPath + "_Lock" : kind->AssetPath, kind->Name(), count, away, isLocked);
}

void UICartPrepareElement::Show(const std::string& sprite, const std::string& name, std::int64_t count,
                                std::int64_t away, bool isLocked) {
  SetSprite(*Icon, sprite);
  // Starts from the colour saved at creation, so repeated calls don't fade the icon further.
  Icon->setColour(count > 0 ? colorIcon_ : colorIcon_.withAlpha(0.5f));
  TextCount->object().setActive(!isLocked);
  TextCount->setText("x" + CrewLabel(count, away));
  // Red means that there are none anywhere. With a count of 0 and 2 away, the text keeps its
  // colour, though the icon is faded and can't be tapped.
  TextCount->setColour(count + away > 0 ? colorCount_ : Colour{1, 0, 0});
  // The name is an optional field, so a template may leave it out.
  if (TextName) {
    TextName->object().setActive(!isLocked);
    TextName->setText(name);
  }
  Frame->setInteractable(count > 0, "none are left");
}

}  // namespace talvora
