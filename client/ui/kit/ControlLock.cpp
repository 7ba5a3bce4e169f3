/*
 * Covers a control until the player's level and a building's level meet the rule found under the
 * name of Target. Refresh applies the state at once; PlayUnlock animates the lock away and ends in
 * Refresh.
 */
#include "client/ui/kit/ControlLock.hpp"

#include "client/foundation/text/TextManager.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/village/BuildingState.hpp"
#include "engine/base/Format.hpp"
#include "engine/flow/Tween.hpp"

namespace talvora {

RowPtr<UIControlRow> ControlLock::Rule() const { return ScreenRows().GetUIControl(Target->Name); }

bool ControlLock::IsLocked() const {
  const auto rule = Rule();
  // Without a rule, the control is never locked.
  return rule &&
         (Self().Level() < rule->GetRequiredPlayerLevel() ||
          Buildings().GetMaxBuildingLevelByID(rule->GetRequiredBuildingId()) < rule->GetRequiredBuildingLevel());
}

void ControlLock::Refresh(std::string hint) {
  // An unlock animation still running would go on shrinking the lock after the scale is reset.
  world().service<Tweens>().cancel(object());
  object().setLocalScale(Vec3(1));
  object().setActive(IsLocked());
  if (!IsLocked()) return;
  if (hint.empty()) hint = formatText(TextOf("BUTTON_LOCK_LEVEL"), Rule()->GetRequiredPlayerLevel());
  ToolTip->Init(std::move(hint), {.Pivot = ToolTip->Pivot, .Space = ToolTip->Space, .MinWidth = 300}, 0);
}

void ControlLock::PlayUnlock() {
  // Plays only for a lock that is already hidden, so a second call during the animation does
  // nothing.
  if (IsLocked() || object().isActiveSelf()) return;
  object().setActive(true);
  world().service<Tweens>().play(
      object(), Tween::scaleTo(object(), Vec3(0), 0.6f).with(Ease::InBack).then([this] { Refresh(); }));
}

}  // namespace talvora
