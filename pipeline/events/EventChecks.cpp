/*
 * Looks for mistakes in events that were read from their sources and adds each one to
 * events.Mistakes with a location, so one run can report many. checkEvents builds one Checker,
 * which first gathers event ids, tutorial lines and local variable names from the whole table,
 * because events can refer to each other. Checker::check then walks the values and scripts of one
 * event and follows calls into the scripts they name. The checks of gifts and of the order of
 * changes come last, because they follow calls without a guard of their own and would not end if a
 * script included itself. Names and ids that are only known at run time are passed over.
 */
#include <algorithm>
#include <cmath>

#include "client/protocol/Serializer.hpp"
#include "client/scripts/Conditions.hpp"
#include "client/scripts/DesignScripts.hpp"
#include "client/scripts/EventActions.hpp"
#include "client/scripts/EventNames.hpp"
#include "client/scripts/Interpreter.hpp"
#include "client/scripts/values/Functions.hpp"
#include "client/scripts/values/Quantities.hpp"
#include "client/scripts/values/TableReads.hpp"
#include "pipeline/events/EventSources.hpp"

namespace talvora::GameEventSystem {
namespace checking {

using enum BehaviorNodeType;

// Returns the elements of a list. Nullopt stands for a list or an element that is only known at run time.
template <class T>
std::optional<std::vector<std::optional<T>>> elementsOf(const ScriptNode& list) {
  const ScriptValue value = list.Constant.Get();
  if (const auto* all = std::get_if<std::vector<T>>(&value))
    return std::vector<std::optional<T>>(all->begin(), all->end());
  // Any other expression may yield a list of unknown length, so nothing can be said about it.
  if (list.GetEvaluableType() != EvaluableType::FUNCTION || FunctionType{list.Numbers[0]} != FunctionType::TO_ARRAY)
    return {};
  // A TO_ARRAY call has one value node per element. For the number 5 followed by a variable, the
  // result is 5 and nullopt, so callers can still count the elements and check the known ones.
  std::vector<std::optional<T>> elements;
  for (const NodePointer& each : list.Values) {
    const ScriptValue element = each->Constant.Get();
    elements.push_back(std::holds_alternative<T>(element) ? std::optional(std::get<T>(element)) : std::nullopt);
  }
  return elements;
}

// The type must match exactly: a whole number asked for as a double gives nullopt, as does a node
// that isn't a constant.
template <class T>
std::optional<T> literalOf(const ScriptNode& node) {
  const ScriptValue value = node.Constant.Get();
  return std::holds_alternative<T>(value) ? std::optional(std::get<T>(value)) : std::nullopt;
}

// Relies on the order of BehaviorNodeType: the nodes that call another script must stay together
// from LOAD to EXECUTE_PROTECTED.
bool isCall(const ScriptNode& node) {
  return node.GetBehaviorType() >= LOAD && node.GetBehaviorType() <= EXECUTE_PROTECTED;
}

// The first test covers a range of enumerators, so a node type inserted between REMOVE_ITEMS and
// REPLACE_EVENTS counts as a change too.
bool changesGoodsOrEvents(const ScriptNode& node) {
  const BehaviorNodeType type = node.GetBehaviorType();
  return (type >= REMOVE_ITEMS && type <= REPLACE_EVENTS) || type == GIVE_ITEMS || type == GIVE_REWARD ||
         type == INCREASE_ACTIONCOUNT || type == SET_EVENTSTART;
}

bool givesGoods(const ScriptNode& node) {
  const BehaviorNodeType type = node.GetBehaviorType();
  return type == GIVE_EXP || type == GIVE_GOLD || type == GIVE_REWARD;
}

// Also searches the parameters, so a sum that contains the player's gold counts as reading it. A
// node that is no quantity is treated as type 0, which must therefore stay outside the range that
// starts at GOLD.
bool readsGoods(const NodePointer& value) {
  const bool isQuantity = value->GetEvaluableType() == EvaluableType::GAME_DATA;
  const GameDataType type{isQuantity ? value->Numbers[0] : 0};
  return (type >= GameDataType::GOLD && type <= GameDataType::LEVEL_ACQUIRED_SINCE_QUEST_START) ||
         std::ranges::any_of(value->Values, readsGoods);
}

// A game action only takes time if its flag is set.
bool takesTime(const ScriptNode& node) {
  const BehaviorNodeType type = node.GetBehaviorType();
  return type == WAIT_TILL || type == DELAY || type == REPEAT || (type == GAME_ACTION && node.Flag);
}

// Local variables of events that C++ code reads or sets, on the client or the server. Add new ones here.
const std::set<std::string> KnownLocals{"Completed",
                                        "ExtraGold",
                                        "FromLevel",
                                        "IsNew",
                                        "Kinds",
                                        "NPC",
                                        "RegenCost",
                                        "RequiredItems",
                                        "RequiredItemsAmount",
                                        "RewardItems",
                                        "RewardItemsAmount",
                                        "Slot",
                                        "Timer",
                                        "ToLevel",
                                        "Weight",
                                        "Worth"};

// Collects the names of all local variables that events set or read, to find spelling mistakes.
class LocalNames {
 public:
  // Declaring a local counts as setting it. Calls needn't be followed here, because the scripts of
  // all events are visited anyway.
  explicit LocalNames(const Master_GameEvents& events) {
    for (const Master_GameEvent& event : events.Data) {
      for (const Variable& variable : event.LocalVariables.values) {
        set_.insert(variable.Key);
        collectValue(*variable.Value);
      }
      for (const ScriptTrees* scripts : {&event.PublicScripts, &event.ProtectedScripts, &event.PrivateScripts})
        for (const auto& [name, script] : *scripts) collectScript(*script.Root);
    }
  }
  // Holds for the whole table: a local that one event sets is accepted in another event too,
  // because a script can run code of other events through calls.
  bool isSet(const std::string& name) const { return set_.contains(name); }
  bool isRead(const std::string& name) const { return read_.contains(name); }

