/*
 * Connects event scripts to the client. Actions go to EventActionManager, which reports their
 * results, and the other methods let scripts query targets, screens and the village. Queries about
 * the village also work when no village map exists: they then return false or nothing.
 */
#include "client/tutorial/TutorialStage.hpp"

#include "client/events/EventActionTarget.hpp"
#include "client/tutorial/EventActionManager.hpp"
#include "client/ui/framework/core/UIManager.hpp"
#include "client/ui/framework/popups/Popups.hpp"
#include "client/ui/home/quests/UINewbieQuest.hpp"
#include "client/village/map/Map.hpp"

namespace talvora {

void TutorialStage::Perform(const GameEventSystem::ActionCall& call, ActionReport report) {
  EventActionManager::Instance().Action(call, std::move(report));
}

// List entries are reused under other names. A target whose name has changed counts as gone.
GameEventSystem::TargetProbe TutorialStage::FindEventActionTarget(const std::string& name, bool isUI) {
  const Ref<EventActionTarget> target = EventActionManager::FindEventActionTarget(name, isUI);
  if (!target) return {};
  // Copies the name, because the function outlives the caller's string. An empty function means
  // that no target was found, while nullopt from a function means that the target has since gone.
  return [target, name] { return target && target->Name == name ? std::optional(target->Status) : std::nullopt; };
}

bool TutorialStage::IsTerrainGridShown() {
  const Village::Map* village = Village::Map::Existing();
  return village && village->Contruct->Grid->GridShown();
}

// With an empty name, returns whether any screen is open.
bool TutorialStage::IsUiActive(const std::string& screen) {
  const UIManager& ui = UIManager::Instance();
  return screen.empty() ? ui.IsAnythingOpen() : ui.IsUiActive(screen);
}
bool TutorialStage::IsUIDimActive(const std::string& screen) { return UIManager::Instance().IsUIDimActive(screen); }
bool TutorialStage::IsCommonPopupActive() { return Popups::IsCommonPopupActive(); }

std::optional<TutorialStage::Selection> TutorialStage::GetSelectedBuilding() {
  const Village::Map* village = Village::Map::Existing();
  // A building ID of 0 means that nothing is selected.
  if (!village || village->GetSelectBuildingId() == 0) return std::nullopt;
  return Selection{village->GetSelectBuildingId(), village->GetSelectBuildingLevel()};
}

void TutorialStage::ShowTutorialEnd() { UINewbieQuest::Open().Init(true); }

}  // namespace talvora
