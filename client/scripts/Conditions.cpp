#include "client/scripts/Conditions.hpp"

#include <algorithm>

#include "client/masterdata/tables/AchievementTables.hpp"
#include "client/scripts/ScriptUi.hpp"
#include "client/scripts/values/Quantities.hpp"

namespace talvora::GameEventSystem {
namespace {

constexpr std::int32_t EnabledFlag = 1;

template <class T>
bool Compare(ConditionType comparator, const T& left, const T& right) {
  switch (comparator) {
    case ConditionType::EQUAL:
      return left == right;
    case ConditionType::NOT_EQUAL:
      return left != right;
    case ConditionType::LESS_THAN:
      return left < right;
    case ConditionType::GREATER_THAN:
      return left > right;
    case ConditionType::LESS_THAN_OR_EQUAL:
      return left <= right;
    case ConditionType::GREATER_THAN_OR_EQUAL:
      return left >= right;
  }
  return false;
}

// Converts only ASCII letters, so that the result is the same on every device and on the server.
std::string ToLower(std::string text) {
  for (char& letter : text)
    if (letter >= 'A' && letter <= 'Z') letter = static_cast<char>(letter - 'A' + 'a');
  return text;
}

bool CompareOperands(ConditionType comparator, const Arguments& operands) {
  const ValueType type = operands.Type(0);
  if (type != operands.Type(1)) return false;
  if (comparator < ConditionType::EQUAL || comparator > ConditionType::GREATER_THAN_OR_EQUAL) return false;
  const bool needsOrder = comparator > ConditionType::NOT_EQUAL;
  const auto both = [&]<class T>(T) {
    return std::pair{operands.Context.Get<T>(operands[0]), operands.Context.Get<T>(operands[1])};
  };
  const auto relates = [&](const auto& pair) { return Compare(comparator, pair.first, pair.second); };
  switch (type) {
    case ValueType::BOOLEAN:
      return !needsOrder && relates(both(bool{}));
    case ValueType::LONG:
      return relates(both(std::int64_t{}));
    case ValueType::DOUBLE:
      return relates(both(double{}));
    case ValueType::STRING: {
      if (needsOrder) return false;
      const auto [left, right] = both(std::string());
      return Compare(comparator, ToLower(left), ToLower(right));
    }
    case ValueType::LONG_ARRAY: {
      // Compares element by element, up to the length of the shorter list.
      const auto [left, right] = both(LongList());
      for (std::size_t i = 0; i < std::min(left.size(), right.size()); ++i)
        if (!Compare(comparator, left[i], right[i])) return false;
      return true;
    }
    default:
      return false;
  }
}

// Checks whether a target has the `status` flags or, if `set` is false, lacks them. Without a target, `flags` is empty,
// and only the check "isn't enabled" succeeds.
bool MatchesFlags(std::optional<std::int32_t> flags, std::int32_t status, bool set) {
  return flags ? ((*flags & status) == status) == set : status == EnabledFlag && !set;
}

bool ObjectHasStatus(ScriptUi& ui, const Arguments& operands) {
  const std::string name = operands.Text(0);
  const std::int32_t status = operands.Id(1);
  const bool set = operands.Flag(2);
  if (name == "TerrainGrid") return status == EnabledFlag && ui.IsTerrainGridShown() == set;
  const TargetProbe target = ui.FindEventActionTarget(name, false);
  return MatchesFlags(target ? target() : std::nullopt, status, set);
}

bool WidgetHasStatus(ScriptUi& ui, const Arguments& operands, TargetProbe& target) {
  const std::string name = operands.Text(0);
  const std::int32_t status = operands.Id(1);
  const bool set = operands.Flag(2);
  if (!target || !target()) target = ui.FindEventActionTarget(name, true);
  const bool holds = MatchesFlags(target ? target() : std::nullopt, status, set);
  // Search for the widget again next time, because the screen may have been rebuilt.
  if (status == EnabledFlag && set && !holds) target = nullptr;
  return holds;
}

bool IsAchieved(const Arguments& operands) {
  if (operands.Count() == 0) return false;
  const auto row = AchievementRows().GetAchievementData(operands.Id(0));
  return row && ReadProgress(operands.Context, row->TargetType, row->TargetId) >= row->TargetValue;
}

}  // namespace

bool IsCondition(const ScriptNode& behavior) {
  using enum BehaviorNodeType;
  switch (behavior.GetBehaviorType()) {
    case CHECK:
    case CHECK_UI:
    case CHECK_OBJECT:
    case CHECK_UI_MANAGER:
    case CHECK_UI_MANAGER_DIM:
    case CHECK_UI_COMMON_POPUP:
    case CHECK_ACHIEVEMENT_COMPLETE:
      return true;
    default:
      return false;
  }
}

bool ConditionHolds(Evaluator& evaluator, const ScriptNode& condition, TargetProbe& target) {
  using enum BehaviorNodeType;
  const Arguments operands(evaluator, condition);
  ScriptUi* ui = evaluator.Host().Ui();
  switch (condition.GetBehaviorType()) {
    case CHECK:
      return CompareOperands(ConditionType{condition.Numbers[0]}, operands);
    case CHECK_OBJECT:
      return ObjectHasStatus(*ui, operands);
    case CHECK_UI:
      return WidgetHasStatus(*ui, operands, target);
    case CHECK_UI_MANAGER:
    case CHECK_UI_MANAGER_DIM: {
      const std::string screen = operands.Text(0);
      const bool isDim = condition.GetBehaviorType() == CHECK_UI_MANAGER_DIM;
      return (isDim ? ui->IsUIDimActive(screen) : ui->IsUiActive(screen)) == operands.Flag(1);
    }
    case CHECK_UI_COMMON_POPUP:
      return ui->IsCommonPopupActive() == operands.Flag(0);
    default:
      return IsAchieved(operands);
  }
}

}  // namespace talvora::GameEventSystem