 private:
  void collectScript(const ScriptNode& node) {
    if (node.GetBehaviorType() == SET_LOCAL) collectName(node, set_);
    for (const NodePointer& value : node.Values) collectValue(*value);
    for (const NodePointer& child : node.Children) collectScript(*child);
  }
  void collectValue(const ScriptNode& node) {
    if (node.GetEvaluableType() == EvaluableType::LOCAL_VARIABLE) collectName(node, read_);
    for (const NodePointer& value : node.Values) collectValue(*value);
  }
  // A name that is computed at run time can't be collected, so a local that is only used that way
  // looks unset or unread.
  void collectName(const ScriptNode& node, std::set<std::string>& names) {
    if (const auto name = literalOf<std::string>(*node.Values[0])) names.insert(*name);
  }

  // Both sets start with the known locals, so a name that only C++ code sets or reads is never
  // reported as a mistake.
  std::set<std::string> set_ = KnownLocals, read_ = KnownLocals;
};

// One Checker serves all events of a table. The ids, lines and local names stay the same after
// construction, while starts_ is emptied for each event and openCalls_ only holds the calls that
// checkScript is currently inside.
class Checker {
 public:
  Checker(ReadEvents& events, const ScriptVocabulary& vocabulary)
      : events_(events), vocabulary_(vocabulary), locals_(events.Table) {
    for (const auto& row : vocabulary.RowsOf("tutorial")) lines_.insert(row.Columns.at("Id"));
    // Stores pointers into the table, so its events must not move while the Checker is in use. If
    // two events share an id, the later one stays in the map.
    for (const Master_GameEvent& event : events.Table.Data) designs_[event.ID] = &event;
  }

  void check(const Master_GameEvent& event, const SourceLocation& place) {
    starts_.clear();
    // The map holds the last event with this id, so the mistake is reported at the earlier ones.
    // With two events of id 12, the first differs from the stored pointer and the second doesn't.
    if (designs_[event.ID] != &event) addMistake(place, "two events have the id " + std::to_string(event.ID));
    if (IsQuest(event.Type) && !event.PrivateScripts.Find(PrivateScripts::Cancel))
      addMistake(place, "a quest needs a script Cancel");
    if (event.Type == EventTypes::WorldQuest && event.ID <= LastWorldSlot)
      addMistake(place, "a character's quest would share its timer with a slot: its id must be above 6");
    for (const Variable& variable : event.LocalVariables.values) {
      checkValue(*variable.Value, place);
      if (!locals_.isRead(variable.Key)) addMistake(place, "nothing reads the local " + variable.Key);
    }
    for (const ScriptTrees* scripts : {&event.PublicScripts, &event.ProtectedScripts, &event.PrivateScripts})
      for (const auto& [name, script] : *scripts) checkScript(*script.Root);
    // The checks below follow calls through partsOf and would recurse forever in a circle. The
    // flag is never reset, so once a circle is found, later events skip these checks as well.
    if (hasCircle_) return;
    for (const ScriptTrees* scripts : {&event.PublicScripts, &event.ProtectedScripts, &event.PrivateScripts})
      for (const auto& [name, script] : *scripts) checkGifts(*script.Root, false);
    for (const auto& [name, script] : event.PrivateScripts) {
      if (name == PrivateScripts::Initialize) checkInitialize(*script.Root);
      // Each script starts with an empty list, because Main and Cancel are judged separately.
      std::vector<const ScriptNode*> changes;
      if (name == PrivateScripts::Main || name == PrivateScripts::Cancel)
        checkOrderOfChanges(name, *script.Root, changes, false);
    }
  }

