/*
 * Runs script trees one tick at a time. Tick calls Begin when a node starts and then Continue on
 * every tick until the node has finished, and composite nodes call Tick again for their children.
 * All progress is kept in a tree of RunState that mirrors the nodes, so a new Interpreter can
 * resume where the last one stopped. Effects on goods, events and the screen go through the host.
 * A host without a UI acts as the server, where nodes that only the client can judge succeed at
 * once.
 */
#include "client/scripts/Interpreter.hpp"

#include <algorithm>
#include <cmath>

#include "client/scripts/Conditions.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/ScriptUi.hpp"

namespace talvora::GameEventSystem {
namespace {

constexpr BehaviorStatus Running = BehaviorStatus::BH_RUNNING, Succeeded = BehaviorStatus::BH_SUCCESS,
                         Failed = BehaviorStatus::BH_FAILURE;

std::int64_t RequireNotNegative(std::int64_t amount) {
  if (amount < 0) throw ScriptError("the amount is negative");
  return amount;
}

// Throws if any amount is invalid, so that a script never adds or removes only some of the items.
std::vector<std::pair<std::int32_t, std::int64_t>> ReadItemAmounts(const Arguments& arguments) {
  // Surplus amounts are ignored: two ids with three amounts use the first two, but three ids with
  // two amounts throw.
  const LongList ids = arguments.Longs(0), amounts = arguments.Longs(1);
  if (amounts.size() < ids.size()) throw ScriptError("there are fewer amounts than items");
  std::vector<std::pair<std::int32_t, std::int64_t>> items;
  // The sign is checked before the cast, which would turn -1 into 4294967295.
  for (std::size_t i = 0; i < ids.size(); ++i)
    items.emplace_back(static_cast<std::int32_t>(ids[i]), static_cast<std::uint32_t>(RequireNotNegative(amounts[i])));
  return items;
}

}  // namespace

bool IsClientSideOnly(const ScriptNode& behavior) {
  using enum BehaviorNodeType;
  switch (behavior.GetBehaviorType()) {
    case CHECK:
      // The node's own flag decides whether a check belongs to the client.
      return behavior.Flag;
    case GAME_ACTION:
    case DELAY:
    case CHECK_UI:
    case CHECK_OBJECT:
    case CHECK_UI_MANAGER:
    case CHECK_UI_MANAGER_DIM:
    case CHECK_UI_COMMON_POPUP:
    case EXECUTE_PROTECTED:  // the client sends a separate request for it
      return true;
    default:
      return false;
  }
}

BehaviorStatus Interpreter::Execute(const std::string& name) {
  const ScriptTree* script = event_->PrivateScripts.Find(name);
  // The first call creates an empty state under the script's name. It stays with the event, which
  // lets later ticks continue from it. A missing script fails without creating a state.
  return script ? Tick(*script->Root, event_->Runs[name]) : Failed;
}

BehaviorStatus Interpreter::RunToEnd(const ScriptNode& script) {
  RunState state;
  // An earlier run on the same Interpreter may have left this set, which would end the loop after
  // one tick.
  isStuck_ = false;
  BehaviorStatus status = Running;
  while (status == Running && !isStuck_) status = Tick(script, state);
  return status;
}

BehaviorStatus Interpreter::Tick(const ScriptNode& node, RunState& state) {
  const Step step(*this);
  // This must come before Begin. BeginAction uses the UI without a null check and relies on action
  // nodes never getting there without one.
  if (!host_.Ui() && IsClientSideOnly(node)) return Succeeded;
  if (!state.IsRunning) Begin(node, state);
  // Set between the two calls because either can throw. After an error in Begin, the next tick
  // begins the node again. After an error in Continue, the node counts as running, so the next
  // tick skips Begin and keeps its progress.
  state.IsRunning = true;
  const BehaviorStatus status = Continue(node, state);
  state.IsRunning = status == Running;
  return status;
}

void Interpreter::Begin(const ScriptNode& node, RunState& state) {
  using enum BehaviorNodeType;
  const Arguments arguments(*this, node);
  switch (node.GetBehaviorType()) {
    case SELECTOR:
    case SEQUENCE:
      state.Progress = 0;
      return;
    case REPEAT:
      // The count is read once at the start, so later changes to a variable in it don't affect a
      // running loop.
      state.Progress = arguments.Id(0);
      return;
    case DELAY:
      // Stores the end of the delay, not its length. A delay of 500 that starts at 1000 ends when
      // the clock reaches 1500, however many ticks that takes.
      state.Progress = WrappedSum(host_.UnixMilliseconds(), arguments.Long(0));
      return;
    case GAME_ACTION:
      return BeginAction(node, state);
    default:
      return;
  }
}

BehaviorStatus Interpreter::Continue(const ScriptNode& node, RunState& state) {
  using enum BehaviorNodeType;
  // A condition gives its answer within one tick and never returns Running. To wait for one, a
  // script puts it under a WaitTill node.
  if (IsCondition(node)) return ConditionHolds(*this, node, state.Target) ? Succeeded : Failed;
  switch (node.GetBehaviorType()) {
    case SELECTOR:
      // A selector moves on past failed children and stops at the first that succeeds or is still
      // running. A sequence does the opposite and moves on past successes.
      return TickChildrenWhile(Failed, node, state);
    case SEQUENCE:
      return TickChildrenWhile(Succeeded, node, state);
    case WAIT_TILL: {
      const BehaviorStatus status = TickChild(node, state);
      // On the client, a failed child only means "not yet", and the next tick tries again. In
      // RunToEnd, the loop would repeat without end, so this flag stops it.
      isStuck_ |= status == Failed;
      return status == Succeeded ? Succeeded : Running;
    }
    case ONCE:
      // Begin doesn't reset Result, so the child doesn't run again even if an outer Repeat starts
      // this node anew. A failure is kept just like a success.
      if (state.Result != Succeeded && state.Result != Failed) state.Result = TickChild(node, state);
      return state.Result;
    case REPEAT:
      // Runs the child for at most one repetition per tick, and a failed child counts too. A count
      // of 3 returns Running, Running and Succeeded if the child finishes in each tick. A count of
      // zero or less succeeds without running the child.
      if (state.Progress > 0 && TickChild(node, state) != Running) --state.Progress;
      return state.Progress > 0 ? Running : Succeeded;
    case DELAY:
      return host_.UnixMilliseconds() < state.Progress ? Running : Succeeded;
    case IDLE:
      return Succeeded;
    case GAME_ACTION:
      return *state.Report;
    case LOAD:
      ThrowNotSupported("LoadScript in a live event");
    case EXECUTE_PUBLIC:
    case EXECUTE_PROTECTED:
      return TickCalledScript(node, state);
    case ADD_EVENT:
    case ADD_EVENTS:
    case REMOVE_EVENT:
    case REMOVE_EVENTS:
    case REPLACE_EVENT:
    case REPLACE_EVENTS:
      // Don't retry after an error, or every frame would add the same events.
      if (std::exchange(state.HasBegunWork, true)) throw ScriptError("an earlier attempt to change the events failed");
      ChangeEvents(node);
      // Reached only if nothing was thrown, so a node in a loop can change events again on its
      // next pass.
      state.HasBegunWork = false;
      return Succeeded;
    default:
      Change(node);
      return Succeeded;
  }
}

BehaviorStatus Interpreter::TickChild(const ScriptNode& node, RunState& state, std::size_t index) {
  // Creates the children's states on first use. Later calls have the same size and leave the
  // states as they are.
  state.Children.resize(node.Children.size());
  return Tick(*node.Children[index], state.Children[index]);
}

BehaviorStatus Interpreter::TickChildrenWhile(BehaviorStatus goOn, const ScriptNode& node, RunState& state) {
  // Starts at the saved child, so finished children aren't run again. If the second of three
  // children is still running, Progress stays 1 and the next tick resumes there.
  for (; state.Progress < std::ssize(node.Children); ++state.Progress) {
    const BehaviorStatus status = TickChild(node, state, static_cast<std::size_t>(state.Progress));
    if (status != goOn) return status;
  }
  // Also the result without any children: an empty sequence succeeds and an empty selector fails.
  return goOn;
}

BehaviorStatus Interpreter::TickCalledScript(const ScriptNode& node, RunState& state) {
  const bool isProtected = node.GetBehaviorType() == BehaviorNodeType::EXECUTE_PROTECTED;
  if (!state.Called) {
    const std::int32_t eventId = Arguments(*this, node).Id(0);
    // Keeps the event's id for the server request below, which is also sent when a later pass
    // reuses the copied script.
    state.Progress = eventId;
    state.CalledName = Get<std::string>(*InstantiateValue(node.Values[1]));
    // Called is assigned last. If the script can't be found and this throws, Called is still null
    // and the next tick looks it up again.
    state.Called = InstantiateScript(
        GetDesignScript(eventId, state.CalledName, isProtected ? ScriptSet::Protected : ScriptSet::Public));
    state.Children.resize(1);
  }
  // If the script has thrown an error, it now runs again. Don't ask the server to run it a second time.
  const bool isAtError = std::exchange(state.HasBegunWork, true);
  // The client doesn't wait for an answer: it sends the request and then runs its own copy of the
  // script in the same tick.
  if (isProtected && !isAtError)
    host_.RequestProtectedScript(event_, static_cast<std::int32_t>(state.Progress), state.CalledName);
  const BehaviorStatus status = Tick(*state.Called, state.Children[0]);
  state.HasBegunWork = false;
  return status;
}

void Interpreter::BeginAction(const ScriptNode& node, RunState& state) {
  ActionCall call;
  call.Action = EventAction{node.Numbers[0]};
  for (const std::int64_t number : Get<LongList>(*node.Values[0]))
    call.Longs.push_back(static_cast<std::int32_t>(number));
  // Drops the fraction towards zero, so 2.9 becomes 2 and -2.9 becomes -2.
  for (const double number : Get<std::vector<double>>(*node.Values[1]))
    call.Floats.push_back(static_cast<float>(std::trunc(number)));
  call.Texts = Get<std::vector<std::string>>(*node.Values[2]);

  const bool blocks = node.Flag;
  // The callback shares ownership of the report, because it may arrive after the RunState has
  // moved or gone. Each start creates a new report, so a late answer to an earlier run can't
  // change the current one. A blocking action stays Running until the callback arrives.
  state.Report = std::make_shared<BehaviorStatus>(blocks ? Running : Succeeded);
  host_.Ui()->Perform(call, [report = state.Report](std::int32_t result) {
    *report = result == ScriptUi::Success ? Succeeded : Failed;
  });
}

void Interpreter::ChangeEvents(const ScriptNode& node) {
  using enum BehaviorNodeType;
  const BehaviorNodeType type = node.GetBehaviorType();
  const Arguments arguments(*this, node);
  LongList ids = node.Kind->Operands[0].Type == ValueType::LONG ? LongList{arguments.Long(0)} : arguments.Longs(0);
  // An event that replaces a list of events leaves itself out, so it is neither removed nor added
  // again. If event 20 replaces 10, 20 and 30, only 10 and 30 are affected.
  if (type == REPLACE_EVENTS && event_) std::erase(ids, event_->ID);

  const bool removes = type != ADD_EVENT && type != ADD_EVENTS, adds = type != REMOVE_EVENT && type != REMOVE_EVENTS;
  // Throw for an unknown id before anything has changed.
  for (const std::int64_t id : ids)
    if (adds) GetDesignEvent(static_cast<std::int32_t>(id));
  for (const std::int64_t id : ids) {
    // Marking must come before adding. It collects the serials that the id has at this moment, so
    // in the other order a replacement would be marked for removal together with the old event.
    if (removes) host_.Events().MarkForRemoval(static_cast<std::int32_t>(id));
    if (adds) AddEvent(static_cast<std::int32_t>(id));
  }
}

void Interpreter::Change(const ScriptNode& node) {
  using enum BehaviorNodeType;
  const Arguments arguments(*this, node);
  // Scripts only grant quest rewards on the server. On the client, the quest screens show and credit them.
  const auto gives = [&](std::size_t isReward) { return !arguments.Flag(isReward) || !host_.Ui(); };
  switch (node.GetBehaviorType()) {
    case GIVE_EXP: {
      // Checked before gives, so a negative amount throws even where the reward isn't granted.
      const std::int64_t exp = RequireNotNegative(arguments.Long(0));
      if (gives(1)) host_.IncreaseGoods(Currency::Exp, exp);
      return;
    }
    case GIVE_GOLD: {
      const Currency currency{arguments.Id(0)};
      const std::int64_t amount = RequireNotNegative(arguments.Long(1));
      if (gives(2)) host_.IncreaseGoods(currency, amount);
      return;
    }
    case GIVE_ITEMS: {
      const auto items = ReadItemAmounts(arguments);
      if (!gives(2)) return;
      for (const auto& [id, count] : items) host_.AddItem(id, count);
      return;
    }
    case REMOVE_ITEMS:
      for (const auto& [id, count] : ReadItemAmounts(arguments)) host_.RemoveItem(id, count);
      return;
    case GIVE_REWARD: {
      const Rewards::Reward reward{RewardType{arguments.Id(0)}, arguments.Id(1), arguments.Id(2)};
      RequireNotNegative(reward.RewardCount);
      if (reward.RewardType != RewardType::None) host_.GiveReward(reward);
      return;
    }
    case INCREASE_ACTIONCOUNT:
      return host_.IncreaseActionCount(ActionTypes{node.Numbers[0]}, node.Numbers[1], node.Numbers[2]);
    case SET_GLOBAL:
    case SET_LOCAL: {
      const std::string key = arguments.Text(0);
      // Evaluated before the write, so a script can compute a variable's new value from its old
      // one.
      ScriptValue value = arguments.Value(1);
      return WriteVariable(node.GetBehaviorType() == SET_LOCAL ? Locals() : host_.Events().Globals.values, key,
                           std::move(value));
    }
    case SET_EVENTSTART:
      return host_.EndTutorial();
    default:
      // Continue treats a normal return from here as success, so an unhandled node type must not
      // return quietly.
      ThrowNotSupported(node.Kind->Name);
  }
}

LiveEventPtr Interpreter::AddEvent(std::int32_t eventId) {
  const Step step(*this);
  const auto design = GetDesignEvent(eventId);
  EventList& events = host_.Events();
  if (design->ServerOnly) {
    // Uses up a serial although no event is created here. The server gives that serial to the real
    // event, and later serials must still match.
    events.GenerateSerial();
    events.IsServerNeeded = true;
    return nullptr;
  }

  const auto added = std::make_shared<LiveEvent>();
  added->ID = design->ID;
  added->Type = design->Type;
  {
    // `event_` must be the new event while its variables and scripts are created. `back` restores the previous event.
    const std::shared_ptr<void> back(nullptr,
                                     [this, adder = std::exchange(event_, added.get())](void*) { event_ = adder; });
    for (const Variable& variable : design->LocalVariables.values) {
      NodePointer value = InstantiateValue(variable.Value);
      Locals()[variable.Key] = {variable.Key, std::move(value)};
    }
    for (const auto& [from, to] : {std::pair(&design->PublicScripts, &added->PublicScripts),
                                   std::pair(&design->ProtectedScripts, &added->ProtectedScripts),
                                   std::pair(&design->PrivateScripts, &added->PrivateScripts)})
      for (const auto& [name, script] : *from) (*to)[name].Root = InstantiateScript(script.Root);
    // Taken after the scripts are copied, so an error while copying uses up no serial. Events that
    // Initialize adds get later serials than this one.
    added->Serial = events.GenerateSerial();
    try {
      // The status is ignored. An event whose Initialize is missing, fails or is still running is
      // added all the same, and only a ScriptError prevents it.
      Execute(PrivateScripts::Initialize);
    } catch (const ScriptError&) {
      // Use the failed event's serial for the next event. The server does the same, and both must number events alike.
      WriteVariable(events.Globals.values, "Counter", std::int64_t{added->Serial});
      throw;
    }
  }
  // Added after Initialize has run, so that script can't find its own event in the list, and
  // events that it adds come first.
  events.Add(added);
  host_.OnEventAdded(added);
  return added;
}

}  // namespace talvora::GameEventSystem
