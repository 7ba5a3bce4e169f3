/*
 * Keeps the quest board's notes and ticks up to date. In the player's own village, a routine
 * compares the active quests with the player's items every second, shows the result slot by slot
 * and passes the number of complete quests to the building's data. In a friend's village the slots
 * are cleared once and stay empty.
 */
#include "client/village/kinds/BuildingBoard.hpp"

#include "client/actions/quests/Quests.hpp"
#include "client/foundation/GameConst.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/QuestState.hpp"
#include "client/village/map/Overlays.hpp"

namespace talvora {
namespace {

constexpr std::size_t MaxQuestCount = GameConst::Village::BoardMaxQuestCount;

}  // namespace

void BuildingBoard::InitMyVillage() {
  BuildingWithScreen::InitMyVillage();
  start(*this, RefreshPeriodically());
}

void BuildingBoard::InitFriendVillage() {
  for (std::size_t slot = 0; slot < MaxQuestCount; ++slot) ShowSlot(slot, false, false);
}

void BuildingBoard::Refresh() {
  if (Game().IsMyVillage()) RefreshCompleteCheck();
}

void BuildingBoard::onDisabled() {
  SetActiveGuideMini(false);
  VillageBuilding::onDisabled();
}

Routine BuildingBoard::RefreshPeriodically() {
  while (true) {
    Refresh();
    co_await forSeconds(1);
  }
}

void BuildingBoard::RefreshCompleteCheck() {
  const auto quests = talvora::Quests().GetActiveQuests();
  std::int32_t count = 0;
  for (std::size_t slot = 0; slot < MaxQuestCount; ++slot) {
    // A slot stays empty if there is no quest for it or the quest isn't valid yet. With three
    // quests, one of them not yet valid and one complete, the board shows two notes and one tick,
    // and the count is 1.
    const bool hasQuest = slot < quests.size() && quests[slot] && Timer::Now() >= quests[slot]->ValidAfter();
    const bool isComplete = hasQuest && Actions::HasItemsFor(*quests[slot]);
    ShowSlot(slot, hasQuest, isComplete);
    count += isComplete;
  }
  GameDataBuilding->SetProcessCompleteCount(count);
  // During the event, the guide icon shows only while no quest can be completed.
  if (Self().IsEventStart) SetActiveGuideMini(count == 0);
}

// The scene may supply fewer objects than MaxQuestCount, so both lists are checked.
void BuildingBoard::ShowSlot(std::size_t slot, bool hasQuest, bool isComplete) {
  if (slot < Quests.size()) Quests[slot]->setActive(hasQuest);
  if (slot < CompleteChecks.size()) CompleteChecks[slot]->setActive(isComplete);
}

void BuildingBoard::SetActiveGuideMini(bool active) {
  namespace Overlays = Village::Overlays;
  // The icon is created when first needed and then reused. Hiding it before that does nothing.
  if (active && !GuideMini)
    GuideMini = Overlays::CreateIconGuideMini(Overlays::IconNameOf(object()), object(), Vec3(0),
                                              {this, [this] { OnClickMyVillage(Vec2(0)); }});
  if (GuideMini) GuideMini->setActive(active);
}

}  // namespace talvora