 private:
  void addMistake(const SourceLocation& place, const std::string& text) { events_.Mistakes.add(place, text); }
  void addMistake(const ScriptNode& node, const std::string& text) { addMistake(events_.LocationOfNode[&node], text); }

  // Returns null both for an id that is only known at run time and for one that doesn't exist, but
  // only the second is a mistake.
  const Master_GameEvent* findEvent(const ScriptNode& user, std::optional<std::int64_t> id) {
    const auto found = id ? designs_.find(*id) : designs_.end();
    if (id && found == designs_.end()) addMistake(user, "there is no event " + std::to_string(*id));
    return found == designs_.end() ? nullptr : found->second;
  }

  // Returns the called script, or null if it is only known at run time.
  NodePointer findCalledScript(const ScriptNode& call) {
    const Master_GameEvent* event = findEvent(call, literalOf<std::int64_t>(*call.Values[0]));
    const auto name = literalOf<std::string>(*call.Values[1]);
    if (!event || !name) return nullptr;
    // The kind of call decides which scripts may be found: LOAD accepts any, EXECUTE_PUBLIC only
    // public ones, and the remaining kind looks with ScriptSet::Protected.
    const BehaviorNodeType type = call.GetBehaviorType();
    NodePointer script = GetBehavior(*event, *name,
                                     type == LOAD             ? ScriptSet::Any
                                     : type == EXECUTE_PUBLIC ? ScriptSet::Public
                                                              : ScriptSet::Protected);
    if (!script) addMistake(call, "the event has no such script: " + *name);
    return script;
  }

  // Checks the node, its children and the script it calls. Because called scripts are walked as
  // part of the caller, the quantities they use also count towards the starting values of the
  // event being checked.
  void checkScript(const ScriptNode& node) {
    for (const NodePointer& value : node.Values) checkValue(*value, events_.LocationOfNode[&node]);
    for (const NodePointer& child : node.Children) checkScript(*child);
    const BehaviorNodeType type = node.GetBehaviorType();
    if (type == GAME_ACTION) checkAction(node);
    if (type == CHECK_ACHIEVEMENT_COMPLETE && node.Values.empty())
      addMistake(node, "too few parameters: the achievement is missing");
    if (type == CHECK_UI || type == CHECK_OBJECT) {
      const auto name = literalOf<std::string>(*node.Values[0]);
      // A CHECK_OBJECT may name TerrainGrid although it needn't be among the targets. A name that
      // isn't constant passes through, and checkName ignores it.
      if (type == CHECK_UI || name != "TerrainGrid") checkName(node, name, 't');
    }
    if (type >= ADD_EVENT && type <= REPLACE_EVENTS) {
      // The parameter is either a single id or a list of ids. At most one of the two lookups finds
      // constants, so an id isn't reported twice here.
      findEvent(node, literalOf<std::int64_t>(*node.Values[0]));
      if (const auto ids = elementsOf<std::int64_t>(*node.Values[0]))
        for (const auto& id : *ids) findEvent(node, id);
    }
    const NodePointer called = isCall(node) ? findCalledScript(node) : nullptr;
    if (!called) return;
    // A call node that is reached again while it is still open means a circle. If A calls B and B
    // calls A, the nodes of both calls are inserted, and the second visit to the call in A fails
    // to insert.
    if (!openCalls_.insert(&node).second) {
      hasCircle_ = true;
      return addMistake(node, "the script includes itself");
    }
    checkScript(*called);
    // Closing the call allows the same script to be used several times one after the other, which
    // is no circle.
    openCalls_.erase(&node);
  }

  // The letter tells what the text must name: t is a target, k or K is a text. Other letters
  // aren't checked.
  void checkName(const ScriptNode& node, const std::optional<std::string>& name, char letter) {
    if (name && letter == 't' && !vocabulary_.Targets.contains(*name)) addMistake(node, "there is no target " + *name);
    if (name && (letter == 'k' || letter == 'K') && !vocabulary_.Texts.contains(*name))
      addMistake(node, "there is no text " + *name);
  }

