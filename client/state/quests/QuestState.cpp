/*
 * Builds quest objects for the screens from the player's live events, and passes the player's
 * choices back to those events. SetGameEvents merges the server's list, then RefreshGameEvents
 * initialises it and rebuilds the quests and the achievements. A Quest copies its slot,
 * requirements and rewards from the event's evaluated variables when it is constructed, whereas
 * its active state and waiting time are read from the live variables on each call. Lasting changes
 * must therefore be written to the event or the global variables, since a rebuild discards the
 * Quest objects.
 */
#include "client/state/quests/QuestState.hpp"

#include <algorithm>

#include "client/foundation/time/Timer.hpp"
#include "client/protocol/ScriptValues.hpp"
#include "client/protocol/messages/events/LiveEvents.hpp"
#include "client/protocol/messages/events/Quests.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/state/Ask.hpp"
#include "client/state/GameState.hpp"
#include "client/state/player/PlayerState.hpp"
#include "client/state/quests/AchievementState.hpp"
#include "client/state/quests/PlayerScriptHost.hpp"

namespace talvora {
namespace {

using GameEventSystem::EventTypes;
using GameEventSystem::ReadVariable;
using GameEventSystem::ScriptValue;
using GameEventSystem::WriteVariable;
using Quest = QuestState::Quest;

// Returns the event's local variables with all formulas evaluated.
GameEventSystem::Variables EvaluateLocals(GameEventSystem::LiveEvent& event) {
  // Formulas are replaced by constants only in this copy. The event keeps them, so a later rebuild
  // can get new values.
  GameEventSystem::Variables locals = event.LocalVariables;
  for (auto& [key, variable] : locals.values) {
    if (variable.Value->IsLiteral()) continue;
    // If a formula fails, Run catches the error before the assignment, and the variable keeps its
    // formula.
    PlayerScriptHost().Run(&event, [&value = variable.Value](GameEventSystem::Interpreter& interpreter) {
      value = GameEventSystem::MakeConstant(interpreter.Evaluate(*value));
    });
  }
  return locals;
}

std::int32_t ReadNumber(const GameEventSystem::Variables& variables, const std::string& key) {
  return static_cast<std::int32_t>(ReadVariable(variables.values, key, std::int64_t{}));
}

// Pairs two parallel lists. With RequiredItems 12, -1, 30 and RequiredItemsAmount 5, 0, 2, the
// result is 5 of item 12 and 2 of item 30. An id of -1 marks an unused place, entries without a
// partner are ignored, and a repeated id keeps its last amount.
Quest::Counts ReadItems(const GameEventSystem::Variables& variables, const std::string& key) {
  const auto ids = ReadVariable(variables.values, key, std::vector<std::int64_t>{});
  const auto amounts = ReadVariable(variables.values, key + "Amount", std::vector<std::int64_t>{});
  Quest::Counts items;
  for (std::size_t i = 0; i < std::min(ids.size(), amounts.size()); ++i)
    if (ids[i] != -1) items[static_cast<std::int32_t>(ids[i])] = static_cast<std::int32_t>(amounts[i]);
  return items;
}

std::int32_t ReadExp(const GameEventSystem::Variables& variables) {
  const ScriptValue exp = ReadVariable(variables.values, "RewardExp");
  // A formula can yield a real number. It is clamped first because converting a double outside the
  // range of int32 is undefined; then the fraction is dropped, so 1234.9 becomes 1234.
  if (const auto* real = std::get_if<double>(&exp)) return static_cast<std::int32_t>(std::clamp(*real, 0.0, 2e9));
  return ReadNumber(variables, "RewardExp");
}

GameEventSystem::VariableMap& GlobalVariables() { return Quests().GetGlobalVariables().values; }

// Dereferences both sides, so lists must be sorted before nulls are added.
bool IsBefore(const QuestState::QuestPtr& left, const QuestState::QuestPtr& right) { return left->Slot < right->Slot; }

}  // namespace

Quest::Quest(GameEventPtr gameEvent) : gameEvent_(std::move(gameEvent)) {
  const GameEventSystem::Variables variables = EvaluateLocals(*gameEvent_);
  Slot = ReadNumber(variables, "Slot");
  RegenCost = ReadNumber(variables, "RegenCost");
  NPCID = ReadNumber(variables, "NPC");
  RequestScript = ReadVariable(variables.values, "Script", std::string{});
  CompleteScript = ReadVariable(variables.values, "SuccessScript", std::string{});
  ItemRequirements = ReadItems(variables, "RequiredItems");
  RewardGold = ReadNumber(variables, "RewardGold");
  RewardExp = ReadExp(variables);
  if (Type() == QuestType::WorldQuest) RewardItems = ReadItems(variables, "RewardItems");
}

std::int32_t Quest::Serial() const { return gameEvent_->Serial; }
std::int32_t Quest::ID() const { return gameEvent_->ID; }
// Converts by number, so the values of QuestType must match those of EventTypes.
QuestState::QuestType Quest::Type() const { return QuestType{static_cast<std::int32_t>(gameEvent_->Type)}; }

bool Quest::Active() const {
  return Type() != QuestType::WorldQuest || ReadVariable(gameEvent_->LocalVariables.values, "Active", false);
}

std::int32_t Quest::ValidAfter() const {
  // The time is kept in the global variables under a key derived from the event, and Regen resets
  // that same entry.
  return ReadNumber(Quests().GetGlobalVariables(), QuestTimerKeyOf(*gameEvent_));
}

bool Quest::IsValid() const { return static_cast<std::int64_t>(Timer::GetUnixTime()) >= ValidAfter(); }

std::int32_t Quest::ValidUntil() const {
  constexpr std::uint64_t Day = 86'400;
  return Type() == QuestType::WorldQuest ? static_cast<std::int32_t>(Timer::GetLocalDayStartUnixTime() + Day) : 0;
}

std::int64_t Quest::CoolTime() const {
  return ReadVariable(gameEvent_->LocalVariables.values, "CoolTime", std::int64_t{});
}

// The flag is global rather than per quest, so unlocking through one quest also ends a lock set
// through another.
void Quest::SetLocked(bool isLocked) const { WriteVariable(GlobalVariables(), "BlockUpdate", isLocked); }

void Quest::Activate(const QuestCallback& callBack) {
  // A quest that is already active isn't reported again, but the callback still runs.
  if (!Active()) {
    const QuestList accepted = Quests().GetActiveQuests(QuestType::WorldQuest);
    // With no accepted quest this picks slot 5. If the accepted one is in slot 5 the new one gets
    // 6, and if it is in 6 the new one gets 5. Only the first accepted quest is checked, so at
    // most one may be accepted before the call.
    Slot = !accepted.empty() && accepted.front()->Slot != LastWorldSlot ? LastWorldSlot : FirstWorldSlot;
    // SetQuests below creates a new Quest from the event, so the slot must be stored there to
    // survive.
    WriteVariable(gameEvent_->LocalVariables.values, "Slot", std::int64_t{Slot});
    WriteVariable(gameEvent_->LocalVariables.values, "Active", true);

    GameEventSystem::AcceptQuestRequest request;
    request.EventSerial = Serial();
    request.Slot = Slot;
    Report(request);
    // This drops the list's reference to the current object. The caller must hold its own shared
    // pointer, as AcceptQuest does.
    Quests().SetQuests();
  }
  callBack();
}

void Quest::Complete(QuestCallback onCompletion) {
  WriteVariable(gameEvent_->LocalVariables.values, "Completed", true);
  // The handler is registered by serial, so it doesn't depend on this object, which a refresh may
  // replace in the meantime.
  Game().Reporter().SetEventCompletionHandler(Serial(), std::move(onCompletion));
}

bool Quest::Cancel(QuestCallback onCancellation) {
  return Game().Reporter().CancelEvent(Serial(), std::move(onCancellation));
}

void Quest::Regen(const QuestCallback& callBack) {
  Self().DecreaseGoods(Currency::Gem, RegenCost);
  GameEventSystem::PurchaseQuestRegenRequest request;
  request.EventSerial = Serial();
  Report(request);
  // ValidAfter reads this entry on each call, so a time of 0 ends the wait at once without a
  // rebuild.
  WriteVariable(GlobalVariables(), QuestTimerKeyOf(*gameEvent_), std::int64_t{0});
  callBack();
}

QuestState::QuestState() : events_(std::make_unique<GameEventSystem::EventList>()) {}
// Defined here because the header only declares EventList, and unique_ptr needs the complete type
// to delete it.
QuestState::~QuestState() = default;

void QuestState::ResetQuests() {
  *events_ = {};
  Game().Reporter().Reset();
  // Quests share ownership of their events, so both lists must be cleared too before the events
  // can be freed.
  quests_.clear();
  activeQuests_.clear();
}

void QuestState::SetGameEvents(const GameEventSystem::GameEvents& events) {
  // Done before the refresh, so that formulas evaluated while building the quests see the stored
  // counts. An error in one event doesn't stop the others, because Run catches it.
  for (const GameEventPtr& event : events_->Overwrite(events))
    PlayerScriptHost().Run(event.get(),
                           [](GameEventSystem::Interpreter& interpreter) { interpreter.StoreStartCounts(); });
  RefreshGameEvents();
}

void QuestState::RefreshGameEvents() {
  events_->Init();
  SetQuests();
  Achievements().SetAchievements();
}

void QuestState::SetGlobalVariables(const GameEventSystem::Variables& variables) { events_->Globals = variables; }
GameEventSystem::Variables& QuestState::GetGlobalVariables() { return events_->Globals; }

bool QuestState::HasEvent(std::int32_t eventId) const { return events_->HasEvent(eventId); }
// A tutorial counts as completed when its event is absent, which is also the case while no events
// are loaded.
bool QuestState::TutorialCompleted_10013() const { return !HasEvent(EventIds::PiggyTutorial); }
bool QuestState::TutorialCompleted_10018() const { return !HasEvent(EventIds::BirdTutorial); }
bool QuestState::TutorialCompleted_10202() const { return !HasEvent(EventIds::GarageTutorial); }

void QuestState::SetQuests() {
  quests_.clear();
  for (const GameEventPtr& event : events_->All())
    if (IsQuest(event->Type)) quests_.push_back(std::make_shared<Quest>(event));

  activeQuests_ = GetActiveQuests(QuestType::RandomQuest);
  QuestList accepted = GetActiveQuests(QuestType::WorldQuest);
  std::ranges::stable_sort(accepted, IsBefore);
  // Keeps a place for each world slot. A single quest in slot 6 fails 6 <= 5, so slot 5 gets null
  // and the quest comes second. If two quests both have slot 5, the second one moves on to the
  // place of slot 6.
  auto next = accepted.begin();
  for (std::int32_t slot = FirstWorldSlot; slot <= LastWorldSlot; ++slot)
    activeQuests_.push_back(next != accepted.end() && (*next)->Slot <= slot ? *next++ : nullptr);
}

// For RandomQuest, also returns the special quests, sorted by their slots on the board. If there are fewer than four,
// adds nulls.
QuestState::QuestList QuestState::GetActiveQuests(QuestType questType) const {
  const bool isBoard = questType == QuestType::RandomQuest;
  QuestList quests;
  for (const QuestPtr& quest : quests_)
    if (quest->Active() && (quest->Type() == questType || (isBoard && quest->IsSpecial()))) quests.push_back(quest);
  if (!isBoard) return quests;
  std::ranges::stable_sort(quests, IsBefore);
  // Gaps between slots aren't kept: quests in slots 1 and 3 come first and second, followed by two
  // nulls. The maximum prevents extra quests from being cut off.
  quests.resize(std::max<std::size_t>(quests.size(), LastBoardSlot));
  return quests;
}

QuestState::QuestPtr QuestState::GetQuest(std::int32_t questSerial) const {
  const auto quest = std::ranges::find(quests_, questSerial, [](const QuestPtr& each) { return each->Serial(); });
  return quest == quests_.end() ? nullptr : *quest;
}

// Returns the character's latest quest.
QuestState::QuestPtr QuestState::GetNPCQuest(std::int32_t npcId) const {
  // Searches backwards because `quests_` follows the order of the events. Quests that haven't been
  // accepted yet are found too.
  const auto quest = std::find_if(quests_.rbegin(), quests_.rend(), [&](const QuestPtr& each) {
    return each->Type() == QuestType::WorldQuest && each->NPCID == npcId;
  });
  return quest == quests_.rend() ? nullptr : *quest;
}

std::int32_t QuestState::AvailableNPCQuestSlotCount() const {
  return MAX_WORLD_QUEST_COUNT - static_cast<std::int32_t>(GetActiveQuests(QuestType::WorldQuest).size());
}

std::int32_t QuestState::GetRequestQuestItemCount(std::int32_t itemId) const {
  std::int32_t count = 0;
  for (const QuestPtr& quest : activeQuests_) {
    // Empty places are null. For the others the amounts add up, so quests needing 3 and 5 of an
    // item give 8.
    if (!quest || !quest->IsValid()) continue;
    count += quest->ItemRequirements.Get(itemId);
  }
  return count;
}

void QuestState::AcceptQuest(std::int32_t questSerial, const QuestCallback& callBack) {
  // If the serial is unknown, the callback isn't called either. The same holds for the methods
  // below.
  if (const QuestPtr quest = GetQuest(questSerial)) quest->Activate(callBack);
}
void QuestState::CompleteQuest(std::int32_t questSerial, QuestCallback callBack) {
  if (const QuestPtr quest = GetQuest(questSerial)) quest->Complete(std::move(callBack));
}
void QuestState::CancelQuest(std::int32_t questSerial, QuestCallback callBack) {
  // Cancel's result is dropped, so the caller isn't told if a cancellation was already under way.
  if (const QuestPtr quest = GetQuest(questSerial)) quest->Cancel(std::move(callBack));
}
void QuestState::ForceRegenQuest(std::int32_t questSerial, const QuestCallback& callBack) {
  if (const QuestPtr quest = GetQuest(questSerial)) quest->Regen(callBack);
}

}  // namespace talvora
