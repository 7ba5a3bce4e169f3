#include "client/tutorial/TutorialUi.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/tutorial/EventActionManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/quests/UINewbieQuest.hpp"
#include "client/village/map/Map.hpp"

namespace talvora {

void TutorialUi::Perform(const GameEventSystem::ActionCall& call, ActionReport report) {
  EventActionManager::Instance().Action(call, std::move(report));
}

// Returns a function that reads the target's status. The function returns nothing if the target was destroyed or
// renamed, which happens when a list row is reused for another item.
GameEventSystem::TargetProbe TutorialUi::FindEventActionTarget(const std::string& name, bool isUI) {
  const Ref<EventActionTarget> target = EventActionManager::FindEventActionTarget(name, isUI);
  if (!target) return {};
  return [target, name] { return target && target->Name == name ? std::optional(target->Status) : std::nullopt; };
}

bool TutorialUi::IsTerrainGridShown() {
  const Village::Map* village = Village::Map::FindInstance();
  return village && village->Contruct->Grid->GridShown();
}

// If `screen` is empty, returns whether any screen is open.
bool TutorialUi::IsUiActive(const std::string& screen) {
  const UIManager& ui = UIManager::Instance();
  return screen.empty() ? ui.IsAnythingOpen() : ui.IsUiActive(screen);
}
bool TutorialUi::IsUIDimActive(const std::string& screen) { return UIManager::Instance().IsUIDimActive(screen); }
bool TutorialUi::IsCommonPopupActive() { return Popups::IsCommonPopupActive(); }

std::optional<TutorialUi::Selection> TutorialUi::GetSelectedBuilding() {
  const Village::Map* village = Village::Map::FindInstance();
  if (!village || village->GetSelectBuildingId() == 0) return std::nullopt;
  return Selection{village->GetSelectBuildingId(), village->GetSelectBuildingLevel()};
}

void TutorialUi::OnTutorialEnd() { UINewbieQuest::Open().Init(true); }

}  // namespace talvora