  void checkAction(const ScriptNode& node) {
    const EventActionKind* kind = FindEventAction(EventAction{node.Numbers[0]});
    if (!kind) return addMistake(node, "there is no action " + std::to_string(node.Numbers[0]));
    const auto longs = elementsOf<std::int64_t>(*node.Values[0]);
    const auto floats = elementsOf<double>(*node.Values[1]);
    const auto texts = elementsOf<std::string>(*node.Values[2]);
    // A capital K marks the first text that may be left out, together with those after it. For
    // "tkK" two texts are needed. Without a K, find returns npos and the minimum is the full size.
    const std::size_t neededTexts = std::min(kind->Texts.find('K'), kind->Texts.size());
    if ((longs && longs->size() < kind->Longs) || (floats && floats->size() < kind->Floats) ||
        (texts && texts->size() < neededTexts))
      addMistake(node, std::string(kind->Name) + " has too few parameters");
    // 3.0 passes, but 2.5 is truncated to 2 and reported. Elements that are only known at run time
    // are skipped.
    if (floats && std::ranges::any_of(*floats, [](const auto& each) { return each && std::trunc(*each) != *each; }))
      addMistake(node, "an action's numbers must be whole");
    for (std::size_t i = 0; texts && i < std::min(texts->size(), kind->Texts.size()); ++i)
      checkName(node, (*texts)[i], kind->Texts[i]);
  }

  // Value nodes are reported at the place of the statement or event that contains them, so the
  // place is handed down unchanged through nested parameters.
  void checkValue(const ScriptNode& node, const SourceLocation& place) {
    for (const NodePointer& parameter : node.Values) checkValue(*parameter, place);
    if (node.GetEvaluableType() == EvaluableType::LOCAL_VARIABLE) {
      if (const auto name = literalOf<std::string>(*node.Values[0]); name && !locals_.isSet(*name))
        addMistake(place, "nothing sets the local " + *name);
    }
    if (node.GetEvaluableType() == EvaluableType::MASTER_DATA && !node.Values.empty()) {
      const MasterDataType read{node.Numbers[0]};
      const auto id = literalOf<std::int64_t>(*node.Values[0]);
      if (read >= MasterDataType::TUTORIAL_SCRIPT && read <= MasterDataType::TUTORIAL_NPC_DIRECTION && id &&
          !lines_.contains(*id))
        addMistake(place, "the tutorial has no line " + std::to_string(*id));
    }
    // Only quantities with a base quantity count from a starting value, so the comparison below
    // doesn't concern others.
    if (node.GetEvaluableType() != EvaluableType::GAME_DATA || !BaseQuantityOf(GameDataType{node.Numbers[0]})) return;
    XDR::Writer parameters;
    for (const NodePointer& parameter : node.Values) SaveNode(parameters, parameter);
    // emplace keeps an existing entry. If a quantity appears first with parameter 5 and then with
    // 7, the entry for 5 stays, the encoded texts differ and the mistake is added. A second use
    // with 5 is equal and accepted.
    if (starts_.emplace(node.Numbers[0], parameters.Text()).first->second != parameters.Text())
      addMistake(place, "the event already has another starting value for this kind of quantity");
  }

  void checkInitialize(const ScriptNode& node) {
    if (node.GetBehaviorType() == EXECUTE_PROTECTED)
      addMistake(node, "Initialize can't call a protected script: the server doesn't have the event yet");
    // Also covers scripts that Initialize includes through other calls.
    for (const NodePointer& part : partsOf(node)) checkInitialize(*part);
  }

  // Checks that scripts don't read gold or other goods right after giving some. The server credits them immediately,
  // but the client only when the script ends or waits. Returns true if such gifts are pending after this node.
  bool checkGifts(const ScriptNode& node, bool hasGiven) {
    // A node that takes time begins without pending gifts, for its own values as well as for its
    // parts.
    if (takesTime(node)) hasGiven = false;
    if (hasGiven && std::ranges::any_of(node.Values, readsGoods))
      addMistake(node, "experience, level or goods are read after a reward, which is only credited after the script");
    // The node's own gift is added after its values were checked, so the first reward may depend
    // on the gold the player had before it.
    bool gives = hasGiven || givesGoods(node);
    // Branches of a selector are alternatives, so each starts from the state before the selector
    // and a gift in the first isn't held against the second. Afterwards a gift in any branch
    // counts as pending. In other nodes, gifts add up from part to part.
    for (const NodePointer& part : partsOf(node))
      gives |= checkGifts(*part, node.GetBehaviorType() == SELECTOR ? hasGiven : gives);
    return gives && !takesTime(node);
  }

