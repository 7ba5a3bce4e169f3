/*
 * Matches a named object against the UIControl table to decide whether it should be shown, hidden,
 * blocked or unblocked, and keeps its click flags. RuleApplies fetches the row by Name and checks
 * the player's and the building's levels; the four Should methods differ only in the status and
 * outcome they ask for. The button is blocked or unblocked in onEnabled, not every frame. OnClick
 * raises the click flags, and onUpdate later takes Clicked back.
 */
#include "client/events/EventActionTarget.hpp"

#include <optional>
#include <utility>

#include "client/masterdata/MasterDataPlayer.hpp"
#include "client/masterdata/tables/ScreenTables.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "client/state/GameState.hpp"
#include "engine/input/Input.hpp"
#include "engine/scene/Describe.hpp"
#include "engine/ui/PointerEvents.hpp"
#include "engine/ui/widgets/Button.hpp"

namespace talvora {
namespace {

using UIControl = UIControlRow;

constexpr double ClickedSeconds = 0.2;

// Returns the level of the selected building if it has this id. If no building is selected, returns the level of the
// player's building with this id, if there is exactly one.
std::optional<std::int32_t> LevelOfBuilding(std::int32_t buildingId) {
  // A selection takes precedence: while another building is selected, the result is empty even if
  // the player owns one with this id.
  const auto selected = Game().Ui().GetSelectedBuilding();
  if (!selected) return CurrentPlayer().GetOnlyBuildingLevel(buildingId);
  return selected->BuildingId == buildingId ? std::optional(selected->Level) : std::nullopt;
}

// Checks the levels that the rule requires of the player and of a building. Empty if the building's level is unknown.
std::optional<bool> AreConditionsMet(const UIControl& rule) {
  const MasterDataPlayer& player = CurrentPlayer();
  // A negative level means no requirement. It is tested before the cast, which would turn -1 into
  // 4294967295.
  const bool level =
      rule.GetRequiredPlayerLevel() < 0 || player.Level() >= static_cast<std::uint32_t>(rule.GetRequiredPlayerLevel());
  if (rule.GetRequiredBuildingId() == 0 || rule.GetRequiredBuildingLevel() == 0) return level;
  const auto building = LevelOfBuilding(rule.GetRequiredBuildingId());
  if (!building) return std::nullopt;
  return level && *building >= rule.GetRequiredBuildingLevel();
}

// An empty result equals neither true nor false, so a rule whose building level is unknown never
// applies, whatever is wanted.
bool RuleApplies(const std::string& name, UIControl::Status status, bool wanted) {
  const RowPtr<UIControl> rule = ScreenRows().GetUIControl(name);
  return rule && rule->GetStatus() == status && AreConditionsMet(*rule) == wanted;
}

}  // namespace

// With a Hide rule for player level 5 and no building, level 4 makes ShouldHide true and level 5
// makes ShouldShow true.
bool EventActionTarget::ShouldShow() const {
  return RuleApplies(Name, UIControl::Status::Hide, true) || RuleApplies(Name, UIControl::Status::Show, false);
}
bool EventActionTarget::ShouldHide() const {
  return RuleApplies(Name, UIControl::Status::Hide, false) || RuleApplies(Name, UIControl::Status::Show, true);
}
bool EventActionTarget::ShouldBlock() const { return RuleApplies(Name, UIControl::Status::ButtonBlock, false); }
bool EventActionTarget::ShouldUnblock() const { return RuleApplies(Name, UIControl::Status::ButtonBlock, true); }

void EventActionTarget::onCreated() {
  if (Button* button = object().get<Button>()) button->clicked.Add({this, &EventActionTarget::OnClick});
}

void EventActionTarget::onEnabled() {
  if (Button* button = object().get<Button>()) {
    // If neither applies, as when there is no ButtonBlock rule, the button keeps its current
    // state.
    if (ShouldBlock())
      button->setInteractable(false, "blocked by the tutorial");
    else if (ShouldUnblock())
      button->setInteractable(true);
  }
  Set(Enabled);
}

void EventActionTarget::onUpdate() {
  if (IsSet(Clicked) && world().time().unscaledNow - lastClick_ > ClickedSeconds) Reset(Clicked);
}

void EventActionTarget::OnClick() {
  if (Input::current().touchCount() > 1) return;
  Set(Clicked | ClickOccurred);
  lastClick_ = world().time().unscaledNow;
  // The member is emptied before the call, so a callback that registers its successor doesn't lose
  // it.
  std::exchange(callback_, {})();
}

DragHandler* EventActionTarget::findDragHandler(const Object& from) { return from.getInParents<DragHandler>(); }
DropHandler* EventActionTarget::findDropHandler(const Object& from) { return from.getInParents<DropHandler>(); }

REGISTER_COMPONENT(EventActionTarget);

void EventActionTarget::Describe(TypeInfo<EventActionTarget>& type) {
  type.field("Name", &EventActionTarget::Name).operation("OnClick", &EventActionTarget::OnClick);
}

}  // namespace talvora