  // Checks that a script doesn't change goods or events before a wait or a condition that can fail, because the server
  // doesn't learn of the changes until the script has succeeded. Also checks that nothing changes on branches that the
  // server may not take. `changes` contains the changes since the last wait.
  void checkOrderOfChanges(const std::string& script, const ScriptNode& node, std::vector<const ScriptNode*>& changes,
                           bool isOnUnsureBranch) {
    if (changesGoodsOrEvents(node)) {
      if (isOnUnsureBranch) addMistake(node, "goods or events change on a branch that the server can't follow");
      changes.push_back(&node);
    }
    // Remembers the changes made before or by this node. A failing condition inside is only held
    // against changes made since, because an enclosing sequence judges the earlier ones. If that
    // sequence goes on with a selector whose last branch can't fail, a failed condition in the
    // first branch does no harm to them.
    const std::set<const ScriptNode*> earlier(changes.begin(), changes.end());
    for (const NodePointer& part : partsOf(node)) {
      if (node.GetBehaviorType() == SEQUENCE && canFail(*part))
        for (const ScriptNode* change : changes)
          if (!earlier.contains(change)) addMistake(*change, "goods or events change before a condition that may fail");
      // Set before the branch is visited and kept for the branches after it: if the first of two
      // branches contains a client check, the server may choose differently, so changes in both
      // are mistakes.
      isOnUnsureBranch |= node.GetBehaviorType() == SELECTOR && hasUncertainNode(*part);
      checkOrderOfChanges(script, *part, changes, isOnUnsureBranch);
    }
    // Runs after the parts, so changes inside a REPEAT are included. The exchange empties the
    // list, so a later wait doesn't report the same changes again.
    if (takesTime(node))
      for (const ScriptNode* change : std::exchange(changes, {}))
        addMistake(*change, "goods or events change before the last wait of " + script);
  }

  bool canFail(const ScriptNode& node) {
    const auto partMayFail = [this](const NodePointer& part) { return canFail(*part); };
    if (IsCondition(node)) return true;
    switch (node.GetBehaviorType()) {
      case WAIT_TILL:
      // These count as unable to fail, even if their children are conditions.
      case REPEAT:
        return false;
      case SELECTOR:
        // A selector only fails if all its branches do, so one branch that can't fail is enough.
        // An empty selector counts as able to fail.
        return std::ranges::all_of(node.Children, partMayFail);
      default:
        return std::ranges::any_of(partsOf(node), partMayFail);
    }
  }

  // True if the node can have a different result on the server, which runs the script later.
  bool hasUncertainNode(const ScriptNode& node) {
    return IsClientSideOnly(node) || takesTime(node) ||
           std::ranges::any_of(partsOf(node), [this](const NodePointer& part) { return hasUncertainNode(*part); });
  }

  // Returns the child nodes, or the script that the node calls. Leaves out protected scripts, because the server runs
  // them separately.
  std::vector<NodePointer> partsOf(const ScriptNode& node) {
    // A call that can't be resolved yields the node's own children. Callers recurse through the
    // result, so it must only be used once checkScript has ruled out circles.
    const NodePointer called =
        isCall(node) && node.GetBehaviorType() != EXECUTE_PROTECTED ? findCalledScript(node) : nullptr;
    return called ? std::vector{called} : node.Children;
  }

  ReadEvents& events_;
  const ScriptVocabulary& vocabulary_;
  const LocalNames locals_;
  std::map<std::int64_t, const Master_GameEvent*> designs_;
  std::set<std::int64_t> lines_;  // ids of the tutorial's lines
  // The encoded parameters of quantities that count from the event's start, such as GOLD_ACQUIRED_SINCE_QUEST_START. An
  // event can't use the same quantity with different parameters.
  std::map<std::int32_t, std::string> starts_;
  std::set<const ScriptNode*> openCalls_;
  bool hasCircle_ = false;
};

}  // namespace checking

// Locations must have an entry for each event of the table, in the same order.
void checkEvents(ReadEvents& events, const ScriptVocabulary& vocabulary) {
  checking::Checker checker(events, vocabulary);
  for (std::size_t index = 0; index < events.Table.Data.size(); ++index)
    checker.check(events.Table.Data[index], events.Locations[index]);
}

}  // namespace talvora::GameEventSystem
